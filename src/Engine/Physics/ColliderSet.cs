/*
 * Answers rays in two passes: Crossing yields the colliders whose layer and box fit, then Cast or
 * CastAll asks the Meets of each for the hit itself. Add, Remove and NoteChange only mark the
 * arrays as stale; the next cast rebuilds them in Refresh, which settles each collider before it
 * reads its box. One index stands for the same collider in the list, in the layers and in its lane
 * of the boxes, so the set must not change while a crossing walks it.
 */
using System.Numerics;
using System.Runtime.Intrinsics;

namespace Saltmere.Engine;

/// <summary>
/// All active colliders. Their boxes lie side by side in groups of eight, which a ray tests at once; only the
/// shapes whose box it crosses are looked at.
/// </summary>
internal sealed class ColliderSet
{
    private const int Group = 8;

    /// <summary>Six numbers for each box: its lower corner, then its upper one.</summary>
    private const int Stride = Group * 6;

    private readonly List<Collider> colliders = [];
    private float[] boxes = [];
    private uint[] layers = [];
    private bool isStale;

    public void Add(Collider collider)
    {
        colliders.Add(collider);
        collider.Object.HasCollider = true;
        isStale = true;
    }

    public void Remove(Collider collider)
    {
        colliders.Remove(collider);
        isStale = true;
    }

    public void NoteChange() => isStale = true;

    public bool Cast(in Ray ray, float length, uint mask, out RayHit hit)
    {
        Collider? nearest = null;
        var distance = length;
        var crossing = new Crossing(this, ray, mask);
        // A hit shortens the distance, so later groups are tested against a shorter ray. Colliders
        // already found in this group are turned away by their own Meets if they lie farther.
        while (crossing.Next(distance) is { } collider)
            if (collider.Meets(ray, ref distance))
                nearest = collider;
        hit = nearest == null ? default : new(nearest, nearest.PointAt(ray, distance), distance);
        return nearest != null;
    }

    public void CastAll(in Ray ray, float length, uint mask, List<RayHit> hits)
    {
        var crossing = new Crossing(this, ray, mask);
        while (crossing.Next(length) is { } collider)
        {
            // Each collider starts from the full length again, so a near hit hides none behind it.
            // Hits come in the set's order, not by distance.
            var distance = length;
            if (collider.Meets(ray, ref distance))
                hits.Add(new RayHit(collider, collider.PointAt(ray, distance), distance));
        }
    }

    private void Refresh()
    {
        isStale = false;
        // Rounded up: 17 colliders need 3 groups. New arrays have room for twice that, so that a
        // few more colliders need no others.
        var groups = (colliders.Count + Group - 1) / Group;
        if (layers.Length < groups * Group)
        {
            boxes = new float[groups * Stride * 2];
            layers = new uint[groups * Group * 2];
        }
        // Lanes past the last collider must hold layer 0, for that alone makes Test drop them;
        // their boxes may keep old numbers.
        Array.Clear(layers);
        for (var i = 0; i < colliders.Count; i++)
        {
            var collider = colliders[i];
            collider.Settle();
            var bounds = collider.Bounds;
            // Collider 10 has lane 2 of group 1: its numbers begin at 48 + 2 = 50 and follow eight
            // apart, at 58, 66 and so on.
            var box = boxes.AsSpan(i / Group * Stride + i % Group);
            for (var axis = 0; axis < 3; axis++)
            {
                box[axis * Group] = bounds.Min[axis];
                box[(axis + 3) * Group] = bounds.Max[axis];
            }
            layers[i] = 1u << collider.Object.Layer;
        }
    }

    /// <summary>Walks the colliders whose boxes a ray crosses.</summary>
    private ref struct Crossing
    {
        private readonly ColliderSet set;
        private readonly Vector3 origin;
        private readonly Vector3 pace;
        private readonly uint mask;
        private int next;
        private uint found;

        public Crossing(ColliderSet set, in Ray ray, uint mask)
        {
            if (set.isStale)
                set.Refresh();
            this.set = set;
            this.mask = mask;
            origin = ray.Origin;
            pace = Slabs.Pace(ray.Direction);
        }

        public Collider? Next(float length)
        {
            while (found == 0)
            {
                if (next >= set.colliders.Count)
                    return null;
                found = Test(length);
                next += Group;
            }
            var place = BitOperations.TrailingZeroCount(found);
            // Clears the lowest bit that is set, so the next call goes on with the rest of this
            // group.
            found &= found - 1;
            // The walk has already moved on by a group: with next at 16 and bit 2 found, this is
            // collider 16 - 8 + 2 = 10.
            return set.colliders[next - Group + place];
        }

        private readonly uint Test(float length)
        {
            var layer = Vector256.Create(set.layers.AsSpan(next, Group)) & Vector256.Create(mask);
            var allowed = ~Vector256.Equals(layer, Vector256<uint>.Zero);
            if (allowed == Vector256<uint>.Zero)
                return 0;
            var box = set.boxes.AsSpan(next / Group * Stride, Stride);
            // Beginning at 0 drops boxes behind the ray but keeps those it begins inside of, where
            // a shape may still lie ahead.
            var enter = Vector256<float>.Zero;
            var leave = Vector256.Create(length);
            for (var axis = 0; axis < 3; axis++)
            {
                var from = Vector256.Create(origin[axis]);
                var by = Vector256.Create(pace[axis]);
                var a = (Vector256.Create(box[(axis * Group)..]) - from) * by;
                var b = (Vector256.Create(box[((axis + 3) * Group)..]) - from) * by;
                enter = Vector256.MaxNative(enter, Vector256.MinNative(a, b));
                leave = Vector256.MinNative(leave, Vector256.MaxNative(a, b));
            }
            return (
                Vector256.LessThanOrEqual(enter, leave).AsUInt32() & allowed
            ).ExtractMostSignificantBits();
        }
    }
}
