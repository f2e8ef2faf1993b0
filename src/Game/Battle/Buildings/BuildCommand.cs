/*
 * Sets up and runs the buildings of one side. Init picks the side's list, has CreateBuild place
 * the entries on their islands and lays the roads once all of them stand. CreateBuild makes a
 * standing building a command of this object and enters it in the data sources and the recording;
 * a ruin gets no more than its scene object. From then on Run and SetIsStop pass control to the
 * buildings, and to the shells and squadrons, which hang on two commands of their own.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Island;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>All buildings of one side, with the shells and squadrons that they have in the air.</summary>
public class BuildCommand : CommandBase
{
    private const int NotPlaced = -1;

    /// <summary>The cell of the side's command post; 0 without one.</summary>
    public int CommandPostCell;

    /// <summary>
    /// Not added as a child of this command, so Run and SetIsStop have to call it and PlaneCommand
    /// by name.
    /// </summary>
    public CommandBase ShellCommand = new();
    public CommandBase PlaneCommand = new();
    public bool IsEnemy;

    public override void Run(CommandContext context)
    {
        base.Run(context);
        ShellCommand.Run(context);
        PlaneCommand.Run(context);
    }

    public override void SetIsStop(bool isStop)
    {
        base.SetIsStop(isStop);
        ShellCommand.SetIsStop(isStop);
        PlaneCommand.SetIsStop(isStop);
    }

    public void AddShellCommand(CommandBase shell) => ShellCommand.AddCommand(shell);

    public void AddSquadron(CommandBase squadron) => PlaneCommand.AddCommand(squadron);

    /// <summary>Puts the side's buildings on their islands; answers the cell of the command post, 0 without one.</summary>
    public int Init(
        DataSources dataSources,
        JsonData? data,
        bool isEnemy,
        ShipTeamCommand shipTeam,
        CommandContext context,
        int bloodType
    )
    {
        // Set before GetBuildList, which chooses the list by it.
        IsEnemy = isEnemy;
        if (data == null || dataSources.GetBuildLoader() is not { } loader)
            return 0;
        var range = JsonUtil.GetFloat(data, "radar", 0);
        var fixBuff = JsonUtil.GetJsonArray(data, "fixed_buff");
        // Grouped by island because InitChildBuild takes the buildings of an island in one go.
        var built = new Dictionary<IslandObject, List<BuildObject>>();
        foreach (var json in GetBuildList())
        {
            var cell = JsonUtil.GetInt32(json, "position", 0);
            // A missing position reads as 0, not -1, so it isn't skipped here but goes on to the
            // island lookup.
            if (cell == NotPlaced)
                continue;
            // An entry without an island is logged and left out; the rest are still built.
            if (loader.GetIslandByCell(cell) is not { } island)
            {
                DebugHelp.LogError("there is no island below building {0}", json.ToJson());
                continue;
            }
            var made = CreateBuild(
                json,
                island,
                dataSources,
                shipTeam,
                context,
                bloodType,
                isEnemy,
                fixBuff,
                range
            );
            if (!built.TryGetValue(island, out var list))
                built[island] = list = [];
            // CreateBuild returns ruins too, so they are among the buildings for which roads are
            // laid.
            list.Add(made);
        }
        CreateRoad(built);
        return CommandPostCell;
    }

    /// <summary>The player attacks, but for the event island, which he defends.</summary>
    public List<JsonData> GetBuildList() =>
        FightCommand.GetFightIsEnemy(IsEnemy)
            ? FightSceneParams.Instance.defendBuild_list
            : FightSceneParams.Instance.attackBuild_list;

    public BuildObject CreateBuild(
        JsonData buildData,
        IslandObject islandItem,
        DataSources dataSources,
        ShipTeamCommand shipTeam,
        CommandContext context,
        int bloodType,
        bool isEnemy,
        JsonData? fixBuff,
        float range
    )
    {
        var type = JsonUtil.GetInt32(buildData, "type", 0);
        var level = JsonUtil.GetInt32(buildData, "lv", 0);
        // The loader must exist here; Init has checked that before it calls this.
        var build = dataSources
            .GetBuildLoader()!
            .AddBuild(
                JsonUtil.GetInt32(buildData, "build_id", 0),
                type,
                level,
                0,
                JsonUtil.GetInt32(buildData, "position", 0),
                JsonUtil.GetInt32(buildData, "rotation", 0),
                true,
                0
            );
        // A mine is made even when remain_hp is 0 or missing, and its hit points stay out of the
        // side's total.
        var isMine = type == BuildingBase.NavalMine;
        build.StandOnTheGroud();
        build.IslandIdBelong = islandItem.IslandId;
        // What was destroyed before only stands there.
        if (JsonUtil.GetInt32(buildData, "remain_hp", 0) == 0 && !isMine)
            return build;
        // Comes after the test for ruins, so a post that was destroyed before doesn't set the
        // cell.
        if (type == BUILD_TYPE.COMMAND_POST)
            CommandPostCell = build.Cell;
        shipTeam.InitBuildShip(
            JsonUtil.GetValues(buildData, "ship_list"),
            context,
            islandItem,
            fixBuff,
            isEnemy,
            bloodType
        );
        // The replay number is drawn here and handed to the building; without a recorder it is 0.
        var building = BuildingFactory.GetBuilding(
            this,
            islandItem,
            build,
            buildData,
            range,
            shipTeam.TechnologyAddition,
            context,
            bloodType,
            IsEnemy,
            context.fightReplayDetail?.GetReplayID() ?? 0
        );
        context.fightReplayDetail?.CreateNewObject(
            ReplayItemType.Building,
            building.ReplayID,
            type,
            0,
            IsEnemy,
            false,
            1,
            0,
            build.Cell,
            build.RotateType,
            level
        );
        dataSources.AddBuilding(building, isEnemy);
        AddCommand(building);
        // The sign needs an effect pool, a mission about this building and a table row; where one
        // is missing, the building joins the fight without it.
        if (
            context.effectPool != null
            && building.BuildingData.FightTargetType
                is FightTargetType.DestoryBuild
                    or FightTargetType.ProtectBuild
            && ConfigManager.GetInstance().Build().GetItem(type) is { } row
        )
            building.InitFightTarget(isEnemy, row.CellX, row.CellY);
        if (!isMine)
            Count(building.BuildingData, context);
        return build;
    }

    /// <summary>Lays the roads of all islands that have buildings.</summary>
    public static void CreateRoad(Dictionary<IslandObject, List<BuildObject>> built)
    {
        foreach (var (island, buildings) in built)
            island.InitChildBuild(buildings);
    }

    private void Count(BuildingData data, CommandContext context)
    {
        // What is left and the full amount go in separately: a building that comes with 300 of
        // 1000 adds 300 and 1000.
        context.screen?.AddHp(data.Hp, data.TotalHp, IsEnemy);
        context.fightReplayDetail?.AddHp(data.Hp, data.TotalHp, IsEnemy);
    }
}
