/*
 * Shows the guild war's map with invented fleets, corps and strongholds. Begin puts the player's
 * data into the pool, loads the scene and starts Show, which waits for the map's window and passes
 * it to Tell. Tell fills the corps data that the choice asks for and then has the window read the
 * war itself. GiveFleets and Tell are public and static, so both can be used without this scene,
 * with GiveFleets first. Times are counted from the server's clock at the moment of the call.
 */
using System.Collections;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Guild;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class GuildMapGallery : GameGallery
{
    /// <summary>
    /// The enemy guild's id. The 9 among the corps in Tell is a corps id and unrelated to it.
    /// </summary>
    private const int Enemy = 9;
    private const int Day = 86400;

    public override string Summary =>
        "The map of the guilds' war on a Monday; guildmap/thursday near its end, guildmap/corps with a corps that gathers, "
        + "guildmap/attack with one that is about to attack, guildmap/peace once it is won.";

    /// <summary>Gives the player a fleet at sea and one in the capital.</summary>
    public static void GiveFleets()
    {
        WindowSamples.GivePlayer();
        WindowSamples.JoinGuild();
        WindowSamples.GiveShips(fleet: 0);
        var now = TimeSync.Instance.GetServerTime();
        // Fleet 1 lies at stronghold 2, fleet 2 is under way from 1 to 4 and arrives in 95
        // seconds. In these literals two closing braces in a row end an inserted value, so the
        // JSON's own ones must stay apart, as in "} }".
        DataPool.Instance.guildFleetDataMgr.Init(
            JsonData.Parse(
                $$"""
                {"fleet_list":[
                  {"fleet_info":{"fleet_index":1,"move_status":1,"stronghold_now":2,"fight_power":48200,"ship_list":[1,2,3]} },
                  {"fleet_info":{"fleet_index":2,"move_status":4,"stronghold_now":1,"fight_power":31050,"ship_list":[4,5,6,7,8]},
                    "fleet_move":{"start_time":{{now}},"end_time":{{now
                    + 95}},"start_pos":1,"end_pos":4} }]}
                """
            )
        );
    }

    protected override void Begin(World world)
    {
        GiveFleets();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_GUILDMAIN, false);
        App.Instance!.StartRoutine(Show(Choice));
    }

    private static IEnumerator Show(string choice)
    {
        // The window comes up only some time after LoadScene, and it gets one more frame once it
        // is found.
        while (World.Current.FindFirst<UIGuildWorldMainWindow>() == null)
            yield return null;
        yield return null;
        Tell(World.Current.FindFirst<UIGuildWorldMainWindow>()!, choice);
    }

    /// <summary>Has the map's window show a war.</summary>
    public static void Tell(UIGuildWorldMainWindow window, string choice)
    {
        var now = TimeSync.Instance.GetServerTime();
        // Both late choices share the same owners of strongholds; "peace" differs by the war being
        // off and nothing being chosen.
        var isLate = choice is "thursday" or "peace";
        // The uid is the player's own, which makes corps 7 his. The id has to agree in all the
        // records, and the call ends in 272 seconds.
        if (choice == "corps")
            DataPool.Instance.guildCorpsDataMgr.Init(
                JsonData.Parse(
                    $$"""
                    {"corps_info":{"_id":7,"uid":{{DataPool.Instance.roleDataMgr.Cid}},"stronghold":2,"move_status":3},
                     "corps_call":{"corps_id":7,"stronghold":2,"call_end_time":{{now + 272}} },
                     "fleet_list":[{"corps_id":7,"move_status":3},{"corps_id":7,"move_status":3}]}
                    """
                )
            );
        // The same corps with status 6 in place of 3, and a target and arrival time in place of
        // the call.
        if (choice == "attack")
            DataPool.Instance.guildCorpsDataMgr.Init(
                JsonData.Parse(
                    $$"""
                    {"corps_info":{"_id":7,"uid":{{DataPool.Instance.roleDataMgr.Cid}},"stronghold":2,"move_status":6},
                     "corps_attack":{"corps_id":7,"end_pos":4,"end_time":{{now + 272}} },
                     "fleet_list":[{"corps_id":7,"move_status":6},{"corps_id":7,"move_status":6}]}
                    """
                )
            );
        // Any named choice, "peace" included, also gets two corps on the list and one that
        // attacks; the plain map has none of them.
        if (choice != "")
            UIUnionWarInfoManger.Instance.Read(
                JsonData.Parse(
                    $$"""
                    {"corps_list":[{"corps_info":{"_id":8,"move_status":3,"stronghold":3,"user_name":"C. Brandt"},
                       "corps_call":{"call_end_time":{{now + 640}} } },
                      {"corps_info":{"_id":9,"move_status":6,"user_name":"K. Fenwick"},"corps_attack":{"end_pos":5,"end_time":{{now
                        + 133}} } }],
                     "attacked_corps_list":[{"corps_info":{"_id":10,"move_status":6,"user_name":"Captain Longname"},
                       "corps_attack":{"end_pos":3,"end_time":{{now + 254}} } }]}
                    """
                )
            );
        // Guild 3 is the player's side, the same id that Stronghold gives to his own places.
        window.Read(
            new JsonData
            {
                ["stronghold_list"] = JsonData.NewArray(
                    WarMap.All.Select(id => Stronghold(id, isLate))
                ),
                ["war"] = new JsonData
                {
                    ["union_id"] = Enemy,
                    ["name"] = "Iron Keels",
                    ["is_on"] = choice != "peace",
                    ["begin_time"] = choice == "" ? now + 9 * 3600 : now - Day,
                    ["end_time"] = now + 5 * 3600,
                    ["winner"] = 3,
                    ["coin"] = 412,
                },
            }
        );
        if (choice != "peace")
            window.Choose(2);
    }

    private static JsonData Stronghold(int id, bool isLate)
    {
        var row = WarMap.RowOf(id);
        // The "and" binds before the "or": rows below 2 are his at any time, strongholds 4, 5, 6
        // and 8 only late in the war.
        var isOwn = row < 2 || isLate && id is 4 or 5 or 6 or 8;
        // What is not his belongs to the enemy from row 3 on, and late in the war in row 2 as
        // well; before that, row 2 has owner 0. The remainder spreads the power without chance: id
        // 1 gives 7 % 5 = 2 and so 48,400, id 5 gives 0 and so 21,000.
        return new JsonData
        {
            ["stronghold_id"] = id,
            ["union_id"] =
                isOwn ? 3
                : row > 2 || isLate ? Enemy
                : 0,
            ["fight_power"] = 21_000 + 13_700 * (id * 7 % 5),
            ["def_fleet_list"] = JsonData.NewArray(
                id == 2
                    ?
                    [
                        JsonData.Parse("""{"fleet_info":{"user_name":"Albatross"}}"""),
                        JsonData.Parse("""{"fleet_info":{"user_name":"P. Okafor"}}"""),
                    ]
                    : []
            ),
        };
    }
}
