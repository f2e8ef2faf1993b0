using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The arena: where the player stands, whom he may challenge, and what the season brings.</summary>
public sealed partial class UICompetitionWindow : UIComponentCollectWindow
{
    /// <summary>Players without a place have a higher section.</summary>
    private const int sessionMax = 6;

    private const string Statistics = "UIGroup_statistics";
    private const string Tip = "Image_tipBg";

    private ArenaBaseInfo baseInfo = new(null);
    private ArenaStatistics statistics = new(null);
    private bool isStatisticsInit;
    private bool isChallenging;

    /// <summary>The player's fleets: the one that attacks, and the one that defends.</summary>
    public static List<ServerShipGroupData> groupData
    {
        get => Arena.Groups;
        set => Arena.Groups = value;
    }

    /// <summary>A new best section that the player hasn't seen yet.</summary>
    public static ArenaRecordRewardInfo? recordInfo
    {
        get => Arena.NewRecord;
        set => Arena.NewRecord = value;
    }

    private static ArenaDataManager Arena => DataPool.Instance.arenaDataMgr;

    private UITopPanelTempBase? uiTopPanelTempBase =>
        field ??= Object.GetInChildren<UITopPanelTempBase>(inactive: true);

    /// <summary>Goes to the port and opens the arena there.</summary>
    /// <param name="isReplay">Whether the records open, too.</param>
    public static void ShowCompetitionWindow(bool isReplay)
    {
        var note = WayBack.Here(() => Open(isReplay));
        note.afCurrentScene = AssetFamilyName.SCENE_MAIN;
        WayBack.Remember(note);
        WayBack.Back();
    }

    /// <summary>Asks for all that the window shows, and opens it.</summary>
    public static void Open(bool isReplay = false) =>
        new ArenaRequest
        {
            OnSuccess = reply =>
            {
                UIManager
                    .Instance.PushWindow(AssetFamilyName.UICOMPETITION, "UICompetitionWindow", true)
                    ?.GetOrAdd<UICompetitionWindow>()
                    .InitArenaData(reply.JsonObject);
                if (isReplay)
                    UICompetitionRecordWindow.Open();
            },
        }.GetArenaDetailedInfo();

    public static void SaveAttackGroup(ShipGroupData data) => Save(0, data);

    public static void SaveDefenderGroup(ShipGroupData data) => Save(1, data);

    /// <summary>Whether the first group has other ships or places than the server knows.</summary>
    public static bool IsGroupChange(List<ShipGroupData> groupList, bool isAttack)
    {
        var (group, known) = (groupList[0], groupData.ElementAtOrDefault(isAttack ? 0 : 1));
        return group.ValidCount != (known?.ShipCount ?? 0)
            || known?.ship_list.Exists(ship =>
                group.shipdic.GetValueOrDefault(ship.position - 1)?.ShipId != ship.ship_id
            ) == true;
    }

    /// <summary>Leads to where the fleet is put together.</summary>
    public static void LoadFleetScene(bool isAttack, Action? attackAction)
    {
        (Arena.IsAttack, Arena.Draft) = (isAttack, null);
        UICompetitionShipFleetWindow.attackAction = attackAction;
        // The fleet's window opens the arena again by itself.
        WayBack.Go(AssetFamilyName.SCENE_ARENAFLEET, null);
    }

    public void InitArenaData(JsonData? reply)
    {
        var data = new ArenaInitData(JsonUtil.GetJsonObject(reply, "arena_deailed_info"));
        (baseInfo, leftRankList, defenderList) = (
            data.base_info,
            data.score_ranking_list,
            data.defender_list
        );
        groupData = baseInfo.fleet_list;
        UpdateBaseInfo();
        ShowScores();
        ShowDefenders();
        ShowSeasonRewards();
    }

    /// <summary>Asks anew for the player's place, for others to challenge and for the statistics.</summary>
    public void UpdateDefenderAndBaseInfo()
    {
        new ArenaRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                defenderList = ArenaDefender.Read(reply.JsonObject);
                ShowDefenders();
            },
        }.GetArenaDefenderList();
        new ArenaRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                baseInfo = new(JsonUtil.GetJsonObject(reply.JsonObject, "arena_info"));
                UpdateBaseInfo();
            },
        }.GetArenaBaseInfo();
        AskForStatistics(null);
    }

    public void UpdateBaseInfo()
    {
        Write("Text_des_challenge_currentRank", Language.ARENA_MYRANK);
        Write("Text_des_challenge_di", Language.ARENA_DI);
        Write("Text_des_challenge_ming", Language.ARENA_MING);
        Write("Text_des_section", baseInfo.GetRankSectionStr());
        Write("Text_des_challenge_number", baseInfo.GetSectionRankStr());
        Write("Text_my_score", baseInfo.GetScore());
        baseInfo.SetScoreRankString(GetTargetUIComponent<Label>("Text_num_current"));
        Write("Text_num_score", $"{baseInfo.score}");
        Write(
            "Text_season",
            Localization.Instance.GetStringFormat(Language.ARENA_SEASON, baseInfo.season_num)
        );
        Write("Text_date", baseInfo.GetSeasonString());
        Write("Text_number_challengeTimeLeft", $"{baseInfo.challenge_times}");
        Write("Text_num_perhour", baseInfo.GetSectionPoint());
        var fleet = new ShipGroupData(groupData.ElementAtOrDefault(0) ?? new());
        Write(
            "Text_des_challengeRank",
            Localization.Instance.GetStringFormat(
                Language.ARENA_RANK,
                fleet.shipdic.Values.Sum(ship => ship?.FightPower ?? 0)
            )
        );
        var next = baseInfo.GetNextAvalableRewardTip();
        Show("Image_next_got", !string.IsNullOrEmpty(next));
        Write("Text_next_got", next ?? "");
        GetTargetUIComponent<Image>("Image_rank")
            .SetSprite(
                AssetFamilyName.UICOMPETITION,
                ConfigRankDataService
                    .Instance.GetConfigRankData(Math.Clamp(baseInfo.section, 1, sessionMax))
                    ?.Icon
                    ?? ""
            );
    }

    /// <summary>Closes the statistics or the tip first.</summary>
    public override bool StepBack()
    {
        var isOpen = IsShown(Statistics) || IsShown(Tip);
        HideStasticsAndTip();
        return isOpen;
    }

    public void HideStasticsAndTip()
    {
        Show(Statistics, false);
        Show(Tip, false);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        BeginTabs();
        SwitchGroupRank();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        foreach (
            var (part, text) in new[]
            {
                ("Text_lineName", Language.ARENA_MATCH),
                ("Text_statistics", Language.ARENA_STATISTICS),
                ("Text_des_current", Language.ARENA_POINT_RANK),
                ("Text_des_score", Language.ARENA_TOTAL_POINT),
                ("Text_des_perhour", Language.ARENA_POINT_GAIN),
                ("Text_tip_content", Language.ARENA_POINT_TIP),
                ("Text_des_challengeTimeLeft", Language.ARENA_CHALLENGE_TIME_LEFT),
                ("Text_des_comRecord", Language.ARENA_FIGHT_RECORD),
                ("Text_des_defenceFormation", Language.ARENA_FORMATION),
                ("Text_des_freshChanlleger", Language.ARENA_FRESH),
            }
        )
            Write(part, text);
        HideStasticsAndTip();
        Bind("Button_freshChanlleger", UpdateDefenderAndBaseInfo);
        Bind("Button_defenceFormation", () => LoadFleetScene(true, null));
        Bind("Button_statistics", SwitchStatistics);
        Bind("Button_perhourtip", SwitchTip);
        Bind("Button_comRecord", OpenRecords);
        EventEmitter.Instance.AddEventListener(
            UIEventType.ARENA_SECTION_RANKING_CHANGE,
            this,
            nameof(UpdateDefenderAndBaseInfo)
        );
        if (recordInfo is not { } record)
            return;
        recordInfo = null;
        UIManager
            .Instance.PushWindow(
                AssetFamilyName.UICOMPETITION,
                "UICompetitionNewRecordWindow",
                false
            )
            ?.Get<UICompetitionNewRecordWindow>()
            ?.ShowContent(record.GetRecordString(), record.reward_num);
    }

    private static void Save(int at, ShipGroupData data)
    {
        while (groupData.Count <= at)
            groupData.Add(new ServerShipGroupData());
        groupData[at].ship_list =
        [
            .. data
                .shipdic.Where(place => place.Value != null)
                .Select(place => new ServerShipFleetData(place.Key + 1, place.Value!.ShipId)),
        ];
    }

    /// <summary>They are fetched once; from then on new ones come by themselves.</summary>
    private static void OpenRecords()
    {
        if (Arena.isGerRecord)
            UICompetitionRecordWindow.Open();
        else
            new ArenaRequest
            {
                OnSuccess = reply =>
                {
                    Arena.SetRecordData([
                        .. JsonUtil
                            .GetValues(reply.JsonObject, "battle_log")
                            .Select(log => new ArenaRecordData(log)),
                    ]);
                    UICompetitionRecordWindow.Open();
                },
            }.GetArenaRecord();
    }

    private void SwitchStatistics()
    {
        if (isStatisticsInit)
            Show(Statistics, !IsShown(Statistics));
        else
            AskForStatistics(() =>
            {
                isStatisticsInit = true;
                Show(Statistics, true);
            });
    }

    private void SwitchTip() => Show(Tip, !IsShown(Tip));

    private void AskForStatistics(Action? done) =>
        new ArenaRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                statistics = new(JsonUtil.GetJsonObject(reply.JsonObject, "challenge_record"));
                SetGroupStatiSticsInfo();
                done?.Invoke();
            },
        }.GetArenaChallengeRecord();

    internal void ShowStatistics(JsonData? record)
    {
        statistics = new(record);
        SetGroupStatiSticsInfo();
        Show(Statistics, true);
    }

    private void SetGroupStatiSticsInfo()
    {
        Write("Text_des_challengeTime", statistics.GetChallengeTimes());
        Write("Text_des_beChallengedTime", statistics.GetBeChallengeTimes());
        Write("Text_des_victorTime", statistics.GetVictoryTimes());
        Write("Text_des_failTime", statistics.GetFailureTimes());
        Write("Text_des_highestRank", statistics.GetHighestRank());
    }

    private void Bind(string button, Action action) =>
        GetTargetUIComponent<Button>(button).onClickAddListener(action);

    private void Write(string part, int text) => Write(part, Localization.Instance.GetString(text));

    private void Write(string part, string text) => GetTargetUIComponent<Label>(part)?.Text = text;

    private bool IsShown(string part) =>
        GetTargetUIComponent<Component>(part)?.Object.IsActiveInTree == true;

    private void Show(string part, bool isShown) =>
        GetTargetUIComponent<Component>(part)?.Object.SetActive(isShown);
}

/// <summary>The arena's top bar.</summary>
public sealed class UICompetitionTopPanel : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.DIAMOND];
}
