using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Activities;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Counters and hints of the main window; they follow the player's data.</summary>
public sealed partial class UIMainWindow
{
    /// <summary>Three for ships and three for arms.</summary>
    private const int ProductionPlaces = 6;

    /// <summary>The highest number that fits on a sign.</summary>
    private const int MostWaiting = 99;

    public SceneObject? queueNumObj;
    public Label? textCanCreateIslandNum;
    public Label? CanBuildNumText;

    /// <summary>The way to the achievements, which names one of them; beside it stands what shows that one is reached.</summary>
    public SceneObject? m_Achievement;

    public SceneObject? AchievementTip;
    public Label? AchievementTipText;

    /// <summary>How many tasks of the day wait to be collected.</summary>
    public SceneObject? dailyTaskTip;
    public SceneObject? battlePassTipUI;
    public UIMainRolePanelControl? rolePanelControl;
    public UIMainGuardTimeCountdown? guardTimeCountdown;
    public UIMainBuildListCountDownControl? buildListCounDown;

    private bool isBattlePassFirstLogin;

    public void OnRole()
    {
        rolePanelControl!.InitInfoUpdate();
        UIMainResInfoManager.Instance.OnResume();
        guardTimeCountdown!.Init();
        CheckCanBuildNum();
        InitCanCreateIslandNum();
    }

    public void OnBuild()
    {
        OnRole();
        InitProdQueueNum();
        buildListCounDown!.RefreshQueue();
        ActiveBuildSelect();
        if (buildInfoControl is { Object.IsActiveInTree: true })
            buildInfoControl.InitBuildInfo();
    }

    public void OnSkill() => RefreshSoon(RefreshProductions);

    public void OnBag() => RefreshSoon(RefreshProductions);

    public void OnShip() => RefreshSoon(RefreshProductions);

    public void OnTechnologyChange() => RefreshSoon(RefreshProductions);

    public void OnMail() => btnMail!.Object.Get<UIMainMailNumberControl>()?.OnMail();

    public void OnFleetTog() =>
        FleetTogAlarmBtn!.Object.SetActive(
            PlayerMainSceneParams.Instance.fleetType != 0
                && AssetCache.Instance.HasBundle("uifleet/uifleettonnageoverflow")
        );

    public void RefaeshIslandSelectPanel(object? data) => selectIslandPanel?.RefreshsIslandInfo();

    public void ChangeNameOver(object? data = null) =>
        playerName!.Text = DataPool.Instance.roleDataMgr.Name;

    /// <summary>How many places are free in the queues.</summary>
    public void InitProdQueueNum()
    {
        var free =
            ProductionPlaces
            + (DataPool.Instance.buildDataMgr.HasUpgrading() ? 0 : 1)
            + (
                HasWorkshop(BuildQueueType.Skill)
                && DataPool.Instance.technologyDataMgr.GetUpgradeingID() == 0
                    ? 1
                    : 0
            )
            - DataPool.Instance.shipDataMgr.GetMainQueueNum()
            - DataPool.Instance.bagDataMgr.GetMainQueueNum();
        queueNumObj!.SetActive(free > 0);
        queueNumObj.Find("Value")!.Get<Label>()!.SetValue(free);
    }

    /// <summary>How many islands the player may still add.</summary>
    public void InitCanCreateIslandNum()
    {
        var left =
            ConfigIslandService.Instance.GetMayCreateIslandSumNum(
                (int)DataPool.Instance.roleDataMgr.Lv
            ) - DataPool.Instance.buildDataMgr.GetIslandNum();
        textCanCreateIslandNum!.Object.Parent!.SetActive(left > 0);
        if (left > 0)
            textCanCreateIslandNum.SetValue(left);
    }

    public void CheckCanBuildNum()
    {
        var number = DataPool.Instance.buildDataMgr.GetCanBuildNum();
        CanBuildNumText!.SetValue(number);
        BuildBtn!.Object.Parent!.Find("DecorationIcon0/RedState")?.SetActive(number > 0);
    }

    /// <summary>The achievement to reach for, or one whose reward waits, and how many do.</summary>
    public void OnUpdateMainAchievement(object? data = null)
    {
        var achievements = DataPool.Instance.achievementDataMgr;
        var first = achievements.GetFistShowData();
        m_Achievement!.SetActive(first != null);
        m_Achievement.Parent!.Find("Finish")!.SetActive(first is { Finished: true });
        if (first != null)
        {
            m_Achievement.Find("Text")!.Get<Label>()!.Text = UIAchievementCell.TitleOf(
                first.ConfigItemData!
            );
            m_Achievement.Find("Normal")!.SetActive(!first.Finished);
        }
        ShowAchievementTip(
            achievements.GetAllCompletedAchievement()
                + DataPool.Instance.activityDataMgr.GetFinishNum()
        );
    }

    public void OnDailyTask()
    {
        var finished = DataPool.Instance.dailyTaskDataMgr.FinishedCount;
        dailyTaskTip!.SetActive(finished > 0);
        dailyTaskTip.Find("Value")!.Get<Label>()!.SetValue(finished);
    }

    public void ShowAchievementTip(int num)
    {
        AchievementTip!.SetActive(num > 0);
        AchievementTipText!.SetValue(Math.Min(num, MostWaiting));
    }

    public void OnGotRewardAchievement(object? data) => OnUpdateMainAchievement();

    /// <summary>Hints at rewards of the battle pass that wait: at the first look, and after its window was open.</summary>
    public void OnBattlePassTipUpdate(object? data = null)
    {
        var role = DataPool.Instance.roleDataMgr;
        // Before the first season there is nothing to look at.
        if (role.BattlePassLevel == 0 || isBattlePassFirstLogin && !isBattlePassResume)
            return;
        isBattlePassFirstLogin = true;
        battlePassTipUI!.SetActive(
            role.battePassRewardGetStateDic.Count < role.BattlePassLevel
                || role.battePassRewardGetStateDic.Any(level =>
                    HasRewardLeft(level.Key, level.Value)
                )
        );
    }

    /// <summary>Counts down to the offer that ends next, with the picture of the one that stays longest.</summary>
    public void OnTimeGiftBtn(object? data = null)
    {
        if (ProfileSetting.Instance.bDiableShopGift || btnTimeShop == null)
            return;
        var offers = DataPool.Instance.shopDataMgr;
        var end = offers.GetLessTimeInShopInfo();
        btnTimeShop.Object.SetActive(end > 0);
        if (end == 0)
            return;
        var image = btnTimeShop.Object.Get<Image>();
        var last = offers.GetLastTImeInfo()!.Id;
        if (ConfigManager.GetInstance().GiftShop().GetItem(last) is { } row)
            image.SetSprite(AssetFamilyName.ATLAS_SHOPTIME, row.Image);
        image?.SetNativeSize();
        UITimeCountDownCommon.Count(btnTimeShopText!, end, () => OnTimeGiftBtn());
    }

    /// <summary>Shows an offer as it comes, unless the player is busy.</summary>
    public void ShowGiftIfNeed(object? data)
    {
        if (
            HideState
            || ProfileSetting.Instance.bDiableShopGift
            || DataPool.Instance.shopDataMgr.DataCount() == 0
            || (ProfileSetting.Instance.bEnableGuide && GuideDataManager.Instance.IsGuideSet)
        )
            return;
        UINewShopGiftWindow.Open();
    }

    private static bool HasRewardLeft(int levelId, int[] taken)
    {
        if (ConfigBattlePassRewardListService.Instance.GetRewardList(levelId) is not { } row)
            return false;
        return (taken[0] == 0 && row.NormalReward?.Count > 0)
            || (taken[1] == 0 && row.HighReward?.Count > 0);
    }

    private void RefreshProductions()
    {
        buildListCounDown!.RefreshQueue();
        InitProdQueueNum();
    }
}
