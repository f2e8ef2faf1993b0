using System.Numerics;

namespace Saltmere.Engine;

/// <summary>The graphics of one canvas in drawing order, and the quads that they make together.</summary>
internal sealed class CanvasContent(Canvas canvas)
{
    private readonly List<Entry> entries = [];
    private readonly List<CanvasLimit> limits = [];
    private readonly UiBatches batches = new();
    private readonly UiGeometry geometry = new();
    private int drawn;
    private int refreshed;
    private int glyphs;
    private bool isTreeStale = true;

    /// <summary>Around all quads, on the canvas.</summary>
    public Bounds Bounds { get; private set; }

    public void Invalidate() => isTreeStale = true;

    /// <summary>Shows what there is once all has its place in this frame. What was hit earlier in it may have moved since.</summary>
    public void RefreshToDraw()
    {
        if (drawn != Clock.Frame)
            refreshed = 0;
        Refresh();
        drawn = Clock.Frame;
    }

    private void Refresh()
    {
        if (refreshed == Clock.Frame && !isTreeStale && refreshed != 0)
            return;
        refreshed = Clock.Frame;
        var changed = isTreeStale;
        if (isTreeStale)
        {
            isTreeStale = false;
            entries.Clear();
            limits.Clear();
            limits.Add(new CanvasLimit(null, null, null, 0));
            Collect(canvas.Object, CollectGroupsAbove());
        }
        foreach (var limit in limits)
            changed |= limit.Refresh(limits, canvas);
        var scale = canvas.PixelScale;
        var areGlyphsGone = glyphs != GlyphPages.Generation;
        foreach (var entry in entries)
        {
            if (areGlyphsGone && entry.Graphic.IsPixelExact)
                entry.Graphic.Invalidate();
            if (entry.Graphic is Label label)
                label.IsFaint = limits[entry.Limit].Faintness < 1;
            changed |= entry.Refresh(scale);
        }
        glyphs = GlyphPages.Generation;
        if (changed)
            Emit();
    }

    public void AddTo(Pass pass, in Matrix4x4 toWorld)
    {
        var key = DrawOrder.Of(canvas.SortingOrder, 3000);
        // Canvases of equal order keep the order in which they were made, and their batches follow each other.
        var place = (long)(ushort)IndexOf(canvas) << 16;
        for (var i = 0; i < batches.All.Count; i++)
        {
            var batch = batches.All[i];
            pass.Draws.Add(
                new DrawItem
                {
                    Ui = geometry,
                    Texture = batch.Texture,
                    Material = batch.Material,
                    Clip = batch.Clip,
                    Inner = batch.Inner,
                    First = batch.First,
                    Count = batch.Count,
                    World = toWorld,
                    Tint = Color.White,
                    SortKey = key | place | (long)Math.Min(i, ushort.MaxValue),
                }
            );
        }
    }

    public void Hit(Vector2 screen, List<Graphic> hits)
    {
        Refresh();
        var point = canvas.Rect.ScreenToLocal(screen);
        var world = canvas.Object.PointToWorld(new Vector3(point, 0));
        for (var i = entries.Count - 1; i >= 0; i--)
        {
            var graphic = entries[i].Graphic;
            var limit = limits[entries[i].Limit];
            if (!graphic.TakesHits || !limit.BlocksTouches || !limit.Allows(point))
                continue;
            if (IsHit(graphic, ToLocal(graphic.Object.ToWorld, world)))
                hits.Add(graphic);
        }
    }

    /// <summary>Measures along the two axes of a graphic, which is far quicker than turning its matrix around.</summary>
    private static Vector2 ToLocal(in Matrix4x4 toWorld, Vector3 point)
    {
        var way = point - toWorld.Translation;
        var x = new Vector3(toWorld.M11, toWorld.M12, toWorld.M13);
        var y = new Vector3(toWorld.M21, toWorld.M22, toWorld.M23);
        return new Vector2(
            Vector3.Dot(way, x) / Math.Max(1e-12f, x.LengthSquared()),
            Vector3.Dot(way, y) / Math.Max(1e-12f, y.LengthSquared())
        );
    }

    private static bool IsHit(Graphic graphic, Vector2 local)
    {
        try
        {
            return graphic.IsHit(local);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"Hit test of {graphic}");
            return false;
        }
    }

    private static int IndexOf(Canvas canvas)
    {
        var all = canvas.Object.World.Drawing.Canvases;
        for (var i = 0; i < all.Count; i++)
            if (all[i] == canvas)
                return i;
        return all.Count;
    }

    /// <summary>The groups of the canvases around count for this one too; their clip areas don't.</summary>
    private int CollectGroupsAbove()
    {
        var groups = new List<Group>();
        for (var at = canvas.Object.Parent; at != null; at = at.Parent)
            if (at.Get<Group>() is { IsActiveAndEnabled: true } group)
                groups.Add(group);
        for (var i = groups.Count - 1; i >= 0; i--)
            limits.Add(new CanvasLimit(groups[i], null, null, limits.Count - 1));
        return limits.Count - 1;
    }

    private void Collect(SceneObject at, int limit)
    {
        if (!at.IsActive || at.IsDestroyed)
            return;
        Group? group = null;
        ClipArea? clip = null;
        Selectable? control = null;
        foreach (var component in at.ComponentList)
        {
            if (!component.IsActiveAndEnabled)
                continue;
            if (component is Canvas below && at != canvas.Object)
            {
                below.Invalidate();
                return;
            }
            if (component is Group found)
                group = found;
            else if (component is ClipArea area)
                clip = area;
            else if (component is Selectable pressed)
                control = pressed;
        }
        if (group != null || control != null)
        {
            limits.Add(new CanvasLimit(group, null, control, limit));
            limit = limits.Count - 1;
        }
        foreach (var component in at.ComponentList)
            if (component is Graphic { IsActiveAndEnabled: true } graphic)
                entries.Add(new Entry(graphic, limit));
        if (clip != null)
        {
            limits.Add(new CanvasLimit(null, clip, null, limit));
            limit = limits.Count - 1;
        }
        foreach (var child in at.ChildList)
            Collect(child, limit);
    }

    private void Emit()
    {
        batches.Begin();
        var toCanvas = canvas.Object.ToLocal;
        var corner = ScreenCorner(toCanvas);
        foreach (var entry in entries)
        {
            var graphic = entry.Graphic;
            var mesh = graphic.Mesh;
            var limit = limits[entry.Limit];
            if (mesh.QuadCount == 0 || limit.Alpha <= 0 || limit.IsEmpty)
                continue;
            var first = batches.Quads;
            var place = graphic.Object.ToWorld * toCanvas;
            var x = new Vector2(place.M11, place.M12) * limit.Scale;
            var y = new Vector2(place.M21, place.M22) * limit.Scale;
            var origin = new Vector2(place.M41, place.M42) * limit.Scale + limit.Shift;
            if (graphic.IsPixelExact && MathF.Abs(x.X - 1) < 1e-3f && MathF.Abs(x.Y) < 1e-3f)
                origin = OnPixel(origin, corner, graphic.PixelScale);
            var tint = graphic.Tint;
            var alpha = graphic is Label ? limit.WordAlpha : limit.Alpha;
            // A movement may go a little beyond its end.
            tint = (Color)Vector4.Clamp(tint.WithAlpha(tint.A * alpha), Vector4.Zero, Vector4.One);
            Place(mesh.Vertices, batches.Add(mesh.QuadCount * 4), x, y, origin, tint);
            var begin = 0;
            foreach (var (texture, end) in mesh.RunList)
            {
                batches.AddRun(
                    texture,
                    graphic.Material,
                    limit.Clip,
                    limit.Inner,
                    first + begin,
                    end - begin
                );
                begin = end;
            }
        }
        batches.Finish(geometry);
        Bounds = Around(geometry.Vertices);
    }

    private static Bounds Around(ReadOnlySpan<UiVertex> vertices)
    {
        if (vertices.IsEmpty)
            return default;
        Vector2 min = vertices[0].Position,
            max = min;
        foreach (ref readonly var vertex in vertices)
        {
            min = Vector2.Min(min, vertex.Position);
            max = Vector2.Max(max, vertex.Position);
        }
        return Bounds.FromCorners(new Vector3(min, 0), new Vector3(max, 0));
    }

    /// <summary>Where the screen's pixels begin, as seen from this canvas, which may stand anywhere on another.</summary>
    private Vector2 ScreenCorner(in Matrix4x4 toCanvas)
    {
        var root = canvas.Root.Rect;
        var corner = Vector3.Transform(new Vector3(root.Min, 0), root.Object.ToWorld * toCanvas);
        return new Vector2(corner.X, corner.Y);
    }

    private static Vector2 OnPixel(Vector2 point, Vector2 corner, float scale)
    {
        var pixel = (point - corner) * scale;
        return new Vector2(MathF.Round(pixel.X), MathF.Round(pixel.Y)) / scale + corner;
    }

    private static void Place(
        ReadOnlySpan<UiVertex> from,
        Span<UiVertex> to,
        Vector2 x,
        Vector2 y,
        Vector2 origin,
        Color tint
    )
    {
        var isPlain = tint == Color.White;
        for (var i = 0; i < from.Length; i++)
        {
            ref readonly var vertex = ref from[i];
            to[i] = new UiVertex(
                origin + x * vertex.Position.X + y * vertex.Position.Y,
                vertex.Uv,
                isPlain ? vertex.Color : Multiply(vertex.Color, tint)
            );
        }
    }

    private static uint Multiply(uint color, Color by) =>
        (uint)((color & 0xFF) * by.R + 0.5f)
        | (uint)((color >> 8 & 0xFF) * by.G + 0.5f) << 8
        | (uint)((color >> 16 & 0xFF) * by.B + 0.5f) << 16
        | (uint)((color >> 24) * by.A + 0.5f) << 24;

    private sealed class Entry(Graphic graphic, int limit)
    {
        private int place = -1;

        public Graphic Graphic => graphic;
        public int Limit => limit;

        public bool Refresh(float scale)
        {
            var changed = graphic.Refresh(scale);
            // Reading the place makes it fresh, so that the next move raises the version again.
            _ = graphic.Object.ToWorld;
            if (place == graphic.Object.PlaceVersion)
                return changed;
            place = graphic.Object.PlaceVersion;
            return true;
        }
    }
}
