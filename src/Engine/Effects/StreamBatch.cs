/*
 * Gathers renderers through Add, each with a sort key at the same index of a second array, until
 * Flush turns them into draws. Flush sorts them, lets each write into the frame's shared stream,
 * and closes a draw item where the material or sorting order changes. Afterwards the batch is
 * empty and can gather again.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>Draws the stream renderers that a camera sees, the furthest first, with as few draws as their materials allow.</summary>
internal sealed class StreamBatch
{
    private StreamRenderer[] renderers = new StreamRenderer[64];
    private long[] keys = new long[64];
    private int count;

    public void Add(StreamRenderer renderer, Vector3 eye)
    {
        if (count == renderers.Length)
        {
            Array.Resize(ref renderers, count * 2);
            Array.Resize(ref keys, count * 2);
        }
        renderers[count] = renderer;
        keys[count++] = DrawOrder.Of(renderer, MaterialOf(renderer), eye);
    }

    /// <summary>Adds what has gathered to a pass.</summary>
    public void Flush(Pass pass, FrameData frame)
    {
        if (count == 0)
            return;
        // Moves the renderers along with their keys, so that an index still means the same pair.
        Array.Sort(keys, renderers, 0, count);
        var view = new ViewAxes(pass, frame.ScreenSize);
        var first = frame.Stream.Count;
        for (var i = 0; i < count; i++)
        {
            var material = MaterialOf(renderers[i]);
            renderers[i].Write(frame.Stream, view);
            // Only neighbours join, which keeps the sorted order: materials A, A, B, A make three
            // draws.
            if (i + 1 < count && GoTogether(i, i + 1))
                continue;
            // A run whose renderers wrote nothing adds no draw.
            if (frame.Stream.Count > first)
                pass.Draws.Add(
                    new DrawItem
                    {
                        Material = material,
                        First = first,
                        Count = frame.Stream.Count - first,
                        World = Matrix4x4.Identity,
                        Tint = Color.White,
                        SortKey = keys[i],
                    }
                );
            first = frame.Stream.Count;
        }
        // Otherwise the array would keep renderers alive that are long gone.
        Array.Clear(renderers, 0, count);
        count = 0;
    }

    private static Material MaterialOf(StreamRenderer renderer) =>
        renderer.Material ?? EffectShapes.Material;

    private bool GoTogether(int a, int b) =>
        MaterialOf(renderers[a]) == MaterialOf(renderers[b])
        && renderers[a].SortingOrder == renderers[b].SortingOrder;
}
