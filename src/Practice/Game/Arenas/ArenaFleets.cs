using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Arenas;

/// <summary>
/// The fleets that the arena's captains lead. They go with the place and not with the captain: each is the same part
/// stronger than the one below.
/// </summary>
internal sealed class ArenaFleets(ConfigManager tables, int captains)
{
    private const double Weakest = 4000;
    private const double Strongest = 160_000;

    /// <summary>
    /// In hundredths, for ships that are as strong as their place. The challenger has only three minutes; so he wins every
    /// second fight against a fleet like his own.
    /// </summary>
    private const int Toughness = 84;

    private readonly Dictionary<int, Player> crews = [];

    /// <summary>From the weakest to the strongest; the rows above them are the rivals.</summary>
    private IReadOnlyList<ConfigItemArenaRobot> Rows =>
        field ??= [
            .. tables
                .ArenaRobot()
                .GetConfig()
                .Values.Where(row => row.Id <= Rivals.FirstRow)
                .OrderBy(row => row.Id),
        ];

    /// <param name="number">How many captains stand above.</param>
    public int PowerOf(int number) =>
        (int)(
            Strongest * Math.Pow(Weakest / Strongest, (double)number / Math.Max(1, captains - 1))
        );

    /// <summary>A captain's side of a fight.</summary>
    public FightSide Lead(FightShips ships, Captain captain, int number, int start)
    {
        var side = new FightSide(isEnemy: true)
        {
            Id = captain.Id,
            Name = captain.Name,
            Level = captain.Level,
        };
        side.AddGroup(start, 0, Make(ships, number));
        return side;
    }

    /// <summary>Two fleets are as strong as their squares, so the hit points make up for what ships can't.</summary>
    private List<JsonData> Make(FightShips ships, int number)
    {
        if (Rows.Count == 0)
            return [];
        var crew = CrewOf((captains - 1 - number) * Rows.Count / captains);
        var sums = new ShipSums(tables, crew);
        var own = crew["ship"]["ship_list"]!.Items;
        var power = PowerOf(number) / own.Sum(ship => JsonUtil.GetDouble(ship, "fight_power", 1));
        var line = new List<JsonData>();
        foreach (var ship in own)
            if (ships.OfPlayer(crew.State, ship, sums.Count(ship)) is { } made)
            {
                FightShips.Weaken(made, Math.Max(1, (int)Math.Round(Toughness * power * power)));
                made["position"] = line.Count + 1;
                line.Add(made);
            }
        return line;
    }

    /// <summary>Somebody who owns the ships of a row, with all that the yard puts aboard.</summary>
    private Player CrewOf(int row)
    {
        if (crews.TryGetValue(row, out var crew))
            return crew;
        crew = new Player(0, Path.Combine(Path.GetTempPath(), "no-such-player", "arena"));
        NewPlayer.Complete(crew);
        var yard = new Shipyard(tables);
        foreach (var type in Rows[row].ShipList.Elements())
            yard.Build(crew, type.ToInt32());
        return crews[row] = crew;
    }
}
