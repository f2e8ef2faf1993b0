using System.Collections;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

internal static partial class WindowSamples
{
    /// <param name="choice">The name of a button that is pressed at once.</param>
    private static void Goods(string choice) =>
        UIManager.Instance.PushWindow("uigallery", "Goods")?.Get<GoodsWindow>()?.Try(choice);

    private static void UIShortRewardWindows() => Goods("list");

    private static void UIRewardWindows() => Goods("one");

    private static void UIAllGoodsDisplay() => Goods("pages");

    /// <summary>The rewards of a page on their way to the home screen's counters.</summary>
    private static void UIGoodsFlyToSourceWindow()
    {
        UIMain();
        Goods("pages");
        App.Instance!.AppStartRoutine(Confirm());

        static IEnumerator Confirm()
        {
            yield return Wait.Seconds(3);
            World.Current.FindFirst<UIAllGoodsDisplay>()?.CompleteDisplay();
        }
    }
}
