using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// Shows windows with practice data: a method has the name of its window. Windows that need no data need no method.
/// </summary>
internal static partial class WindowSamples
{
    private static void UIMessageBox()
    {
        var box = UIMessageUtil.ShowMsgBoxEx(
            "Launch the Albatross?",
            "She takes two days to build. The dock stays closed to other ships until then."
        );
        box?.ShowRes(12_000, 85_000, 0, 4_200);
        box?.ShowOtherTip("Berth 3 of 4");
    }
}
