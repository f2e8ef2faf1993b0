using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Island;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Battle.Flow;

/// <summary>How a fight is set up from what the server sent; each type of fight has a command of its own.</summary>
public abstract partial class FightCommand
{
    protected const int OwnBlood = 1;
    protected const int EnemyBlood = 2;

    protected static FightSceneParams Params => FightSceneParams.Instance;

    public void Init(DataSources dataSources, CommandContext context)
    {
        MyTeam = new ShipTeamCommand();
        EnemyTeam = new ShipTeamCommand();
        EnemyBuildCommand = new BuildCommand();
        MyBuildCommand = new BuildCommand();
        InitPlayerName(dataSources);
        InitShips(dataSources, context);
        AddAllCommand();
    }

    public virtual void InitShips(DataSources dataSources, CommandContext context) { }

    /// <summary>Islands first, then both sides, which face each other.</summary>
    /// <param name="playerDefends">On the event island, the attackers are the player's enemies.</param>
    /// <param name="fleetComesLater">In a raid the player's fleet comes once he chose where.</param>
    protected void SetUp(
        DataSources dataSources,
        CommandContext context,
        bool playerDefends = false,
        bool fleetComesLater = false
    )
    {
        var (attacker, defender) = (Params.JsonAttacker, Params.JsonDefener);
        var (isDefenderEnemy, isAttackerEnemy) = (!playerDefends, playerDefends);
        InitIsland(Params.JsonIsland, dataSources, context);
        EnemyTeam.Init(
            dataSources,
            defender,
            isDefenderEnemy,
            context,
            GetStartIndex(attacker),
            GetBloodType(isDefenderEnemy)
        );
        var post = EnemyBuildCommand.Init(
            dataSources,
            defender,
            isDefenderEnemy,
            EnemyTeam,
            context,
            GetBloodType(isDefenderEnemy)
        );
        if (fleetComesLater)
            return;
        MyTeam.Init(
            dataSources,
            attacker,
            isAttackerEnemy,
            context,
            GetStartIndex(defender) is not 0 and var start ? start : post,
            GetBloodType(isAttackerEnemy)
        );
    }

    /// <summary>Says who fights, for the bars and the result.</summary>
    public virtual void InitPlayerName(DataSources dataSources)
    {
        dataSources.SetName(NameOf(Params.JsonAttacker), NameOf(Params.JsonDefener));
        dataSources.InitLv(LevelOf(Params.JsonAttacker), LevelOf(Params.JsonDefener));
    }

    /// <summary>In a raid the player's name comes with the choice of the landing place.</summary>
    public virtual void SetPvpMyName(DataSources dataSources, string myName, int lv) { }

    /// <summary>Takes in ships that the server sends into a running campaign fight.</summary>
    public void AddCarbonShip(DataSources dataSources, JsonData data, CommandContext context)
    {
        var (enemies, friends) = (
            JsonUtil.GetJsonObject(data, "def"),
            JsonUtil.GetJsonObject(data, "atk")
        );
        if (JsonUtil.GetValues(enemies, "ship_list").Count > 0)
            EnemyTeam.AddCarbonShip(dataSources, enemies, true, context, EnemyBlood);
        if (JsonUtil.GetValues(friends, "ship_list").Count > 0)
            MyTeam.AddCarbonShip(dataSources, friends, false, context, OwnBlood);
    }

    /// <summary>Takes in a ship that a skill has called to a place.</summary>
    public void AddSkillShip(JsonData? data, Vector3 position, CommandContext context)
    {
        var team = Params.iFightType == FightType.HellDog ? EnemyTeam : MyTeam;
        team.AddShip(data, position, context, OwnBlood);
    }

    /// <summary>The cell at which a side's first group begins; 0 when it has none.</summary>
    public static int GetStartIndex(JsonData? side) =>
        JsonUtil.GetInt32(JsonUtil.GetValues(side, "ship_list").FirstOrDefault(), "start_point", 0);

    public static int GetBloodType(bool isEnemy) => isEnemy ? EnemyBlood : OwnBlood;

    /// <summary>On the event island the player defends, so what is an enemy elsewhere is his own there.</summary>
    public static bool GetFightIsEnemy(bool isEnemy) =>
        Params.iFightType == FightType.HellDog ? !isEnemy : isEnemy;

    /// <summary>Puts the map's islands in, and cuts the sea around them.</summary>
    protected static void InitIsland(
        JsonData? data,
        DataSources dataSources,
        CommandContext context
    )
    {
        var loader =
            World.Current.FindFirst<BuildLoader>() ?? new SceneObject("Islands").Add<BuildLoader>();
        foreach (var json in JsonUtil.GetValues(data, "island_list"))
        {
            var island = loader.AddIsland(
                0,
                JsonUtil.GetInt32(json, "type", 0),
                JsonUtil.GetInt32(json, "position", 0),
                JsonUtil.GetInt32(json, "rotation", 0),
                JsonUtil.GetFloat(json, "arround_radius", 0)
            );
            island.SetIslandScale(
                JsonUtil.GetFloat(json, "scaleX", 1),
                JsonUtil.GetFloat(json, "scaleY", 1),
                JsonUtil.GetFloat(json, "scaleZ", 1)
            );
            dataSources.AddIsland(island);
            context.fightReplayDetail?.CreateNewObject(
                ReplayItemType.Island,
                0,
                island.IslandType,
                0,
                false,
                false,
                0,
                0,
                island.Cell,
                island.RotateType,
                0
            );
        }
        dataSources.SetBuildLoader(loader);
        FightSea.Cut(World.Current);
    }

    protected static string NameOf(JsonData? side) => JsonUtil.GetString(side, "name", "")!;

    protected static int LevelOf(JsonData? side) => JsonUtil.GetInt32(side, "lv", 0);
}
