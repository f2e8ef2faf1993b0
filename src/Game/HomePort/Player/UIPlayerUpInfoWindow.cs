using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Celebrates a new level: what it gives, and the buildings and islands that it opens.</summary>
public sealed class UIPlayerUpInfoWindow : UIWindow
{
    private const string Effect = "FXUIPlayer_UpNEW";
    private const string NumberInEffect = "fx_tu/v_plane/fount/Canvas/Current_Level";

    /// <summary>Names the new islands.</summary>
    public Label? upDes;

    /// <summary>Where the effect with the level's number goes.</summary>
    public SceneObject? currentLevelTransform;

    public Button? closeBtn;
    public UIPlayerNewAddBuildDisplayController? displayNewBuildCtrl;
    public UIPlayerRewardController? rewardCtrl;

    /// <summary>The level before the rise; set before the first frame, as the next one is.</summary>
    [Derived]
    public int NowLevel { get; set; }

    [Derived]
    public int NextLevel { get; set; }

    [Derived]
    public Action? CloseBtnEvent { get; set; }

    public void CloseEvent()
    {
        if (Object.World.FindFirst<UIMainWindow>() is { } port && port.GetCreateBuildActive())
            port.OnBtnCreateBuildCancel(null);
        UIManager.Instance.PopWindow(this);
        CloseBtnEvent?.Invoke();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        currentLevelTransform!
            .GetOrAdd<UIFXBlueprintLoad>()
            .SetBlueprintName(
                Effect,
                effect =>
                    effect.Find(NumberInEffect)!.Get<Label>()!.Text = NextLevel.ToString(
                        CultureInfo.InvariantCulture
                    )
            );
        ShowRewards();
        ShowUnlocked();
        closeBtn.onClickAddListener(CloseEvent);
        SoundManager.PlaySoundEffect(Object, default, "PlayerLevelUp", 1, 1, false);
    }

    private void ShowRewards()
    {
        var rewards = ConfigRoleLevelService.Instance.GetUnlockReward(NextLevel)?.Items ?? [];
        rewardCtrl!.all_reward_list.AddRange(rewards.Select(reward => new RewardMathData(reward)));
        rewardCtrl.Object.SetActive(rewards.Count > 0);
    }

    private void ShowUnlocked()
    {
        var shown = displayNewBuildCtrl!.New_Add_List;
        foreach (var building in ConfigRoleLevelService.Instance.GetUnlock(NextLevel)?.Items ?? [])
        {
            var item = new UnLockItemData();
            item.Init(building);
            item.BuildType = item.Unlock_ID;
            shown.Add(item);
        }
        var islands = "";
        foreach (
            var group in ConfigRoleLevelService.Instance.GetUnlockIsland(NextLevel)?.Items ?? []
        )
        {
            if (NewIsland(group["island_group"]?.ToInt32() ?? 0) is not { } island)
                continue;
            var item = new UnLockItemData();
            item.InitIsland(group, island.Id);
            shown.Add(item);
            islands += $"{island.IslandName} +{item.Unlock_Num} ";
        }
        upDes!.Text =
            islands != "" ? islands : Localization.Instance.GetString(Language.NO_UNLOCK_ABLE);
        displayNewBuildCtrl.Object.SetActive(true);
    }

    /// <summary>The first island of a place that the player doesn't have yet.</summary>
    private static Core.Data.ConfigItemIsland? NewIsland(int group)
    {
        var owned = DataPool.Instance.buildDataMgr.ListIslandItem.Select(island => island.Type);
        return ConfigIslandService
            .Instance.GetGroupsById(group)
            .FirstOrDefault(island => !owned.Contains(island.Id));
    }
}

/// <summary>A rise of the player's level that is still to be shown.</summary>
public sealed class RoleLevlUpItData
{
    public int CurrentLevel { get; private set; }

    public int NextLevel { get; private set; }

    public void RoleLevelUpInit(int current, int next) =>
        (CurrentLevel, NextLevel) = (current, next);
}
