/*
 * Counts frames in OnFrame and, once more than updateInterval seconds have passed, turns the count
 * into a rate that GetFPS gives to any caller. Measuring goes on whether or not the setting is on;
 * the setting only decides about the label, which is made the first time it is needed and
 * afterwards just switched on and off.
 */
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>
/// Counts the frames of each second for the log. With the setting on it shows them in the corner, with the distance to
/// a point if one is set.
/// </summary>
public sealed class ShowFps : Component
{
    private const int AboveAllWindows = 900;

    private static int fps;

    private float lastInterval;
    private int frames;
    private Vector3 currentPoint;
    private Label? label;

    /// <summary>Seconds between two measurements.</summary>
    public float updateInterval { get; set; } = 1;

    public static int GetFPS() => fps;

    /// <summary>
    /// The zero vector stands for no point, so passing it hides the distance.
    /// </summary>
    public void MainCameraMove(Vector3 currentRayPoint) => currentPoint = currentRayPoint;

    protected override void OnStarted()
    {
        frames = 0;
        lastInterval = (float)Clock.Real;
    }

    protected override void OnFrame()
    {
        frames++;
        var now = (float)Clock.Real;
        if (now - lastInterval > updateInterval)
        {
            // Divides by the time really elapsed, not by the interval, and drops the fraction: 61
            // frames in 1.02 seconds are 59.8, kept as 59 and shown as 59.00.
            fps = (int)(frames / (now - lastInterval));
            frames = 0;
            lastInterval = now;
        }
        var isOn = AppConfig.Instance.bEnableShowFPS;
        if (isOn)
            label ??= MakeLabel();
        // Still null only while the setting has never been on.
        if (label == null)
            return;
        label.Enabled = isOn;
        if (isOn)
            label.Text = string.Create(CultureInfo.InvariantCulture, $"FPS:{fps:f2}{Distance()}");
    }

    private Label MakeLabel()
    {
        var canvas = new SceneObject("Fps", Object).Add<Canvas>();
        canvas.SortingOrder = AboveAllWindows;
        var made = new SceneObject("Text", canvas.Object).Add<Label>();
        made.TakesHits = false;
        made.Align = Alignment.TopLeft;
        // Anchors and pivot share one corner, so the position below is an offset from that corner
        // whatever the screen size.
        made.Rect.AnchorMin = made.Rect.AnchorMax = made.Rect.Pivot = new Vector2(0, 1);
        made.Rect.AnchoredPosition = new Vector2(200, -100);
        made.Rect.Size = new Vector2(200, 200);
        return made;
    }

    private string Distance()
    {
        // Gives an empty text without a point, without a main camera or in the fight scene, so the
        // caller can append it unchecked.
        var world = Object.World;
        if (
            currentPoint == Vector3.Zero
            || Camera.Main is not { } camera
            || world.Scenes.Active.Name == "FightScene"
        )
            return "";
        var distance = Vector3.Distance(camera.Object.Position, currentPoint);
        return " dist:" + distance.ToString(CultureInfo.InvariantCulture);
    }
}
