using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The ships below an expedition's fleet, and the kinds to choose from.</summary>
public sealed class UIExpeditionMainBottomControl : ShipStripBar;

/// <summary>The strip itself.</summary>
public sealed class UIExpeditionMainListControl : ShipStrip;

/// <summary>Which ships the strip has: none that is away, in the order that the player chose.</summary>
public sealed class UIExpeditionMainListBase : ShipStripList
{
    /// <summary>The best ships can't be improved further.</summary>
    private const int HighestQuality = 4;

    private static ShipDataInfoManager Values => ShipDataInfoManager.Instance;

    /// <summary>Compares two ships by three values, the first of each pair being the next ship's; the greater comes first.</summary>
    public static int GetSortInt(
        int attribute1,
        int attribute2,
        int attribute3,
        int attribute4,
        int attribute5,
        int attribute6
    ) => (attribute2, attribute4, attribute6).CompareTo((attribute1, attribute3, attribute5));

    protected override bool IsListed(ShipItemData ship) =>
        ship.Expedition_BaseId == 0
        && !(ShipSortType.IsShipFiltered && ship.IsNotWeapon())
        && !(
            UIShipFleetManager.Instance.NowShipFleetType == ShipFleetType.ShipLevelUp
            && ship.ShipConfig?.Quality == HighestQuality
        );

    protected override IEnumerable<ShipItemData> Sort(IEnumerable<ShipItemData> ships) =>
        ships.OrderByDescending(ship =>
        {
            var (power, quality, level) = (
                Values.GetShipPower(ship.ShipId),
                ship.ShipConfig?.Quality ?? 0,
                ship.ShipConfig?.Level ?? 0
            );
            return ShipSortType.CurrentSelectSortType switch
            {
                ShipSortType.SortType.Quality => (quality, level, power),
                ShipSortType.SortType.Level => (level, quality, power),
                _ => (power, quality, level),
            };
        });
}

/// <summary>A ship of the strip.</summary>
public sealed class UIExpeditionMainListCell : ShipStripCell
{
    public override bool IsUse => Host?.IsShipAlreadyInPrepare(ShipId) == true;

    private UIExpeditionMainWindow? Host => Object.World.FindFirst<UIExpeditionMainWindow>();

    /// <summary>One that is hurt may go.</summary>
    public override void OnClickGoButton()
    {
        HideInfoPanel();
        if (cellData is not { } ship)
            return;
        var reason =
            ship.IsNotWeapon() ? Language.FORMATION_SHIP_NOT_WEAPON
            : ship.Expedition_BaseId > 0 ? Language.EXPEDITION_ALREADY_IN
            : IsUse ? Language.EXPEDITION_ALREADY_PREPARE
            : ship.Elsewhere;
        if (reason != 0)
        {
            UITipUtil.Show(Localization.Instance.GetStringFormat(reason, ship.FullName));
            return;
        }
        Host?.AddShip(ShipId);
        Host?.UpdateBottom();
    }
}

/// <summary>The kinds as a row of buttons, for scripts.</summary>
public sealed class UIExpeditionMainShipTypeControl : ShipKindButtons
{
    [Derived]
    public Action<int>? OnPlaneTypeChangeEvent { get; set; }

    protected override void OnKindChosen(int kind) => OnPlaneTypeChangeEvent?.Invoke(kind);
}

/// <summary>The tabs of the player's fleets, for scripts.</summary>
public sealed class UIExpeditionMainTeamTypeControl : UIShipFleetTeamTypeControl;

/// <summary>What can be done with a ship of a fleet, for scripts.</summary>
public sealed class UIExpeditionMainButtonItem : UIShipFleetButtonItem;
