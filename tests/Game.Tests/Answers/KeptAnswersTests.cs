using Saltmere.Core.Json;
using Saltmere.Practice;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Answers;

/// <summary>
/// What the server answers to each order, and what it changes: held against what it was before. Where an order has no words yet,
/// KEEP=1 finds them by chance; some lines of "Orders" were written by hand, and any may be.
/// </summary>
public sealed class KeptAnswersTests(GrownPlayers world) : IClassFixture<GrownPlayers>
{
    /// <summary>What Anna has under way as time goes on.</summary>
    private const string Begun = """
        arena.arenaHandle.getDetailedInfo {}
        arena.arenaHandle.getDefenderList {}
        arena.arenaHandle.startChallenge {"position":0,"cid":791,"section":6,"rankings":276}
        sink {"from":2,"to":20}
        user.shopHandler.buyMonthCard {"card_type":1}
        building.upgradeHandler.upgrade {"build_id":1047}
        technology.technologyHandler.research {"technology_type":1,"technology_id":11400}
        skill.skillHandler.upgrade {"skill_id":11200}
        ship.productHandler.product {"product_index":1,"product_type":1,"gold_extra_num":0,"steel_extra_num":0,"oil_extra_num":0,"alum_extra_num":0}
        ship.repairHandler.repairAll {}
        resIsland.resIslandHandler.getInfo {}
        resIsland.attackHandler.attack {"island_id":33,"attack_index":1}
        sink {"from":1,"to":20}
        user.expedition.Start {"expedition_base_id":1182,"ship_id_list":[1134,1145,1155]}
        sailor.recruitHandler.recruit {"box_id":1}
        7251 {"task_type":0,"activetask_id":53013}
        7693 {"activity_id":4}
        union.corpsHandler.create {"fleet_index":1,"call_type":1}
        union.corpsHandler.cancelCall {}
        union.corpsHandler.move {"end_pos":4}
        union.buildHandler.upgrade {"build_id":10009}
        """;

    /// <summary>Lines of a time in which much happens.</summary>
    private const int MostOfTime = 25;

    [Fact]
    public void Each_order_is_answered_as_it_was()
    {
        var errands = FindErrands();
        var teller = new Teller(world);
        foreach (var part in errands.GroupBy(PartOf))
            Kept.Compare($"Answers/{part.Key}", part.SelectMany(teller.Tell));
    }

    [Fact]
    public void Time_brings_what_it_brought()
    {
        var server = world.Open(Begun.Split('\n').Select(Saying.Parse));
        var lines = new List<string>();
        foreach (var hours in (int[])[1, 5, 18, 24, 24, 24, 72, 7 * 24, 30 * 24])
        {
            var before = new Records(server);
            world.Wait(hours * 3600);
            GrownPlayers.Settle(server);
            lines.Add($"{hours} hours later, {ServerDay.Of(ServerTime.Now).DayOfWeek}");
            lines.AddRange(Teller.Shorten(before.OwnUntil(new Records(server)), MostOfTime));
        }
        Kept.Compare("Answers/Time", lines);
    }

    private List<Errand> FindErrands()
    {
        var errands = Errands.All.Split('\n').Select(Errand.Parse).ToList();
        var routes = world.Open().Routes;
        var missing = routes
            .All.Concat(routes.AllMessages.Select(number => $"{number}"))
            .Except(errands.Select(errand => errand.Order.Route));
        Assert.True(
            !missing.Any(),
            $"Nobody says {string.Join(", ", missing)}: add it to the errands"
        );
        return errands;
    }

    /// <summary>Such as "union" or "ship".</summary>
    private static string PartOf(Errand errand) =>
        errand.Order.Route.Split('.') is [var part, _, ..] ? part : "messages";
}
