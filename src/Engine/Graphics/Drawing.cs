using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Turns the world into frame data: what each camera sees, sorted and ready to draw.</summary>
public sealed class Drawing
{
    private readonly List<Renderer> renderers = [];
    private readonly List<Camera> cameras = [];
    private readonly List<Camera> extra = [];
    private readonly List<Canvas> canvases = [];

    /// <summary>The window in pixels.</summary>
    public Vector2 ScreenSize { get; private set; } = new(1136, 640);

    /// <summary>Light and air of the scenes.</summary>
    public Lighting Lighting { get; set; } = new();

    public IReadOnlyList<Canvas> Canvases => canvases;

    public Camera? MainCamera =>
        cameras.Find(camera => camera.Object.Tag == "MainCamera") ?? cameras.FirstOrDefault();

    public event Action? ScreenResized;

    public void Resize(Vector2 size)
    {
        if (size == ScreenSize || size.X < 1 || size.Y < 1)
            return;
        ScreenSize = size;
        foreach (var canvas in canvases)
            canvas.NoteScreenChanged();
        Guarded.RunAll(ScreenResized, "Screen resized");
    }

    public void Draw(FrameData frame)
    {
        frame.Begin(ScreenSize);
        foreach (var renderer in renderers)
            renderer.WasSeen = false;
        foreach (var camera in extra)
            if (!camera.IsDestroyed)
                Draw(camera, frame);
        extra.Clear();
        SortCameras();
        foreach (var camera in cameras)
            Draw(camera, frame);
        foreach (var canvas in canvases)
            if (canvas.Camera.IsGone())
                canvas.DrawOverlay(frame);
        GlyphPages.Publish();
        TellSeen();
    }

    internal void Add(Renderer renderer) => renderers.Add(renderer);

    internal void Remove(Renderer renderer)
    {
        renderers.Remove(renderer);
        if (!renderer.IsSeen)
            return;
        renderer.IsSeen = false;
        renderer.Run(Step.Invisible);
    }

    internal void Add(Camera camera) => cameras.Add(camera);

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Add(Canvas canvas) => canvases.Add(canvas);

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);

    internal void RequestExtra(Camera camera) => extra.Add(camera);

    private void Draw(Camera camera, FrameData frame)
    {
        var pass = frame.AddPass();
        pass.Target = camera.Target;
        pass.Viewport = camera.Viewport;
        pass.Clear = camera.Clear;
        pass.ClearColor = camera.Background;
        pass.View = camera.View;
        pass.Projection = camera.Projection;
        pass.Eye = camera.Object.Position;
        pass.Lighting = camera.Lighting ?? Lighting;
        pass.Replacement = camera.Replacement;
        pass.Effects.AddRange(camera.Effects);
        var frustum = new Frustum(pass.View * pass.Projection);
        foreach (var renderer in renderers)
        {
            if (!camera.Sees(renderer.Object.Layer) || !frustum.Sees(renderer.Bounds))
                continue;
            renderer.WasSeen = true;
            renderer.Draw(pass, frame, camera);
        }
        frame.Streams.Flush(pass, frame);
        foreach (var canvas in canvases)
            if (canvas.Camera == camera && camera.Sees(canvas.Object.Layer))
                canvas.Draw(pass);
        pass.Sort();
    }

    /// <summary>Insertion sort: the order hardly ever changes, and cameras of equal order stay as added.</summary>
    private void SortCameras()
    {
        for (var i = 1; i < cameras.Count; i++)
        for (var at = i; at > 0 && cameras[at].Order < cameras[at - 1].Order; at--)
            (cameras[at], cameras[at - 1]) = (cameras[at - 1], cameras[at]);
    }

    private void TellSeen()
    {
        // A step may switch renderers off, so the list is walked by position from the end.
        for (var i = renderers.Count - 1; i >= 0; i--)
        {
            if (i >= renderers.Count)
                continue;
            var renderer = renderers[i];
            if (renderer.IsSeen == renderer.WasSeen)
                continue;
            renderer.IsSeen = renderer.WasSeen;
            renderer.Run(renderer.IsSeen ? Step.Visible : Step.Invisible);
        }
    }
}
