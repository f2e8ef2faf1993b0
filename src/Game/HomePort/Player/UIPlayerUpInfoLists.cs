using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The buildings and islands that a new level opens. The list must be full when it is switched on.</summary>
public sealed class UIPlayerNewAddBuildDisplayController : Component
{
    private const float CellScale = 0.7f;

    public UIPlayerNewBuildCellInfo? blueprint;
    public SceneObject? parentTransform;

    public List<UnLockItemData> New_Add_List { get; } = [];

    public void BuildInit()
    {
        foreach (var old in parentTransform!.Children.ToArray())
            old.DestroyNow();
        foreach (var item in New_Add_List)
        {
            var cell = blueprint!.Object.Clone(parentTransform);
            cell.LocalScale = new Vector3(CellScale);
            cell.SetActive(true);
            cell.Get<UIPlayerNewBuildCellInfo>()!.InitCellInfo(item);
        }
    }

    protected override void OnStarted() => BuildInit();
}

public sealed class UIPlayerNewBuildCellInfo : HorizontalTabelViewCell
{
    public Image? icon;
    public Label? des;

    public void InitCellInfo(UnLockItemData item)
    {
        if (
            item.BuildType != 0
            && ConfigBuildService.Instance.GetBuildInfo(item.Unlock_ID) is { } building
        )
        {
            icon.SetSprite(AssetFamilyName.UISHOP, building.Icon);
            des!.Text = building.BuildName;
        }
        else if (ConfigIslandService.Instance.GetIslandInfo(item.Unlock_ID) is { } island)
        {
            icon.SetSprite(AssetFamilyName.UIEDITISLAND, island.IslandIcon);
            des!.Text = island.IslandName;
        }
    }
}

/// <summary>What a new level gives.</summary>
public sealed class UIPlayerRewardController : Component
{
    public UIRewardGoodsController? goods;

    public List<RewardMathData> all_reward_list { get; } = [];

    public void RewardInit()
    {
        var shown = new List<GoodsItemBase>();
        foreach (var reward in all_reward_list.Where(reward => reward.rewardNumber != 0))
        {
            var item = GoodsDataManager.Instance.GetGoodType(reward.rewardMathType);
            item.InitGoodsData(reward.typeID, 1, reward.rewardNumber);
            shown.Add(item);
        }
        goods!.SetRewardList(shown, false);
        goods.TableViewCellValueChange();
    }

    protected override void OnStarted() => RewardInit();
}
