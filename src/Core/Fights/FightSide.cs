using Saltmere.Core.Json;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Core.Fights;

/// <summary>One side of a fight, as the client hears of it: groups of ships, then the rest, then buildings.</summary>
public sealed class FightSide(bool isEnemy)
{
    /// <summary>The camp of ships that fight beside a player.</summary>
    internal const int Ally = 2;

    private readonly List<JsonData> groups = [];

    /// <summary>The owner's number. Computer opponents have one of their own.</summary>
    public long Id { get; init; }
    public string Name { get; init; } = "";
    public int Level { get; init; }

    /// <summary>What else the side brings, such as its skills.</summary>
    public JsonData Extra { get; init; } = new();

    public List<JsonData> Buildings { get; } = [];

    /// <summary>Also those that lie at its buildings.</summary>
    public IEnumerable<JsonData> Ships =>
        groups
            .SelectMany(group => JsonUtil.GetJsonList(group, "ships")!)
            .Concat(Buildings.SelectMany(build => JsonUtil.GetValues(build, "ship_list")));

    /// <summary>All that a referee watches.</summary>
    public IEnumerable<FightUnit> Units =>
        Ships
            .Select(ship => Unit(ship, "ship_uid", FightUnit.Ship))
            .Concat(Buildings.Select(build => Unit(build, "build_uid", FightUnit.Building)));

    /// <param name="start">The cell of the map around which they begin.</param>
    /// <param name="rotation">0 lets them face the foe.</param>
    public void AddGroup(int start, int rotation, IEnumerable<JsonData> ships) =>
        groups.Add(
            new JsonData
            {
                ["start_point"] = start,
                ["rotation"] = rotation,
                ["ships"] = JsonData.NewArray(ships),
            }
        );

    /// <summary>Ships go ahead of the side that they belong to, each group by itself, so that no packet grows big.</summary>
    public IEnumerable<FightMessage> ShipMessages() =>
        groups.Select(
            (group, at) =>
                new FightMessage(
                    isEnemy ? M2C_FIGHT_DEF_SHIP_DATA : M2C_FIGHT_ATK_SHIP_DATA,
                    new JsonData { ["group_id"] = at + 1, ["ships"] = group["ships"] }
                )
        );

    public IEnumerable<FightMessage> Messages()
    {
        foreach (var ships in ShipMessages())
            yield return ships;
        var side = Groups();
        side["id"] = Id;
        side["name"] = Name;
        side["lv"] = Level;
        foreach (var (name, value) in Extra.Members)
            side[name] = value;
        yield return isEnemy
            ? new(M2C_BATTLE_DEF_DATA, new JsonData { ["def"] = side })
            : new(M2C_BATTLE_ATK_DATA, new JsonData { ["atk"] = side });
        if (Buildings.Count > 0)
            yield return new(
                isEnemy ? M2C_FIGHT_DEF_BUILD_DATA : M2C_FIGHT_ATK_BUILD_DATA,
                new JsonData { ["build_list"] = JsonData.NewArray(Buildings) }
            );
    }

    /// <summary>The groups without their ships.</summary>
    public JsonData Groups() =>
        new()
        {
            ["ship_list"] = JsonData.NewArray(
                groups.Select(group => new JsonData
                {
                    ["start_point"] = group["start_point"],
                    ["rotation"] = group["rotation"],
                })
            ),
        };

    private FightUnit Unit(JsonData data, string uid, int kind) =>
        new(
            JsonUtil.GetInt32(data, uid, 0),
            kind,
            JsonUtil.GetInt32(data, "carbon_stage", 0),
            JsonUtil.GetInt32(data, "target", 0)
        )
        {
            IsEnemy = isEnemy,
            IsAlly = JsonUtil.GetInt32(data, "ship_camp", 0) == Ally,
        };
}
