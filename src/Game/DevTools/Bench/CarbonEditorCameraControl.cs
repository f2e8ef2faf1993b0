/*
 * Drives a camera that looks straight down on a stage, and lets other code borrow its clicks and
 * its line. Callers reach it through the static instance, place it with InitPos, and then hand in
 * a click callback or a list of points. OnFrame does the rest: it moves and zooms the view, casts
 * a ray for a new touch and draws the line afresh. It needs OnStarted to have run, which finds the
 * camera and creates the line object.
 */
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools;

/// <summary>Looks straight down on a stage that is being laid out: W, A, S and D move the view, the wheel changes its width.</summary>
public sealed class CarbonEditorCameraControl : Component
{
    private const float LineWidth = 10;

    /// <summary>Nothing could be seen in less.</summary>
    private const float Narrowest = 50;

    public float m_MoveSpeed = 300;
    public float m_InitDistance = 1300;

    public static CarbonEditorCameraControl? instance { get; private set; }

    public Camera? cameraMine { get; private set; }

    public Lines? lineRenderer { get; private set; }

    /// <summary>Gets each point that is clicked.</summary>
    public Action<Vector3>? rayCastAction { get; private set; }

    /// <summary>A line through these points is shown.</summary>
    public IReadOnlyList<Vector3>? edgePosArray { get; private set; }

    /// <summary>
    /// The y that is passed in has no effect: the height is m_InitDistance, and the pitch of 90
    /// degrees points the view down.
    /// </summary>
    public void InitPos(float x, float y, float z)
    {
        Object.Position = new Vector3(x, m_InitDistance, z);
        Object.LocalEuler = new Vector3(90, 0, 0);
    }

    /// <summary>
    /// There is one callback at a time; a later request replaces the earlier one, and it stays for
    /// further clicks until StopRayCast.
    /// </summary>
    public void RequstRayCast(Action<Vector3> callback) => rayCastAction = callback;

    public void StopRayCast() => rayCastAction = null;

    /// <summary>
    /// The list is kept, not copied, and read again in each frame.
    /// </summary>
    public void ShowEdge(IReadOnlyList<Vector3> points) => edgePosArray = points;

    public void StopShowEdge() => edgePosArray = null;

    protected override void OnCreated() => instance = this;

    protected override void OnStarted()
    {
        cameraMine = Object.Get<Camera>();
        lineRenderer = new SceneObject("Edge").Add<Lines>();
        (lineRenderer.Width, lineRenderer.IsWidthInWorld) = (LineWidth, true);
    }

    protected override void OnFrame()
    {
        var input = Object.World.Input;
        var step = m_MoveSpeed * Clock.Delta;
        var way = new Vector3(
            Way(input, Key.D) - Way(input, Key.A),
            Way(input, Key.W) - Way(input, Key.S),
            0
        );
        // The keys give a direction in the view's own plane. The rotation turns it into the world,
        // so W, which is the view's up, becomes a move along the ground when looking down. Two
        // keys together aren't normalised: W with D goes about 1.41 times as fast.
        Object.Position += Vector3.Transform(way, Object.Rotation) * step;
        if (cameraMine != null)
        {
            // Only the wheel's sign counts, and a positive one narrows the view. At speed 300 and
            // a frame of 0.02 seconds, step is 6 and the width changes by 30.
            cameraMine.OrthographicSize = Math.Max(
                Narrowest,
                cameraMine.OrthographicSize - Math.Sign(input.Wheel) * 5 * step
            );
            if (
                input.Touches is [{ Phase: TouchPhase.Began } touch, ..]
                && Physics.Cast(cameraMine.ScreenRay(touch.Position), out var hit)
            )
                rayCastAction?.Invoke(hit.Point);
        }
        lineRenderer!.Clear();
        // Joins neighbours only, so four points give three segments and the end isn't tied to the
        // start. Without a list the comparison with null is false and nothing is drawn.
        for (var at = 1; at < edgePosArray?.Count; at++)
            lineRenderer.Add(edgePosArray[at - 1], edgePosArray[at]);
    }

    private static int Way(Input input, Key key) => input.IsDown(key) ? 1 : 0;
}
