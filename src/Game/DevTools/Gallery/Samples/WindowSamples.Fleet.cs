/*
 * Shows the windows of the dock, the military port and the fleets, with a player's data made up on
 * the spot. A sample first puts what it needs into the shared DataPool, mostly through GiveShips,
 * which lays out ships, their guns and crews, the warehouse and three fleets that refer to each
 * other by id. It then opens its window, which finds that data in place. What a choice adds, such
 * as a click, often goes through Later, so that the window has had time to build its cells.
 * GivePorts and GivePeople add buildings and idle crews after the ships.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>The dock and the fleets.</content>
internal static partial class WindowSamples
{
    /// <summary>Whole, hurt, sunk and repairing ships of all kinds; of which kind, and how much of each is left.</summary>
    private static readonly (int Kind, int Left, bool IsRepaired, string Name)[] sampleShips =
    [
        (ShipType.BattleShip, 100, false, ""),
        (ShipType.AircraftCarrier, 62, false, "Albatross"),
        (ShipType.Cruiser, 35, true, ""),
        (ShipType.Chaser, 0, false, ""),
        (ShipType.Cruiser, 18, false, "Brave Heart"),
        (ShipType.Chaser, 100, false, ""),
        (ShipType.Chaser, 100, false, ""),
        (ShipType.BattleShip, 45, false, "Halcyon"),
        (ShipType.Cruiser, 80, false, ""),
        (ShipType.AircraftCarrier, 100, false, ""),
    ];

    /// <param name="choice">The place of a ship in the list, to have its menu open.</param>
    [Choices("1")]
    private static void UIDock(string choice)
    {
        GiveShips();
        UINewDockWindow.Open();
        // An empty choice does not parse and leaves the menu closed. Places count from 0, and one
        // beyond the list finds no cell and clicks nothing.
        if (int.TryParse(choice, CultureInfo.InvariantCulture, out var place))
            Repeat(
                1,
                _ =>
                    World
                        .Current.FindAll<UINewDockListCell>()
                        .ElementAtOrDefault(place)
                        ?.OnCellClick()
            );
    }

    private static void UIDockWindow()
    {
        GiveShips();
        UIManager.Instance.PushWindow(AssetFamilyName.UIDOCK, nameof(UIDockWindow));
    }

    /// <param name="choice">The number of a trait, to have it explained.</param>
    [Choices("1")]
    private static void UIShipDisposition(string choice)
    {
        GiveShips();
        var dock = UIManager
            .Instance.PushWindowSimple(AssetFamilyName.UISHIPDISPOSITION, true)!
            .Get<UIShipDisposition>()!;
        dock.ShowShip(DataPool.Instance.shipDataMgr.GetDockShipItemData(1));
        // Without a number no trait is explained. The click waits until the window has stood for a
        // moment.
        if (int.TryParse(choice, CultureInfo.InvariantCulture, out var trait))
            Later(() => dock.ClickBuff(trait));
    }

    private static void UIShipDispositionWarehouse()
    {
        GiveShips();
        UIManager.Instance.PushWindow(
            AssetFamilyName.UISHIPDISPOSITION,
            nameof(UIShipDispositionWarehouse)
        );
    }

    private static void UIShipDispositionSkinWindow()
    {
        GiveShips();
        UIManager
            .Instance.PushWindow(
                AssetFamilyName.UISHIPDISPOSITION,
                nameof(UIShipDispositionSkinWindow)
            )!
            .Get<UIShipDispositionSkinWindow>()!
            .SetShip(DataPool.Instance.shipDataMgr.GetShipItemData(1)!);
    }

    private static void UIShipPreviewWindow()
    {
        // The offer is handed over through shared scene parameters, so it has to be there before
        // the window is pushed.
        DockSceneParams.Instance.ShopSkinPreviewData = DockGallery.MakeOffer();
        UIManager.Instance.PushWindow(
            AssetFamilyName.UISHIPDISPOSITION,
            nameof(UIShipPreviewWindow)
        );
    }

    /// <param name="choice">
    /// "ship" chooses one, "effect" shows how she comes in, "kinds" how the list changes, "empty" a player without ships.
    /// </param>
    [Choices("ship", "effect", "kinds", "empty")]
    private static void UIMilitaryPort(string choice)
    {
        GivePorts(choice == "empty" ? 0 : 10);
        UIManager.Instance.PushWindow(AssetFamilyName.UIMILITARYPORT, nameof(UIMilitaryPort));
        Later(() =>
        {
            if (choice == "kinds")
                World.Current.FindFirst<UIMilitaryPortWindow>()?.OnTypeSelect(ShipType.Cruiser);
            else if (choice == "ship")
                World.Current.FindFirst<UIMilitaryPortListCell>()?.OnClick();
            // Past this test the choice is "effect" and port is set; the other choices, or a
            // missing control, end here.
            if (
                choice != "effect"
                || World.Current.FindFirst<UIMilitaryPortGroupControl>() is not { } port
            )
                return;
            port.ShowPowerEffect();
            port.ShowEquipEffect(1);
        });
    }

    private static void UIMilitaryPortInfo()
    {
        GiveShips();
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIMILITARYPORT, nameof(UIMilitaryPortInfo), false)!
            .Get<UIMilitaryPortInfoWindow>()!;
        window.ShipId = 2;
        window.OnConfirmEvent = ship => UITipUtil.Show($"Ship {ship}");
    }

    private static void UIMilitaryPortGroups()
    {
        GivePorts();
        var port = UIManager
            .Instance.PushWindow(AssetFamilyName.UIMILITARYPORT, nameof(UIMilitaryPortGroups))!
            .Get<UIMilitaryPortFleetGroupControl>()!;
        // This is the building that GivePorts fills with ships 1 and 2; building 8 would show an
        // empty port.
        port.BuildId = 7;
        port.OnFleetGroupEvent = (ship, _) => UITipUtil.Show($"Ship {ship}");
    }

    private static void UIFleetTonnageOverflow()
    {
        GivePorts();
        // The parameters are worked out first, because the text of the window is taken from
        // togParamList of the same instance.
        Island.PlayerMainSceneParams.Instance.GetFleetTogInfo(
            2,
            1,
            7,
            7,
            0,
            JsonData.NewArray(Core.Text.Language.MILITARYPORT_TITLE, 408)
        );
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIFLEET, nameof(UIFleetTonnageOverflow), false)
            ?.Get<FleetTogOverWindow>()
            ?.SetDesc(Island.PlayerMainSceneParams.Instance.togParamList);
    }

    private static void UIShipSortSetting()
    {
        // The panel is loaded as a plain scene object and not pushed as a window, so it has to be
        // hung into the current canvas by hand. With keepWorld false it keeps its placement
        // relative to its new parent.
        var panel = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIPLAYERSYSTEM, nameof(UIShipSortSetting))!
            .Get<UIShipSortRuleWindow>()!;
        panel.Object.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object, keepWorld: false);
        panel.SetMilitaryBtnString = (order, _) => UITipUtil.Show($"Order {order}");
    }

    private static void GivePorts(int ships = 10)
    {
        // Both buildings are of one type: 7 at level 9 holds ships 1 and 2, while 8 at level 1 is
        // empty. With the default of ten ships those two ids exist; none of the ships stands in a
        // fleet.
        GiveShips(count: ships);
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse(
                """{"build_list":[{"build_id":7,"type":10018,"lv":9,"ship_id_list":[1,2]},{"build_id":8,"type":10018,"lv":1,"ship_id_list":[]}]}"""
            )
        );
    }

    /// <param name="choice">
    /// What the fleet is for, a <see cref="ShipFleetType"/>; "kinds" unfolds the kinds of ships, "ship" the buttons of one.
    /// </param>
    [Choices("kinds", "ship", "1", "3", "7")]
    private static void UIShipFleet(string choice) => OpenFleet(nameof(UIShipFleet), choice);

    [Choices("kinds", "ship")]
    private static void UIShipFleetBoard(string choice) =>
        OpenFleet(nameof(UIShipFleetBoard), choice);

    private static void OpenFleet(string window, string choice)
    {
        // Ships 1 to 7 stand in the first fleet, which leaves three of the ten free to be added.
        GiveShips(fleet: 7);
        // The result is dropped on purpose: "kinds", "ship" and an empty choice do not parse and
        // leave type at 0.
        _ = int.TryParse(choice, CultureInfo.InvariantCulture, out var type);
        // The manager is shared, so the type is set anew each time, before the window is pushed;
        // otherwise the one from an earlier sample would remain.
        UIShipFleetManager.Instance.NowShipFleetType = type;
        UIManager.Instance.PushWindow(AssetFamilyName.UIFLEET, window);
        // The dock, which says what a fleet can carry, is there a few frames later.
        Later(
            () => PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnShip),
            seconds: 0.1f
        );
        // This waits the default 0.8 seconds and so runs after the notice above, which is sent at
        // 0.1.
        Later(() =>
        {
            if (choice == "kinds")
                World.Current.FindFirst<UIShipFleetBottomControl>()?.OnBtnTypeClick();
            else if (choice == "ship")
                World.Current.FindFirst<UIShipFleetListCell>()?.OnClickbtnShipInfo();
        });
    }

    /// <param name="choice">
    /// The number of a kind of places, from 10 on those of a ship that has all; "change" shows how her values fall.
    /// </param>
    [Choices("0", "1", "3", "4", "5", "6", "12", "change")]
    private static void UIShipDispositionDetail(string choice)
    {
        GiveShips();
        GivePeople();
        // The tens choose the ship and the units the kind. "5" opens kind 5 of ship 1, "12" opens
        // kind 2 of ship 8, the first of those that Fill has fitted out. Without a number, as with
        // "change", it is kind 2 of ship 1.
        var kind = int.TryParse(choice, CultureInfo.InvariantCulture, out var number) ? number : 2;
        Later(
            () => Fleet.UIShipDispositionDetail.Open(kind < 10 ? 1 : 8, FittingKind.All[kind % 10]),
            0
        );
        if (choice == "change")
            Later(() =>
            {
                // The guns and their ids are parallel lists, so the same place is taken out of
                // both. The notice afterwards tells listeners that the ship has changed; altering
                // the lists alone would not tell them. The ship needs at least one main gun for
                // this.
                DataPool.Instance.shipDataMgr.ListShipItem[0].MainGunList.RemoveAt(0);
                DataPool.Instance.shipDataMgr.ListShipItem[0].MainGunIdList.RemoveAt(0);
                PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnShip);
            });
    }

    /// <summary>Once the present sample stands, unless another one is shown by then.</summary>
    private static void Later(Action action, float seconds = 0.8f)
    {
        // The sample is noted here and not inside Steps, because the body of an iterator does not
        // run before it is started. After the wait the two are compared, and the action is dropped
        // if another sample has been opened meanwhile. A Later within a Later notes and checks the
        // sample again.
        var present = Opened;
        App.Instance!.AppStartRoutine(Steps());

        System.Collections.IEnumerator Steps()
        {
            yield return Wait.Seconds(seconds);
            if (present == Opened)
                action();
        }
    }

    /// <summary>Captains and sailors who wait for a ship.</summary>
    private static void GivePeople()
    {
        // The ids 300 to 305 and 400 to 405 stay clear of those from GiveShips, whose ten ships
        // have captains 1, 4, 7 and 10 and whose sailors start at 10000. None of these people
        // names a ship, which is what leaves them waiting. Call this after GiveShips, which
        // initialises the same two managers.
        var (captains, sailors) = (JsonData.NewArray(), JsonData.NewArray());
        var tables = ConfigManager.GetInstance();
        for (var i = 0; i < 6; i++)
        {
            // Every second row of the table is used, up to index 10, so it needs at least eleven
            // captains. Levels run 1, 6, 11 to 26, and stars 1, 1, 2, 2, 3, 3.
            captains.Add(
                new JsonData
                {
                    ["captain_id"] = 300 + i,
                    ["type"] = tables.Captain().GetItemByIndex(2 * i)!.Id,
                    ["lv"] = 5 * i + 1,
                    ["star"] = 1 + i / 2,
                }
            );
            sailors.Add(
                new JsonData
                {
                    ["sailor_id"] = 400 + i,
                    ["type"] = tables.Sailor().GetItemByIndex(i)!.Id,
                    ["lv"] = 1,
                }
            );
        }
        DataPool.Instance.captainDataMgr.Init(new JsonData { ["captain_list"] = captains });
        DataPool.Instance.sailorDataMgr.Init(new JsonData { ["sailor_list"] = sailors });
    }

    private static void UIShipRepair()
    {
        GiveShips();
        // Ship 2 is the Albatross, with 62 of 100 left and no repair running, so there is
        // something to repair.
        ShipCare.Repair(2);
    }

    private static void UIShipSold()
    {
        GiveShips();
        ShipCare.Sell(2);
    }

    private static void UIFactoryAccelerate() =>
        Factory.UIFactoryAccelerateWindow.Open(
            TimeSync.Instance.GetServerTime() + 5400,
            () => UITipUtil.Show("Finished.")
        );

    /// <summary>Gives the player the sample ships, as a server would.</summary>
    /// <param name="fleet">How many of them stand in his first fleet.</param>
    /// <param name="count">More than there are samples repeats these.</param>
    internal static void GiveShips(int fleet = 0, int count = 10)
    {
        // The order matters here: building the ships fills the bag, then the bag, the crews, the
        // ships and at last the fleets are handed to their managers, so that an id is given before
        // something refers to it.
        var tables = ConfigManager.GetInstance();
        var rows = tables.Ship().GetItems();
        // Stow adds to this bag while the ships are being built, and takes new ids from its size.
        // The four lists are made first because Stow looks them up by name and expects to find
        // them.
        var bag = new JsonData();
        foreach (var list in new[] { "gun_list", "plane_list", "equip_list", "sailor_list" })
            bag[list] = JsonData.NewArray();
        // ToList at the end is needed: it runs the whole selection now, and with it the calls to
        // Mount and Stow. Left lazy, the guns would reach the bag only after it had been handed
        // over.
        var ships = Enumerable
            .Range(0, count)
            .Select(i =>
            {
                var sample = sampleShips[i % sampleShips.Length];
                var ofKind = rows.Where(row => row.Kind == sample.Kind).ToList();
                // Ships of one kind get different rows by stepping five at a time. Among 20
                // cruisers, i = 2 takes row 11 and i = 4 takes row 21 % 20 = 1. A kind without
                // rows would divide by zero.
                var row = ofKind[(i * 5 + 1) % ofKind.Count];
                // The hp is multiplied before it is divided: a row with 1000 and 62 left gives
                // 620. Ids start at 1, so ship 3 is the one with i = 2, which has a transform
                // level, and ship 4 the locked one. The captain's id equals the ship's id for
                // every third ship, and 0 stands for none.
                var ship = new JsonData
                {
                    ["ship_id"] = i + 1,
                    ["type"] = row.Id,
                    ["name"] = sample.Name,
                    ["hp"] = row.Hp * sample.Left / 100,
                    ["total_hp"] = row.Hp,
                    ["repair_end_time"] = sample.IsRepaired
                        ? TimeSync.Instance.GetServerTime() + 5400
                        : 0,
                    ["lock_status"] = i == 3,
                    ["transform"] = new JsonData { ["lv"] = i == 2 ? 3 : 0 },
                    ["use_status"] = JsonData.NewArray(false, false, false, i == 0, false),
                    ["main_gun_list"] = Mount(
                        i + 1,
                        row.InitMainGun.Elements().Select(given => given["gun_type"]!.ToInt32())
                    ),
                    ["captain"] = i % 3 == 0 ? i + 1 : 0,
                };
                // The last three of the samples have all that fits.
                if (i % sampleShips.Length >= 7)
                    Fill(ship, row);
                return ship;
            })
            .ToList();
        // And some things lie in the warehouse.
        Stow(0, "gun", Some(tables.Gun().GetItems().Select(row => row.Id)));
        Stow(0, "plane", Some(tables.Plane().GetItems().Select(row => row.Id)));
        Stow(0, "equip", Some(tables.Equip().GetItems().Select(row => row.Id)));
        Stow(0, "sailor", Some(tables.Sailor().GetItems().Select(row => row.Id)));
        DataPool.Instance.bagDataMgr.Init(bag);
        // They come a frame later, and what she is worth is asked for now.
        DataPool.Instance.bagDataMgr.TakeGuns([.. bag["gun_list"]!.Items]);
        // The same bag serves again, since Stow has put the sailors into its "sailor_list".
        DataPool.Instance.sailorDataMgr.Init(bag);
        // Every third ship has a captain.
        var captains = tables.Captain().GetItems().ToList();
        // The test i % 3 == 0 and the id i + 1 must match the "captain" field of the ships above.
        // Ten ships give captains 1, 4, 7 and 10, with levels 1, 31, 11 and 41.
        DataPool.Instance.captainDataMgr.Init(
            new JsonData
            {
                ["captain_list"] = JsonData.NewArray(
                    Enumerable
                        .Range(0, count)
                        .Where(i => i % 3 == 0)
                        .Select(i => new JsonData
                        {
                            ["captain_id"] = i + 1,
                            ["type"] = captains[i * 5 % captains.Count].Id,
                            ["lv"] = 10 * (i % 5) + 1,
                            ["star"] = 2,
                            ["ship"] = i + 1,
                        })
                ),
            }
        );
        DataPool.Instance.shipDataMgr.Init(
            new JsonData { ["ship_list"] = JsonData.NewArray(ships) }
        );
        // Worth is forgotten before the loop, so that the powers are reckoned from the ships just
        // given. A ship for which no worth is found gets a power of 0.
        ShipWorth.Instance.Forget();
        foreach (var ship in DataPool.Instance.shipDataMgr.ListShipItem)
            ship.FightPower = ShipWorth.Instance.Get(ship)?.Total.FightPower ?? 0;
        // There are three fleets, the last two empty. The first holds ships 1 to fleet, each at
        // the position of its own number, so fleet must not exceed count or it would name ships
        // that do not exist.
        DataPool.Instance.fleetDataMgr.Init(
            new JsonData
            {
                ["fleet_list"] = JsonData.NewArray(
                    new JsonData
                    {
                        ["ship_list"] = JsonData.NewArray(
                            Enumerable
                                .Range(1, fleet)
                                .Select(i => new JsonData { ["ship_id"] = i, ["position"] = i })
                        ),
                    },
                    new JsonData { ["ship_list"] = JsonData.NewArray() },
                    new JsonData { ["ship_list"] = JsonData.NewArray() }
                ),
            }
        );

        // Adds the remaining fittings to a ship that has only main guns yet. The numbers in the
        // row are upper limits: if the table has fewer fitting entries, Take gives what there is.
        void Fill(JsonData ship, ConfigItemShip row)
        {
            var id = ship["ship_id"]!.ToInt32();
            ship["secondary_gun_list"] = Mount(
                id,
                GunsFor(BagType.GunPosition.SecondGun, row.SecondaryGunNum)
            );
            ship["torpedo_list"] = Mount(id, GunsFor(BagType.GunPosition.Torpedo, row.TorpedoNum));
            // Planes are limited to the types that the ship's row lists, and then to the number
            // she can carry.
            ship["plane_id_list"] = Stow(
                id,
                "plane",
                tables
                    .Plane()
                    .GetItems()
                    .Where(plane => ShipPlanes(row).Contains(plane.PlaneType))
                    .Select(plane => plane.Id)
                    .Take(row.PlaneNum)
            );
            ship["equip_id_list"] = Stow(
                id,
                "equip",
                tables.Equip().GetItems().Select(piece => piece.Id).Take(row.EquipNum)
            );
            // One sailor is taken for each group from 1 to SailorKindNum, the last of that group
            // in the table. A group without sailors makes Last throw.
            ship["sailor_id_list"] = Stow(
                id,
                "sailor",
                Enumerable
                    .Range(1, ShipItemData.SailorKindNum)
                    .Select(group =>
                        tables.Sailor().GetItems().Last(sailor => sailor.SailorType == group).Id
                    )
            );
        }

        // Takes the rows at 5, 18, 31 and so on up to 109, nine at most, which spreads the choice
        // over a long table. A table of five rows or fewer gives nothing.
        static IEnumerable<int> Some(IEnumerable<int> types) =>
            types.Where((_, at) => at % 13 == 5).Take(9);

        static IEnumerable<int> ShipPlanes(ConfigItemShip row) =>
            row.PlaneTypeList.Elements().Select(type => type.ToInt32());

        static IEnumerable<int> GunsFor(int position, int count) =>
            ConfigManager
                .GetInstance()
                .Gun()
                .GetItems()
                .Where(gun => gun.GunPosition == position)
                .Select(gun => gun.Id)
                .Take(count);

        // Stows the guns and then pairs each new id with its place, counted from 1. Two types
        // stowed first give ids 10000 and 10001 at positions 1 and 2, so the order of types
        // decides where a gun sits.
        JsonData Mount(int ship, IEnumerable<int> types) =>
            JsonData.NewArray(
                Stow(ship, "gun", types)
                    .Items.Select(
                        (id, place) => new JsonData { ["gun_id"] = id, ["position"] = place + 1 }
                    )
            );

        // Puts one of each type into the bag, or aboard a ship, and tells their ids.
        JsonData Stow(int ship, string kind, IEnumerable<int> types)
        {
            var ids = JsonData.NewArray();
            foreach (var type in types)
            {
                // The id counts what lies in the four lists together, before this thing is added:
                // the first is 10000, the next 10001, whatever their kinds. That stays unique only
                // as long as nothing is taken out of the bag in between.
                var id = 10_000 + bag.Items.Sum(list => list.Count);
                // The kind forms the names of the list and of the id, so it has to be "gun",
                // "plane", "equip" or "sailor". Ship 0 means the warehouse and leaves in_use
                // false. Sailors name their ship under "ship", the others under "ship_id".
                bag[kind + "_list"]!.Add(
                    new JsonData
                    {
                        [kind + "_id"] = id,
                        ["type"] = type,
                        ["lv"] = 1,
                        ["in_use"] = ship != 0,
                        [kind == "sailor" ? "ship" : "ship_id"] = ship,
                    }
                );
                ids.Add(id);
            }
            return ids;
        }
    }
}
