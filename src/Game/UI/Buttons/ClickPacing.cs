using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Drops clicks that come too soon after the last one that counted.</summary>
internal static class ClickPacing
{
    /// <summary>Whether a click counts; one that does moves both times. A time of 0 means that there was no click yet.</summary>
    /// <param name="last">When the same listener was clicked last.</param>
    /// <param name="lastOfAll">When anything that shares the pacing was.</param>
    /// <param name="name">What the log calls the button.</param>
    public static bool IsDue(
        Button button,
        ref float last,
        ref float lastOfAll,
        (string Skipped, string Clicked) name
    )
    {
        var now = (float)Clock.RealNow;
        if (lastOfAll != 0 && now - lastOfAll < ScriptLogicBase.MULTI_BUTTON_CLICK_INTERVAL_SECOND)
        {
            DebugHelp.LogError(
                name.Skipped
                    + " click skipped.interval limited x! tNow:{0} s_tlastClickButton:{1}  {2}",
                now,
                lastOfAll,
                (float)Clock.RealNow
            );
            return false;
        }
        if (last != 0 && now - last < ScriptLogicBase.ONE_BUTTON_CLICK_INTERVAL_SECOND)
        {
            DebugHelp.LogError("button click skipped . interval limited 1.");
            return false;
        }
        if (ScriptLogicBase.bDebugButtonClick)
            DebugHelp.LogError(name.Clicked, button.Object.Id, button.Object.Parent?.Name);
        last = lastOfAll = now;
        return true;
    }
}
