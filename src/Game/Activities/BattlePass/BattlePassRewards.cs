using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The rewards of the season, a column for each level.</summary>
public sealed class BattlePassRewardTableViewController : Component, IHorizontalTabelViewDataSource
{
    private const float Width = 135;

    public UIBattlePassRewardCell? CellBlueprint;
    public HorizontalTabelView? TableView;

    private readonly List<BattlePassRewardCellData> listData = [];

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    public void OnBattlePass() => RefreshData();

    public void GetRewardListData()
    {
        listData.Clear();
        var season = Role.PassSeasonId;
        DebugHelp.LogApp("seasonId ====:{0}", season);
        foreach (var row in ConfigManager.GetInstance().battlePassRewardList().GetConfig().Values)
            if (
                row.Id / 1000 == season * 10 + Role.PassSeasonBpLV
                && row.SeasonId == season
                && BattlePassRewardCellData.Read(row) is { } level
            )
                listData.Add(level);
    }

    public void RefreshData()
    {
        GetRewardListData();
        TableView!.ReloadData();
    }

    public void CurrencDataChange()
    {
        TableView!.DataSource = this;
        TableView.ReloadData();
    }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView)
    {
        DebugHelp.LogApp("listDataCount ====:{0}", listData.Count);
        return listData.Count;
    }

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => Width;

    public HorizontalTabelViewCell GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var cell = tableView.CellLike(CellBlueprint!);
        cell.Refresh(listData[column], column + 1);
        return cell;
    }

    protected override void OnStarted()
    {
        GetRewardListData();
        CurrencDataChange();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBattlePass, this);
    }
}

/// <summary>A level of the pass with its three rewards.</summary>
public sealed class UIBattlePassRewardCell : HorizontalTabelViewCell
{
    public Label? level;
    public Image? LevelImg;
    public SceneObject? FreeReward;
    public SceneObject? VipReward1;
    public SceneObject? VipReward2;

    [Derived]
    public int rewardId { get; private set; }

    public void Refresh(BattlePassRewardCellData data, int level)
    {
        var role = DataPool.Instance.roleDataMgr;
        rewardId = data.battlePassRewardId;
        var isLocked = role.BattlePassLevel < level;
        var isLockedHigher = isLocked || role.BattlePassVip != 1;
        var taken = role.battePassRewardGetStateDic.GetValueOrDefault(rewardId) ?? [0, 0];
        LevelImg.SetSprite(
            AssetFamilyName.UIBATTLEPASS,
            isLocked ? "BattlePassGradeBlue" : "BattlePassGradeYellow"
        );
        this.level!.SetValue(level);
        Object.Find("Levle/ImgLevle/ImgLine")!.Get<Image>()!.Enabled = level != 1;
        Show(FreeReward!, data.freeReward, isLocked, taken[0] == 1);
        Show(VipReward1!, data.vipReward1, isLockedHigher, taken[1] == 1);
        Show(VipReward2!, data.vipReward2, isLockedHigher, taken[1] == 1);
    }

    public void GetReward(int reward_id, int reward_type)
    {
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
        new BattlePassRequest
        {
            Owner = this,
            Always = _ => EventEmitter.Instance.Emit(UIEventType.UIMIAN_BATTLEPASS_TIP, null),
            OnSuccess = _ =>
            {
                // The push may have given the cell another level already.
                if (rewardId == reward_id)
                    foreach (
                        var slot in reward_type == BattlePassRequest.Free
                            ? (SceneObject[])[FreeReward!]
                            : [VipReward1!, VipReward2!]
                    )
                        Mark(slot, isLocked: false, isTaken: true);
            },
        }.GetReward(reward_id, reward_type);
    }

    protected override void OnStarted()
    {
        Claims(FreeReward!, BattlePassRequest.Free);
        Claims(VipReward1!, BattlePassRequest.Higher);
        Claims(VipReward2!, BattlePassRequest.Higher);

        void Claims(SceneObject slot, int type) =>
            slot.Find("btnGetReward")!
                .Get<Button>()
                .onClickAddListener(() => GetReward(rewardId, type));
    }

    private static void Show(SceneObject slot, GoodsItemBase goods, bool isLocked, bool isTaken)
    {
        slot.SetActive(goods.GoodsIconSprite != null);
        slot.Find("ImgBg/RewardIcon")!.Get<Image>().SetSprite(goods.GoodsIconSprite);
        slot.Find("ImgBg/RewardNum")!.Get<Label>()!.SetValue(goods.GoodsRewardNum);
        Mark(slot, isLocked, isTaken);
        var area = slot.Find("btnRewardDesc")!;
        area.GetOrAdd<ButtonItem>()
            .SetOnClickAction(() => GoodsDataManager.Instance.DisplayGoodDetail(goods, area, true));
    }

    private static void Mark(SceneObject slot, bool isLocked, bool isTaken)
    {
        slot.Find("ImgBg/ImgLock")!.Get<Image>()!.Enabled = isLocked;
        slot.Find("ImgBg/ImgHook")!.Get<Image>()!.Enabled = isTaken;
        slot.Find("btnGetReward")!.SetActive(!isLocked && !isTaken);
    }
}
