using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// A panel where the player chooses how a list of ships is sorted. Its host puts it where it belongs, and hears of changes.
/// </summary>
public sealed class UIShipSortRuleWindow : Component, INeedsRect
{
    public Button? Btn_Confirm;

    private readonly Dictionary<int, Toggle> blueprintDic = [];
    private SceneObject? EquipShip;
    private int CurrentType;
    private bool EquipShipOnly;

    /// <summary>Gets the new order. A host without it has a confirm button of its own.</summary>
    [Derived]
    public Action<int, bool>? SetMilitaryBtnString { get; set; }

    public void OnConfirm()
    {
        Object.SetActive(false);
        if (
            ShipSortType.CurrentSelectSortType == CurrentType
            && ShipSortType.IsShipFiltered == EquipShipOnly
        )
            return;
        CurrentType = ShipSortType.CurrentSelectSortType;
        ShipSortType.IsShipFiltered = EquipShipOnly;
        SetMilitaryBtnString?.Invoke(CurrentType, true);
    }

    public void OnCancel()
    {
        blueprintDic[CurrentType].IsOn = true;
        ShipSortType.CurrentSelectSortType = CurrentType;
        Object.SetActive(false);
    }

    protected override void OnEnabled() => ShowFilter(ShipSortType.IsShipFiltered);

    protected override void OnStarted()
    {
        CurrentType = ShipSortType.CurrentSelectSortType;
        var content = Object.Find("Window/CenterPanel/Scroll View/Viewport/Content")!;
        foreach (var type in ShipSortType.ShipSortTypeList)
        {
            var made = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIPLAYERSYSTEM,
                nameof(UIShipSortItem)
            )!;
            made.SetParent(content, keepWorld: false);
            var toggle = made.Get<Toggle>()!;
            blueprintDic.TryAdd(type, toggle);
            toggle.IsOn = type == CurrentType;
            made.GetOrAdd<UIShipSortItem>().OwnSortType = type;
        }
        Object
            .Find("Window/Image_SelectBG")!
            .Get<Button>()
            .onClickAddListener(() => ShowFilter(!EquipShipOnly));
        Object.Find("Window/BtnPop")!.Get<Button>().onClickAddListener(OnCancel);
        Btn_Confirm ??= Object.Find("Window/DownBg/Btn_Confirm")?.Get<Button>();
        if (SetMilitaryBtnString != null)
            Btn_Confirm.onClickAddListener(OnConfirm);
    }

    private void ShowFilter(bool isOn)
    {
        EquipShipOnly = isOn;
        EquipShip ??= Object.Find("Window/Image_SelectBG/Image_Select");
        EquipShip!.SetActive(isOn);
    }
}

/// <summary>One order to choose.</summary>
public sealed class UIShipSortItem : Component
{
    /// <summary>One of <see cref="ShipSortType.SortType"/>.</summary>
    [Derived]
    public int OwnSortType { get; set; }

    protected override void OnStarted()
    {
        Object
            .Get<Toggle>()!
            .Changed.Add(isOn =>
            {
                if (isOn)
                    ShipSortType.CurrentSelectSortType = OwnSortType;
            });
        var (icon, text) = OwnSortType switch
        {
            ShipSortType.SortType.Power => ("icon_power", Language.POWER_PRIOR),
            ShipSortType.SortType.Quality => ("icon_quality", Language.QUALITY_PRIOR),
            ShipSortType.SortType.Level => ("icon_level", Language.LEVEL_PRIOR),
            _ => ("", 0),
        };
        if (text == 0)
        {
            DebugHelp.LogError("fail to get OwnSortType");
            return;
        }
        Object
            .Find("Background/img_priority")!
            .Get<Image>()
            .SetSprite(AssetFamilyName.ATLAS_UICOMPETITION, icon);
        Object.Find("Background/txt_priority")!.Get<Label>()!.Text =
            Localization.Instance.GetString(text);
    }
}
