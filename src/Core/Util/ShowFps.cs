using System.Globalization;
using System.Numerics;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Counts the frames of each second and shows them in the corner, with the distance to a point if one is set.</summary>
public sealed class ShowFps : Component
{
    private static int fps;

    private float lastInterval;
    private int frames;
    private Vector3 currentPoint;
    private Label? label;

    /// <summary>Seconds between two measurements.</summary>
    public float updateInterval { get; set; } = 1;

    public static int GetFPS() => fps;

    public void MainCameraMove(Vector3 currentRayPoint) => currentPoint = currentRayPoint;

    protected override void OnStarted()
    {
        frames = 0;
        lastInterval = (float)Clock.Real;
        var canvas = new SceneObject("Fps", Object).Add<Canvas>();
        label = new SceneObject("Text", canvas.Object).Add<Label>();
        label.Rect.AnchorMin = label.Rect.AnchorMax = label.Rect.Pivot = new Vector2(0, 1);
        label.Rect.AnchoredPosition = new Vector2(200, -100);
        label.Rect.Size = new Vector2(200, 200);
    }

    protected override void OnFrame()
    {
        var isOn = AppConfig.Instance.bEnableShowFPS;
        label!.Enabled = isOn;
        if (!isOn)
            return;
        frames++;
        var now = (float)Clock.Real;
        if (now - lastInterval > updateInterval)
        {
            fps = (int)(frames / (now - lastInterval));
            frames = 0;
            lastInterval = now;
        }
        label.Text = string.Create(CultureInfo.InvariantCulture, $"FPS:{fps:f2}{Distance()}");
    }

    private string Distance()
    {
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
