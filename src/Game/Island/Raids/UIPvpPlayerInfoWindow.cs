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

    /// <param name="preview">What the server says of a raid there: "reward_list" and "fight_power".</param>
    public void SetInfo(PvpIslandItemData rival, JsonData? preview)
    {
        IslandId = rival.PvpIslandId;
        PlayerName!.Text = $"{rival.EnemyName}  Lv.{rival.EnemyLv}";
        Power!.Text = JsonUtil
            .GetInt64(preview, "fight_power", 0)
            .ToString("n0", CultureInfo.InvariantCulture);
        var loot = new List<GoodsItemBase>();
        foreach (var reward in JsonUtil.GetValues(preview, "reward_list"))
        {
            var type = JsonUtil.GetInt32(reward, "reward_type", 0);
            var amount = JsonUtil.GetInt32(reward, "reward_num", 0);
            // Trophies need no store.
            var fits =
                type == RewardType.PRIZE
                    ? amount
                    : CapacityCalculation.Instance.GetResidualValueByType(type, amount);
            var goods = GoodsDataManager.Instance.GetGoodType(type);
            goods.InitGoodsData(type, 1, fits);
            if (amount != 0 && fits < 1)
                goods.ShowMax(CapacityCalculation.Instance.GetMaxDesByType());
            loot.Add(goods);
        }
        Rewards!.SetRewardList(loot, true);
        IsInProtect = rival.ProtectEndTime > TimeSync.Instance.GetServerTime();
        ProtectTime!.Object.SetActive(IsInProtect);
        if (IsInProtect)
            UITimeCountDownCommon.Count(
                ProtectTime,
                rival.ProtectEndTime,
                () =>
                {
                    IsInProtect = false;
                    ProtectTime.Object.SetActive(false);
                },
                Localization.Instance.GetString(Language.LEFT_PROTECT_TIME)
            );
    }

    public void OnFormation()
    {
        if (IsInProtect)
            UITipUtil.ShowEx(Language.PVP_IN_PROTECT);
        else
            RaidRoad.ChooseFleet(IslandId);
    }

    /// <summary>The first change a day is free, later ones cost more and more.</summary>
    public void OnRefresh()
    {
        var (texts, count) = (Localization.Instance, Rivals.RefreshCount);
        var price = Math.Min(count * Const.PVP_REFRESH_BASE_COST, Const.PVP_REFRESH_MAX_COST);
        UIMessageUtil.ShowMsgBox(
            texts.GetString(Language.STORE_BUFF_CHECK_TITLE),
            count == 0
                ? texts.GetString(Language.PVP_FREE_REFRESH)
                : texts.GetStringFormat(Language.PVP_PAY_REFRESH, price),
            SendRefreshRequest
        );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        RefreshBtn.onClickAddListener(OnRefresh);
        FromationBtn.onClickAddListener(OnFormation);
        UITimeCountDownCommon.Count(
            RefreshTime!,
            Rivals.RefreshEndTime,
            RefreshAll,
            Localization.Instance.GetString(Language.REFRESH_TIME)
        );
    }

    /// <summary>The day is over, and others have come.</summary>
    private void RefreshAll() =>
        new PvpIslandRequest
        {
            OnSuccess = _ =>
                SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false),
        }.RefreshAll(IslandId);

    private void SendRefreshRequest() =>
        new PvpIslandRequest
        {
            OnSuccess = reply =>
            {
                Rivals.RefreshManualTime(
                    JsonUtil.GetInt32(reply.JsonObject, "pvp_manual_refresh_count", 0)
                );
                Rivals.RefreshIsland(reply.JsonObject);
                if (Rivals.GetPvpIslandItemData(IslandId) is not { } rival)
                    return;
                Object.World.FindFirst<ResIslandPvpLoader>()?.AddResIsland(rival);
                new PvpPlunderResRequest
                {
                    OnSuccess = preview =>
                    {
                        if (!IsDestroyed)
                            SetInfo(rival, preview.JsonObject);
                    },
                }.Preview(IslandId);
            },
        }.RefreshIsland(IslandId);
}
