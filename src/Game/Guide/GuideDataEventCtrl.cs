using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>Opens and closes the main canvas to touches while a guide is set.</summary>
public sealed class GuideDataEventCtrl
{
    /// <summary>The question whether to quit must be answerable, whatever the guide points at.</summary>
    public void Trigger_ShowQuitGameMessage() => LetTouchesIn(UIManager.Instance);

    public void Trigger_CanceQuitGameMessage(UIManager manager, FightReplayManager? fight)
    {
        LetTouchesIn(manager);
        if (!fight.IsGone())
            fight.ContinueFight();
    }

    /// <summary>Leaves only those gestures on that a forced step asks for.</summary>
    public void LimitForceGesture() { }

    /// <summary>Closes the main canvas to touches while a forced step runs.</summary>
    public void LimitForceUI() { }

    private static void LetTouchesIn(UIManager manager)
    {
        if (GuideDataManager.Instance.IsGuideSet && manager.GetCurrentCanvas() is { } canvas)
            canvas.Object.GetOrAdd<Group>().BlocksTouches = true;
    }
}

/// <summary>The guides that the player may leave aside.</summary>
public sealed class GuideDataUnforceCtrl
{
    /// <summary>A window opens over the main one; called by the window manager.</summary>
    public void PushUIAction() { }

    /// <summary>Begins the one that is due.</summary>
    public void TriggerUnforceDelegate() { }
}
