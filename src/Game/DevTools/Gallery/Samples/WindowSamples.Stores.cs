/*
 * Opens sample windows for the warehouse, for details of arms and for improving them, and makes
 * the stock that samples elsewhere in this class use too. GiveStock writes a whole bag and a ship
 * list of one ship into DataPool, so a sample that wants other ships sets them afterwards. FirstOf
 * picks a plain type from the config tables for a kind. The bag is read over several frames, which
 * is why windows that look up a thing by id are opened through Later.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>The warehouse.</content>
internal static partial class WindowSamples
{
    /// <param name="choice">"empty" shows a kind of which there is nothing.</param>
    [Choices("empty")]
    private static void UIWarehouse(string choice)
    {
        // With 0 the bag has no arms and no paints, but still a capacity of 30, and ship 9 still
        // exists.
        GiveStock(choice == "empty" ? 0 : 90);
        UIManager.Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, nameof(UIWarehouse));
    }

    private static void UIWarehouseWindow()
    {
        GiveStock(90);
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, nameof(UIWarehouseWindow))!
            .Get<UIWarehouseWindow>()!;
        var kinds = window.Object.GetInChildren<UINewWarehouseBottomCtrl>()!;
        // The event's argument is ignored; the kind is read from the bottom control at the moment
        // of the tap and passed on to the window.
        kinds.OnShipCellSelectEvent = _ => window.OnTypeChangeClick(kinds.SelectGoodType);
        foreach (var store in window.Object.GetAllInChildren<UIDockTopResBase>())
            store.SetValue(2400);
    }

    /// <param name="choice">The number of a tab, from 0.</param>
    private static void UIShipModifyWarehouse(string choice)
    {
        GiveStock(60);
        // Comes after GiveStock, which sets a ship list of its own with ship 9 alone. Ship 9 stays
        // in the new list because the stock's ship_id points to it; 10 is a second ship of the
        // same type and 11 is locked.
        DataPool.Instance.shipDataMgr.Init(
            JsonData.Parse(
                """{"ship_list":[{"ship_id":9,"type":3043},{"ship_id":10,"type":3043},{"ship_id":11,"type":3012,"lock_status":true},{"ship_id":12,"type":3022}]}"""
            )
        );
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIWAREHOUSE, nameof(UIShipModifyWarehouse))!
            .Get<UIWarehouseWindow>()!;
        // An empty choice leaves the tab the window opens with. Otherwise the number is an index
        // into listData and is parsed inside the delayed call, so text that is no number, or an
        // index out of range, throws there.
        if (choice != "")
            Later(() =>
                window
                    .typeControl!.listData[int.Parse(choice, CultureInfo.InvariantCulture)]
                    .InvokeClick()
            );
    }

    // Its lists don't stand alone.
    private static void UIShipWeaponHouse() => UIShipModifyWarehouse("0");

    /// <summary>
    /// The numbers in these short samples are positions in typeControl.listData, so a new order of
    /// tabs there has to be followed here.
    /// </summary>
    private static void UIShipModifyEquipHou() => UIShipModifyWarehouse("1");

    private static void UIShipModifyTorpedaoHou() => UIShipModifyWarehouse("2");

    private static void UIShipModifyPlaneHou() => UIShipModifyWarehouse("3");

    private static void UIShipModifyShipHou() => UIShipModifyWarehouse("4");

    /// <param name="choice">The kind, "plane" or a gun otherwise.</param>
    [Choices("plane")]
    private static void UIArmsInfoCommon(string choice)
    {
        // The ids chosen below rest on GiveStock's pattern: 1004 comes from i = 4, where 4 % 5
        // gives a plane, and 1001 from i = 1, which gives a gun.
        GiveStock(20);
        Later(
            () =>
            {
                var window = UIManager
                    .Instance.PushWindow(
                        AssetFamilyName.UIWAREHOUSE,
                        nameof(UIArmsInfoCommon),
                        false
                    )!
                    .Get<UIArmsInfoCommonWindow>()!;
                (window.NowBagType, window.ArmsId) =
                    choice == "plane" ? (BagType.Type.Plane, 1004) : (BagType.Type.Gun, 1001);
                window.SetClickBtnTitleText(Language.WAREHOUSE_EQUIP_BTN_SELL);
            },
            0.2f
        );
    }

    /// <summary>Takes the kind ("ship", "gun", "plane", "equip"), and behind a comma the level and the number of spare ones.</summary>
    [Choices("ship", "plane", "equip", "gun,10")]
    private static void UIAllModifyWindow(string choice)
    {
        // "gun,10" splits into "gun" and "10", giving level 10 and the default 12 spare ones. An
        // empty choice yields one empty part and so falls to the gun.
        var parts = choice.Split(',');
        var (kind, list, key) = parts[0] switch
        {
            "ship" => (BagType.Type.Ship, "ship_list", "ship_id"),
            "plane" => (BagType.Type.Plane, "plane_list", "plane_id"),
            "equip" => (BagType.Type.Equip, "equip_list", "equip_id"),
            _ => (BagType.Type.Gun, "gun_list", "gun_id"),
        };
        var (level, spare) = (Number(1, 3), Number(2, 12));
        var type = FirstOf(kind);
        // The first thing, with id 1, is the one to improve; the spare ones follow. Its type moves
        // on by 3 at level 10. For the others i % 3 / 2 is a whole-number division and gives 1
        // just when i % 3 is 2, so i = 2, 5, 8 and 11 add 2, 1, 0 and 3 to the type and the rest
        // keep it. The fourth thing has level 1, to show an improved spare.
        var things = new JsonData
        {
            [list] = JsonData.NewArray(
                Enumerable
                    .Range(0, spare + 1)
                    .Select(i => new JsonData
                    {
                        [key] = i + 1,
                        ["type"] = i == 0 && level == 10 ? type + 3 : type + i % 4 * (i % 3 / 2),
                        ["transform"] = new JsonData
                        {
                            ["lv"] =
                                i == 0 ? level
                                : i == 3 ? 1
                                : 0,
                            ["remaining_exp"] = i == 0 ? 40 : 0,
                        },
                    })
            ),
        };
        // Ships have a manager of their own, while guns, planes and equipment share the bag. The
        // list's name was chosen with the kind above, so either manager finds its own.
        if (kind == BagType.Type.Ship)
            DataPool.Instance.shipDataMgr.Init(things);
        else
            DataPool.Instance.bagDataMgr.Init(things);
        // The bag is read over several frames.
        Later(
            () =>
            {
                // Id 1 is the thing made at i = 0. The namespace is needed, since the plain name
                // would mean this method and not the window's class.
                Fleet.UIAllModifyWindow.Open(kind, 1);
                // A hand isn't faster either.
                Later(() => Choose(0), 0.3f);
                // Both waits start at the opening, so the second tap comes 0.4 after the first.
                Later(() => Choose(1), 0.7f);
            },
            0.2f
        );

        // Searches the cells anew at each tap, as the first tap may change them. If there are too
        // few, ElementAtOrDefault gives null and nothing is tapped.
        static void Choose(int at) =>
            World
                .Current.FindAll<UIAllModifyListCell>()
                .ElementAtOrDefault(at)
                ?.Button_SelectBtn!.Click();

        // A part that is absent gives the default, but one that is there and isn't a number, as in
        // "gun,", throws.
        int Number(int at, int otherwise) =>
            parts.Length > at ? int.Parse(parts[at], CultureInfo.InvariantCulture) : otherwise;
    }

    /// <summary>A plain type in the middle of its table.</summary>
    private static int FirstOf(int kind)
    {
        var tables = ConfigManager.GetInstance();
        return kind switch
        {
            BagType.Type.Ship => Middle(tables.Ship().GetItems(), row => row.Quality).Id,
            BagType.Type.Plane => Middle(tables.Plane().GetItems(), row => row.Quality).Id,
            BagType.Type.Equip => Middle(tables.Equip().GetItems(), row => row.Quality).Id,
            _ => Middle(tables.Gun().GetItems(), row => row.Quality).Id,
        };

        static T Middle<T>(IEnumerable<T> rows, Func<T, int> qualityOf)
        {
            // Keeps rows of quality 1 and takes the one at half the count, so index 2 for four
            // rows as well as for five. A table without such a row throws.
            var plain = rows.Where(row => qualityOf(row) == 1).ToList();
            return plain[plain.Count / 2];
        }
    }

    /// <summary>Fills the warehouse with arms of all kinds and two paints; some are aboard, locked or improved.</summary>
    internal static void GiveStock(int count)
    {
        var tables = ConfigManager.GetInstance();
        var (guns, planes, pieces) = (NewList(), NewList(), NewList());
        for (var i = 0; i < count; i++)
        {
            // Of five things in a row two are guns, two are equipment and one is a plane, so 90
            // make 36, 36 and 18.
            var (list, key, type) = (i % 5) switch
            {
                0 or 1 => (guns, "gun_id", Pick(tables.Gun().GetConfig())),
                2 or 3 => (pieces, "equip_id", Pick(tables.Equip().GetConfig())),
                _ => (planes, "plane_id", Pick(tables.Plane().GetConfig())),
            };
            // Uses several remainders so that the marks fall on different things and sometimes
            // meet. Ids 1000, 1007 and 1014 are in use and aboard ship 9, 1003 and 1014 are
            // locked, and 1004 and 1013 have level 2. in_use and ship_id share one test and must
            // keep agreeing.
            list.Add(
                new JsonData
                {
                    [key] = 1000 + i,
                    ["type"] = type,
                    ["in_use"] = i % 7 == 0,
                    ["lock_status"] = i % 11 == 3,
                    ["ship_id"] = i % 7 == 0 ? 9 : 0,
                    ["transform"] = new JsonData { ["lv"] = i % 9 == 4 ? 2 : 0 },
                }
            );

            // Steps through the table by position, seven rows at a time, and wraps at its end:
            // with 30 rows, i = 10 gives 70 % 30, so row 10. An empty table would divide by zero.
            int Pick<T>(OrderedDictionary<int, T> rows) => rows.GetAt(i * 7 % rows.Count).Key;
        }
        // The ship that things with ship_id 9 belong to.
        DataPool.Instance.shipDataMgr.Init(
            JsonData.Parse("""{"ship_list":[{"ship_id":9,"type":3043}]}""")
        );
        // Capacity stays 30 above the count, so the warehouse isn't shown as full.
        DataPool.Instance.bagDataMgr.Init(
            new JsonData
            {
                ["capacity"] = count + 30,
                ["gun_list"] = guns,
                ["plane_list"] = planes,
                ["equip_list"] = pieces,
                ["ship_skin_list"] = JsonData.NewArray(
                    tables
                        .ShipSkin()
                        .GetItems()
                        .Take(count == 0 ? 0 : 2)
                        .Select(row => new JsonData { ["skin_id"] = row.Id, ["type"] = row.Id })
                ),
            }
        );

        static JsonData NewList() => JsonData.NewArray();
    }
}
