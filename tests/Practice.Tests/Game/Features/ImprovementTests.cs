using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Game;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game.Features;

public sealed class ImprovementTests : PlayedServer
{
    /// <summary>Three levels for 10, 20 and 40.</summary>
    private const string Levels =
        """[{"lv":1,"needexp":10},{"lv":2,"needexp":20},{"lv":3,"needexp":40}]""";

    private Player Player => Server.Players.Get(70);

    [Theory]
    [InlineData(0, 9, 0, 9)]
    [InlineData(0, 10, 1, 0)]
    [InlineData(0, 35, 2, 5)]
    [InlineData(1, 5, 1, 5)]
    [InlineData(2, 100, 3, 60)]
    [InlineData(3, 500, 3, 500)]
    public void Experience_pays_for_one_level_after_the_other(
        int level,
        int exp,
        int to,
        int left
    ) =>
        Assert.Equal(
            (to, left),
            new Improvable(1, 1, 0, 0, JsonData.Parse(Levels)).Raise(level, exp)
        );

    [Fact]
    public void Arms_of_its_class_make_a_gun_better_and_what_was_put_into_them_goes_on()
    {
        Tables
            .Gun()
            .Fill(
                "Id;Quality;StrengthenExp;Material;GunPosition;StrengthenBuffId",
                $"401;1;8;3;1;{Levels}",
                $"402;2;20;5;1;{Levels}",
                $"405;1;8;3;1;{Levels}"
            );
        Client.LogIn(Server);
        var (main, plain, better, other, locked) = (
            Add(401),
            Add(401),
            Add(402),
            Add(405),
            Add(401)
        );
        Thing(locked)["lock_status"] = true;
        var aboard = Player["bag"]["gun_list"]!.Items.First(gun =>
            JsonUtil.GetInt32(gun, "ship_id", 0) != 0
        )["gun_id"]!.ToInt32();
        // Taken back with the first refusal otherwise.
        Player.Change(() => Reply.Ok());
        foreach (
            var refused in new int[][]
            {
                [],
                [main],
                [plain, plain],
                [plain, other],
                [plain, locked],
                [plain, aboard],
                [plain, 9999],
            }
        )
            Assert.NotEqual(200, Improve(main, refused));
        Assert.Equal("0", $"{Thing(main)["transform"]!["total_exp"]}");

        Assert.Equal(200, Improve(plain, better));
        Assert.Equal(("1", "10", "20"), State(plain));
        Assert.Equal(200, Improve(main, plain));
        Assert.Equal(("1", "18", "28"), State(main));
        Client.StepUntil(() =>
            DataPool.Instance.bagDataMgr.GetGunItemData(main)?.Modify_Lv == 1
            && DataPool.Instance.bagDataMgr.GetGunItemData(plain) == null
        );
        Thing(main)["transform"]!["lv"] = 3;
        Assert.Equal((int)Refusal.FullyImproved, Improve(main, Add(401)));

        var spare = new JsonData { ["gun_id_list"] = JsonData.NewArray(other) };
        Assert.Equal(200, Client.Ask(ProtocolRoute.BAG_MATERILASHANDLER_BREAKDOWN, spare).Code);
        Assert.Equal("3", $"{Player["role"]["material"]}");

        (string, string, string) State(int id)
        {
            var state = Thing(id)["transform"]!;
            return ($"{state["lv"]}", $"{state["remaining_exp"]}", $"{state["total_exp"]}");
        }
    }

    [Fact]
    public void A_ship_that_is_given_leaves_her_crew_ashore_and_one_at_sea_can_not_be_given()
    {
        Tables
            .Ship()
            .Fill(
                "Id;Quality;Hp;MainGunNum;StrengthenExp;StrengthenBuffId",
                $"301;1;900;2;15;{Levels}"
            );
        Client.LogIn(Server);
        var yard = new Shipyard(Tables);
        var (main, given) = (yard.Build(Player, 301)!, yard.Build(Player, 301)!);
        given["expedition_base"] = 1;
        Player.Change(() => Reply.Ok());
        var body = new JsonData
        {
            ["main_ship_id"] = main["ship_id"],
            ["mix_ship_id_list"] = JsonData.NewArray(given["ship_id"]!),
        };
        Assert.NotEqual(200, Client.Ask(ProtocolRoute.SHIP_MIXHANDLER_SET, body).Code);
        var ship = Inventory.Find(Player, Inventory.Ship, given["ship_id"]!)!;
        ship["expedition_base"] = 0;
        Assert.Equal(200, Client.Ask(ProtocolRoute.SHIP_MIXHANDLER_SET, body).Code);
        Assert.Null(Inventory.Find(Player, Inventory.Ship, given["ship_id"]!));
        Client.StepUntil(() =>
            DataPool.Instance.shipDataMgr.GetShipItemData(main["ship_id"]!.ToInt32())?.Modify_Lv
            == 1
        );
    }

    private int Add(int type) => Inventory.Add(Player, Inventory.Gun, type)["gun_id"]!.ToInt32();

    private JsonData Thing(int id) => Inventory.Find(Player, Inventory.Gun, id)!;

    private int Improve(int main, params int[] given) =>
        Client
            .Ask(
                ProtocolRoute.GUN_MIXHANDLER_SET,
                new JsonData
                {
                    ["main_gun_id"] = main,
                    ["mix_gun_id_list"] = JsonData.NewArray(given.Select(id => (JsonData)id)),
                }
            )
            .Code;
}
