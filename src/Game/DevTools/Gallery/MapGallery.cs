/*
 * Opens the world map, or a place reached from it, with invented progress for the player. Begin
 * splits Choice at the slashes: the first part is the number of open seas or "works" or "port",
 * the second a page or a camera distance. Fill writes the player's data before any scene loads.
 * LookAt then opens one of the two special places, while the map itself may be followed by
 * ShowIndex, a routine that waits for the window and presses its buttons.
 */
using System.Collections;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class MapGallery : GameGallery
{
    /// <summary>
    /// The role id of another player, who holds every third island.
    /// </summary>
    private const int Taker = 8;

    public override string Summary =>
        "The world map with two open seas, of which some islands are taken; map/10 opens ten, map/10/campaigns, /islands, "
        + "/hard, /raids and /expeditions show a page of the index, map/10/1500 the second sea from that distance; map/works looks at an island's works, map/port at a scouted port.";

    protected override void Begin(World world)
    {
        var parts = Choice.Split('/');
        // Anything but a number, an empty choice too, opens two seas. A page therefore needs a
        // part before it: "10/raids" opens ten seas and the raids, while "raids" alone is just the
        // map with two.
        var seas = int.TryParse(parts[0], CultureInfo.InvariantCulture, out var chosen)
            ? chosen
            : 2;
        // From here on only the split parts count, as Choice is emptied.
        Choice = "";
        Fill(seas);
        if (parts[0] is "works" or "port")
        {
            LookAt(parts[0]);
            return;
        }
        if (parts.Contains("expeditions"))
            ExpeditionGallery.Fill();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
        if (parts.Length > 1)
            App.Instance!.StartRoutine(ShowIndex(parts[1]));
    }

    private static void LookAt(string what)
    {
        // Type and level are left in the shared state before the scene is loaded.
        if (what == "works")
        {
            (SceneState.Instance.RES_IslandType, SceneState.Instance.RES_IslandLv) = (12, 6);
            SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLANDPREVIEW, false);
            return;
        }
        var tables = ConfigManager.GetInstance();
        var port = PlayerMainSceneParams.Instance;
        (port.Name, port.Lv) = ("Halcyon", 14);
        // The scouted port is the one from the starting tables: their islands and buildings at
        // their own positions, with the buildings all at level 8.
        port.Init(
            new JsonData
            {
                ["island_list"] = JsonData.NewArray(
                    tables
                        .InitIsland()
                        .GetConfig()
                        .Values.Select(row => new JsonData
                        {
                            ["island_id"] = row.Id,
                            ["type"] = row.IslandType,
                            ["position"] = row.Position,
                        })
                ),
                ["build_list"] = JsonData.NewArray(
                    tables
                        .InitBuild()
                        .GetConfig()
                        .Values.Select(row => new JsonData
                        {
                            ["build_id"] = row.Id,
                            ["type"] = row.BuildType,
                            ["lv"] = 8,
                            ["position"] = row.Position,
                        })
                ),
            }
        );
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_PLAYERMAIN, false);
    }

    private static IEnumerator ShowIndex(string page)
    {
        // The scene loads over some frames, so the window is awaited first and then given a second
        // before anything is pressed.
        yield return Wait.Until(() => World.Current.FindFirst<UIResIslandMainWindow>() != null);
        yield return Wait.Seconds(1);
        var map = World.Current.FindFirst<UIResIslandMainWindow>()!;
        // A number is a distance and not a page: "10/1500" waits two seconds more, moves the
        // camera to the second sea and ends here without opening the index.
        if (int.TryParse(page, CultureInfo.InvariantCulture, out var distance))
        {
            yield return Wait.Seconds(2);
            var sea = World.Current.Find("Ocean/fanwei/fw2")!.Position;
            World.Current.FindFirst<CameraManagerEx>()!.SetPosition(sea, distance);
            yield break;
        }
        // "campaigns", "hard" and unknown names all end at the battle button.
        var button = page switch
        {
            "islands" => map.btnResIsland,
            "raids" => map.btnPlayer,
            "expeditions" => map.btnExpedition,
            _ => map.btnBattle,
        };
        button!.Click();
        if (page != "hard")
            yield break;
        // The hard page is a second click inside the index, which needs time to open. If the index
        // is not there by then, nothing happens.
        yield return Wait.Seconds(1);
        World.Current.FindFirst<UIResIslandIndexWindow>()?.OnbtnHardClick();
    }

    /// <summary>The data of a player who has opened so many seas.</summary>
    public static void Fill(int seas)
    {
        var (tables, pool) = (ConfigManager.GetInstance(), DataPool.Instance);
        // Set before the islands are made, as those of the player take their holder from GetGcid.
        var hero = GameClient.Instance.heroInfo;
        (hero.current_aid, hero.role_id) = (1, 1001);
        WindowSamples.GivePlayer();
        // The stages of all seas but the last open one count as cleared: for 2 seas those of the
        // first row, for 1 sea or fewer none. Take follows the order of the table's rows.
        var cleared = tables
            .CarbonUi()
            .GetConfig()
            .Values.Take(seas - 1)
            .SelectMany(island => island.CarbonOrder.Elements());
        pool.carbonDataMgr.Init(
            new JsonData
            {
                ["carbon_list"] = JsonData.NewArray(
                    cleared.Select(stage => new JsonData { ["carbon_id"] = stage.ToInt32() })
                ),
            }
        );
        // Kept as a list because both the islands and the ports are drawn from it.
        var open = tables.Fog().GetConfig().Values.Where(fog => fog.Id <= seas).ToList();
        // The position runs on across all the seas, so the holders take turns over the whole list:
        // the first island is the player's, the second is free, the third is the other player's,
        // the fourth his again.
        pool.resIslandDataMgr.Init(
            new JsonData
            {
                ["res_island_list"] = JsonData.NewArray(
                    open.SelectMany(fog => fog.ResIslandList.Elements())
                        .Select((id, at) => Island(id.ToInt32(), at % 3))
                ),
            }
        );
        pool.pvpIslandDataMgr.Init(
            new JsonData
            {
                ["pvp_island_list"] = JsonData.NewArray(
                    open.SelectMany(fog => fog.PvpIslandList.Elements())
                        .Select(id => Port(id.ToInt32()))
                ),
            }
        );

        JsonData Island(int id, int holder) =>
            new()
            {
                ["island_id"] = id,
                ["island_type"] = id,
                ["island_level"] = 2,
                ["def_uid"] = holder switch
                {
                    0 => hero.GetGcid(),
                    1 => 0,
                    _ => HeroInfo.MergeGcid(1, Taker),
                },
                ["def_lv"] = 14,
                ["def_name"] = "Cormorant",
            };
    }

    /// <summary>
    /// One id serves for island, type and enemy, and the level grows with it: port 3 has level 12.
    /// Port 8 has level 17 and is the one under protection.
    /// </summary>
    private static JsonData Port(int id) =>
        new()
        {
            ["pvp_island_id"] = id,
            ["pvp_island_type"] = id,
            ["enemy_id"] = id,
            ["enemy_name"] = $"Halcyon {id}",
            ["enemy_lv"] = 9 + id,
            ["is_in_protect"] = id == 8,
        };
}
