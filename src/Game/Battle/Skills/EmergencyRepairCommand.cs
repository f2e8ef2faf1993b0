/*
 * Heals a given list of ships in beats at least one second apart until the skill's time is up,
 * while a picture of the zone stays at the place. Time counts from the first step, not from
 * construction. The picture is taken from effectPool and handed back when the command removes
 * itself.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Skills;

/// <summary>Repairs some ships once a second, wherever they have sailed meanwhile.</summary>
public sealed class EmergencyRepairCommand : CommandTransform
{
    private const int Gap = 1000;

    private readonly int repairTime;
    private readonly int repairValue;
    private readonly List<ShipBase> repairList;
    private readonly SceneObject? zone;
    /// <summary>
    /// Far enough in the past for the first step to repair at once.
    /// </summary>
    private int lastRepairTime = -999999;
    private int? startTime;

    public EmergencyRepairCommand(
        Vector3 place,
        SkillBase skill,
        List<ShipBase> ships,
        CommandContext context
    )
    {
        ConfigID = skill.iSkillType;
        repairList = ships;
        repairValue = (int)skill.Value1;
        repairTime = (int)skill.Value2 * 1000;
        zone = context.effectPool?.GetTransform("SubmarineParent");
        zone?.Position = place;
        zone?.LocalScale = new Vector3(skill.Radius / SkillArea.BaseRadius);
        Fight.Current?.Bind(this);
    }

    public override void RefreshWithContext()
    {
        var now = FrameContext!.currentTime;
        startTime ??= now;
        // Tested before repairing, so a Value2 of 5 gives at most five repairs, at 0, 1, 2, 3 and
        // 4 seconds, and 0 gives none.
        if (now - startTime >= repairTime)
        {
            FrameContext.effectPool?.Despawn(zone, 0);
            RemoveFromOwner();
            return;
        }
        if (now - lastRepairTime < Gap)
            return;
        // Counts from this step, not from when the repair was due: with steps of 300 ms, repairs
        // come 1200 ms apart.
        lastRepairTime = now;
        foreach (var ship in repairList)
            if (!ship.IsSink)
                ship.ShowRepair(repairValue, 0);
    }
}
