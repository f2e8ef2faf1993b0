/*
 * Opens sample windows for a battery, an airport and the building shop, and two rows that compare
 * a building's values. GiveArms fills the bag, the ships and the buildings with records that point
 * at each other by id, and UIFort and UIAirport then open on building 7 or 8 of that set. Taps are
 * imitated with delayed calls, through Unfold, Choose or CallLater, since the window must be built
 * first. Window names mostly come from nameof on the sample method itself, so renaming such a
 * method changes the asset it asks for.
 */
using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>The windows for guns and planes at buildings.</content>
internal static partial class WindowSamples
{
    /// <param name="choice">"kinds" unfolds the kinds, "chosen" shows a gun in full, "empty" leaves nothing in the store.</param>
    [Choices("kinds", "chosen", "empty")]
    private static void UIFort(string choice)
    {
        GiveArms(choice == "empty");
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFORT, nameof(UIFort))!
            .Get<UIFortWindow>()!;
        // Must match a build_id from GiveArms: building 7 holds gun 100, and the airport's
        // building 8 holds planes 200 and 201.
        window.BuildId = 7;
        Unfold(window.borromControl!, choice);
        if (choice == "chosen")
            window.StartRoutine(Choose());

        IEnumerator Choose()
        {
            // Gives the table time to make its cells. The cell and its button are used below
            // without a null check, so looking too early would throw.
            yield return Wait.Seconds(0.8f);
            var gun = window.borromControl!.listControl!.currentTableView!.GetCellColumn(1);
            gun!.Object.Get<Button>()!.Click();
        }
    }

    [Choices("kinds", "empty")]
    private static void UIAirport(string choice)
    {
        // Planes 200 and 201 are in use in both cases, so with "empty" there are just these two
        // and none is left in the store.
        GiveArms(choice == "empty");
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIAIRPORT, nameof(UIAirport))!
            .Get<UIAirportWindow>()!;
        window.BuildId = 8;
        Unfold(window.bottomControl!, choice);
    }

    /// <param name="choice">"ornaments" opens their tab: one in store, one in its place, the others not owned.</param>
    [Choices("ornaments")]
    private static void UICreateBuilding(string choice)
    {
        // Both rows are read by index below, so the ornament table needs at least two rows.
        var ornaments = ConfigManager.GetInstance().OrnamentBuild().GetItems().Take(2).ToArray();
        DataPool.Instance.roleDataMgr.Init(
            JsonData.Parse("""{"level":7,"gold":9000,"steel":300}""")
        );
        // Position -1 marks the ornament that lies in store, and 3000 the one that stands in its
        // place. Ornaments that aren't in this list count as not owned.
        DataPool.Instance.buildDataMgr.Init(
            new JsonData
            {
                ["build_list"] = JsonData.NewArray(
                    new JsonData
                    {
                        ["build_id"] = 1,
                        ["type"] = 10012,
                        ["lv"] = 7,
                    },
                    new JsonData
                    {
                        ["build_id"] = 2,
                        ["type"] = 10001,
                        ["lv"] = 7,
                    },
                    Ornament(ornaments[0], -1),
                    Ornament(ornaments[1], 3000)
                ),
            }
        );
        var shop = UIManager
            .Instance.PushWindow(AssetFamilyName.UISHOP, nameof(UICreateBuilding))!
            .Get<UICreateBuildingWindow>()!;
        // The tab's handler is called by name after a delay of 1, when the window has had time to
        // set itself up.
        if (choice == "ornaments")
            shop.CallLater(nameof(shop.OnClickBtnBtnBuff), 1);

        // The row's Id serves as build_id and as type, so two different rows can't clash with each
        // other.
        static JsonData Ornament(ConfigItemOrnamentBuild row, int position) =>
            new()
            {
                ["build_id"] = row.Id,
                ["type"] = row.Id,
                ["lv"] = 1,
                ["position"] = position,
            };
    }

    private static void UIBuildInfoAttrCell()
    {
        // Compare fills what both kinds of row share, and the caller adds the one property that
        // its own kind has.
        var row = Compare<UIBuildInfoAttrCell>(nameof(UIBuildInfoAttrCell));
        row.ResIcon = AssetLoader.Instance.LoadSprite("symbols", "Gold");
    }

    private static void UIBuildingUpInfoCell() =>
        Compare<UIBuildingUpInfoCell>(nameof(UIBuildingUpInfoCell)).UpAddAttrColor = new Color(
            0.36f,
            0.75f,
            0.54f
        );

    private static T Compare<T>(string name)
        where T : BuildValueRow
    {
        // The row is no window, so UIManager doesn't place it. It is loaded alone and hung under
        // the current canvas, which must exist.
        var row = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIN, name)!.Get<T>()!;
        row.Object.SetParent(UIManager.Instance.GetCurrentCanvas()!.Object, keepWorld: false);
        row.TitleName = "Capacity";
        row.AtAddAttrValue = "12,000";
        row.UpAddAttrValue = "14,500";
        return row;
    }

    private static void Unfold(UnfoldingPanel bottom, string choice)
    {
        // Other choices do nothing here, so callers can pass theirs on unchecked.
        if (choice == "kinds")
            bottom.CallLater(nameof(bottom.OnBtnTypeClick), 0.5f);
    }

    /// <summary>A battery and an airport, with something on each and more in the store.</summary>
    private static void GiveArms(bool isEmpty = false)
    {
        var (guns, planes) = (JsonData.NewArray(), JsonData.NewArray());
        // Even the empty case makes two of each, because the buildings below name gun 100 and
        // planes 200 and 201. With nine, the gun index i * 4 runs up to 32, so the gun table needs
        // 33 rows and the plane table nine.
        for (var i = 0; i < (isEmpty ? 2 : 9); i++)
        {
            // Gun 100 is in use because it stands in building 7; with isEmpty both guns are in
            // use, which leaves the store bare. Gun 105 shows the special marks at once: locked,
            // tied to ship 9 and at level 3.
            guns.Add(
                new JsonData
                {
                    ["gun_id"] = 100 + i,
                    ["type"] = ConfigManager.GetInstance().Gun().GetItemByIndex(i * 4)!.Id,
                    ["in_use"] = isEmpty || i == 0,
                    ["lock_status"] = i == 5,
                    ["ship_id"] = i == 5 ? 9 : 0,
                    ["transform"] = new JsonData { ["lv"] = i == 5 ? 3 : 0 },
                }
            );
            planes.Add(
                new JsonData
                {
                    ["plane_id"] = 200 + i,
                    ["type"] = ConfigManager.GetInstance().Plane().GetItemByIndex(i)!.Id,
                    ["in_use"] = i < 2,
                }
            );
        }
        DataPool.Instance.bagDataMgr.Init(
            new JsonData { ["gun_list"] = guns, ["plane_list"] = planes }
        );
        // Ship 9 has to exist because gun 105 names it in ship_id.
        DataPool.Instance.shipDataMgr.Init(
            new JsonData
            {
                ["ship_list"] = JsonData.NewArray(
                    new JsonData
                    {
                        ["ship_id"] = 9,
                        ["type"] = ConfigManager.GetInstance().Ship().GetItemByIndex(20)!.Id,
                    }
                ),
            }
        );
        // The id lists repeat the numbers made in the loop. If the bases 100 and 200 or the in_use
        // tests change, these lists must follow.
        DataPool.Instance.buildDataMgr.Init(
            JsonData.Parse(
                """
                {"build_list":[{"build_id":7,"type":10016,"lv":4,"gun_id_list":[100]},
                {"build_id":8,"type":10002,"lv":6,"plane_id_list":[200,201]}]}
                """
            )
        );
    }
}
