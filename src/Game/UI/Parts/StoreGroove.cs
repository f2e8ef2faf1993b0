using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>The groove at a counter, which shows how full its store is; another colour says that nothing more fits in.</summary>
public static class StoreGroove
{
    private static readonly Color brass = new(0xD9 / 255f, 0xA4 / 255f, 0x41 / 255f);
    private static readonly Color danger = new(0xE0 / 255f, 0x53 / 255f, 0x3D / 255f);

    /// <param name="fill">Lies in the groove, which goes where nothing limits what the player can have.</param>
    public static void Show(Image? fill, long owned, long room)
    {
        fill?.Object.Parent?.SetActive(room > 0);
        if (fill == null || room <= 0)
            return;
        fill.Amount = Math.Clamp((float)owned / room, 0, 1);
        fill.Color = owned < room ? brass : danger;
    }
}
