/*
 * Opens the dock scene on sample data, in the state that Choice names. Begin fills the data pool
 * and DockSceneParams before it loads the scene, so that the values are in place by then. The
 * routines started afterwards wait for UIShipDisposition before they press a button, repeat the
 * effect or show the wharf. VisitOther and MakeOffer put together another player's ship and a shop
 * offer from the configuration tables.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The dock scene with the sample ships, by their ids.</summary>
internal sealed class DockGallery : GameGallery
{
    public override string Summary =>
        "A ship in the dock; dock/3 shows another one, /fit what she carries, /new that she got something, /paint her paints, /other one of another player, /offer one of the shop, /wharf the wharf.";

    public override void Build(World world)
    {
        // This camera is there before base.Build runs; with an empty mask and nothing to clear, it
        // leaves the picture as it is.
        var camera = new SceneObject("UICamera").Add<Camera>();
        (camera.Mask, camera.Clear) = (0, ClearKind.Nothing);
        base.Build(world);
    }

    protected override void Begin(World world)
    {
        WindowSamples.GivePlayer();
        WindowSamples.GiveShips();
        // dock/3 shows ship 3, while a word such as "fit" doesn't parse and leads to ship 1.
        var isShip = int.TryParse(Choice, CultureInfo.InvariantCulture, out var ship);
        DockSceneParams.Instance.ShipID = isShip ? ship : 1;
        // VisitOther reads the ShipID set just above, so it can't move up.
        if (Choice == "other")
            VisitOther();
        if (Choice == "offer")
            DockSceneParams.Instance.ShopSkinPreviewData = MakeOffer();
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_DOCK, false);
        // The window may not exist yet when LoadScene returns, so what needs it runs as a routine
        // that waits.
        if (Choice is "fit" or "paint")
            App.Instance!.AppStartRoutine(Press(world, Choice == "fit" ? "BtnFit" : "BtnPaint"));
        if (Choice == "new")
            App.Instance!.AppStartRoutine(ShowEffect(world));
        if (Choice == "wharf")
            App.Instance!.AppStartRoutine(ShowWharf(world));
    }

    internal static ShopSkinPreviewData MakeOffer()
    {
        var tables = ConfigManager.GetInstance();
        // The last battleship of the table is offered with her first skin, and each main gun is of
        // type 1: a MainGunNum of 3 gives [1, 1, 1]. Last throws if the table has no battleship.
        var ship = tables.Ship().GetItems().Last(row => row.Kind == ShipType.BattleShip);
        return new ShopSkinPreviewData
        {
            ShipType = ship.Id,
            SkinId = ship.ShipSkin![0]!.ToInt32(),
            MainGunList = [.. Enumerable.Repeat(1, ship.MainGunNum)],
        };
    }

    /// <summary>As a server tells of her, with what she carries.</summary>
    private static void VisitOther()
    {
        var tables = ConfigManager.GetInstance();
        var hull = tables.Ship().GetItems().Last(row => row.Kind == ShipType.BattleShip);
        var guns = tables.Gun().GetItems().ToList();
        var dock = DockSceneParams.Instance;
        dock.isEnemy = dock.isEnemyHideButton = true;
        // She gets the id that DockSceneParams already holds, so that the ship to show and the
        // ship in the enemy list are the same. Her hp equals total_hp, which makes her undamaged.
        DataPool.Instance.shipDataMgr.SetListEnemyShipItem(
            new JsonData
            {
                ["ship_id"] = dock.ShipID,
                ["type"] = hull.Id,
                ["name"] = "Indomitable",
                ["hp"] = hull.Hp,
                ["total_hp"] = hull.Hp,
                ["fight_power"] = hull.FightCapacity,
                ["main_gun_list"] = All(
                    "gun",
                    hull.InitMainGun.Elements().Select(given => given["gun_type"]!.ToInt32())
                ),
                ["secondary_gun_list"] = All(
                    "gun",
                    guns.Where(gun => gun.GunPosition == BagType.GunPosition.SecondGun)
                        .Select(gun => gun.Id)
                        .TakeLast(hull.SecondaryGunNum),
                    920
                ),
                ["equip_list"] = All(
                    "equip",
                    tables.Equip().GetItems().Select(row => row.Id).Take(2)
                ),
                ["sailor_list"] = All("sailor", [tables.Sailor().GetItemByIndex(0)!.Id]),
                ["captain"] = new JsonData
                {
                    ["captain_id"] = 900,
                    ["type"] = tables.Captain().GetItems().Last().Id,
                    ["lv"] = 30,
                    ["star"] = 4,
                },
            }
        );

        // Numbers the entries by their order: two main guns get gun_id 910 and 911 at positions 1
        // and 2. Secondary guns count from 920, which keeps their gun_id apart from those of up to
        // ten main guns.
        static JsonData All(string kind, IEnumerable<int> types, int first = 910) =>
            JsonData.NewArray(
                types.Select(
                    (type, place) =>
                        new JsonData
                        {
                            [kind + "_id"] = first + place,
                            ["type"] = type,
                            ["lv"] = 1,
                            ["position"] = place + 1,
                        }
                )
            );
    }

    private static System.Collections.IEnumerator ShowEffect(World world)
    {
        // A window that isn't found yet compares as not true, so the wait covers both its arrival
        // and its readiness.
        yield return Wait.Until(() => world.FindFirst<UIShipDisposition>()?.CanChangeShip == true);
        // Repeats without end; the window is looked up anew each time, so a round without one does
        // nothing.
        while (true)
        {
            yield return Wait.Seconds(3);
            world.FindFirst<UIShipDisposition>()?.ShowEffect();
        }
    }

    private static System.Collections.IEnumerator ShowWharf(World world)
    {
        yield return Wait.Until(() => world.FindFirst<UIShipDisposition>() != null);
        var wharf = WharfSceneParams.Instance;
        // The ship is set before the wharf is switched on, so that ship 2 is already chosen by
        // then.
        wharf.ShipId = 2;
        wharf.IsWharfShow = true;
    }

    private static System.Collections.IEnumerator Press(World world, string button)
    {
        yield return Wait.Until(() => world.FindFirst<UIShipDisposition>() != null);
        yield return Wait.Seconds(1);
        // If the object is missing or has no Button, nothing is pressed and the routine just ends.
        world.Find(button)?.Get<Button>()?.Clicked.Raise();
    }
}
