/*
 * Shows one rival and offers two ways on: a raid on his port, barred while he is protected, or a
 * change to another rival, free or for gems. Preview fetches the data without needing a window,
 * and SetInfo fills the window from it. SetInfo also sets IslandId, on which the raid and both
 * refresh requests work, so it has to run before them. Two countdowns run beside this, one for the
 * rival's protection and one for the day's refresh.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A rival: how strong he is, what a raid on his port would bring, and the way there.</summary>
public sealed class UIPvpPlayerInfoWindow : ClosableWindow
{
    public Button? RefreshBtn;
    public Button? FromationBtn;
    public Label? PlayerName;
    public Label? Power;
    public Label? RefreshTime;
    public Label? ProtectTime;
    public UIRewardGoodsController? Rewards;

    public int IslandId { get; private set; }

    public bool IsInProtect { get; private set; }

    private static PvpIslandDataManager Rivals => DataPool.Instance.pvpIslandDataMgr;

    /// <summary>Asks what a raid on a rival would bring.</summary>
    /// <param name="told">Gets null when there is no answer.</param>
    /// <param name="owner">Who is told.</param>
    public static void Preview(
        PvpIslandItemData rival,
        Action<PvpPlayerPreviewData?> told,
        Component? owner = null
    ) =>
        new PvpPlunderResRequest
        {
            Owner = owner,
            OnSuccess = reply =>
            {
                // The name comes from the rival already known, rewards and strength from the
                // reply. Error and failure hand on null instead, so a caller has to test for it.
                var preview = new PvpPlayerPreviewData();
                preview.InitName(rival);
                preview.InitReward(reply.JsonObject);
                preview.InitFightPower(reply.JsonObject);
                told(preview);
            },
            OnError = _ => told(null),
            OnFail = () => told(null),
        }.Preview(rival.PvpIslandId);

    public void SetInfo(PvpPlayerPreviewData data)
    {
        IslandId = data.IslandID;
        PlayerName!.Text = $"{data.EnemyName}  {LevelText.Short(data.Lv)}";
        Power!.Text = data.FightPower.ToString(CultureInfo.InvariantCulture);
        Rewards!.SetRewardList([.. data.RewardList.Select(GetDropItem)], true);
        Rewards.TableViewCellValueChange();
        InitProtectTime(data.ProtectEndTime);
    }

    public void InitProtectTime(int endTime)
    {
        // Protection holds while its end is later than the server's time. When the countdown ends
        // it calls this method with 0, which is past by any clock, so the button is freed and the
        // countdown removed. The same branch clears a countdown left from the rival shown before.
        IsInProtect = endTime > TimeSync.Instance.GetServerTime();
        FromationBtn.SetIdle(IsInProtect);
        ProtectTime!.Object.SetActive(IsInProtect);
        if (IsInProtect)
            UITimeCountDownCommon.Count(
                ProtectTime,
                endTime,
                () => InitProtectTime(0),
                Localization.Instance.GetString(Language.LEFT_PROTECT_TIME)
            );
        else
            UITimeCountDownCommon.Remove(ProtectTime);
    }

    public void OnFormation()
    {
        // Tested here as well, so that a press during protection gets the reason instead of the
        // fleets.
        if (IsInProtect)
            UITipUtil.ShowEx(Language.PVP_IN_PROTECT);
        else
            RaidRoad.ChooseFleet(IslandId);
    }

    /// <summary>The first change a day is free, later ones cost more and more.</summary>
    public void OnRefresh()
    {
        var (texts, count) = (Localization.Instance, Rivals.RefreshCount);
        var title = texts.GetString(Language.STORE_BUFF_CHECK_TITLE);
        // The price grows with the changes already made: a count of 3 costs three times
        // PVP_REFRESH_BASE_COST, or PVP_REFRESH_MAX_COST if that is less.
        if (count == 0)
            UIMessageUtil.ShowMsgBox(
                title,
                texts.GetString(Language.PVP_FREE_REFRESH),
                SendRefreshRequest
            );
        else
            UIMessageUtil.ShowHarvestDlg(
                title,
                texts.GetString(Language.PVP_PAY_REFRESH),
                SendRefreshRequest,
                new HarvestWindowContentData
                {
                    Gem = Math.Min(count * Const.PVP_REFRESH_BASE_COST, Const.PVP_REFRESH_MAX_COST),
                }
            );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        RefreshBtn.onClickAddListener(OnRefresh);
        FromationBtn.onClickAddListener(OnFormation);
        InitCountDown();
    }

    /// <summary>Shows what the player's stores have room for.</summary>
    private static GoodsItemBase GetDropItem(JsonData reward)
    {
        var type = JsonUtil.GetInt32(reward, "reward_type", 0);
        var amount = JsonUtil.GetInt32(reward, "reward_num", 0);
        var fits = PlayerSourceCell.Fits(type, amount);
        var goods = GoodsDataManager.Instance.GetGoodType(type);
        goods.InitGoodsData(type, 1, fits);
        // A reward is marked as full when it has an amount but less than 1 of it fits. The first
        // test keeps a reward of 0, or one without a number, from looking like a full store.
        if (amount != 0 && fits < 1)
            goods.ShowMax(CapacityCalculation.Instance.GetMaxDesByType());
        return goods;
    }

    private void InitCountDown() =>
        UITimeCountDownCommon.Count(
            RefreshTime!,
            Rivals.RefreshEndTime,
            RefreshAll,
            Localization.Instance.GetString(Language.REFRESH_TIME)
        );

    /// <summary>The day is over, and others have come.</summary>
    private void RefreshAll() =>
        new PvpIslandRequest
        {
            OnSuccess = _ =>
                SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false),
        }.RefreshAll(IslandId);

    /// <summary>
    /// IslandId stays the same while the rival behind it changes. Always stores the new count and
    /// rival in the shared data and puts him on the map; OnSuccess looks him up there and asks for
    /// his preview, so it depends on that data being stored first.
    /// </summary>
    private void SendRefreshRequest() =>
        new PvpIslandRequest
        {
            Owner = this,
            Always = reply =>
            {
                Rivals.RefreshManualTime(
                    JsonUtil.GetInt32(reply.JsonObject, "pvp_manual_refresh_count", 0)
                );
                Rivals.RefreshIsland(reply.JsonObject);
                if (Rivals.GetPvpIslandItemData(IslandId) is { } rival)
                    World.Current.FindFirst<ResIslandPvpLoader>()?.AddResIsland(rival);
            },
            OnSuccess = _ =>
            {
                if (Rivals.GetPvpIslandItemData(IslandId) is { } rival)
                    Preview(
                        rival,
                        preview =>
                        {
                            // Without an answer the window keeps what it showed before.
                            if (preview != null)
                                SetInfo(preview);
                        },
                        this
                    );
            },
        }.RefreshIsland(IslandId);
}
