/*
 * Opens sample windows for fitting out ships and for showing, improving or selling their arms,
 * filled with made-up data. A method puts what its window needs into the managers of DataPool,
 * pushes the window through UIManager and then sets its fields and callbacks. UIShipAssemble goes
 * furthest: it plays the game's script, keeps its state in UIShipAssembleManage and redraws from
 * that after a tap. Data comes before the window that reads it, and steps that need the bag are
 * put off with Later.
 */
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Game.Fleet;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>Ships.</content>
internal static partial class WindowSamples
{
    /// <summary>
    /// The ship type shown when the choice holds no number, as with an empty string.
    /// </summary>
    private const int Bayern = 2041;

    /// <param name="choice">The Id of a ship's row; with "+" behind it she is fitted out.</param>
    [Choices("2041+", "3043+", "4031+", "1043+")]
    private static void Outfit(string choice)
    {
        var window = UIManager.Instance.PushWindow("uigallery", "Outfit")?.Get<OutfitWindow>();
        // "2041+" is trimmed to "2041" and parsed, while text that is no number falls back to
        // Bayern. Without a window the call and its argument are skipped.
        window?.Show(
            int.TryParse(choice.TrimEnd('+'), CultureInfo.InvariantCulture, out var type)
                ? type
                : Bayern
        );
        // FillAll runs as a routine on the window and comes after Show, which has told the window
        // the ship type.
        if (choice.EndsWith('+'))
            window?.StartRoutine(window.FillAll());
    }

    /// <summary>A script fits out a ship: taps take a thing off and put another one aboard.</summary>
    /// <param name="choice">The number of the kind of places; without one it is equipment.</param>
    [Choices("0", "1", "2", "3")]
    private static void UIShipAssemble(string choice)
    {
        // GiveStock hands shipDataMgr a list with ship 9 alone, so it has to run before GiveShips.
        // Ship 8 is looked up below without a null check and must exist by then.
        GiveStock(60);
        GiveShips();
        GivePeople();
        var manage = UIShipAssembleManage.Instance;
        manage.ShipId = 8;
        // The skin's end time lies 7200 past the server's time at the moment of opening, so it is
        // still running however late the sample is opened.
        DataPool
            .Instance.shipDataMgr.GetShipItemData(8)!
            .GetSkinData()
            .Init(
                new JsonData
                {
                    ["type"] = ConfigManager.GetInstance().ShipSkin().GetItemByIndex(0)!.Id,
                    ["end_time"] = TimeSync.Instance.GetServerTime() + 7200,
                }
            );
        var window = UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIShipAssemble, false)!;
        var kinds = window.GetInChildren<UIShipAssembleEquipBoxControl>()!;
        var list = window.GetInChildren<UIShipAssembleBottomControl>()!;
        // The kind is stored in manage before the redraw, because Refresh takes the list's kind
        // from manage.NowType and not from an argument.
        kinds.OnEquipTypeChangeEvent = kind =>
        {
            manage.NowType = kind;
            Refresh();
        };
        // The two tap handlers mirror each other: one clears a place by id, the other sets a thing
        // by id. Both change BoxManage first and redraw afterwards, or the old fitting would stay
        // on screen.
        kinds.BoxControl!.OnEquipBoxEvent = (id, _) =>
        {
            manage.BoxManage.ClearEquip(id);
            Refresh();
        };
        list.ListControl!.OnCellClickEvent = (id, _) =>
        {
            manage.BoxManage.SetEquip(id);
            Refresh();
        };
        var captain = window.GetInChildren<UIShipAssembleCaptianInfoControl>()!;
        captain.CaptianId = 300;
        captain.OnCaptainDownEvent = id => UITipUtil.Show($"Captain {id}");
        // Runs after a short wait, when the handlers above are in place and the window and the bag
        // have had time to load. "2" chooses kind 2, and an empty choice chooses Equip.
        Later(
            () =>
            {
                captain.InitInfo();
                kinds.OnEquipTypeChangeClick(
                    int.TryParse(choice, CultureInfo.InvariantCulture, out var kind)
                        ? kind
                        : (int)AssembleDataType.Equip
                );
            },
            0.2f
        );

        // Draws places, list and values anew from manage, so a handler need not know which of them
        // its change touches. ShipId is set before InitInfo, which takes no argument.
        void Refresh()
        {
            kinds.BoxControl!.InitBoxInfo();
            list.OnDataTypeChangeClick(manage.NowType);
            var values = window.GetInChildren<UIShipAssembleInfoControl>()!;
            values.ShipId = manage.ShipId;
            values.InitInfo();
        }
    }

    private static void UIShipAssembleSee() =>
        UIManager
            .Instance.PushWindowWithBlueprint(UIDefine.UIShipAssembleSee, false)!
            .Get<UIShipAssembleSeeWindow>()!
            .ShipInfoObj = new JsonData
        {
            ["ship_id"] = 5,
            ["type"] = FirstOf(BagType.Type.Ship),
            ["name"] = "Wanderer",
            ["hp"] = 900,
            ["total_hp"] = 1000,
            ["captain"] = new JsonData
            {
                ["captain_id"] = 7,
                ["type"] = ConfigManager.GetInstance().Captain().GetItemByIndex(4)!.Id,
                ["lv"] = 8,
                ["star"] = 2,
            },
            ["main_gun_list"] = JsonData.NewArray(
                new JsonData
                {
                    ["gun_id"] = 1,
                    ["type"] = FirstOf(BagType.Type.Gun),
                    ["position"] = 1,
                }
            ),
        };

    private static void UIShipAssembleEquipInfo()
    {
        // Twenty things get the ids 1000 to 1019. The one made at i = 2 is 1002 and, as 2 % 5 is
        // 2, a piece of equipment, which fits the kind set below.
        GiveStock(20);
        Later(
            () =>
            {
                var window = UIManager
                    .Instance.PushWindowWithBlueprint(UIDefine.UIShipAssembleEquipInfo, false)!
                    .Get<UIShipAssembleEquipInfoWindow>()!;
                (window.NowType, window.ArmsId) = ((int)AssembleDataType.Equip, 1002);
                window.OnArmsUseEvent = (id, _) => UITipUtil.Show($"Arm {id}");
            },
            0.2f
        );
    }

    /// <param name="choice">"sailor" for one in place of a captain.</param>
    [Choices("sailor")]
    private static void UIShipAssembleStaffInfo(string choice)
    {
        // The people must exist before the window gets an id. Kind and id are set as a pair below:
        // 402 goes with Sailor, 303 with Captain, and a choice other than "sailor" shows the
        // captain.
        GivePeople();
        var window = UIManager
            .Instance.PushWindow(
                AssetFamilyName.UISHIPDISPOSITION,
                nameof(UIShipAssembleStaffInfo),
                false
            )!
            .Get<UIShipAssembleStaffInfoWindow>()!;
        (window.NowType, window.ArmsId) =
            choice == "sailor"
                ? ((int)AssembleDataType.Sailor, 402)
                : ((int)AssembleDataType.Captain, 303);
        window.OnStaffUseEvent = (id, _) => UITipUtil.Show($"Person {id}");
    }

    private static void UIShipModifyCells()
    {
        var window = UIManager.Instance.PushWindow(
            AssetFamilyName.UIALLEQUIPMODIFY,
            nameof(UIShipModifyCells),
            false
        )!;
        window.GetInChildren<ShipModifyCellListCtrl>()!.Init_Cell_Num = 7;
        var bar = window.GetInChildren<ShipModifySliderController>()!;
        // The bar is set up with 10 before it moves to 7. That 7 repeats the list's Init_Cell_Num
        // by hand, so change both together.
        bar.InitCellInfo(10);
        bar.CellInfoChange(7);
    }

    private static void UIArmsCommonSell()
    {
        var question = UIManager
            .Instance.PushWindow(AssetFamilyName.UIFACTORY, nameof(UIArmsCommonSell), false)!
            .GetInChildren<UIArmsCommonSellControl>()!;
        question.OnConfirmEvent = () => UITipUtil.Show("Sold.");
        // Builds the price cells from the window's own cell and panel, with one entry for gold and
        // one for steel.
        ResourceCells.Make(
            question.cellObj!,
            question.resPanel!,
            new JsonData { ["gold"] = 1500, ["steel"] = 80 }
        );
    }
}
