using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Cuts an image into quads: whole, in nine slices, in tiles, or a share of it.</summary>
internal static class ImageQuads
{
    private const int MostTiles = 4096;

    public static void Fill(UiMesh mesh, Image image)
    {
        var sprite = image.Sprite;
        Vector2 min = image.Rect.Min,
            max = image.Rect.Max;
        if (max.X <= min.X || max.Y <= min.Y)
            return;
        var uv = sprite == null ? new Vector4(0, 1, 1, 0) : Uv(sprite);
        if (image.KeepsAspect && sprite != null)
            Fit(sprite.NativeSize, ref min, ref max);
        switch (image.Kind)
        {
            case ImageKind.Sliced
                when sprite != null
                    && (image.Border != Vector4.Zero ? image.Border : sprite.Border) is var border
                    && border != Vector4.Zero:
                AddSlices(mesh, sprite, border, min, max, uv, image.Color);
                break;
            case ImageKind.Tiled when sprite != null:
                AddTiles(mesh, sprite, min, max, uv, image.Color);
                break;
            case ImageKind.Filled when image.Direction == FillDirection.Round:
                AddPie(mesh, sprite?.Texture, min, max, uv, image);
                break;
            case ImageKind.Filled when sprite != null && image.Border != Vector4.Zero:
                AddSlices(mesh, sprite, image.Border, min, max, uv, image.Color);
                CutOff(mesh, min, max, image);
                break;
            case ImageKind.Filled:
                AddShare(mesh, sprite?.Texture, min, max, uv, image);
                break;
            default:
                mesh.AddQuad(sprite?.Texture, min, max, uv, image.Color);
                break;
        }
    }

    private static Vector4 Uv(Sprite sprite)
    {
        var size = new Vector2(
            Math.Max(1, sprite.Texture.Width),
            Math.Max(1, sprite.Texture.Height)
        );
        return new Vector4(
            sprite.X / size.X,
            (sprite.Y + sprite.Height) / size.Y,
            (sprite.X + sprite.Width) / size.X,
            sprite.Y / size.Y
        );
    }

    private static void Fit(Vector2 native, ref Vector2 min, ref Vector2 max)
    {
        if (native.X <= 0 || native.Y <= 0)
            return;
        var size = max - min;
        var center = (min + max) / 2;
        var half = native * Math.Min(size.X / native.X, size.Y / native.Y) / 2;
        min = center - half;
        max = center + half;
    }

    private static void AddSlices(
        UiMesh mesh,
        Sprite sprite,
        Vector4 border,
        Vector2 min,
        Vector2 max,
        Vector4 uv,
        Color color
    )
    {
        var size = max - min;
        // Borders that don't fit shrink, all by the same share, so that round corners stay round.
        var fit = Math.Min(
            Math.Min(1, size.X / Math.Max(1e-3f, border.X + border.Z)),
            size.Y / Math.Max(1e-3f, border.Y + border.W)
        );
        Span<float> x = [min.X, min.X + border.X * fit, max.X - border.Z * fit, max.X];
        Span<float> y = [min.Y, min.Y + border.Y * fit, max.Y - border.W * fit, max.Y];
        // What is smaller than its border would show its neighbours in the atlas.
        var native = Vector2.Max(
            sprite.NativeSize,
            new Vector2(border.X + border.Z, border.Y + border.W)
        );
        Span<float> u =
        [
            uv.X,
            uv.X + (uv.Z - uv.X) * border.X / native.X,
            uv.Z - (uv.Z - uv.X) * border.Z / native.X,
            uv.Z,
        ];
        Span<float> v =
        [
            uv.Y,
            uv.Y + (uv.W - uv.Y) * border.Y / native.Y,
            uv.W - (uv.W - uv.Y) * border.W / native.Y,
            uv.W,
        ];
        for (var row = 0; row < 3; row++)
        for (var column = 0; column < 3; column++)
            if (x[column + 1] > x[column] && y[row + 1] > y[row])
                mesh.AddQuad(
                    sprite.Texture,
                    new Vector2(x[column], y[row]),
                    new Vector2(x[column + 1], y[row + 1]),
                    new Vector4(u[column], v[row], u[column + 1], v[row + 1]),
                    color
                );
    }

    private static void AddTiles(
        UiMesh mesh,
        Sprite sprite,
        Vector2 min,
        Vector2 max,
        Vector4 uv,
        Color color
    )
    {
        var tile = Vector2.Max(sprite.NativeSize, Vector2.One);
        if ((max.X - min.X) / tile.X * ((max.Y - min.Y) / tile.Y) > MostTiles)
            tile = max - min;
        for (var y = min.Y; y < max.Y; y += tile.Y)
        for (var x = min.X; x < max.X; x += tile.X)
        {
            var end = Vector2.Min(new Vector2(x, y) + tile, max);
            var share = (end - new Vector2(x, y)) / tile;
            var part = new Vector4(
                uv.X,
                uv.Y,
                uv.X + (uv.Z - uv.X) * share.X,
                uv.Y + (uv.W - uv.Y) * share.Y
            );
            mesh.AddQuad(sprite.Texture, new Vector2(x, y), end, part, color);
        }
    }

    private static void AddShare(
        UiMesh mesh,
        Texture? texture,
        Vector2 min,
        Vector2 max,
        Vector4 uv,
        Image image
    )
    {
        if (image.Amount <= 0)
            return;
        var axis = image.Direction == FillDirection.Horizontal ? 0 : 1;
        var hidden = 1 - image.Amount;
        var (length, span) = (max[axis] - min[axis], uv[axis + 2] - uv[axis]);
        if (image.FromEnd)
        {
            min[axis] += length * hidden;
            uv[axis] += span * hidden;
        }
        else
        {
            max[axis] -= length * hidden;
            uv[axis + 2] -= span * hidden;
        }
        mesh.AddQuad(texture, min, max, uv, image.Color);
    }

    /// <summary>Takes away from quads what lies beyond the shown share; their corners stay as they are.</summary>
    private static void CutOff(UiMesh mesh, Vector2 min, Vector2 max, Image image)
    {
        var axis = image.Direction == FillDirection.Horizontal ? 0 : 1;
        var shown = (max[axis] - min[axis]) * image.Amount;
        var from = image.FromEnd ? max[axis] - shown : min[axis];
        var to = from + shown;
        for (var quad = 0; quad < mesh.QuadCount; quad++)
        {
            var corners = mesh.Vertices.Slice(quad * 4, 4);
            UiVertex low = corners[0],
                high = corners[2];
            foreach (ref var corner in corners)
            {
                var place = Math.Clamp(corner.Position[axis], from, to);
                var share =
                    (place - low.Position[axis]) / (high.Position[axis] - low.Position[axis]);
                corner.Position[axis] = place;
                corner.Uv[axis] = low.Uv[axis] + (high.Uv[axis] - low.Uv[axis]) * share;
            }
        }
    }

    /// <summary>Fans out from the middle, clockwise from the top, with a corner of the rectangle at each eighth.</summary>
    private static void AddPie(
        UiMesh mesh,
        Texture? texture,
        Vector2 min,
        Vector2 max,
        Vector4 uv,
        Image image
    )
    {
        var packed = image.Color.Packed;
        var center = At(new Vector2(0.5f));
        for (var eighth = 0; eighth < 8; eighth++)
        {
            float from = eighth / 8f,
                to = Math.Min((eighth + 1) / 8f, image.Amount);
            if (to <= from)
                break;
            var a = At(OnEdge(from));
            var b = At(OnEdge(to));
            mesh.AddQuad(texture, center, a, b, center);
        }

        UiVertex At(Vector2 share) =>
            new(
                min + (max - min) * share,
                new Vector2(uv.X + (uv.Z - uv.X) * share.X, uv.Y + (uv.W - uv.Y) * share.Y),
                packed
            );

        Vector2 OnEdge(float turn)
        {
            var angle = turn * MathF.Tau * (image.FromEnd ? -1 : 1);
            var direction = new Vector2(MathF.Sin(angle), MathF.Cos(angle));
            return new Vector2(0.5f)
                + direction * 0.5f / Math.Max(MathF.Abs(direction.X), MathF.Abs(direction.Y));
        }
    }
}
