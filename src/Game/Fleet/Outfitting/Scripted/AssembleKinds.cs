using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>The kinds of places as scripts number them, see <see cref="AssembleDataType"/>.</summary>
internal static class AssembleKinds
{
    /// <summary>The turbines from the yard have places of their own; all others go to those for equipment.</summary>
    private static readonly FittingKind turbines = FittingKind.Equipment with
    {
        Name = Language.SHARE_EQUIP_TURBINE,
        Places = room => room.Row.TurbineNum,
        Fitted = ship => ship.TurbineList,
        Tabs = [.. FittingKind.Equipment.Tabs.Where(IsTurbine)],
    };

    private static readonly FittingKind equipment = FittingKind.Equipment with
    {
        Tabs = [.. FittingKind.Equipment.Tabs.Where(tab => !IsTurbine(tab))],
    };

    /// <summary>Null for what is no kind.</summary>
    public static FittingKind? Of(int kind) =>
        (AssembleDataType)kind switch
        {
            AssembleDataType.MainGun => FittingKind.MainGuns,
            AssembleDataType.SecondGun => FittingKind.SecondaryGuns,
            AssembleDataType.Turbine => turbines,
            AssembleDataType.Equip => equipment,
            AssembleDataType.Plane => FittingKind.Planes,
            AssembleDataType.Captain => FittingKind.Captain,
            AssembleDataType.Sailor => FittingKind.Sailors,
            AssembleDataType.ShipSkin => FittingKind.Paint,
            AssembleDataType.Torpeo => FittingKind.Torpedoes,
            _ => null,
        };

    private static bool IsTurbine((int Tag, int Name) tab) => tab.Tag == BagType.EquipType.Turbine;
}
