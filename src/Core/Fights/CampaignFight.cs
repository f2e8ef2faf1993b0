using Saltmere.Core.Data;
using Saltmere.Core.Json;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Core.Fights;

/// <summary>A campaign stage as the tables describe it: its islands, the enemy, friends, and who joins later.</summary>
public sealed class CampaignFight
{
    public const int Prologue = 990101;

    /// <summary>Costs and brings nothing, so that unattended clients can fight it for ever.</summary>
    public const int Endless = 1010101;

    /// <summary>Enemies have a player's number beyond those of all players.</summary>
    private const long EnemyIds = 9_000_000_000;

    /// <summary>The middle of a group's nine places.</summary>
    private const int MiddlePlace = 5;

    private const int Ally = FightSide.Ally;
    private const int Lent = 3;

    private readonly ConfigManager tables;
    private readonly ConfigItemCarbon row;
    private readonly FightShips ships;
    private readonly FightSide attacker;
    private readonly FightSide defender;

    /// <param name="ships">Has made the player's ships too, so that all numbers differ.</param>
    /// <param name="player">The player's side with his fleet, at the place that the stage gives it.</param>
    public CampaignFight(
        ConfigManager tables,
        ConfigItemCarbon row,
        FightShips ships,
        FightSide player
    )
    {
        this.tables = tables;
        this.row = row;
        this.ships = ships;
        attacker = player;
        var first = Stage(1);
        defender = new FightSide(isEnemy: true)
        {
            Id = EnemyIds + row.Id,
            Name = first?.FleetName ?? row.FleetName,
            Level = Math.Max(1, row.NeedRoleLv),
        };
        AddShips(attacker, defender, Rows(1, creator: 0));
        foreach (var build in Buildings(first?.CarbonIslandId ?? 0))
            if (Make(build) is { } made)
                (build.BuildCamp == Ally ? attacker : defender).Buildings.Add(made);
        Island = new JsonData
        {
            ["island_list"] = tables.CarbonIsland().GetItem(row.Id)?.Islands ?? JsonData.NewArray(),
        };
    }

    public int Id => row.Id;

    public long PlayerId => attacker.Id;

    public long EnemyId => defender.Id;

    public JsonData Island { get; }

    /// <summary>All that takes part from the start.</summary>
    public IEnumerable<FightUnit> Units => attacker.Units.Concat(defender.Units);

    /// <summary>What the client must have before the reply that starts the fight.</summary>
    public IEnumerable<FightMessage> Messages() =>
        attacker
            .Messages()
            .Concat(defender.Messages())
            .Append(
                new FightMessage(M2C_BATTLE_ISLAND_DATA, new JsonData { ["island_data"] = Island })
            );

    public ConfigItemCarbonStage? Stage(int stage) =>
        tables
            .CarbonStage()
            .GetListItem(row.Id)
            ?.Values.FirstOrDefault(each => each.StageId == stage);

    public ConfigItemCarbonEvent? Event(int id) =>
        tables.CarbonEvent().GetListItem(row.Id)?.Values.FirstOrDefault(each => each.EventId == id);

    /// <summary>The ships that join with a later stage, or that a creator brings.</summary>
    public (List<FightMessage> Messages, List<FightUnit> Units) Join(int stage, int creator)
    {
        var own = new FightSide(isEnemy: false);
        var enemies = new FightSide(isEnemy: true);
        AddShips(own, enemies, Rows(stage, creator));
        List<FightUnit> units = [.. own.Units, .. enemies.Units];
        if (units.Count == 0)
            return ([], units);
        var joining = new JsonData
        {
            ["def"] = enemies.Groups(),
            ["atk"] = own.Groups(),
            ["creator_id"] = creator,
        };
        return (
            [
                .. own.ShipMessages(),
                .. enemies.ShipMessages(),
                new FightMessage(M2C_BATTLE_CARBON_ADD_BATTLE_DATA, joining),
            ],
            units
        );
    }

    /// <summary>Ships whose group is a creator's number wait for that one.</summary>
    private IEnumerable<ConfigItemCarbonShip> Rows(int stage, int creator)
    {
        var creators = Rows(tables.CarbonShipCreator()).Select(each => each.CreatorId).ToHashSet();
        return Rows(tables.CarbonShip())
            .Where(ship =>
                ship.ShipCamp != Lent
                && (
                    creator != 0
                        ? ship.Group == creator
                        : ship.CarbonStage == stage && !creators.Contains(ship.Group)
                )
            );
    }

    private void AddShips(FightSide own, FightSide enemies, IEnumerable<ConfigItemCarbonShip> rows)
    {
        foreach (var each in rows)
        {
            if (ships.Make(each.ShipType) is not { } ship)
                continue;
            ship["position"] = MiddlePlace;
            FightShips.Weaken(ship, each.HpPercent);
            ship["ship_camp"] = each.ShipCamp;
            ship["ship_ai"] = each.ShipAi;
            ship["path_type"] = each.PathType;
            ship["ship_path"] = each.ShipPath;
            ship["target"] = each.Target;
            ship["carbon_stage"] = each.CarbonStage;
            (each.ShipCamp == Ally ? own : enemies).AddGroup(each.Position, each.Rotation, [ship]);
        }
    }

    private IEnumerable<ConfigItemCarbonBuild> Buildings(int set) =>
        tables.CarbonBuild().GetListItem(set) is { } rows ? rows.Values : [];

    private IEnumerable<TRow> Rows<TRow>(IdSeqTable<TRow> table)
        where TRow : SeqConfigItem, new() =>
        table.GetListItem(row.Id) is { } rows ? rows.Values : [];

    private JsonData? Make(ConfigItemCarbonBuild build)
    {
        var made = ships.Building(
            build.BuildType,
            build.BuildLv,
            build.BuildPos,
            build.BuildRotation,
            FightItems.Ids(build.GunId),
            FightItems.Ids(build.PlaneId)
        );
        if (made == null)
            return null;
        made["target"] = build.Target;
        made["index"] = build.Index;
        made["carbon_stage"] = build.CarbonStage;
        return made;
    }
}
