/*
 * Opens the shipyard and arms factory windows on production that is under way, finished or
 * undecided. GiveWork writes the resources and production slots into the shared DataPool, and the
 * samples then open a window and pick products by the ids used there. Panels that depend on
 * production data are shown or refreshed through Later, because that data is not ready at once.
 * The lottery sample stands apart and needs only a ship from the configuration tables.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Factory;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>The shipyard and the arms factory.</content>
internal static partial class WindowSamples
{
    /// <param name="choice">"arms" for the arms factory; "ship" and "gun" were drawn and wait for a decision.</param>
    [Choices("arms", "ship", "gun")]
    private static void UIFactory(string choice)
    {
        // Comes first because the choices below send a second Init to one of the same managers.
        // Their undecided product uses slot 3, which GiveWork leaves free both in the dock and in
        // the factory.
        GiveWork();
        if (choice == "ship")
            DataPool.Instance.shipDataMgr.Init(
                JsonData.Parse(
                    """{"prepare_to_create_ship_shedule":[{"product_index":3,"schedule_id":31,"shedule_typ":4031}]}"""
                )
            );
        else if (choice == "gun")
            DataPool.Instance.bagDataMgr.Init(
                new JsonData
                {
                    ["unfinish_schedule_list"] = JsonData.NewArray(
                        new JsonData
                        {
                            ["product_index"] = 3,
                            ["schedule_id"] = 33,
                            ["shedule_typ"] = ConfigManager
                                .GetInstance()
                                .Gun()
                                .GetItemByIndex(40)!
                                .Id,
                            ["productType"] = BagType.Type.Gun,
                        }
                    ),
                }
            );
        // The undecided gun belongs to the arms factory, so it opens there; "ship" and the empty
        // choice open the shipyard.
        UIMainWindow.OpenFactory(
            choice is "arms" or "gun" ? FactoryType.ArmsFactory : FactoryType.ShipFactory
        );
    }

    /// <param name="choice">"arms" for the arms factory.</param>
    [Choices("arms")]
    private static void UIFactoryProbability(string choice)
    {
        // The choice decides which factory's probabilities appear, as the panel is opened from the
        // factory window already on screen.
        UIFactory(choice);
        Later(() => World.Current.FindFirst<UIFactoryWindow>()?.OnShowProbability());
    }

    private static void UIArmsSellCommon()
    {
        // Provides gun 22, the id asked for below, with an end time of 0.
        GiveWork();
        UIArmsSellCommonWindow.Open(
            BagType.Type.Gun,
            22,
            UIArmsSellCommonWindow.DataListType.NotBuild,
            id => UITipUtil.Show($"Product {id}")
        );
        // The bag is read a few frames long.
        Later(() => World.Current.FindFirst<UIArmsSellCommonWindow>()?.InitWindownData());
    }

    /// <param name="choice">"gun", "equip" or "plane" for an arm, or the row of a ship such as 1043.</param>
    [Choices("gun", "equip", "plane", "1043")]
    private static void UIFactoryViewInfoPanel(string choice)
    {
        // A number such as 1043 becomes the type of ship 11, the one still being built, and the
        // panel is then opened on that id.
        if (int.TryParse(choice, out var ship))
        {
            GiveWork(ship);
            ShowProduction(11, FactoryInfoType.Ship);
            return;
        }
        if (choice != "")
        {
            GiveWork();
            // Ids 25, 23 and 24 are the gun, plane and equipment that GiveWork leaves unfinished.
            // A word other than "gun" or "plane" counts as equipment, and the id and kind must
            // name the same product.
            ShowProduction(
                choice == "gun" ? 25
                    : choice == "plane" ? 23
                    : 24,
                choice == "gun" ? FactoryInfoType.Gun
                    : choice == "plane" ? FactoryInfoType.Plane
                    : FactoryInfoType.Equip
            );
            return;
        }
        // With no choice the panel is reached as a player would, by the view button of the first
        // building slot that holds a product.
        UIFactory("");
        Later(() =>
            World
                .Current.FindAll<UIFactoryShipInBuildingControl>()
                .Find(control => control.ProductId != 0)
                ?.OnViewClick()
        );
    }

    /// <summary>
    /// The id and kind are set together on the pushed panel, and both must match a product that
    /// GiveWork has set up. If the window does not open, nothing happens.
    /// </summary>
    private static void ShowProduction(int id, int kind) =>
        // The bag is read a few frames long.
        Later(() =>
        {
            var panel = UIManager
                .Instance.PushWindow(AssetFamilyName.UIFACTORY, "UIFactoryViewInfoPanel", false)
                ?.Get<UIFactoryInfoPanelWindow>();
            if (panel != null)
                (panel.Id, panel.NowInfoType) = (id, kind);
        });

    /// <param name="choice">"open" goes through the gate.</param>
    [Choices("open")]
    private static void UIFactoryLottery(string choice)
    {
        // Takes the first row that fits all three values; a table without such a ship makes First
        // throw.
        var ship = ConfigManager
            .GetInstance()
            .Ship()
            .GetItems()
            .First(row => row is { Kind: 3, Level: 4, Quality: 3 });
        // The namespace is spelled out because the plain name means this method here, not the
        // window class.
        var box = Factory.UIFactoryLottery.Open(Language.DOCK);
        box?.ShowReward(1, ship.Id, new UIFactoryLotteryGetShip(), 1);
        // Only turn 1 clicks, which leaves the other turn for the result to appear. A result that
        // is still missing then is passed over.
        if (choice == "open")
            Repeat(
                2,
                turn =>
                {
                    if (turn == 1)
                        World
                            .Current.FindFirst<UIFactoryLotteryResult>()
                            ?.clickBtn!.Clicked.Raise();
                }
            );
    }

    /// <summary>A dock with a ship at work, one that is finished, and a free slot.</summary>
    private static void GiveWork(int ship = 3043)
    {
        // One reading of the clock serves all end times, so the remaining times keep their
        // distances from each other.
        var now = TimeSync.Instance.GetServerTime();
        var data = DataPool.Instance;
        data.roleDataMgr.Init(
            JsonData.Parse(
                """{"level":12,"gold":12540,"steel":980,"oil":43210,"aluminum":900,"diamond":510}"""
            )
        );
        var tables = ConfigManager.GetInstance();
        // Gun 22 has end time 0, while gun 25, equipment 24 and plane 23 have 700, 500 and 90
        // seconds to go. They fill slots 2, 4, 5 and 1. In this string doubled braces insert
        // values and single ones belong to the JSON.
        data.bagDataMgr.Init(
            JsonData.Parse(
                $$"""
                {"gun_schedule_list":[
                  {"gun_id":22,"product_index":2,"type":{{tables.Gun().GetItemByIndex(
                    60
                )!.Id}},"product_end_time":0},
                  {"gun_id":25,"product_index":4,"type":{{tables.Gun().GetItemByIndex(
                    60
                )!.Id}},"product_end_time":{{now + 700}}}],
                 "equip_schedule_list":[
                  {"equip_id":24,"product_index":5,"type":{{tables.Equip().GetItemByIndex(
                    5
                )!.Id}},"product_end_time":{{now + 500}}}],
                 "plane_schedule_list":[
                  {"plane_id":23,"product_index":1,"type":{{tables.Plane().GetItemByIndex(
                    9
                )!.Id}},"product_end_time":{{now + 90}}}]}
                """
            )
        );
        // Ship 11 has the given type and 640 seconds left, and ship 12 has end time 0. The ids
        // differ from those in the factory, so each names one product.
        data.shipDataMgr.Init(
            JsonData.Parse(
                $$"""
                {"ship_schedule_list":[
                  {"ship_id":11,"product_index":1,"type":{{ship}},"product_end_time":{{now + 640}}},
                  {"ship_id":12,"product_index":2,"type":4031,"product_end_time":0}]}
                """
            )
        );
    }
}
