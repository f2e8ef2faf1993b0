/*
 * Puts the used-by records of guns, equipment, planes and sailors behind one set of three calls,
 * so that code which fits ships needn't know which manager keeps them. Of picks the record for a
 * kind; its UserOf, Use and Release then pass straight on to the manager, and nothing is stored
 * here.
 */
using Saltmere.Game.Crew;
using Saltmere.Game.Items;

namespace Saltmere.Game.Ships;

/// <summary>Who uses the things of one kind that can be fitted to ships.</summary>
internal sealed class FittingRecord
{
    /// <summary>
    /// The lambdas fetch the manager at each call, so creating these static records doesn't touch
    /// its instance.
    /// </summary>
    public static readonly FittingRecord Guns = new(
        id => Bag.IsGunBeenUsed(id),
        (id, ship) => Bag.SetGunBeenUsedShip(id, ship),
        id => Bag.ClearGunBeenUsedData(id)
    );

    public static readonly FittingRecord Equips = new(
        id => Bag.IsEquipBeenUsed(id),
        (id, ship) => Bag.SetEquipBeenUsedShip(id, ship),
        id => Bag.ClearEquipBeenUsedData(id)
    );

    public static readonly FittingRecord Planes = new(
        id => Bag.IsPlaneBeenUsed(id),
        (id, ship) => Bag.SetPlaneBeenUsedShip(id, ship),
        id => Bag.ClearPlaneBeenUsedData(id)
    );

    public static readonly FittingRecord Sailors = new(
        id => Crew.IsSailorBeenUsed(id),
        (id, ship) => Crew.AddSailorBeenUsedShip(id, ship),
        id => Crew.ClearSailorBeenUsedData(id)
    );

    private FittingRecord(Func<int, int> userOf, Action<int, int> use, Action<int> release) =>
        (UserOf, Use, Release) = (userOf, use, release);

    /// <summary>The ship that has a thing; 0 for none.</summary>
    public Func<int, int> UserOf { get; }

    /// <summary>Notes the ship that has a thing, unless another one does.</summary>
    public Action<int, int> Use { get; }

    /// <summary>
    /// Takes no ship: whoever wants to free a thing from one certain ship has to ask UserOf first.
    /// </summary>
    public Action<int> Release { get; }

    private static BagBeenUsedManager Bag => BagBeenUsedManager.Instance;

    private static SailorBeenUsedManager Crew => SailorBeenUsedManager.Instance;

    /// <summary>
    /// Turbines share the record of equipment. Every kind not named here falls to Guns, so a new
    /// kind with a record of its own needs its own arm.
    /// </summary>
    public static FittingRecord Of(AssembleDataType kind) =>
        kind switch
        {
            AssembleDataType.Plane => Planes,
            AssembleDataType.Sailor => Sailors,
            AssembleDataType.Equip or AssembleDataType.Turbine => Equips,
            _ => Guns,
        };
}
