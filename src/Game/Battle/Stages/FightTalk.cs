using Saltmere.Core.Logging;
using Saltmere.Game.DevTools;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Stages;

/// <summary>Opens the talks of a fight, outside the windows' stack.</summary>
public static class FightTalk
{
    /// <summary>Nobody reads them, as when a film is to show the fight.</summary>
    public static bool AreSkipped { get; set; }

    /// <param name="end">Runs when the talk is over, also at once when it has no lines.</param>
    public static void Show(int talkId, Action end)
    {
        if (AreSkipped)
        {
            end();
            return;
        }
        var window = UIManager
            .Instance.ShowWindow(AssetFamilyName.UIDIALOGUE, "UIDialogueWindow")
            ?.Get<UIDialogueWindown>();
        if (window == null)
        {
            end();
            return;
        }
        if (PressureTestConfig.Instance.bPressureTest)
            DebugHelp.LogDebug("[PressureTest] auto  skip.");
        window.SetAutoSkip(PressureTestConfig.Instance.bPressureTest);
        window.OnDialogueEndAction = end;
        window.SetDialogue(talkId);
    }
}
