using Saltmere.Engine;
using Saltmere.Engine.Sdl;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere;

/// <summary>Saves a picture of every window with practice data, so that all can be looked at after a change.</summary>
internal sealed class Album(World world, Window window, PictureTaker pictures)
{
    /// <summary>Time enough for a window to come in.</summary>
    private const int Frames = 24;

    private const double FrameTime = 0.05;

    /// <param name="time">The world's time, which an album moves by hand: no picture depends on the machine.</param>
    /// <param name="windows">Names as "--open" takes them; null for all windows.</param>
    public void Fill(string folder, ManualTime time, IEnumerable<string>? windows)
    {
        GalleryScene.Open(world, "uitip");
        Run(time);
        var cameras = world.FindAll<Camera>();
        windows ??= WindowScene.Names.Select(path => path[(path.LastIndexOf('/') + 1)..]);
        foreach (var name in windows)
        {
            if (world.IsQuitting)
                return;
            Clear();
            // Only the windows count, and the sea takes most of the time.
            foreach (var camera in cameras)
            {
                camera.Enabled = true;
                camera.Mask = 0;
                if (camera.Clear == ClearKind.Sky)
                    camera.Clear = ClearKind.Color;
            }
            Guarded.Run(((WindowScene)GalleryScene.Find(name)!).Open, name);
            Run(time);
            pictures.Save(Path.Combine(folder, name.Replace('/', '-') + ".png"));
        }
    }

    private void Clear()
    {
        // The home screen's own window doesn't go by itself.
        world.FindFirst<UIMainWindow>()?.Object.DestroyNow();
        UIManager.Instance.PopAllWindow();
        PermanentUIManager.Instance.PopAllWindow();
        foreach (var left in UIManager.Instance.GetCurrentCanvas()!.Object.Children.ToArray())
            if (left.IsActive)
                left.DestroyNow();
    }

    private void Run(ManualTime time)
    {
        for (var i = 0; i < Frames; i++)
        {
            time.Seconds += FrameTime;
            window.RunFrame();
        }
    }
}
