using System.Globalization;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <content>Ships.</content>
internal static partial class WindowSamples
{
    private const int Bayern = 2041;

    /// <param name="choice">The Id of a ship's row, or "full" for one that is fitted out.</param>
    private static void Outfit(string choice)
    {
        var window = UIManager.Instance.PushWindow("uigallery", "Outfit")?.Get<OutfitWindow>();
        window?.Show(
            int.TryParse(choice, CultureInfo.InvariantCulture, out var type) ? type : Bayern
        );
        if (choice == "full")
            window?.StartRoutine(window.FillAll());
    }
}
