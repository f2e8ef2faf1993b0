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
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Orders;

/// <summary>
/// Turns taps into orders: one on an own ship chooses her, then one on the sea sends the chosen ships there, and one on an
/// enemy has them attack. An order ends the choice.
/// </summary>
public sealed class ShipSelectManager : Component
{
    /// <summary>
    /// How near to an enemy's ship a tap hits her, as a share of the window's height: she sails on while the player aims.
    /// </summary>
    private const float Near = 0.075f;

    /// <summary>Chooses all ships.</summary>
    public Button? CancelBtn;

    private readonly List<ShipSelectControl> shipList = [];

    /// <summary>The chosen ships have got an order: the next own ship that is tapped begins a new choice.</summary>
    private bool IsMoveShips;

    /// <summary>An order was given: taps are for nobody until ships are chosen anew.</summary>
    private bool IsClick;

    private bool IsSelectAll;
    private ShipBase? ShipBaseTemp;

    [Derived]
    public IReadOnlyList<ShipSelectControl> ShipList => shipList;

    /// <summary>Ships are chosen, and the player looks for where to send them.</summary>
    [Derived]
    public bool IsChoosing => !IsClick && shipList.Exists(IsAfloat);

    private static IReadOnlyList<ShipBase> OwnShips =>
        Fight.Current?.DataSources.GetShips(false) ?? [];

    public void OnBtnSelect() => SelectAllShip();

    public void SelectAllShip()
    {
        Speak(AnyOwnShip(), CaptionVoiceType.choiceSpeech);
        IsClick = false;
        if (IsSelectAll)
            return;
        SetSelectAllBtnBg(true);
        IsSelectAll = true;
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
        IsClick = false;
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

    /// <summary>Ends the choice, and hides what its order shows.</summary>
    public void HideShipEffect()
    {
        foreach (var control in shipList)
            control.HideEffect();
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
        var layer = hit.Object.Layer;
        if (layer == LayerIndexEnum.LAYER_SHIP)
            OnShip(CommandUpdate.Find<ShipBase>(hit.Object));
        else if (!IsChoosing)
            return;
        else if (layer == LayerIndexEnum.LAYER_BUILD)
            OnBuilding(CommandUpdate.Find<BuildingBase>(hit.Object));
        else if (FoeNear(gesture) is { } foe)
            OnShip(foe);
        else
            Send(hit.Point);
    }

    protected override void OnStarted()
    {
        CancelBtn.onClickAddListener(OnBtnSelect);
        var tap = Object.GetOrAdd<TapGesture>();
        tap.Layers = Layers.Mask("Ship", "Build", "Island", "Sea");
        tap.Recognised.Add(OnTap);
    }

    private void OnShip(ShipBase? ship)
    {
        if (ship is { IsEnemy: true })
        {
            if (IsChoosing)
                Attack(ship, AnyOwnShip());
            return;
        }
        if (ship?.SelectControl is not { } control)
            return;
        ShipBaseTemp = ship;
        if (IsMoveShips)
        {
            HideShipEffect();
            IsMoveShips = IsClick = false;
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
        var (nearest, least) = ((ShipBase?)null, Near * camera.TargetSize.Y);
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

    private void OnBuilding(BuildingBase? building)
    {
        if (building is not { IsEnemy: true } or NavalMineBuilding)
            return;
        Attack(building, ShipBaseTemp);
        GuideDataManager.Instance.ActiveAddProcess();
    }

    private void Attack(CommandTransform target, ShipBase? speaker)
    {
        FollowOrder();
        foreach (var control in shipList)
            control.SetAttackTarget(target);
        EndOrder(speaker, CaptionVoiceType.attackSpeech);
    }

    private void Send(Vector3 place)
    {
        FollowOrder();
        // A tap on land means the water beside it.
        PathGrid.Main?.TryFindNearest(place, out place);
        foreach (var control in shipList)
            control.SetMoveObject(place);
        EndOrder(AnyOwnShip(), CaptionVoiceType.moveSpeech);
    }

    /// <summary>The view follows only now: the player may have looked for the place or the enemy that he has tapped.</summary>
    private void FollowOrder() =>
        Object.World.FindFirst<FightReplayManager>()?.FollowOrder(atOnce: IsSelectAll);

    private void EndOrder(ShipBase? speaker, int speech)
    {
        CancelSelectShips();
        IsMoveShips = IsClick = true;
        IsSelectAll = false;
        SetSelectAllBtnBg(false);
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
