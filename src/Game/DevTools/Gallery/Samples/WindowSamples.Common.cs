/*
 * Shows window parts that several screens have in common: the bars, the help behind the detail
 * button and the item data window. The help sample opens another gallery window first and then
 * presses its button from a routine, whereas the data window is filled directly with rows from the
 * configuration tables.
 */
using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>The common parts of windows.</content>
internal static partial class WindowSamples
{
    private static void UIBars()
    {
        UIManager.Instance.PushWindow("uigallery", nameof(UIBars));
    }

    /// <summary>Takes the window to explain, and its choice after another slash.</summary>
    private static void UIIconFunctionGuide(string choice)
    {
        // "UIFactory/arms" splits into the window UIFactory and its choice "arms"; without a slash
        // the choice is empty, and anything after a second slash is ignored. An empty text means
        // UIDock.
        var parts = choice.Split('/');
        var window = WindowScene.FindWindow(choice == "" ? "UIDock" : parts[0])!;
        window.Choice = parts.ElementAtOrDefault(1) ?? "";
        window.Open();
        App.Instance!.AppStartRoutine(PressHelp());

        static IEnumerator PressHelp()
        {
            // The wait gives the opened window time to put up its top panel, since the lookups
            // below fail if the panel or its button is missing.
            yield return Wait.Seconds(0.6f);
            World
                .Current.FindFirst<UITopPanelTemp>()!
                .titleValue!.Object.Find("DetailBtn")!
                .Get<Button>()!
                .Click();
        }
    }

    /// <summary>Takes the kind of thing to show.</summary>
    [Choices("gun", "plane", "equip", "skin")]
    private static void UICommandData(string choice)
    {
        var window = UICommonDataWindow.Open()!;
        var tables = ConfigManager.GetInstance();
        // Rows are picked by position in their table, not by id, so a changed table shows a
        // different item. Any other choice shows a ship.
        switch (choice)
        {
            case "gun":
                window.ShowGun(tables.Gun().GetItemByIndex(40)!);
                break;
            case "plane":
                window.ShowPlane(tables.Plane().GetItemByIndex(8)!);
                break;
            case "equip":
                window.ShowEquip(
                    tables.Equip().GetItemByIndex(tables.Equip().GetConfig().Count / 2)!
                );
                break;
            case "skin":
                window.ShowSkin(tables.ShipSkin().GetItemByIndex(3)!);
                break;
            default:
                window.ShowShip(tables.Ship().GetItemByIndex(20)!);
                break;
        }
        // Labels and actions pair up by position: the first button does nothing when pressed, and
        // the second has no action and is locked below.
        window.SetButton(
            [Text(Language.DOCK_FIT_OUT), Text(Language.WAREHOUSE_EQUIP_BTN_SELL)],
            [() => { }, null]
        );
        window.LockButton(1);
    }
}
