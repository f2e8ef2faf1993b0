using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Orders;

/// <summary>
/// Turns taps into orders: one on an own ship chooses her, one on the sea sends the chosen ships there, one on or near an
/// enemy or on the land beside his building has them attack, or all ships if none is chosen. Allies, who take no orders,
/// don't lie in the way. The choice stays after an order, until another ship is tapped.
/// </summary>
public sealed class ShipSelectManager : Component
{
    /// <summary>World units around a building in which a tap on the land means it; its bar hangs over them.</summary>
    private const float Beside = 3 * BuildPositionUtil.WidthOneCell;

    /// <summary>
    /// How near to an enemy a tap means her, as a share of the window's height: she sails on while the player aims.
    /// </summary>
    private const float Near = 0.075f;

    /// <summary>Chooses all ships.</summary>
    public Button? CancelBtn;

    private readonly List<ShipSelectControl> shipList = [];

    /// <summary>The chosen ships have got an order: the next own ship that is tapped begins a new choice.</summary>
    private bool IsMoveShips;

    private bool IsSelectAll;
    private ShipBase? ShipBaseTemp;

    [Derived]
    public IReadOnlyList<ShipSelectControl> ShipList => shipList;

    private static IReadOnlyList<ShipBase> OwnShips =>
        Fight.Current?.DataSources.GetShips(false) ?? [];

    public void OnBtnSelect() => SelectAllShip();

    public void SelectAllShip()
    {
        Speak(AnyOwnShip(), CaptionVoiceType.choiceSpeech);
        if (IsSelectAll)
            return;
        SetSelectAllBtnBg(true);
        IsSelectAll = true;
        CancelSelectShips();
        shipList.Clear();
        foreach (var ship in OwnShips)
            if (ship is { IsFriend: false, IsSink: false, SelectControl: { } control })
            {
                shipList.Add(control);
                control.ShowSelect();
            }
    }

    /// <summary>Chooses one ship only; she was tapped in the row of cards.</summary>
    public void SelectSingleShip(ShipBase? ship)
    {
        if (ship == null)
            return;
        HideShipEffect();
        if (ship.SelectControl is not { } control)
            return;
        ShipBaseTemp = ship;
        AddShip(control);
        control.ShowSelect();
    }

    public void AddShip(ShipSelectControl control)
    {
        if (!shipList.Contains(control))
            shipList.Add(control);
    }

    public void CancelSelectShips()
    {
        foreach (var control in shipList)
            control.CancelSelect();
    }

    public void HideShipEffect()
    {
        CancelSelectShips();
        shipList.Clear();
        IsSelectAll = false;
        SetSelectAllBtnBg(false);
    }

    public void SetSelectAllBtnBg(bool selected) =>
        CancelBtn
            ?.Object.Get<Image>()
            .SetSprite(AssetFamilyName.UICommonTypeFramTwo, selected ? "SelectBg" : "NotSelectBg");

    public void HideSelectBtn() => CancelBtn?.Object.SetActive(false);

    public void OnTap(TapGesture gesture)
    {
        // In the arena fleets fight by themselves, and a skill that waits for its place takes the tap.
        if (
            !gesture.HasHit
            || FightSceneParams.Instance.iFightType == FightType.Arena
            || SkillManager.Instance?.TakesTap == true
        )
            return;
        var hit = gesture.Hit;
        var ship =
            hit.Object.Layer == LayerIndexEnum.LAYER_SHIP
                ? CommandUpdate.Find<ShipBase>(hit.Object)
                : null;
        if (ship is not { SelectControl: not null, IsEnemy: false })
            ship = NamedAt(gesture.Position) ?? FoeNear(gesture) ?? ship;
        if (ship is { IsEnemy: true } or { SelectControl: not null })
            OnShip(ship);
        else if (!shipList.Exists(IsAfloat))
            return;
        else if (hit.Object.Layer == LayerIndexEnum.LAYER_BUILD)
            OnBuilding(CommandUpdate.Find<BuildingBase>(hit.Object));
        else if (hit.Object.Layer == LayerIndexEnum.LAYER_ISLAND && FoeBeside(hit.Point) is { } foe)
            OnBuilding(foe);
        else
        {
            BeginOrder();
            // A tap on land means the water beside it.
            var place = hit.Point;
            PathGrid.Main?.TryFindNearest(hit.Point, out place);
            FleetOrders.Send(shipList, place);
            EndOrder(AnyOwnShip(), CaptionVoiceType.moveSpeech);
        }
    }

    protected override void OnStarted()
    {
        CancelBtn.onClickAddListener(OnBtnSelect);
        var tap = Object.GetOrAdd<TapGesture>();
        tap.Layers = Layers.Mask("Ship", "Build", "Island", "Sea");
        tap.Recognised.Add(OnTap);
    }

    private void OnShip(ShipBase ship)
    {
        if (ship.IsEnemy)
        {
            if (!shipList.Exists(IsAfloat))
                SelectAllShip();
            Attack(ship, AnyOwnShip());
            return;
        }
        if (ship.SelectControl is not { } control)
            return;
        ShipBaseTemp = ship;
        if (IsMoveShips)
        {
            HideShipEffect();
            IsMoveShips = false;
        }
        AddShip(control);
        control.ShowSelect();
        Speak(ship, CaptionVoiceType.choiceSpeech);
    }

    private static bool IsAfloat(ShipSelectControl ship) => !ship.IsSink && !ship.IsDestroyed;

    /// <summary>The enemy's ship that the finger all but touched.</summary>
    private static ShipBase? FoeNear(TapGesture gesture)
    {
        if (Camera.Main is not { } camera)
            return null;
        // Whoever learns to attack may miss by more.
        var isTaught =
            GuideDataManager.Instance is
            { IsFightStep: true, CurrentData.ComponentName: GuideSteps.EnemyShip };
        var (nearest, least) = ((ShipBase?)null, (isTaught ? 2 : 1) * Near * camera.TargetSize.Y);
        foreach (var ship in Fight.Current?.DataSources.GetShips(true) ?? [])
            if (
                !ship.IsSink
                && camera.WorldToScreen(ship.Position) is { Z: > 0 } seen
                && Vector2.Distance(new Vector2(seen.X, seen.Y), gesture.Position) is var away
                && away < least
            )
                (nearest, least) = (ship, away);
        return nearest;
    }

    /// <summary>The ship whose name and strength the finger touched.</summary>
    private static ShipBase? NamedAt(Vector2 finger) =>
        OwnShips
            .Concat(Fight.Current?.DataSources.GetShips(true) ?? [])
            .FirstOrDefault(ship =>
                ship is { IsSink: false, Blood.Object: { IsActiveInTree: true, Rect: { } plate } }
                && (ship.IsEnemy || ship.SelectControl != null)
                && plate.Contains(plate.ScreenToLocal(finger))
            );

    private static BuildingBase? FoeBeside(Vector3 place)
    {
        var nearest = Fight
            .Current?.DataSources.GetBuildings(true)
            .MinBy(building => building.GapTo(place));
        return nearest?.GapTo(place) <= Beside ? nearest : null;
    }

    private void OnBuilding(BuildingBase? building)
    {
        if (building is { IsEnemy: true } and not NavalMineBuilding)
            Attack(building, ShipBaseTemp);
    }

    private void Attack(CommandTransform target, ShipBase? speaker)
    {
        BeginOrder();
        foreach (var control in shipList)
            control.SetAttackTarget(target);
        EndOrder(speaker, CaptionVoiceType.attackSpeech);
    }

    /// <summary>The view follows only now: the player may have looked for the place or the enemy that he has tapped.</summary>
    private void BeginOrder() =>
        Object.World.FindFirst<FightReplayManager>()?.FollowOrder(atOnce: IsSelectAll);

    private void EndOrder(ShipBase? speaker, int speech)
    {
        IsMoveShips = true;
        Speak(speaker, speech);
    }

    private static ShipBase? AnyOwnShip() =>
        OwnShips.Count == 0 ? null : OwnShips[Dice.Shared.Next(OwnShips.Count)];

    private void Speak(ShipBase? ship, int speech)
    {
        if (ship == null)
            return;
        var captain = ship.BuffManager.CaptainID;
        if (SoundManager.GetCaptionVoiceWithweight(captain, speech) is { } voice)
            SoundManager.PlaySoundEffect(Object, Vector3.Zero, voice, 1, 1, false);
        else
            DebugHelp.LogDebug("list[temp].BuffManager.CaptainID is not contain ID:{0}", captain);
    }
}
