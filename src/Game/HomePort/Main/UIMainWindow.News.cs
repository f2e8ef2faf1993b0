using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>
/// Tells a player who comes back what happened meanwhile: damage to his files, raids, and what his mines have brought up.
/// </summary>
public sealed partial class UIMainWindow
{
    /// <summary>The last report that he was told of; he may leave it unread for days.</summary>
    private const string ToldReport = "told_raid_report";

    /// <summary>When he had last emptied a mine as he was told of them.</summary>
    private const string ToldMines = "told_mines";

    private const int Hour = 3600;

    /// <summary>Seconds for which no mine was emptied when it is worth a word.</summary>
    private const int LongShift = 4 * Hour;

    /// <summary>The part of a store, one in so many, that has to wait in the mines to be worth a word.</summary>
    private const int WorthTelling = 20;

    /// <summary>Comes before the mate's words, which aren't said while a window is open.</summary>
    private IEnumerator TellNews()
    {
        var isLogin = SceneState.Instance.HomeComings++ == 0;
        while (BuildLoader is { IsFilled: false })
            yield return null;
        if (
            (ProfileSetting.Instance.bEnableGuide && GuideDataManager.Instance.IsInForcePeriod())
            || UIManager.Instance.CurrentWindowCount() != 1
        )
            yield break;
        var mails = DataPool.Instance.mailDataMgr;
        if (
            mails.ListMailSystemData.Find(mail => mail is { IsRead: false, IsUrgent: true }) is
            { } urgent
        )
            UIMessageUtil.ShowSingleButtonBox(
                urgent.MailTitle,
                urgent.MailContent,
                _ => new MailRequest().GetSystemContent(urgent.MailId)
            );
        else if (
            mails.UnreadDefences.FindAll(report =>
                report.MailId > PlayerLocalData.GetInt(ToldReport, 0)
            ) is
            { Count: > 0 } reports
        )
            TellOfRaids(reports);
        if (!isLogin)
            yield break;
        while (UIManager.Instance.CurrentWindowCount() != 1)
            yield return null;
        TellOfMines();
    }

    /// <param name="reports">Those that he doesn't know yet, the newest first.</param>
    private static void TellOfRaids(List<MailRecordItemData> reports)
    {
        var texts = Localization.Instance;
        var lost = reports.Find(report => report is { IsAboutIsland: true, IsVictory: true });
        var isPlundered = reports.Exists(report =>
            report is { IsAboutIsland: false, IsVictory: true }
        );
        var box = UIMessageUtil.ShowMsgBoxEx(
            texts.GetString(Language.RAIDED_TITLE),
            lost == null
                ? texts.GetString(Language.RAIDED_MEANWHILE)
                : texts.GetStringFormat(
                    isPlundered ? Language.RAIDED_ISLAND_AND_PORT : Language.RAIDED_ISLAND_LOST,
                    lost.AtkName,
                    lost.Place
                )
        );
        if (box == null)
            return;
        PlayerLocalData.SetInt(ToldReport, reports[0].MailId);
        box.SetBtnConfirmTitle(texts.GetString(Language.RAIDED_READ));
        box.SetBtnCancelTitle(texts.GetString(Language.RAIDED_STAY));
        // The mail opens at the battles.
        box.OnConfirmCallBack = _ =>
            UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
    }

    internal static void TellOfMines()
    {
        var mines = DataPool.Instance.buildDataMgr.ListBuildItem.FindAll(building =>
            MinedResource.OfBuilding(building.Type) != null
        );
        var emptied = mines.Select(mine => mine.GainTime).DefaultIfEmpty().Max();
        if (
            emptied <= PlayerLocalData.GetInt(ToldMines, 0)
            || TimeSync.Instance.GetServerTime() - emptied < LongShift
        )
            return;
        var yields = MinedResource
            .All.Select(resource => (resource.Reward, Amount: Waiting(mines, resource)))
            .Where(one => one.Amount > 0)
            .ToList();
        var idle = mines.Count(mine => IsIdle(mine.GainTime));
        if (
            idle == 0
            && !yields.Exists(one =>
                one.Amount
                >= CapacityCalculation.Instance.GetMaxValueByType(one.Reward) / WorthTelling
            )
        )
            return;
        PlayerLocalData.SetInt(ToldMines, emptied);
        var texts = Localization.Instance;
        var (title, stop) = (
            texts.GetString(Language.MINES_TITLE),
            idle > 0 ? texts.GetStringFormat(Language.MINES_IDLE, idle) : ""
        );
        if (yields.Count == 0)
        {
            UIMessageUtil.ShowSingleButtonBox(
                title,
                stop + "\n" + texts.GetString(Language.MINES_NO_ROOM)
            );
            return;
        }
        var waiting = texts.GetStringFormat(
            Language.MINES_MEANWHILE,
            string.Join(
                "   ",
                yields.Select(one =>
                    $"{UIResInfoCell.GetTitle(one.Reward)}\u00A0{one.Amount.ToCurrencyFormat()}"
                )
            )
        );
        var box = UIMessageUtil.ShowMsgBoxEx(title, idle > 0 ? $"{waiting}\n\n{stop}" : waiting);
        if (box == null)
            return;
        box.SetBtnConfirmTitle(texts.GetString(Language.MAIN_HARVEST));
        box.SetBtnCancelTitle(texts.GetString(Language.RAIDED_STAY));
        box.OnConfirmCallBack = _ => new BuildingBuildRequest().OneKeyHarvest();
    }

    /// <summary>Whether a mine that was emptied then holds all it can, and has stopped.</summary>
    private static bool IsIdle(int emptied) =>
        TimeSync.Instance.GetServerTime() - emptied >= MinedResource.FullAfter;

    /// <summary>What the mines have of a resource, as far as it fits into the stores.</summary>
    private static long Waiting(List<BuildItemData> mines, MinedResource resource)
    {
        var now = TimeSync.Instance.GetServerTime();
        var made = mines
            .Where(mine => mine.Type == resource.Building)
            .Sum(mine =>
                MinedResource.Held(PortWorth.Now.GetYield(mine.Type, mine.Lv), now - mine.GainTime)
            );
        var stores = CapacityCalculation.Instance;
        return Math.Min(
            made,
            stores.GetMaxValueByType(resource.Reward)
                - stores.GetCurrentValueByType(resource.Reward)
        );
    }
}
