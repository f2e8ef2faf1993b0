using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>An edge of the screen.</summary>
public enum OutCanvasSide
{
    None,
    Left,
    Right,
    Top,
    Botttom,
}

/// <summary>Knows the screen in the units of its scene's canvas, and what sticks out of it.</summary>
public sealed class UIUtils : SingletonMono<UIUtils>
{
    private Rect? canvas;

    /// <summary>Left, bottom, width and height, seen from the canvas's middle.</summary>
    public Vector4 rect =>
        canvas.IsGone() ? default : new(-canvas.Size / 2, canvas.Size.X, canvas.Size.Y);

    /// <summary>The first edge over which a rectangle sticks out, and by how much.</summary>
    public OutCanvasSide JugesArea(Rect target, ref float over)
    {
        if (canvas == null)
            return OutCanvasSide.None;
        Span<Vector3> corners = stackalloc Vector3[4];
        target.GetWorldCorners(corners);
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in corners)
        {
            var point = canvas.Object.PointToLocal(corner);
            min = Vector2.Min(min, new Vector2(point.X, point.Y));
            max = Vector2.Max(max, new Vector2(point.X, point.Y));
        }
        var (side, by) =
            rect.X > min.X ? (OutCanvasSide.Left, rect.X - min.X)
            : max.X > rect.Z / 2 ? (OutCanvasSide.Right, max.X - rect.Z / 2)
            : rect.Y > min.Y ? (OutCanvasSide.Botttom, rect.Y - min.Y)
            : max.Y > rect.W / 2 ? (OutCanvasSide.Top, max.Y - rect.W / 2)
            : (OutCanvasSide.None, over);
        over = by;
        return side;
    }

    protected override void OnCreated()
    {
        canvas = Object.World.Find("Canvas")?.Get<Canvas>()?.Rect;
        if (canvas == null)
            DebugHelp.LogError("Current Scene is not Contain [Canvas SceneObject] ");
    }
}
