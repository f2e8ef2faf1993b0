using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Crew;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Tests.Chance.Goals;

/// <summary>What looks like something that goals ask for, and comes to nothing.</summary>
internal sealed partial class Deeds
{
    public IEnumerable<(string What, Action Try)> InVain() =>
        [
            ("a ship that is given up", () => OrderShip(GiveUp)),
            (
                "a ship that is sold at the gate",
                () =>
                    OrderShip(id =>
                    {
                        Finish(id);
                        Assert.NotNull(
                            Ask<ShipSellNoReceiveRequest>(request => request.OnSell(id))
                        );
                    })
            ),
            (
                "a ship that isn't ready",
                () =>
                    OrderShip(id =>
                    {
                        Refuse<ShipProductReceiveRequest>(request => request.ProductReceive(id));
                        GiveUp(id);
                    })
            ),
            ("a harvest of an empty mine", HarvestAgain),
            (
                "a repair of a whole ship",
                () =>
                {
                    MakeFleet();
                    var ship = Player["ship"]["ship_list"]![0].Int("ship_id");
                    Refuse<ShipRepairRequest>(request => request.Repair(ship));
                }
            ),
            (
                "a stage that isn't open",
                () =>
                {
                    var stage = Tables.Carbon().GetItems().Last(row => row.NeedPass?.Count > 0).Id;
                    Refuse<CarbonAttackRequest>(request => request.Attack(stage, 1));
                }
            ),
            (
                "recruits, skills and works without money",
                () =>
                {
                    game.ChangePlayer(player =>
                    {
                        foreach (var name in goods)
                            player["role"][name] = 0;
                        player["recruiting"]["silver_refresh_time"] = int.MaxValue;
                    });
                    Refuse<SailorRecruitRequest>(request =>
                        request.Recruit(new JsonData { ["box_id"] = 1 })
                    );
                    var captain = Player["captain"]["captain_list"]![0].Int("captain_id");
                    Refuse<CaptainRequest>(request => request.BuffReset(captain));
                    var post = Buildings.First(each => each.Int("type") == BUILD_TYPE.COMMAND_POST);
                    Refuse<BuildingUpgradeRequest>(request =>
                        request.Upgrade(post.Int("build_id"))
                    );
                    Refuse<TechnologyRequest>(request =>
                        request.Research(TechnologyType.Government, 0)
                    );
                }
            ),
        ];

    private void Refuse<T>(Action<T> send)
        where T : Core.Net.BaseRequest, new() => Assert.Null(Ask(send));

    private void OrderShip(Action<int> goOn)
    {
        Supply();
        Assert.NotNull(
            Ask<ShipProductRequest>(request =>
                request.Product(new JsonData { ["product_type"] = 4, ["product_index"] = 1 })
            )
        );
        goOn(Player["ship"]["ship_schedule_list"]![0].Int("ship_id"));
    }

    private void GiveUp(int ship) =>
        Ask<ShipProductRequest>(request =>
            request.RemoveProduct(new JsonData { ["ship_schedule_id"] = ship })
        );

    private void Finish(int ship)
    {
        Ask<ShipProductRequest>(request =>
            request.BeginProduct(new JsonData { ["ship_schedule_id"] = ship })
        );
        Ask<ShipDirectProductRequest>(request => request.DirectProduct(ship));
    }

    private void HarvestAgain()
    {
        Do(Act.Mine);
        var mine = Buildings.First(each => each.Int("type") == BUILD_TYPE.GOLD_MINE);
        game.ChangePlayer(_ => mine["gain_time"] = Practice.ServerTime.Now);
        GainRequest.For(BUILD_TYPE.GOLD_MINE)!.Gain(mine.Int("build_id"));
    }
}
