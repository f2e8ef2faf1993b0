using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Ships;

/// <summary>How a side's fleets come into the fight, from what the server sent.</summary>
public partial class ShipTeamCommand
{
    private const int EighthTurn = 45;

    /// <summary>Ships look along their formation's x axis.</summary>
    private const int QuarterTurn = 90;

    /// <summary>What a group without ships could make.</summary>
    private const float AnySpeed = 999999;

    /// <summary>Sets up a side that faces a cell.</summary>
    public virtual void Init(
        DataSources sources,
        JsonData? data,
        bool isEnemy,
        CommandContext context,
        int enemyCell,
        int bloodType
    ) => InitSide(data, isEnemy, context, enemyCell, bloodType, null);

    /// <summary>The same for a campaign, whose tables may turn groups and ships as they like.</summary>
    public void InitCarbon(
        DataSources sources,
        JsonData? data,
        bool isEnemy,
        CommandContext context,
        int enemyCell,
        int bloodType
    ) => InitSide(data, isEnemy, context, enemyCell, bloodType, null);

    /// <summary>The fleet of a raid, at the place that the player chose.</summary>
    public void InitPvpData(
        DataSources sources,
        JsonData? data,
        bool isEnemy,
        CommandContext context,
        int enemyCell,
        Vector3 startPosition,
        int bloodType
    ) => InitSide(data, isEnemy, context, enemyCell, bloodType, startPosition);

    /// <summary>Ships that join a running campaign fight.</summary>
    public void AddCarbonShip(
        DataSources sources,
        JsonData? data,
        bool isEnemy,
        CommandContext context,
        int bloodType
    )
    {
        var fixBuff = JsonUtil.GetJsonArray(data, "fixed_buff");
        foreach (var group in JsonUtil.GetValues(data, "ship_list"))
        {
            var start = StartOf(group);
            var cell = GetRecentlyCell(sources, !isEnemy, start);
            var facing = cell == null ? start : FightMap.Instance.GetPositionByCell(cell.Value);
            var made = new FleetGroup(this, group, fixBuff, isEnemy, context, bloodType);
            made.Build(start, facing, "Event");
            // These tables turn groups a quarter further than those of the first ships.
            if (made.FixedTurn is { } turn)
                made.Node.Euler = new Vector3(0, turn + QuarterTurn, 0);
            // The mission that they are part of was told before they came.
            foreach (var ship in made.Ships)
                context.screen?.RefreshCondition(isEnemy, ship.CarbonStage, ship.Target);
            InitShowShip(context);
        }
    }

    /// <summary>A ship that a skill calls to a place, for the player's side.</summary>
    public void AddShip(JsonData? json, Vector3 position, CommandContext context, int bloodType)
    {
        if (
            ShipFactory.CreateShip(this, json, null, false, context, null, bloodType)
            is not { } ship
        )
            return;
        ship.Position = position;
        Enlist(ship, context, 0);
    }

    /// <summary>A ship with a way of her own.</summary>
    public ShipBase? CreateNeutralShip(
        JsonData json,
        JsonData? fixBuff,
        CommandContext context,
        SceneObject node,
        JsonData path,
        bool isEnemy,
        Vector3 localPosition
    )
    {
        var type = isEnemy ? 2 : 3;
        if (
            ShipFactory.GetNeutralShip(this, json, fixBuff, context, node, path, isEnemy, type)
            is not { } ship
        )
            return null;
        ship.LocalPosition = localPosition;
        context.dataSources.AddShip(ship, isEnemy);
        if (isEnemy)
            Count(ship, context);
        AddCommand(ship);
        return ship;
    }

    /// <summary>The cell where a way begins; 0 for none.</summary>
    public static int GetFirstPointByPath(JsonData? path) =>
        path is { Count: > 0 } ? path[0]!.ToInt32() : 0;

    /// <summary>Notes a ship that the player will want a card of.</summary>
    public void AddShowShip(ShipBase ship)
    {
        if (!ship.IsFriend && !IsEnemy)
            ShowShipList.Add(ship);
    }

    public void InitShowShip(CommandContext context)
    {
        ShowShipList.Sort(SortShip);
        foreach (var ship in ShowShipList)
            context.screen?.AddShip(ship);
        ShowShipList.Clear();
    }

    /// <summary>Takes a ship into the fight.</summary>
    /// <param name="speed">The pace of her group; 0 for none.</param>
    internal void Enlist(ShipBase ship, CommandContext context, float speed)
    {
        context.dataSources.AddShip(ship, ship.IsEnemy);
        ship.SetShipSpeed(speed);
        AddCommand(ship);
        Count(ship, context);
    }

    /// <summary>The place of a group's start cell.</summary>
    private static Vector3 StartOf(JsonData group) =>
        FightMap.Instance.GetPositionByCell(JsonUtil.GetInt32(group, "start_point", 0));

    private static void Count(ShipBase ship, CommandContext context)
    {
        if (context.screen is not { } screen)
            return;
        screen.AddHp(ship.ShipData.Hp, ship.ShipData.TotalHp, ship.IsEnemy);
        ship.SetHurtAction(screen.ChangeHp);
    }

    private void InitSide(
        JsonData? data,
        bool isEnemy,
        CommandContext context,
        int enemyCell,
        int bloodType,
        Vector3? chosenStart
    )
    {
        IsEnemy = isEnemy;
        if (data == null)
            return;
        InitTechnologyAddition(JsonUtil.GetJsonObject(data, "technology"));
        var fixBuff = JsonUtil.GetJsonArray(data, "fixed_buff");
        var (name, lv) = (JsonUtil.GetString(data, "name", "")!, JsonUtil.GetInt32(data, "lv", 0));
        var groups = JsonUtil.GetValues(data, "ship_list");
        if (groups.Count == 0)
            context.fightReplayDetail?.SetPlayerInfo(name, lv, 0, 0, isEnemy);
        var facing = FightMap.Instance.GetPositionByCell(enemyCell);
        foreach (var group in groups)
        {
            var start = chosenStart ?? StartOf(group);
            context.fightReplayDetail?.SetCameraIndex(JsonUtil.GetInt32(group, "start_point", 0));
            var made = new FleetGroup(this, group, fixBuff, isEnemy, context, bloodType);
            facing = made.Build(start, facing, "");
            InitShowShip(context);
            if (made.HasOwnShips && !isEnemy && !JsonUtil.GetBool(data, "is_friend", false))
                context.screen?.LookAt(start);
            context.fightReplayDetail?.SetPlayerInfo(name, lv, made.Hp, made.TotalHp, isEnemy);
        }
    }

    /// <summary>Ships that start together, in a formation.</summary>
    private sealed class FleetGroup(
        ShipTeamCommand team,
        JsonData group,
        JsonData? fixBuff,
        bool isEnemy,
        CommandContext context,
        int bloodType
    )
    {
        public SceneObject Node { get; } = new("ShipTeam");

        public List<ShipBase> Ships { get; } = [];

        public int Hp { get; private set; }

        public int TotalHp { get; private set; }

        /// <summary>Ships of the player's own are among them, no allies.</summary>
        public bool HasOwnShips { get; private set; }

        /// <summary>The yaw that the group's data ask for; none lets it face the enemy.</summary>
        public int? FixedTurn =>
            JsonUtil.GetInt32(group, "rotation", 0) is not 0 and var turn
                ? (turn - 1) * EighthTurn - QuarterTurn
                : null;

        /// <summary>Makes the ships and puts them into their places; answers what they, and groups after them, face.</summary>
        public Vector3 Build(Vector3 start, Vector3 facing, string prefix)
        {
            var cell = JsonUtil.GetInt32(group, "start_point", 0);
            Node.Name = isEnemy
                ? $"{prefix}DefenerShipTeam startIndex:{cell}"
                : $"{prefix}AttackerShipTeam";
            var ships = JsonUtil.GetValues(group, "ships");
            var sailing = new List<ShipBase>();
            foreach (var json in ships)
                if (JsonUtil.GetJsonArray(json, "ship_path") is { Count: > 0 } path)
                {
                    AddWithPath(json, path);
                    facing = FightMap.Instance.GetPositionByCell(GetFirstPointByPath(path));
                }
                else if (Add(json) is { } ship)
                    sailing.Add(ship);
            // By now each has what her turbines and her crew give her.
            var pace = Ships.Select(ship => ship.ShipData.Speed).DefaultIfEmpty(AnySpeed).Min();
            foreach (var ship in sailing)
                ship.SetShipSpeed(pace);
            Node.Position = start;
            Node.LookAt(facing with { Y = start.Y });
            Node.Euler = new Vector3(0, FixedTurn ?? Node.Euler.Y - QuarterTurn, 0);
            return facing;
        }

        private ShipBase? Add(JsonData json)
        {
            var ship = ShipFactory.CreateShip(
                team,
                json,
                fixBuff,
                isEnemy,
                context,
                Node,
                bloodType
            );
            if (ship == null)
            {
                DebugHelp.LogError("failed to create ship:{0}", JsonUtil.GetInt32(json, "kind", 0));
                return null;
            }
            Ships.Add(ship);
            HasOwnShips |= !ship.IsFriend;
            ship.LocalPosition = SlotOf(json);
            var turn = JsonUtil.GetInt32(json, "rotation", 0);
            ship.LocalEulerAngles = new Vector3(
                0,
                turn == 0 ? QuarterTurn : (turn - 1) * EighthTurn + QuarterTurn,
                0
            );
            Hp += ship.ShipData.Hp;
            TotalHp += ship.ShipData.TotalHp;
            team.Enlist(ship, context, 0);
            team.AddShowShip(ship);
            return ship;
        }

        private void AddWithPath(JsonData json, JsonData path)
        {
            var ship = team.CreateNeutralShip(
                json,
                fixBuff,
                context,
                Node,
                path,
                isEnemy,
                SlotOf(json)
            );
            if (ship == null)
                return;
            Ships.Add(ship);
            Hp += ship.ShipData.Hp;
            TotalHp += ship.ShipData.TotalHp;
        }

        private Vector3 SlotOf(JsonData json) =>
            team.GetPositionByIndex(JsonUtil.GetInt32(json, "position", 0));
    }
}
