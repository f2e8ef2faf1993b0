using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <content>The player's fleets that fight, as scripts can show and lead them from here.</content>
public sealed partial class UIExpeditionMainWindow
{
    /// <summary>There while a ship of a fleet is being moved.</summary>
    public SceneObject? UninstallShipPanel;

    /// <summary>The fleet, from 0.</summary>
    public int nowFleetIndex { get; private set; }

    public int islandId { get; private set; }

    public int CurrentCost { get; private set; }

    public int MaxCost { get; private set; }

    [Derived]
    public long CostOil { get; set; }

    /// <summary>Attacks, with the number of the fleet that goes.</summary>
    [Derived]
    public Action<int>? OnSelectFleetClick { get; set; }

    [Derived]
    public int NowShipFleetType
    {
        get => Screen.NowShipFleetType;
        set => Screen.NowShipFleetType = value;
    }

    [Derived]
    public bool EnableUninstallShip
    {
        set
        {
            UninstallShipPanel?.SetActive(value);
            bottomControl?.Object.SetActive(!value);
            if (value)
                return;
            foreach (var place in Object.World.FindAll<UISHipFleetMoveItem>())
                place.SetMoveShipBg(false);
        }
    }

    private static UIShipFleetManager Screen => UIShipFleetManager.Instance;

    private FleetShipMoveControl? Formation => Object.World.FindFirst<FleetShipMoveControl>();

    /// <param name="tagId">From 1.</param>
    public void OnTeamClick(int tagId)
    {
        nowFleetIndex = Screen.NowFleetIndex = tagId - 1;
        OnFleet();
    }

    public void OnFleet()
    {
        UpdateBottom();
        Formation?.RefreshShipFleet();
        InitShipCostNum();
    }

    public void OnResIsland()
    {
        if (NowShipFleetType == ShipFleetType.ResIslandDefend)
            InitShipCostNum();
    }

    public void InitShipCostNum() => (CurrentCost, MaxCost) = (FleetPlan.Load, FleetPlan.Limit);

    public void OnBtnAttackClick() =>
        FleetOrders.Attack(
            CostOil,
            OnSelectFleetClick,
            canAsk => btnGoExpedition?.IsInteractable = canAsk
        );

    public void OnRepairClick() => FleetOrders.Repair();

    /// <summary>Takes the ship that is being moved out of her fleet.</summary>
    public void OnUninstallBtnClick()
    {
        if (Formation is { } formation)
            FleetPlan.Remove(
                formation.CurrentMoveShipId,
                done: this.WhileHere(() =>
                {
                    EnableUninstallShip = false;
                    formation.EndMove();
                })
            );
    }

    public void SetFleetShipList(List<FleetShipItemData> ships) =>
        Formation?.SetFleetShipList(ships);

    public void SetIslandId(int id) => islandId = id;

    public void OnShip()
    {
        if (NowShipFleetType == ShipFleetType.ResIslandDefend)
            bottomControl?.BottomRefresh();
    }

    /// <summary>What a price takes of what is there.</summary>
    public static long GetUseRes(long need, long have) => Math.Min(need, have);

    /// <summary>Adds up what a price takes, and the diamonds for what is missing.</summary>
    /// <param name="iResourceType">See <see cref="RES_TYPE"/>.</param>
    public static void GetUseDecp(
        long need,
        long have,
        int iResourceType,
        int textId,
        ref long diamond,
        out long used
    )
    {
        used = need;
        if (need != 0)
            diamond += ResourceConversionManager.Instance.ResourceConversionToDiamond(
                iResourceType,
                need - GetUseRes(need, have),
                0
            );
    }

    // Scripts fill these: the steps of the window's start, and what they show of a fleet that fights.

    public void StarOne() { }

    public void StarTwo() =>
        topControl!.OnPopEvent = () => WayBack.Back(AssetFamilyName.SCENE_RESISLAND);

    public void StarThree() { }

    public void StartFour() { }

    public void SetButtonEnable(bool isEnabled) { }

    public void SetSelect(int index) { }

    public void SetRepairButtonState() { }

    public void DirectRepair() { }

    public void InitShipFleetNum() { }

    public void RefreshOil() { }

    public void OnRole() { }
}
