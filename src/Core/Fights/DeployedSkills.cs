using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Core.Fights;

/// <summary>
/// The skills that a player brings into a fight: those that he has deployed and can still use, with what research adds.
/// </summary>
public sealed class DeployedSkills
{
    private const int CallReinforcement = 11600;
    private const int Ally = 2;

    private readonly FightShips ships;
    private readonly ConfigItemTechnology? call;

    /// <param name="player">All that the player owns, by feature.</param>
    /// <param name="ships">Has made all ships of the fight.</param>
    public DeployedSkills(ConfigManager tables, JsonData player, FightShips ships)
    {
        this.ships = ships;
        var owned = player["skill_list"];
        var levels = JsonUtil
            .GetValues(owned, "skill_list")
            .Where(skill => JsonUtil.GetInt32(skill, "use_count", 0) > 0)
            .ToDictionary(
                skill => JsonUtil.GetInt32(skill, "skill_id", 0),
                skill => JsonUtil.GetInt32(skill, "lv", 0)
            );
        var research = TechnologyTrees
            .ReadTree(player["technology_info"]?[TechnologyType.GetKey(TechnologyType.Tactics)])
            .ToDictionary(each => each.Id, each => each.Level);
        var skills = new List<JsonData>();
        foreach (var selected in JsonUtil.GetValues(owned, "select_skill"))
        {
            var id = selected.ToInt32();
            if (
                !levels.TryGetValue(id, out var level)
                || tables.Technology().GetItem(id, level) is not { } row
            )
                continue;
            if (id == CallReinforcement)
                call = row;
            skills.Add(
                new JsonData
                {
                    ["skill_id"] = id,
                    ["lv"] = level,
                    ["cd"] = row.Cd,
                    ["radius"] = row.Radius,
                    ["summon"] = row.Summon,
                    ["value"] = row.Value,
                    ["sub_skill"] = JsonData.NewArray(Improvements(row)),
                }
            );
        }
        List = new JsonData { ["global_cd"] = 0, ["skills"] = JsonData.NewArray(skills) };

        IEnumerable<JsonData> Improvements(ConfigItemTechnology row)
        {
            foreach (var id in FightItems.Ids(row.SubSkill))
                if (
                    research.GetValueOrDefault(id) is > 0 and var level
                    && tables.Technology().GetItem(id, level) is { } better
                )
                    yield return new JsonData { ["id"] = id, ["value"] = better.Value };
        }
    }

    /// <summary>What the client gets as the side's "skill_list".</summary>
    public JsonData List { get; }

    /// <summary>The ship that answers the call for help; null when the player hasn't that skill.</summary>
    /// <param name="place">Where she is wanted, as the client says it.</param>
    public FightMessage? Call(JsonData? place)
    {
        var type = JsonUtil.GetInt32(call?.Summon?.Items.FirstOrDefault(), "id", 0);
        if (ships.Make(type) is not { } ship)
            return null;
        ship["ship_camp"] = Ally;
        return new FightMessage(
            M2C_FIGHT_CALL_REINFORCEMENT,
            new JsonData
            {
                ["reinforcement"] = new JsonData { ["skill_pos"] = place, ["assist_ship"] = ship },
            }
        );
    }
}
