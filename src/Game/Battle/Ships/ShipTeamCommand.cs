using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Battle.Ships;

/// <summary>All ships of one side, with the shells and squadrons that they have in the air.</summary>
public partial class ShipTeamCommand : CommandBase
{
    /// <summary>World units between two ships of a formation.</summary>
    public const int Spacing = 350;

    private const int Column = 3;

    public CommandBase ShellCommand = new();
    public CommandBase PlaneCommand = new();
    public TechnologyAdditionManager TechnologyAddition = new();
    public int SkillShipID;
    public bool IsEnemy;

    /// <summary>Ships that still lack their card on the screen.</summary>
    public List<ShipBase> ShowShipList = [];

    public override void Run(CommandContext context)
    {
        base.Run(context);
        ShellCommand.Run(context);
        PlaneCommand.Run(context);
    }

    public override void SetIsStop(bool isStop)
    {
        base.SetIsStop(isStop);
        PlaneCommand.SetIsStop(isStop);
        ShellCommand.SetIsStop(isStop);
    }

    public bool GetIsEnemy() => IsEnemy;

    public void InitTechnologyAddition(JsonData? technology)
    {
        if (technology != null)
            TechnologyAddition.Init(technology);
    }

    /// <summary>The place of a slot from 1 to 9 in the formation, as seen from its middle.</summary>
    public virtual Vector3 GetPositionByIndex(int slot) =>
        new((slot - 1) % Column * Spacing - Spacing, 0, (slot - 1) / Column * Spacing - Spacing);

    public void AddShellCommand(CommandBase shell) => ShellCommand.AddCommand(shell);

    public void AddSquadron(CommandBase squadron) => PlaneCommand.AddCommand(squadron);

    public void RemoveSquadron(CommandBase squadron) => PlaneCommand.RemoveCommand(squadron);

    /// <summary>Tells all captains of the side that a ship of theirs went down.</summary>
    public void NotificeShipSink(CommandContext context) =>
        TellCaptains(TriggerType.FriendlyShipSink, context);

    public void NotificeFriendlyPlaneAnnihilation(ShipBase broadcaster, CommandContext context) =>
        TellCaptains(TriggerType.FriendlyPlaneAnnihilation, context);

    /// <summary>Fleets with many fast ships first: destroyers lead the row of cards, carriers end it.</summary>
    public static int SortShip(ShipBase a, ShipBase b) =>
        a.ShipData.shipType != b.ShipData.shipType
            ? b.ShipData.shipType.CompareTo(a.ShipData.shipType)
            : b.ShipData.FightPower.CompareTo(a.ShipData.FightPower);

    /// <summary>The cell of the side's ship or building that is nearest to a place; none on an empty side.</summary>
    public static int? GetRecentlyCell(DataSources sources, bool side, Vector3 position)
    {
        int? cell = null;
        var nearest = float.PositiveInfinity;
        foreach (var ship in sources.GetShips(side))
            if (ship.GetDistance(position) is var distance && distance < nearest)
                (nearest, cell) = (distance, FightMap.Instance.GetCellByPosition(ship.Position));
        foreach (var building in sources.GetBuildings(side))
            if (building.GetDistance(position) is var distance && distance < nearest)
                (nearest, cell) = (
                    distance,
                    FightMap.Instance.GetCellByPosition(building.Position)
                );
        return cell;
    }

    private void TellCaptains(int trigger, CommandContext context)
    {
        var ships = context.dataSources.GetShips(IsEnemy);
        for (var i = 0; i < ships.Count; i++)
            ships[i].TriggerBuff(trigger, context);
    }
}
