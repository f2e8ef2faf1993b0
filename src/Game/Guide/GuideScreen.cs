using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>
/// The only one that closes the game for the tutorial. It is closed while the player can use what the step points at, and
/// open at all other times: when that is gone or covered, between lessons, and after
/// <see cref="GuideDataManager.TIMEOUT_SECONDS_GUIDE_LOCK"/> in any case.
/// </summary>
public sealed class GuideScreen : Component
{
    /// <summary>Seconds that a lesson waits for what has gone, and that touches wait for the next step.</summary>
    public const float Patience = 3;

    /// <summary>In units of the reference height: who taps that close to a target means it.</summary>
    private const float Near = 40;

    /// <summary>How far an arrow's tip hangs over a thing in the scene.</summary>
    private const float ArrowHeight = 60;

    private readonly List<Canvas> closed = [];
    private GuideTarget? target;
    private Action<SceneObject>? aim;
    private Func<bool>? isInFront;
    private Action? giveUp;
    private SceneObject? aimedAt;
    private SceneObject? front;
    private float missing;
    private float held;
    private float waits;

    /// <summary>Whether the player sees what the present step points at.</summary>
    public bool IsPointing { get; private set; }

    /// <summary>Whether the present step has the game to itself.</summary>
    public bool IsForced { get; set; }

    /// <summary>Whether only what the step points at answers now.</summary>
    public bool IsClosed { get; private set; }

    private MainSceneGestureManager? Port => Object.World.FindFirst<MainSceneGestureManager>();

    private ResIslandLoaderManager? Map => Object.World.FindFirst<ResIslandLoaderManager>();

    private static SceneObject? Front => UIManager.Instance.GetTopWindowSceneObject();

    /// <summary>Points at something until <see cref="Open"/>, and closes the rest whenever that is possible.</summary>
    /// <param name="aim">Points at it; runs again whenever it was made anew.</param>
    /// <param name="isInFront">Whether the player sees the place where it belongs.</param>
    /// <param name="giveUp">It belongs there, but doesn't come.</param>
    public void Point(
        GuideTarget target,
        Action<SceneObject> aim,
        Func<bool> isInFront,
        Action giveUp
    )
    {
        Forget();
        (this.target, this.aim, this.isInFront, this.giveUp) = (target, aim, isInFront, giveUp);
        Refresh();
    }

    /// <summary>Whether somebody who taps there means what the present step points at, though something may stand before it.</summary>
    public bool IsMeant(Vector2 screen)
    {
        if (!IsPointing)
            return false;
        var (from, unit) = (target!.Seen, Object.World.Drawing.ScreenSize.Y / 640);
        var reach = target.Thing?.Rect?.Canvas == null ? ArrowHeight * unit : 0;
        from.Y = Math.Clamp(screen.Y, from.Y, from.Y + reach);
        return Vector2.Distance(screen, from) < Near * unit;
    }

    /// <summary>Keeps touches from slipping in between two steps, unless a window opens first.</summary>
    public void Await(float seconds)
    {
        Forget();
        (waits, front) = (seconds + Patience, Front);
        IsClosed = true;
    }

    /// <summary>Opens everything, the view too.</summary>
    public void Open()
    {
        Forget();
        foreach (var panel in Object.World.FindAll<GuidePanel>())
            panel.Object.Destroy();
    }

    /// <summary>Closes or opens the game as it is right for what the player sees now.</summary>
    public void Refresh()
    {
        if (target == null)
            return;
        var state = target.Look();
        IsPointing = state == TargetState.Free;
        if (state != TargetState.Gone && target.Thing != aimedAt)
            aim!(aimedAt = target.Thing!);
        Close(
            state == TargetState.Free
                && IsForced
                && held < GuideDataManager.TIMEOUT_SECONDS_GUIDE_LOCK
        );
        foreach (var overlay in GuideDataManager.Instance.Canvas_New?.Children ?? [])
            overlay.Get<GuidePanel>()?.Show(state == TargetState.Free, IsClosed);
        missing = state == TargetState.Gone ? missing : 0;
    }

    protected override void OnLateFrame()
    {
        if (waits > 0)
        {
            waits -= Clock.RealDelta;
            if (waits <= 0 || Front != front)
                Open();
        }
        if (target == null)
            return;
        if (IsClosed)
            held += Clock.RealDelta;
        Refresh();
        if (target.Thing != null || !isInFront!())
            return;
        // A frame that took long says nothing about what comes with the next.
        missing += Math.Min(Clock.RealDelta, Clock.LongestDelta);
        if (missing >= Patience)
            giveUp!();
    }

    private void Forget()
    {
        Close(false);
        IsPointing = false;
        (target, aimedAt, front) = (null, null, null);
        missing = held = waits = 0;
    }

    private void Close(bool isClosed)
    {
        if (isClosed == IsClosed)
            return;
        IsClosed = isClosed;
        if (!isClosed)
            LetTapsGo();
        // A panel keeps touches from all but a button; a tap on the scene must pass through the windows instead.
        else if (aimedAt!.Rect?.Canvas == null)
            LimitTaps();
    }

    private void LimitTaps()
    {
        Port?.InitGuideFunction();
        Map?.InitInterruptFunction();
        if (UIManager.Instance.GetCurrentCanvas() is not { } main)
            return;
        closed.AddRange(main.Object.GetAllInChildren<Canvas>().Where(each => each.TakesTouches));
        closed.ForEach(canvas => canvas.TakesTouches = false);
    }

    private void LetTapsGo()
    {
        if (closed.Count == 0)
            return;
        Port?.ReleaseLimit();
        Map?.ReleaseLimit();
        foreach (var canvas in closed)
            if (!canvas.IsGone())
                canvas.TakesTouches = true;
        closed.Clear();
    }
}
