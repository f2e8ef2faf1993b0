using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Turns the world into frame data: what each camera sees, sorted and ready to draw.</summary>
public sealed class Drawing
{
    private readonly List<Renderer> renderers = [];
    private readonly List<Camera> cameras = [];
    private readonly List<(Camera Camera, Pass Aimed)> early = [];
    private readonly List<Canvas> canvases = [];
    private readonly List<Canvas> overlays = [];
    private readonly List<Component> watchers = [];
    private FrameData? current;
    private bool isAsking;

    /// <summary>The window in pixels.</summary>
    public Vector2 ScreenSize { get; private set; } = new(1136, 640);

    /// <summary>Pixels to a unit of the UI, which is 640 units high, for what must measure alike on every screen.</summary>
    internal float Unit => ScreenSize.Y / 640;

    /// <summary>Light and air of the scenes.</summary>
    public Lighting Lighting { get; set; } = new();

    /// <summary>Whether things throw shadows at all; slow machines do without.</summary>
    public bool HasShadows { get; set; } = true;

    /// <summary>
    /// How wide and high the world is drawn, as a share of the window: slow machines have fewer pixels of it, and all of the
    /// UI's.
    /// </summary>
    public float Detail { get; set; } = 1;

    /// <summary>The same for the sea alone, which is soft: fewer pixels of it are hardly seen.</summary>
    public float SeaDetail { get; set; } = 1;

    public IReadOnlyList<Canvas> Canvases => canvases;

    public Camera? MainCamera =>
        cameras.Find(camera => camera.Object.Tag == "MainCamera") ?? cameras.FirstOrDefault();

    /// <summary>Whether anything of some layers, a bit each, lies in a camera's view.</summary>
    public bool HasInView(Camera camera, uint layers)
    {
        var frustum = new Frustum(camera.View * camera.Projection);
        foreach (var renderer in renderers)
            if ((layers & 1u << renderer.Object.Layer) != 0 && frustum.Sees(renderer.Bounds))
                return true;
        return false;
    }

    /// <summary>Fits all canvases to another size of the window.</summary>
    public void Resize(Vector2 size)
    {
        if (size == ScreenSize || size.X < 1 || size.Y < 1)
            return;
        ScreenSize = size;
        foreach (var canvas in canvases)
            canvas.Arrange();
    }

    public void Draw(FrameData frame)
    {
        frame.Begin(ScreenSize);
        current = frame;
        foreach (var renderer in renderers)
            renderer.WasSeen = false;
        foreach (var (camera, aimed) in early)
            if (!camera.IsDestroyed)
            {
                Collect(frame.AddPass(aimed), camera, frame);
                AddCanvases(aimed, camera);
            }
        early.Clear();
        Sort(cameras, static camera => camera.Order);
        for (var i = 0; i < cameras.Count; i++)
            Draw(cameras[i], frame);
        overlays.Clear();
        foreach (var canvas in canvases)
            if (canvas.Camera.IsGone())
                overlays.Add(canvas);
        Sort(overlays, static canvas => canvas.SortingOrder);
        foreach (var canvas in overlays)
            canvas.DrawOverlay(frame);
        current = null;
        GlyphPages.Publish();
        TellSeen();
    }

    /// <summary>Draws a camera's picture as it is aimed now, before anything that is drawn later.</summary>
    internal void DrawNow(Camera camera)
    {
        if (current != null)
        {
            var first = current.Passes.Count;
            Draw(camera, current);
            current.Freeze(first);
            return;
        }
        var aimed = new Pass();
        Aim(aimed, camera);
        early.Add((camera, aimed));
    }

    internal void Add(Renderer renderer) => renderers.Add(renderer);

    internal void Remove(Renderer renderer)
    {
        renderers.Remove(renderer);
        if (!renderer.IsSeen)
            return;
        Tell(renderer, false);
    }

    internal void Add(Camera camera) => cameras.Add(camera);

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Add(Canvas canvas) => canvases.Add(canvas);

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);

    internal void Watch(Component component, bool on)
    {
        if (on)
            watchers.Add(component);
        else
            watchers.Remove(component);
    }

    private void Draw(Camera camera, FrameData frame)
    {
        AskWatchers(camera);
        var isCoarse = Detail < 1 && camera is { Clear: ClearKind.Sky, Target: null };
        if (!HasEffects(camera) && !isCoarse)
        {
            var pass = frame.AddPass();
            Aim(pass, camera);
            Collect(pass, camera, frame);
            AddCanvases(pass, camera);
            return;
        }
        var share = ShareOf(camera);
        // What an effect makes small itself takes the labels with it.
        var hasSharpLabels = isCoarse && share == 1;
        var size = camera.TargetSize * (isCoarse ? Math.Min(share, Detail) : share);
        var picture = frame.Images.Take((int)size.X, (int)size.Y);
        if (camera.Clear is ClearKind.Depth or ClearKind.Nothing)
            DrawBehind(camera, picture, frame.Images);
        var own = frame.AddPass();
        Aim(own, camera);
        own.PixelSize *= camera.TargetSize.Y / size.Y;
        own.Target = picture;
        own.Viewport = new Vector4(0, 0, 1, 1);
        Collect(own, camera, frame);
        if (hasSharpLabels)
            own.Sort();
        else
            AddCanvases(own, camera);
        ApplyEffects(camera, picture, frame.Images);
        if (!hasSharpLabels)
            return;
        var labels = frame.AddPass();
        Aim(labels, camera);
        labels.Clear = ClearKind.Nothing;
        AddCanvases(labels, camera);
    }

    /// <summary>Begins a camera's picture with what its part of the target shows already.</summary>
    private static void DrawBehind(Camera camera, TargetTexture picture, Images images)
    {
        var part = camera.Viewport;
        var copy = new Material("Behind", "copy")
        {
            Tiling = new Vector4(part.Z, part.W, part.X, 1 - part.Y - part.W),
        };
        images.Draw((Texture?)camera.Target ?? Texture.Screen, picture, copy);
    }

    private static bool HasEffects(Camera camera) => NextEffect(camera, 0) >= 0;

    /// <summary>The place of the next image effect among the camera's components, or -1.</summary>
    private static int NextEffect(Camera camera, int from)
    {
        var components = camera.Object.ComponentList;
        for (var i = from; i < components.Count; i++)
            if (
                components[i] is IImageEffect effect
                && components[i].IsActiveAndEnabled
                && effect.HasWork
            )
                return i;
        return -1;
    }

    /// <summary>The largest picture that any of a camera's effects asks for; without any, the whole.</summary>
    private static float ShareOf(Camera camera)
    {
        if (!HasEffects(camera))
            return 1;
        var share = 0f;
        for (var at = NextEffect(camera, 0); at >= 0; at = NextEffect(camera, at + 1))
            share = Math.Max(share, ((IImageEffect)camera.Object.ComponentList[at]).Share);
        return Math.Clamp(share, 0.05f, 1);
    }

    private static void ApplyEffects(Camera camera, TargetTexture picture, Images images)
    {
        var isWhole = camera.Viewport == new Vector4(0, 0, 1, 1);
        for (var at = NextEffect(camera, 0); at >= 0; )
        {
            var component = camera.Object.ComponentList[at];
            at = NextEffect(camera, at + 1);
            var isLast = at < 0 && isWhole;
            var changed = isLast ? camera.Target : images.Take(picture.Width, picture.Height);
            try
            {
                ((IImageEffect)component).Apply(picture, changed, images);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"Image effect {component}");
                images.Draw(picture, changed);
            }
            images.Give(picture);
            if (isLast)
                return;
            picture = changed!;
        }
        images.Draw(picture, camera.Target, camera.Viewport);
        images.Give(picture);
    }

    private void Aim(Pass pass, Camera camera)
    {
        pass.Target = camera.Target;
        pass.Viewport = camera.Viewport;
        pass.Clear = camera.Clear;
        pass.ClearColor = camera.Background;
        pass.View = camera.View;
        pass.Projection = camera.Projection;
        pass.PixelSize = 2 / MathF.Max(1e-6f, MathF.Abs(pass.Projection.M22) * camera.TargetSize.Y);
        pass.Eye = camera.Object.Position;
        pass.Lighting = camera.Lighting ?? Lighting;
        pass.HasShadows = HasShadows && pass.Lighting.HasShadows;
        pass.Replacement = camera.Replacement;
        pass.Mask = camera.Mask;
    }

    private void Collect(Pass pass, Camera camera, FrameData frame)
    {
        var frustum = Frustum.Of(pass, camera);
        foreach (var renderer in renderers)
        {
            try
            {
                if (!pass.Sees(renderer.Object.Layer) || !frustum.Sees(renderer.Bounds))
                    continue;
                renderer.WasSeen = true;
                renderer.Draw(pass, frame, camera);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"Drawing {renderer}");
            }
        }
        frame.Streams.Flush(pass, frame);
    }

    /// <summary>Adds the UI that a camera sees, and brings all of its pass into order.</summary>
    private void AddCanvases(Pass pass, Camera camera)
    {
        var frustum = Frustum.Of(pass, camera);
        foreach (var canvas in canvases)
            if (canvas.Camera == camera && pass.Sees(canvas.Object.Layer))
                canvas.Draw(pass, frustum);
        pass.Sort();
    }

    /// <summary>Gives components the chance to draw other cameras first. Those cameras don't ask again.</summary>
    private void AskWatchers(Camera camera)
    {
        if (isAsking || watchers.Count == 0)
            return;
        isAsking = true;
        var frustum = new Frustum(camera.View * camera.Projection);
        for (var i = 0; i < watchers.Count; i++)
            if (
                watchers[i].Object is var seen
                && camera.Sees(seen.Layer)
                && seen.Get<Renderer>() is { IsActiveAndEnabled: true } renderer
                && frustum.Sees(renderer.Bounds)
            )
                watchers[i].RunBeforeDrawn(camera);
        isAsking = false;
    }

    /// <summary>Sorts a short list that mostly is sorted already; equals stay in their order.</summary>
    private static void Sort<T>(List<T> items, Func<T, float> order)
    {
        for (var i = 1; i < items.Count; i++)
        for (var at = i; at > 0 && order(items[at]) < order(items[at - 1]); at--)
            (items[at], items[at - 1]) = (items[at - 1], items[at]);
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
            Tell(renderer, renderer.WasSeen);
        }
    }

    /// <summary>Everything on the renderer's object hears of it.</summary>
    private static void Tell(Renderer renderer, bool isSeen)
    {
        renderer.IsSeen = isSeen;
        var components = renderer.Object.ComponentList;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is { IsCreated: true, IsDestroyed: false })
                components[i].Run(isSeen ? Step.Visible : Step.Invisible);
    }
}
