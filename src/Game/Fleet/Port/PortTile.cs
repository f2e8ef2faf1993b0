/*
 * Fixes what port tiles have in common on top of ShipTile: where the repair time stands, the
 * colours of the health bar and the mark over a ship.
 */
namespace Saltmere.Game.Fleet;

/// <summary>A ship in a military port, or one that could lie there.</summary>
public abstract class PortTile : ShipTile
{
    protected override string RepairTime => "repair_time/TimeValue";

    protected override bool ShowsPaint => true;

    /// <summary>
    /// Exactly half counts as low: 0.51 gives the first colour, 0.5 the second.
    /// </summary>
    protected override string HpColor(float share) => share > 0.5f ? "1D81CFFF" : "7A252F";

    protected override void ShowRepairState(bool isRepair) => Show("repair_time", isRepair);

    /// <summary>
    /// Only one mark fits, so damage goes before missing weapons, and those before being in use;
    /// with none of them Mark gets null.
    /// </summary>
    protected void ShowMark(bool isDamage, bool isNotWeapon, bool isUse) =>
        Mark(
            "ImgUse",
            isDamage ? "FormationState02"
                : isNotWeapon ? "FormationState01"
                : isUse ? "CommandSelet"
                : null
        );
}
