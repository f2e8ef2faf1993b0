using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Ships;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Crew;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;
using Saltmere.Game.Tests.Road;
using Saltmere.Practice.Game;
using TesselNet;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>
/// Somebody who does for real what goals ask for, by the requests of his client. Whatever he needs for it he has, and time
/// costs him nothing.
/// </summary>
internal sealed partial class Deeds(WholeGame game)
{
    private const int Plenty = 50_000_000;

    private static readonly string[] goods =
    [
        "gold",
        "steel",
        "oil",
        "aluminum",
        "diamond",
        "medal",
        "government_accelerate_time",
        "military_accelerate_time",
        "recruit_silver",
        "recruit_golden",
    ];

    /// <summary>Told of all that he has done at once.</summary>
    public Action<Done[]> OnDone { get; set; } = _ => { };

    public Player Player => game.Servers.Game.Players.All.Single();

    private static ConfigManager Tables => ConfigManager.GetInstance();

    /// <summary>Does something once, and whatever it takes before.</summary>
    /// <param name="one">What <see cref="Act"/> says; 0 for any.</param>
    public void Do(Act act, int one = 0, int two = 0)
    {
        Supply();
        var isDone = act switch
        {
            Act.Ship => BuildShip(one == 0 ? 4 : one, Math.Max(two, 1)),
            Act.Arm => MakeArm(one == 0 ? BagType.Type.Gun : one),
            Act.Improved => Improve(one == 0 ? BagType.Type.Gun : one),
            Act.Building => Raise(one == 0 ? FindRaisable() : one),
            Act.Mine => Empty(one == 0 ? RewardType.GOLD : one),
            Act.Research => Learn(one),
            Act.Recruit => Recruit(),
            Act.Repair => Repair(),
            Act.Diamonds => Spend(),
            Act.Purchase => Buy(),
            _ => Fight(act, one, isNew: two == 1),
        };
        Assert.True(isDone, $"{act} {one} {two} can't be done");
    }

    /// <summary>Comes a step nearer to what some words ask for.</summary>
    public void Strive(Wish wish)
    {
        switch (wish.Meaning.State)
        {
            case State.None:
                Do(wish.Meaning.Acts[0], wish.Thing, wish.Meaning.IsFirst ? 1 : wish.Quality);
                break;
            case State.Level or State.Buildings:
                Do(Act.Building, wish.Thing);
                break;
            case State.Role:
                Assert.True(Grow(), "he can't grow any more");
                break;
            case State.Ships:
                Do(Act.Ship);
                break;
            case State.Researched:
                Do(Act.Research, wish.Thing);
                break;
            default:
                Do(Act.Stage, two: 1);
                break;
        }
    }

    /// <summary>Sends a request and waits for its answer; null when it was refused.</summary>
    public JsonData? Ask<T>(Action<T> send)
        where T : BaseRequest, new()
    {
        RequestData? answer = null;
        var request = new T { IsShowTip = false };
        request.OnSuccess += data => answer = data;
        request.OnError += data => answer = data;
        send(request);
        game.Await(() => answer != null, $"the answer to {typeof(T).Name}");
        return answer!.Code == ErrorCode.OK ? answer.JsonObject ?? new JsonData() : null;
    }

    /// <summary>He never lacks anything, and his stores never are in the way.</summary>
    private void Supply() =>
        game.ChangePlayer(player =>
        {
            var role = player["role"];
            foreach (var name in goods)
                if (JsonUtil.GetInt64(role, name, 0) < Plenty / 2)
                    role[name] = Plenty;
            (player["building"]["buy_dock_storage"], player["bag"]["buy_storage"]) = (40, 100);
            Thin(player, "ship", "ship_list", ship => !Shipyard.IsInUse(ship));
            var ships = player["ship"]["ship_list"]!
                .Items.Select(ship => ship.Int("ship_id"))
                .ToHashSet();
            foreach (var list in (string[])["gun_list", "equip_list", "plane_list"])
                Thin(player, "bag", list, thing => !ships.Contains(thing.Int("ship_id")));
            foreach (var crew in (string[])["captain", "sailor"])
                Thin(player, crew, $"{crew}_list", one => !ships.Contains(one.Int("ship")));
        });

    /// <summary>Gives away what would fill his harbour and his store.</summary>
    private static void Thin(
        Player player,
        string feature,
        string list,
        Func<JsonData, bool> isFree
    )
    {
        var owned = player[feature][list]!.Items;
        if (owned.Count(isFree) > 20)
            player[feature][list] = JsonData.NewArray(
                owned.Where(thing => !isFree(thing)).Concat(owned.Where(isFree).Take(5)).ToArray()
            );
    }

    private void Tell(Act act, int one = 0, int two = 0, int times = 1) =>
        Tell(new Done(act, one, two, times));

    private void Tell(params Done[] done)
    {
        // The client reads some news a few frames later.
        game.Run(0.2);
        OnDone(done);
    }

    /// <summary>Chance is lent a hand: what the yard has drawn becomes a ship of the wanted kind and quality.</summary>
    private bool BuildShip(int kind, int quality)
    {
        while (
            Tables
                .ShipProductPoint()
                .GetListItem(LevelOf(BUILD_TYPE.DOCK))!
                .Values.All(row => row.ShipType != kind)
        )
            if (!Raise(BUILD_TYPE.DOCK))
                return false;
        if (
            Ask<ShipProductRequest>(request =>
                request.Product(new JsonData { ["product_type"] = kind, ["product_index"] = 1 })
            ) == null
        )
            return false;
        var row = Tables
            .Ship()
            .GetItems()
            .First(ship => ship.Kind == kind && ship.Quality == quality && ship.ProductTime > 0);
        var id = Player["ship"]["ship_schedule_list"]![0]!["ship_id"]!.ToInt32();
        game.ChangePlayer(player => player["ship"]["ship_schedule_list"]![0]!["type"] = row.Id);
        Finish(id);
        if (Ask<ShipProductReceiveRequest>(request => request.ProductReceive(id)) == null)
            return false;
        Tell(Act.Ship, kind, quality);
        return true;
    }

    private IEnumerable<JsonData> Buildings => Player["building"]["build_list"]!.Items;

    public int LevelOf(int type) =>
        Buildings
            .Where(each => each.Int("type") == type)
            .Select(each => each.Int("lv"))
            .DefaultIfEmpty()
            .Max();

    /// <summary>Some building that the command post allows another level.</summary>
    private int FindRaisable() =>
        Buildings
            .Where(each => each.Int("lv") < LevelOf(BUILD_TYPE.COMMAND_POST))
            .Select(each => each.Int("type"))
            .FirstOrDefault(BUILD_TYPE.COMMAND_POST);

    /// <summary>Builds it, or gives it its next level, with the command post ahead of it.</summary>
    private bool Raise(int type)
    {
        var level = LevelOf(type);
        var needed = Tables
            .BuildLevel()
            .GetListItem(type)
            ?.Values.FirstOrDefault(row => row.Level == level + 1)
            ?.NeedCommandPostLv;
        if (needed == null)
            return false;
        while (LevelOf(BUILD_TYPE.COMMAND_POST) < needed)
            if (!Raise(BUILD_TYPE.COMMAND_POST))
                return false;
        Supply();
        if (level == 0)
        {
            while (Ask<BuildingBuildRequest>(request => request.Build(type, 0, 0)) == null)
                if (!Grow())
                    return false;
        }
        else if (Ask<BuildingUpgradeRequest>(request => request.Upgrade(Highest())) == null)
            return false;
        // The shortest works may end by themselves meanwhile; then he asks for their end, as the game does.
        if (
            Ask<BuildingUpgradeRequest>(request => request.DirectUpgrade(Highest())) == null
            && Ask<BuildingRefreshUpBuildRequest>(request => request.Refresh(Highest())) == null
        )
            return false;
        Tell(Act.Building, type, level + 1);
        return true;

        int Highest() =>
            Buildings
                .Where(each => each.Int("type") == type)
                .MaxBy(each => each.Int("lv"))!
                .Int("build_id");
    }

    /// <summary>Wins the last bit of experience that he lacks for his next level.</summary>
    public bool Grow()
    {
        var level = Player["role"].Int("level");
        if (Tables.RoleLevel().GetItem(level + 1) == null)
            return false;
        game.ChangePlayer(player =>
            player["role"]["exp"] = Tables.RoleLevel().GetItem(level)!.Exp - 1
        );
        Do(Act.Stage);
        return Player["role"].Int("level") > level;
    }

    private bool Empty(int resource)
    {
        var (type, store) = resource switch
        {
            RewardType.GOLD => (BUILD_TYPE.GOLD_MINE, "gold"),
            RewardType.STEEL => (BUILD_TYPE.STEEL_MINE, "steel"),
            RewardType.OIL => (BUILD_TYPE.WELL, "oil"),
            _ => (BUILD_TYPE.ALUMINUM_MINE, "aluminum"),
        };
        if (LevelOf(type) == 0 && !Raise(type))
            return false;
        var mine = 0;
        game.ChangePlayer(player =>
        {
            var first = Buildings.First(each => each.Int("type") == type && each.Int("lv") > 0);
            first["gain_time"] = Practice.ServerTime.Now - 3600;
            mine = first.Int("build_id");
            player["role"][store] = 0;
        });
        JsonData? gained = null;
        var request = GainRequest.For(type)!;
        request.OnSuccess += data => gained = data.JsonObject;
        request.Gain(mine);
        game.Await(() => gained != null, "the harvest");
        if (gained.Int("add_num") == 0)
            return false;
        Tell(Act.Mine, resource);
        return true;
    }

    /// <param name="kind">The ships that it is for; 0 for any.</param>
    private bool Learn(int kind)
    {
        while (LevelOf(BUILD_TYPE.TECHNOLOGY_CENTER) < 3)
            if (!Raise(BUILD_TYPE.TECHNOLOGY_CENTER))
                return false;
        var trees = kind == 0 ? [2, 6, 5, 4, 3] : (int[])[TechnologyType.OfShip(kind)];
        while (true)
        {
            foreach (var tree in trees)
            foreach (var technology in TechnologyTrees.GetAll(Tables, tree))
            {
                if (
                    Ask<TechnologyRequest>(request => request.Research(tree, technology.Key))
                    == null
                )
                    continue;
                Ask<TechnologyRequest>(request => request.DirectUp(tree, technology.Key));
                Tell(Act.Research, tree);
                return true;
            }
            if (!Raise(BUILD_TYPE.TECHNOLOGY_CENTER))
                return false;
        }
    }

    private bool Recruit()
    {
        if (
            Ask<SailorRecruitRequest>(request => request.Recruit(new JsonData { ["box_id"] = 1 }))
            == null
        )
            return false;
        Tell(Act.Recruit);
        return true;
    }

    private bool Repair()
    {
        var ship = 0;
        game.ChangePlayer(player =>
        {
            var hurt = player["ship"]["ship_list"]![0]!;
            hurt["hp"] = 1;
            ship = hurt.Int("ship_id");
        });
        if (
            Ask<ShipRepairRequest>(request => request.Repair(ship)) == null
            || Ask<ShipDirectRepairRequest>(request => request.DirectRepair(ship)) == null
        )
            return false;
        Tell(Act.Repair);
        return true;
    }

    private int Diamonds => Player["role"].Int("diamond");

    /// <summary>Has a captain learn other skills.</summary>
    private bool Spend()
    {
        var (before, captain) = (
            Diamonds,
            Player["captain"]["captain_list"]![0]!.Int("captain_id")
        );
        if (Ask<CaptainRequest>(request => request.BuffReset(captain)) == null)
            return false;
        Tell(Act.Diamonds, times: before - Diamonds);
        return true;
    }

    private bool Buy()
    {
        var before = Diamonds;
        game.ChangePlayer(player => player["building"]["buy_dock_storage"] = 0);
        if (Ask<BuildingDockAddStorageRequest>(request => request.AddDockSpace(1)) == null)
            return false;
        Tell(new Done(Act.Purchase), new Done(Act.Diamonds, Times: before - Diamonds));
        return true;
    }
}
