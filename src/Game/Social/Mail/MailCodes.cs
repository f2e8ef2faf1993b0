/*
 * Holds the numbers that tell mails apart. MailType names the kinds that MailDataManager.UnreadOf
 * takes; the other two classes name rows of the mail table, which ConfigMailService.GetInfo looks
 * up and a mail keeps in MailTypes. Most rows stand in both classes under different names, so a
 * changed number has to be changed in both.
 */
namespace Saltmere.Game.Social;

/// <summary>The kinds of mail, as tabs name them.</summary>
public static class MailType
{
    public const int UNKNOWN = 0;
    public const int PRIVATE = 1;
    /// <summary>
    /// UnreadOf answers this one with the count of the whole report list; the two island and union
    /// report kinds give 0 there.
    /// </summary>
    public const int PVP_REPORT = 2;
    public const int RES_ISLAND_REPORT = 3;
    public const int UNION_REPORT = 4;
    /// <summary>
    /// Stands for the whole reward list in UnreadOf; the more special reward kinds below give 0.
    /// </summary>
    public const int SYSTEM_REWARD = 5;
    public const int CARBON_REWARD = 6;
    public const int RES_ISLAND_REWARD = 7;
    public const int PVP_REWARD = 8;
    public const int DAILY_TASK_REWARD = 9;
    public const int SYSTEM = 10;
}

/// <summary>Rows of the table of mails that mean something to the client.</summary>
public static class MailConfigType
{
    /// <summary>
    /// This and the next four rows make MailSystemItemData.IsUrgent true.
    /// </summary>
    public const int FileMended = 11;
    public const int FileLost = 12;
    public const int FileReturned = 13;
    public const int GuildsLost = 17200;
    public const int GuildsReturned = 17201;
    public const int BuyingTips = 10001;
    public const int PvpAttack = 10201;
    public const int PvpDefend = 10301;
    public const int ResIslandAttack = 10401;
    public const int ResIslandDefend = 10501;
    public const int Battle = 10601;
    public const int Plunder = 10701;
    public const int DailyTask = 10801;
    public const int BuyDiamonds = 11001;
    public const int BuyMonthCard = 11002;
    public const int BuyGiftBag = 11003;
    public const int MonthCardBonus = 11101;
    public const int UnionAttack = 12005;
    public const int UnionDefend = 12006;
    /// <summary>
    /// MailRewardItemData builds the content of this row anew, because its parameters are names of
    /// texts to be looked up.
    /// </summary>
    public const int Earned = 12602;
    public const int LeaveGuild = 15001;
    public const int RankUp = 15002;
    public const int RankDown = 15003;
    public const int ChairmanChange = 15004;
    /// <summary>
    /// The same row as ChairmanChange, so a switch can have a case for just one of the two.
    /// </summary>
    public const int ChairmanAbdicate = 15004;
    public const int GuildDIsbanded = 15005;
    public const int JoinUnionReward = 15006;
    public const int ConveneEnd = 16001;
    public const int ConveneCancel = 16002;
    public const int FleetRemovedByLegin = 16003;
    public const int DisbandageLegion = 16004;
    public const int DailyAttendance = 17001;
    public const int WarBegun = 17303;
    public const int MaintenanceNotice = 20001;
}

/// <summary>The rows of system mails, by the names that scripts know them by.</summary>
public static class MailSystemType
{
    /// <summary>
    /// MailTypes is also 0 for a mail that brings its own title and content, so 0 has no row to
    /// look up.
    /// </summary>
    public const int UNKNOWN = 0;
    public const int DIAMONDS = 11001;
    public const int MONTHCARD = 11002;
    public const int GIFTPACKAGE = 11003;
    public const int LEAVETHEUNION = 15001;
    public const int CLASSCHANGEUP = 15002;
    public const int CLASSCHANGEDOWN = 15003;
    public const int PRESIDENTADBDICATED = 15004;
    public const int DISSOLUTIONOFGUILD = 15005;
    public const int JOINUNIONREWARD = 15006;
    public const int ENDOFCONVENING = 16001;
    public const int CALLFORCANCELLATION = 16002;
    public const int REMOVEDBYLEGGION = 16003;
    public const int LEGIONDISSOLUTION = 16004;
    public const int ATTENDANCEAWARD = 17001;
    /// <summary>
    /// This row, the weekly one and 20002 have no counterpart in MailConfigType.
    /// </summary>
    public const int DAILYACTIVITY = 18001;
    public const int WEEKLYACTIVITY = 18002;
    public const int MAININTENNANCENOTICE = 20001;
    public const int DEBRISTRANSFORMMATION = 20002;
}
