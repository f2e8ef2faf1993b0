using System.Collections;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.DevTools;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The player's fleets: who sails in them, what they carry, and the way into a fight when one was chosen. It stands in
/// the fleet scene, or is opened over another one.
/// </summary>
public sealed partial class UIShipFleetWindow : UIWindow
{
    private const float BeforeAutoPlay = 0.2f;

    public Label? costValue;
    public Image? shipLoadValue;
    public Label? powerValue;
    public Label? FightCost;
    public SceneObject? CostObject;
    public Button? btnAttack;
    public Button? RepairBtn;
    public Button? DirectRepairBtn;
    public SceneObject? UninstallShipPanel;
    public Button? BtnLeave;
    public UIShipFleetTeamTypeControl? teamTypeControl;
    public UIShipFleetBottomControl? bottomControl;
    public UIShipFleetTopControl? topControl;

    /// <summary>Counted from 0; tabs and requests count from 1.</summary>
    public int nowFleetIndex { get; private set; }

    /// <summary>The island whose defence is put together.</summary>
    public int islandId { get; private set; }

    public int CurrentCost { get; private set; }

    public int MaxCost { get; private set; }

    /// <summary>What one attack with this fleet costs.</summary>
    public long CostOil { get; private set; }

    /// <summary>Hears of the first fleet shown.</summary>
    [Derived]
    public Action<int>? OnSelectFleet { get; set; }

    /// <summary>Attacks, with the number of the fleet that goes.</summary>
    [Derived]
    public Action<int>? OnSelectFleetClick { get; set; }

    [Derived]
    public int NowShipFleetType
    {
        get => Screen.NowShipFleetType;
        set => Screen.NowShipFleetType = value;
    }

    public int GetCurrentCost => CurrentCost;

    public int GetMaxCost => MaxCost;

    /// <summary>Whether a ship is being moved: the strip makes room for the way out of the fleet.</summary>
    [Derived]
    public bool EnableUninstallShip
    {
        set
        {
            UninstallShipPanel?.SetActive(value);
            bottomControl?.Object.SetActive(!value);
        }
    }

    private static UIShipFleetManager Screen => UIShipFleetManager.Instance;

    private bool IsDefence => NowShipFleetType == ShipFleetType.ResIslandDefend;

    /// <summary>The fleet on the water; null where it is shown as pictures.</summary>
    public FleetShipMoveControl? shipFleetMoveControl => Formation as FleetShipMoveControl;

    /// <summary>The fleet itself, on the water or as pictures.</summary>
    private UIShipMoveControlBase? Formation => Object.World.FindFirst<UIShipMoveControlBase>();

    public override bool IsHideMainCamera() => false;

    /// <summary>A window over another scene forgets what it was open for.</summary>
    public override void OnExit()
    {
        base.OnExit();
        Screen.Object.Destroy();
    }

    /// <summary>Folds the list of kinds, ends a ship's move, or closes the buttons that a ship has open.</summary>
    public override bool StepBack()
    {
        if (bottomControl?.Fold() == true)
            return true;
        if (shipFleetMoveControl is { IsMoveShip: true } move)
            move.EndMove();
        else if (Object.World.FindFirst<UIShipFleetButtonItem>() is { } buttons)
            buttons.OnBtnBackClick();
        else
            return false;
        return true;
    }

    public void SetIslandId(int id) => islandId = id;

    public void SetFleetShipList(List<FleetShipItemData> ships) =>
        Formation?.SetFleetShipList(ships);

    public void SetButtonEnable(bool isEnabled) => btnAttack?.IsInteractable = isEnabled;

    /// <summary>For those who lead to the fight, and may come back without it when the window is gone.</summary>
    internal Action AllowAgain => this.WhileHere(() => SetButtonEnable(true));

    public void OnTeamClick(int tagId)
    {
        bottomControl?.Fold();
        // They belong to a ship of the other fleet.
        Object.World.FindFirst<UIShipFleetButtonItem>()?.OnBtnBackClick();
        if (shipFleetMoveControl is { IsMoveShip: true } move)
            move.EndMove();
        nowFleetIndex = Screen.NowFleetIndex = tagId - 1;
        OnFleet();
    }

    public void OnFleet()
    {
        bottomControl?.BottomUpdate();
        Formation?.RefreshShipFleet();
        InitShipCostNum();
        InitShipFleetPower();
        SetRepairButtonState();
    }

    /// <summary>A refitted ship weighs something else, and a new one can join.</summary>
    public void OnShip()
    {
        bottomControl?.BottomRefresh();
        InitShipCostNum();
        InitShipFleetPower();
        SetRepairButtonState();
    }

    /// <summary>A higher dock allows heavier fleets.</summary>
    public void OnBuild() => InitShipCostNum();

    public void OnRole() => RefreshOil();

    public void OnResIsland()
    {
        if (!IsDefence)
            return;
        InitShipFleetPower();
        InitShipCostNum();
    }

    /// <summary>Shows which fleet is chosen, without choosing it.</summary>
    public void SetSelect(int index) => teamTypeControl?.SetCheckBoxSelectedClick(index);

    public void InitShipCostNum()
    {
        (CurrentCost, MaxCost) = (FleetPlan.Load, FleetPlan.Limit);
        var load = CurrentCost.ToCurrencyFormat();
        if (CurrentCost > MaxCost)
            load = $"<color=#{StringColor.GetString(StringColorType.Red)}>{load}</color>";
        else
            shipLoadValue?.Amount = MaxCost == 0 ? 0 : (float)CurrentCost / MaxCost;
        costValue?.Text = $"{load}/{MaxCost.ToCurrencyFormat()}";
        RefreshOil();
    }

    public void InitShipFleetPower() => powerValue?.SetValue(FleetPlan.Power);

    public void RefreshOil()
    {
        CostOil = FleetPlan.Oil;
        var cost = CostOil.ToCurrencyFormat();
        FightCost?.Text =
            CostOil > DataPool.Instance.roleDataMgr.Oil
                ? $"<color=#{StringColor.GetString(StringColorType.Red)}>{cost}</color>"
                : cost;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        StarOne();
        StarTwo();
        StarThree();
        StartFour();
    }

    private void StarOne()
    {
        UIManager.Instance.SetScalarMatch(Object, true);
        RepairBtn.onClickAddListener(OnRepairClick);
        DirectRepairBtn.onClickAddListener(OnDirectRepair);
        btnAttack.onClickAddListener(OnBtnAttackClick);
        BtnLeave.onClickAddListener(OnUninstallBtnClick);
        nowFleetIndex = Screen.NowFleetIndex;
    }

    private void StarTwo()
    {
        topControl?.OnPopEvent = GoBack;
        OnSelectFleet?.Invoke(nowFleetIndex);
        Screen.OnResIslandDefFleetChanageEvent = OnFleet;
    }

    /// <summary>What depends on the fleet's purpose.</summary>
    private void StarThree()
    {
        bottomControl?.BottomRefresh();
        var isAttack =
            NowShipFleetType
            is ShipFleetType.IslandAttack
                or ShipFleetType.CarbonAttack
                or ShipFleetType.ResIslandAttack
                or ShipFleetType.PvpAttack;
        btnAttack?.Object.SetActive(isAttack);
        CostObject?.SetActive(!IsDefence && NowShipFleetType != ShipFleetType.PvpAttack);
        teamTypeControl?.Object.SetActive(!IsDefence);
        if (Screen.all_attack_list.TryGetValue(NowShipFleetType, out var prepare))
            prepare();
    }

    private void StartFour()
    {
        InitShipCostNum();
        InitShipFleetPower();
        SetRepairButtonState();
        EnableUninstallShip = false;
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnFleet, this);
        news.AddNotification(ProtocolFeature.OnShip, this);
        news.AddNotification(ProtocolFeature.OnBuild, this);
        news.AddNotification(ProtocolFeature.OnRole, this);
        news.AddNotification(ProtocolFeature.OnResIsland, this);
        StartRoutine(delaySetSelect());
    }

    /// <summary>The tabs have their first one chosen before they tell of another.</summary>
    private IEnumerator delaySetSelect()
    {
        yield return null;
        SetSelect(nowFleetIndex + 1);
        teamTypeControl?.OnDataTypeChangeEvent = OnTeamClick;
        if (!PressureTestConfig.Instance.bAutoPVE)
            yield break;
        yield return Wait.Seconds(BeforeAutoPlay);
        DebugHelp.LogApp("[PressureTest] auto  ship fleet.");
        OnRepairClick();
        OnBtnAttackClick();
    }

    /// <summary>Back to where the player came from; not while an attack is on its way.</summary>
    private void GoBack()
    {
        if (btnAttack is { IsInteractable: false, Object.IsActive: true })
            return;
        if (GetBundleName() != "")
            UIManager.Instance.PopWindow(this);
        else
            WayBack.Back(AssetFamilyName.SCENE_RESISLAND);
    }
}
