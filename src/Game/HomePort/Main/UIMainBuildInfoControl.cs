using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>What the next level of a building brings and costs, with a picture of it as it is.</summary>
public sealed partial class UIMainBuildInfoControl : Component
{
    public Label? buidName;
    public Label? currentBuildLV;
    public Label? nextBuildLV;
    public Label? maxBuildLV;
    public Label? cdTime;
    public SceneObject? arrow;
    public Button? btnUp;
    public Button? btnBack;

    /// <summary>Leads to the command post, where that has to rise first.</summary>
    public Button? autoUpGradeCommondBtn;

    public SceneObject[] listBuildUpRessNeed = [];
    public SceneObject? buildInfoCell;
    public SceneObject? buildInfoParentPanel;
    public SceneObject? upResPanel;
    public SceneObject? maxLvTitlePanel;
    public SceneObject? countTimePanel;
    public Picture? rawImage;

    private ConfigItemBuildLevel? nextBuildLevel;
    private int nowBuildLv;
    private bool isAtMaximum;
    private bool isUnderWay;

    [Derived]
    public int BuildId { get; set; }

    [Derived]
    public int BuildType { get; set; }

    [Derived]
    public Action? OnBuildInfoBackEvent { get; set; }

    [Derived]
    public Action? OnBuildInfoConfirmUpEvent { get; set; }

    [Derived]
    public Action? OnAutoUpgradeCommondBuild { get; set; }

    /// <summary>The level for whose price the player has confirmed the work; the building may have got there since.</summary>
    internal int AgreedLevel { get; private set; }

    [Derived]
    public bool IsShow
    {
        get => Object.IsActive;
        set
        {
            if (!value)
                BuildId = 0;
            Object.SetActive(value);
        }
    }

    public void InitBuildInfo()
    {
        foreach (var slot in listBuildUpRessNeed)
            slot.SetActive(false);
        foreach (var row in buildInfoParentPanel!.Children.ToArray())
            row.DestroyNow();
        if (DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId) is not { } building)
        {
            IsShow = false;
            return;
        }
        IsShow = true;
        nowBuildLv = building.Lv;
        isUnderWay = building.UpEndTime != 0;
        var buildings = ConfigBuildService.Instance;
        isAtMaximum = nowBuildLv >= buildings.GetBuildMaxLevel(BuildType);
        nextBuildLevel = buildings.GetBuildLevel(BuildType, nowBuildLv + 1);
        buidName!.Text = buildings.GetBuildName(BuildType);
        var port = PortWorth.Now;
        var next = port.Of(BuildType, nowBuildLv + 1);
        cdTime!.Text = Timestamp.TimeToString3(next?.UpTime ?? 0);
        ShowLevels();
        if (port.Of(BuildType, nowBuildLv) is { } level)
        {
            ShowModel(level);
            ShowAttributes(port, level, next ?? level);
        }
        ShowNeeds();
        ShowButtons();
    }

    /// <summary>Fills the next free slot with a resource that the upgrade costs.</summary>
    public void InitUpRessNeed(int slotIndex, string iconName, int value)
    {
        if (slotIndex >= listBuildUpRessNeed.Length)
            return;
        var owned = CapacityOf(iconName);
        var slot = listBuildUpRessNeed[slotIndex];
        slot.Find("ResIcon")!
            .Get<Image>()
            .SetSprite(AssetFamilyName.ATLAS_BUYRES, $"MainResourceIcon{iconName}");
        slot.Find("ResIcon/ResValue")!
            .Get<Label>()!
            .SetValue(ShortNumber.Short(value), owned > value ? "FFFFFFFF" : "FF0000FF");
        slot.SetActive(true);
    }

    public void OnBuildInfoBackClick() => OnBuildInfoBackEvent?.Invoke();

    public void OnBuildInfoConfirmUpClick()
    {
        if (OnBuildInfoConfirmUpEvent != null && nextBuildLevel is { } level)
            ResourceConversionManager.Instance.ShowResourceConversion(
                level.UpGold,
                level.UpSteel,
                level.UpOil,
                level.UpAluminum,
                _ =>
                {
                    AgreedLevel = level.Level;
                    OnBuildInfoConfirmUpEvent?.Invoke();
                },
                null,
                false
            );
    }

    protected override void OnStarted()
    {
        btnBack.onClickAddListener(OnBuildInfoBackClick);
        btnUp.onClickAddListener(OnBuildInfoConfirmUpClick);
        autoUpGradeCommondBtn.onClickAddListener(() => OnAutoUpgradeCommondBuild?.Invoke());
    }

    private static long CapacityOf(string resource) =>
        Array.Find(MinedResource.All, each => each.Name == resource) is { } mined
            ? Island.CapacityCalculation.Instance.GetCurrentValueByType(mined.Reward)
            : 0;

    private void ShowLevels()
    {
        currentBuildLV!.Text = LevelText(nowBuildLv);
        nextBuildLV!.Text = LevelText(nowBuildLv + 1);
        currentBuildLV.Object.SetActive(!isAtMaximum);
        nextBuildLV.Object.SetActive(!isAtMaximum);
        arrow!.SetActive(!isAtMaximum);
        maxBuildLV!.Object.SetActive(isAtMaximum);
    }

    private void ShowNeeds()
    {
        if (nextBuildLevel is not { } level)
            return;
        var slot = 0;
        foreach (
            var (name, need) in new[]
            {
                ("Gold", level.UpGold),
                ("Oil", level.UpOil),
                ("Steel", level.UpSteel),
                ("Aluminum", level.UpAluminum),
            }
        )
            if (need != 0)
                InitUpRessNeed(slot++, name, need);
    }

    private void ShowButtons()
    {
        var isBlocked =
            !isAtMaximum
            && BuildType != BUILD_TYPE.COMMAND_POST
            && nowBuildLv >= DataPool.Instance.buildDataMgr.GetCommandPostLv();
        upResPanel!.SetActive(!isAtMaximum);
        maxLvTitlePanel!.SetActive(isAtMaximum);
        countTimePanel!.SetActive(!isAtMaximum && !isBlocked);
        btnUp!.Object.SetActive(!isAtMaximum && !isBlocked && !isUnderWay);
        autoUpGradeCommondBtn!.Object.SetActive(isBlocked);
        autoUpGradeCommondBtn.Object.Find("Pre_Condition")!.Get<Label>()!.Text =
            Localization.Instance.GetStringFormat(Language.PRE_CONDITIONS, nowBuildLv + 1);
    }

    private static string LevelText(int level) =>
        Localization.Instance.GetStringFormat(Language.PLAYER_LEVEL_UP_01, level);
}
