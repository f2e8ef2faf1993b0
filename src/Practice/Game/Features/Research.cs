/*
 * Keeps a player's technology levels and the one research that may be under way, both in the
 * player's "technology_info". Begin checks the conditions, takes the payment and writes the
 * running record. The due check EndDue, or Hurry when the time left is bought off, passes it to
 * Finish, which empties the record and hands the level to Give. Skills calls Give as well when a
 * study ends, so a tactic and its skill get the same level.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Practice.Game.Features.Port;

namespace Saltmere.Practice.Game.Features;

/// <summary>Researches technologies in the institute, one at a time.</summary>
internal sealed class Research : IRouteGroup
{
    /// <summary>The member that tells of the research under way: the level that it brings, and its end.</summary>
    private const string Running = "technology_current_upgrade";

    private const string StoredTime = "government_accelerate_time";

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.TECHNOLOGY_RESEARCH, Begin);
        routes.AddChange(ProtocolRoute.TECHNOLOGY_REFRESH, End);
        routes.AddChange(ProtocolRoute.TECHNOLOGY_DIRECT_UP, Hurry);
        routes.Dues.Add(EndDue);
    }

    /// <summary>
    /// An end of 0 means that nothing runs; the empty record that Finish leaves reads as 0, too. A
    /// research whose end has passed still counts until Finish has run.
    /// </summary>
    public static bool IsUnderWay(Player player) => Int(player, "up_end_time") != 0;

    /// <summary>The technology under research.</summary>
    public static (int Tree, int Id) Subject(Player player) =>
        (Int(player, "technology_type"), Int(player, "technology_id"));

    /// <summary>The level that a player has in a technology.</summary>
    public static int LevelOf(Player player, int tree, int id) =>
        JsonUtil.GetInt32(
            player["technology_info"][TechnologyType.GetKey(tree)]?[Key(id)],
            "lv",
            0
        );

    /// <summary>All levels that a player has in a tree.</summary>
    public static int CountLevels(Player player, int tree) =>
        TechnologyTrees
            .ReadTree(player["technology_info"][TechnologyType.GetKey(tree)])
            .Sum(technology => technology.Level);

    /// <summary>Gives a level of a technology and all that depends on it.</summary>
    public static void Give(Request request, int tree, int id, int level)
    {
        // The tree's object is made with the first level given in it. The level is set and not
        // added, so callers pass the one that is reached.
        var levels = request.Player["technology_info"][TechnologyType.GetKey(tree)] ??= new();
        levels[Key(id)] = new JsonData { ["lv"] = level };
        // Tactics are skills as well, so their level is copied there; levels of the other trees go
        // into the sums of the ships instead.
        if (tree == TechnologyType.Tactics)
            Skills.TakeLevel(request, id, level);
        else
            ShipSums.RefreshAll(request);
        Tell(request);
    }

    /// <summary>Brings levels that the tables no longer have down to the highest.</summary>
    public static void KeepToTables(ConfigManager tables, Player player)
    {
        // Counts through the trees by number, so all from Tactics to Chaser must follow each other
        // without a gap.
        for (var tree = TechnologyType.Tactics; tree <= TechnologyType.Chaser; tree++)
            foreach (var levels in TechnologyTrees.GetAll(tables, tree))
            {
                // With a top of 10 in the tables, a level of 12 becomes 10, and one of 8 stays. A
                // technology without a record reads as level 0 and isn't touched.
                var top = levels.Max(row => row.Lv);
                if (LevelOf(player, tree, levels.Key) > top)
                    player["technology_info"][TechnologyType.GetKey(tree)]![Key(levels.Key)]![
                        "lv"
                    ] = top;
            }
    }

    private static void EndDue(Request request)
    {
        // Zero is ruled out first, because it stands for no research and not for a time that has
        // come.
        if (Int(request.Player, "up_end_time") is not 0 and var end && ServerTime.HasCome(end))
            Finish(request);
    }

    /// <summary>
    /// Payment comes after all other checks, so that a refused request costs nothing.
    /// </summary>
    private static Reply Begin(Request request)
    {
        var player = request.Player;
        var (tree, id) = (request.Int("technology_type"), request.Int("technology_id"));
        var level = LevelOf(player, tree, id) + 1;
        if (IsUnderWay(player))
            return Reply.Refuse(Refusal.Busy);
        // There is no such row when the technology is unknown or already at its top level.
        if (
            TechnologyTrees
                .GetLevels(request.Server.Tables, tree, id)
                .FirstOrDefault(row => row.Lv == level)
            is not { } next
        )
            return Reply.Refuse("level");
        var institute = Construction.LevelOf(player, BUILD_TYPE.TECHNOLOGY_CENTER);
        var opens = request.Server.Tables.TechnologyList().GetItem(tree)?.Opening_condition ?? 0;
        // The strictest of three demands counts: with 3 in the row and 5 for the tree, an
        // institute of level 4 is refused. The 1 demands an institute even where the tables ask
        // for none.
        var needed = Math.Max(Math.Max(1, next.BuildLv), opens);
        if (institute < needed)
            return Reply.Refuse(Refusal.Institute, needed, institute);
        // The ids in the conditions belong to the same tree as the technology itself.
        if (
            next
                .UpConditions.Elements()
                .Any(condition =>
                    LevelOf(player, tree, condition.Int("id")) < condition.Int("level")
                )
        )
            return Reply.Refuse("conditions");
        // A study of the same skill would end in the same level as this research. Skills makes the
        // matching check from its side.
        if (tree == TechnologyType.Tactics && Skills.IsStudied(player, id))
            return Reply.Refuse(Refusal.Busy);
        if (!Wallet.Pay(request, new(next.Gold, next.Steel, next.Oil, next.Aluminum)))
            return Reply.Refuse(Refusal.Diamonds);
        // "lv" is the level to be reached, not the present one. Hurry moves "up_end_time" later
        // on, while "need_time" keeps the full duration.
        player["technology_info"][Running] = new JsonData
        {
            ["technology_type"] = tree,
            ["technology_id"] = id,
            ["lv"] = level,
            ["up_end_time"] = ServerTime.Now + next.UpTime,
            ["need_time"] = next.UpTime,
            ["union_help_times"] = 0,
        };
        Tell(request);
        return Reply.Ok();
    }

    private static Reply Hurry(Request request)
    {
        if (!IsAsked(request))
            return Reply.Refuse(Refusal.NothingThere);
        var end = Int(request.Player, "up_end_time");
        if (Wallet.Hurry(request, StoredTime, end) is not { } hurried)
            return Reply.Refuse(Refusal.Diamonds);
        request.Player["technology_info"][Running]!["up_end_time"] = hurried.End;
        // The time used may cover just a part of what is left; then the research goes on with the
        // earlier end. Finish tells the client through Give, so Tell is needed only in the other
        // case.
        if (hurried.End <= ServerTime.Now)
            Finish(request);
        else
            Tell(request);
        return Reply.Ok("accelerate_time_used", hurried.Used);
    }

    private static Reply End(Request request)
    {
        if (IsAsked(request))
            return Reply.Refuse(Refusal.Busy);
        // A client that missed the news asks for what has ended already.
        Tell(request);
        return Reply.Ok();
    }

    /// <summary>
    /// Expects a research under way; both callers check that first.
    /// </summary>
    private static void Finish(Request request)
    {
        var player = request.Player;
        var (tree, id) = Subject(player);
        var level = Int(player, "lv");
        // Subject and level are read before this, since they come from the record. It is emptied
        // before Give, which sends "technology_info", so that the client sees the new level and
        // the end of the research together.
        player["technology_info"][Running] = new JsonData();
        Give(request, tree, id, level);
        Achievements.Count(request, ACHIEVEMENT_SUBTYPE.RESEARCHED, tree);
        Rewards.Give(
            request,
            TechnologyTrees.Find(request.Server.Tables, tree, id, level)?.RewardList
        );
    }

    /// <summary>Whether the research under way is the one that the client means.</summary>
    private static bool IsAsked(Request request) =>
        IsUnderWay(request.Player)
        && Subject(request.Player)
            == (request.Int("technology_type"), request.Int("technology_id"));

    private static void Tell(Request request) =>
        request.Changes.Tell(ProtocolEvent.ON_TECHNOLOGY_CHANGE, request.Player["technology_info"]);

    /// <summary>
    /// Reads from the running record, so "lv" here is the level being researched; LevelOf gives the
    /// one that the player has.
    /// </summary>
    private static int Int(Player player, string name) =>
        player["technology_info"][Running].Int(name);

    private static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);
}
