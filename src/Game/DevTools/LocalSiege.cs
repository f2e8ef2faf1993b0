using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Game.Battle;

namespace Saltmere.Game.DevTools;

/// <summary>
/// A wave of the event island against a port as it may be at the level that the wave asks for, without a server: the first
/// buildings with batteries, and ships in port.
/// </summary>
public sealed class LocalSiege : LocalJudge
{
    private const int PlayerId = 1;

    /// <summary>Off the new player's dock.</summary>
    private const int Roads = 162 + 146 * 350 + 1;

    /// <summary>The role levels at which a port may have one more battery.</summary>
    private static readonly int[] BatteryLevels = [6, 13, 15, 24];

    /// <summary>The same for military ports.</summary>
    private static readonly int[] PortLevels = [8, 18, 30];

    /// <param name="wave">From 1.</param>
    public LocalSiege(int wave, int[]? skills = null)
    {
        var tables = ConfigManager.GetInstance();
        var row =
            tables.MonsterSiege().GetItem(wave)
            ?? throw new ArgumentException($"There is no wave {wave}");
        var ships = new FightShips(tables);
        Skills = new DeployedSkills(
            tables,
            LocalFight.Deploy(skills ?? [Battle.Skills.SkillType.SingleShipRepair]),
            ships
        );
        var port = new FightSide(isEnemy: true)
        {
            Id = PlayerId,
            Name = "Albatross",
            Level = row.NeedRoleLv,
            Extra = new JsonData { ["skill_list"] = Skills.List },
        };
        var (role, level) = (row.NeedRoleLv, (row.NeedRoleLv + 1) / 2);
        foreach (var each in tables.InitBuild().GetConfig().Values)
            Add(each.BuildType, each.Position, []);
        var gun = tables.BuildEquip().GetItem(level)?.GunType ?? 0;
        var armed = tables
            .PvpBuild()
            .GetConfig()
            .Values.SelectMany(rows => rows.Values)
            .Take(BatteryLevels.Count(from => from <= role))
            .Select(each => Add(BUILD_TYPE.GUN_PLATFORM, each.BuildPos, [gun]))
            .ToList();
        var moored = PortLevels.Count(from => from <= role) * Math.Min(3, 1 + level / 5);
        var fleet = (tables.ArenaRobot().GetItem(100 + level)?.ShipList)
            .Elements()
            .Take(moored)
            .Select(type => ships.Make(type.ToInt32()))
            .OfType<JsonData>()
            .ToList();
        foreach (var (place, ship) in fleet.Index())
        {
            ship["position"] = place + 1;
            armed.Add(new(JsonUtil.GetInt32(ship, "ship_uid", 0), FightUnit.Ship, 0, 0));
        }
        port.AddGroup(Roads, 0, fleet);
        var islands = JsonData.NewArray(
            tables
                .InitIsland()
                .GetConfig()
                .Values.Select(each => new JsonData
                {
                    ["type"] = each.IslandType,
                    ["position"] = each.Position,
                    ["rotation"] = each.Rotation,
                })
        );
        var attackers = SiegeWave.Make(tables, ships, row, islands.Items);
        Referee = new SiegeReferee(PlayerId, attackers.Units, armed, Tell, Finish);
        foreach (var message in attackers.Messages().Concat(port.Messages()))
            Receive(message);
        ReceiveIslands(islands);

        FightUnit Add(int type, int cell, int[] guns)
        {
            var made = ships.Building(type, level, cell, 0, guns, [])!;
            port.Buildings.Add(made);
            return new(JsonUtil.GetInt32(made, "build_uid", 0), FightUnit.Building, 0, 0);
        }
    }

    protected override IReferee Referee { get; }

    protected override DeployedSkills Skills { get; }

    public void Enter(int sceneId = 1) => Enter(sceneId, FightType.HellDog, new JsonData());

    private JsonData Finish(bool won)
    {
        HasWon = won;
        return new JsonData { ["reward_list"] = JsonData.NewArray() };
    }
}
