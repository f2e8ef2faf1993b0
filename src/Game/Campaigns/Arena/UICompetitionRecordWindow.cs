using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The player's arena battles, the latest first; those of the last days can be watched again.</summary>
public sealed class UICompetitionRecordWindow : UIComponentCollectWindow
{
    private const int Day = 24 * 3600;
    private const int DaysToWatch = 3;

    private static ArenaDataManager Arena => DataPool.Instance.arenaDataMgr;

    private static List<ArenaRecordData> data => Arena.list;

    public static void Open() =>
        UIManager.Instance.PushWindow(
            AssetFamilyName.UICOMPETITION,
            "UICompetitionRecordWindow",
            false
        );

    /// <summary>Seconds of a record's time; an empty one is 0.</summary>
    public static long GetTimeStamp(string login_time) =>
        new DateTimeOffset(ArenaDataManager.ReadTime(login_time)).ToUnixTimeSeconds();

    public void UpdateList()
    {
        GetTargetUIComponent<UICSList>("UICSList_record")?.SetItemCount(data.Count);
        Write(
            "Text_none",
            data.Count > 0 ? "" : Localization.Instance.GetString(Language.ARENA_NO_BATTLES)
        );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        EventEmitter.Instance.AddEventListener(
            UIEventType.ARENA_RECORD_UPDATE,
            this,
            nameof(UpdateList)
        );
        new ArenaRequest
        {
            Owner = this,
            OnSuccess = reply =>
                ShowStatistics(JsonUtil.GetJsonObject(reply.JsonObject, "challenge_record")),
        }.GetArenaChallengeRecord();
        Write("Text_windowName", Localization.Instance.GetString(Language.ARENA_RECORD));
        GetTargetUIComponent<Button>("Button_quit")
            .onClickAddListener(() => UIManager.Instance.PopWindow(this));
        GetTargetUIComponent<UICSList>("UICSList_record")?.Init(data.Count, Fill);
        UpdateList();
    }

    internal void ShowStatistics(JsonData? record)
    {
        var statistics = new ArenaStatistics(record);
        Write("Text_challenge", statistics.GetChallengeTimes());
        Write("Text_beChallenge", statistics.GetBeChallengeTimes());
        Write("Text_victory", statistics.GetVictoryTimes());
        Write("Text_defeat", statistics.GetFailureTimes());
        Write("Text_detail", statistics.GetHighestRank());
        Write("Text_statistics", Localization.Instance.GetString(Language.ARENA_STATISTICS));
    }

    private void Fill(UICSListItem cell, int index)
    {
        var record = data[data.Count - 1 - index];
        cell.GetTargetUIComponent<Label>("Text_attackInfo")?.Text = record.GetRecordString();
        cell.GetTargetUIComponent<Label>("Text_rankinfo")?.Text = record.GetResultString() ?? "";
        cell.GetTargetUIComponent<Image>("Image_result")?.Sprite = record.GetResultSprite();
        var button = cell.GetTargetUIComponent<Button>("Button_replay")!;
        button.Clicked.Clear();
        var url = CanWatch(record) ? Arena.dicRecord[record.replay_id].replay_url : "";
        var picture = button.Object.Get<Image>()!;
        if (url == "")
        {
            picture.SetGrayMaterial();
            button.onClickAddListener(() => UITipUtil.ShowEx(Language.REPLAY_NONE));
            return;
        }
        picture.Material = null;
        // From the port, the arena opens again with its records.
        button.onClickAddListener(() =>
            FightRecordManager.Instance.DownloadFightRecord(
                url,
                WayBack.Here(() => UICompetitionWindow.Open(isReplay: true))
            )
        );
    }

    private static bool CanWatch(ArenaRecordData record) =>
        TimeSync.Instance.GetServerTime() - GetTimeStamp(record.create_time) < DaysToWatch * Day
        && Arena.dicRecord.ContainsKey(record.replay_id);

    private void Write(string part, string text) => GetTargetUIComponent<Label>(part)?.Text = text;
}

/// <summary>Tells of a new best place, and what it has brought.</summary>
public sealed class UICompetitionNewRecordWindow : UIComponentCollectWindow
{
    public void ShowContent(string record, int diamond)
    {
        var texts = Localization.Instance;
        Write("Text_des_top", texts.GetString(Language.ARENA_TOP_RANK));
        Write("Text_des_get", texts.GetString(Language.ARENA_GET_REWARD));
        Write("Text_sure", texts.GetString(Language.ARENA_SURE));
        Write("Text_content_top", record);
        Write("Text_content_diamond", diamond.ToCurrencyFormat());
        GetTargetUIComponent<Button>("Button_sure")
            .onClickAddListener(() => UIManager.Instance.PopWindow(this));
    }

    private void Write(string part, string text) => GetTargetUIComponent<Label>(part)?.Text = text;
}
