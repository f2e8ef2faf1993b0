/*
 * Stores an object's position, turn and scale against its parent and derives the world values from
 * them through the parents. Setters for world values convert to local ones, and a local value that
 * really changes ends in NoteMoved, which leaves the object and all below it stale. ToWorld
 * rebuilds its cached matrix only when it is read while stale. With a Rect, the rectangle comes in
 * between: it is resolved before the local position or the matrix is read, and LocalPosition hands
 * new values to it.
 */
using System.Numerics;

namespace Saltmere.Engine;

public sealed partial class SceneObject
{
    private Vector3 localPosition;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 toWorld;
    /// <summary>
    /// Guards toWorld only; Rotation and WorldScale walk up the parents at each read. It starts
    /// true so that the first read builds the matrix.
    /// </summary>
    private bool isPlaceStale = true;

    /// <summary>Its rectangle, when it belongs to the UI; the rectangle then sets the local position.</summary>
    public Rect? Rect { get; private set; }

    /// <summary>Rises whenever its place in the world may have changed.</summary>
    public int PlaceVersion { get; private set; }

    public Vector3 LocalPosition
    {
        get
        {
            Rect?.Resolve();
            return localPosition;
        }
        set
        {
            if (Rect != null)
                Rect.PlaceAt(value);
            else
                SetLocalPosition(value);
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (localRotation == value)
                return;
            localRotation = value;
            NoteMoved();
        }
    }

    /// <summary>Turns in degrees about x, y and z, applied in the order z, x, y.</summary>
    public Vector3 LocalEuler
    {
        get => Angles.FromRotation(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
                return;
            localScale = value;
            NoteMoved();
        }
    }

    public Matrix4x4 ToWorld
    {
        get
        {
            // Must come before the stale check, because resolving may set the local position and
            // so make the matrix stale.
            Rect?.Resolve();
            if (isPlaceStale)
            {
                isPlaceStale = false;
                // Points are row vectors, so the object's own matrix stands left of the parent's:
                // its own scale, turn and shift act first, then the parent's.
                toWorld = LocalMatrix;
                if (parent != null)
                    toWorld *= parent.ToWorld;
            }
            return toWorld;
        }
    }

    /// <summary>
    /// A matrix that can't be inverted, as with a scale of 0 on one axis, gives the zero matrix,
    /// which sends every point to the origin.
    /// </summary>
    public Matrix4x4 ToLocal => Matrix4x4.Invert(ToWorld, out var inverse) ? inverse : default;

    /// <summary>
    /// Below a parent at (10, 0, 0) with scale 2 and no turn, setting (14, 0, 0) stores the local
    /// position (2, 0, 0).
    /// </summary>
    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = parent == null ? value : Vector3.Transform(value, parent.ToLocal);
    }

    /// <summary>
    /// The right factor of a quaternion product acts first, so the local turn comes before the
    /// parent's. The setter takes the parent's turn off again from the left and normalizes against
    /// rounding.
    /// </summary>
    public Quaternion Rotation
    {
        get => parent == null ? localRotation : parent.Rotation * localRotation;
        set =>
            LocalRotation =
                parent == null
                    ? value
                    : Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value);
    }

    public Vector3 Euler
    {
        get => Angles.FromRotation(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    /// <summary>The scale against the world, as far as turned and stretched parents allow one.</summary>
    public Vector3 WorldScale
    {
        // Multiplies axis by axis and leaves turns out: (3, 1, 1) below (2, 1, 1) gives (6, 1, 1),
        // however the child is turned.
        get => parent == null ? localScale : parent.WorldScale * localScale;
        set => LocalScale = parent == null ? value : Angles.Divide(value, parent.WorldScale);
    }

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Angles.Facing(value, Vector3.UnitY);
    }

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>
    /// Scaling the rows of the turn equals a scale matrix times the turn. It reads the position
    /// field directly, so the Rect must have been resolved before, as ToWorld does.
    /// </summary>
    private Matrix4x4 LocalMatrix
    {
        get
        {
            var matrix = Matrix4x4.CreateFromQuaternion(localRotation);
            matrix.M11 *= localScale.X;
            matrix.M12 *= localScale.X;
            matrix.M13 *= localScale.X;
            matrix.M21 *= localScale.Y;
            matrix.M22 *= localScale.Y;
            matrix.M23 *= localScale.Y;
            matrix.M31 *= localScale.Z;
            matrix.M32 *= localScale.Z;
            matrix.M33 *= localScale.Z;
            matrix.Translation = localPosition;
            return matrix;
        }
    }

    public void PlaceAt(Vector3 position, Quaternion rotation)
    {
        Rotation = rotation;
        Position = position;
    }

    /// <summary>
    /// A local step is turned but not scaled: with a quarter turn about y, (0, 0, 2) moves it 2
    /// world units along x, even at scale 3.
    /// </summary>
    public void Translate(Vector3 by, bool local = true) =>
        Position += local ? Vector3.Transform(by, Rotation) : by;

    public void LookAt(Vector3 target)
    {
        var direction = target - Position;
        // A target within about a millionth of a unit gives no usable direction, so the turn stays
        // as it is.
        if (direction.LengthSquared() > 1e-12f)
            Forward = direction;
    }

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, ToWorld);

    public Vector3 PointToLocal(Vector3 world) => Vector3.Transform(world, ToLocal);

    /// <summary>
    /// Writes the field without asking the Rect, unlike the LocalPosition setter.
    /// </summary>
    internal void SetLocalPosition(Vector3 value)
    {
        if (localPosition == value)
            return;
        localPosition = value;
        NoteMoved();
    }

    /// <summary>
    /// Moves without a read of ToWorld between them count once: three in a row raise PlaceVersion
    /// by 1. Whoever watches the version must therefore read ToWorld to have the next move counted.
    /// </summary>
    internal void NoteMoved()
    {
        // A stale object has only stale ones below: reading a place refreshes all above it.
        if (isPlaceStale)
            return;
        isPlaceStale = true;
        PlaceVersion++;
        if (HasCollider)
            World.Colliders.NoteChange();
        foreach (var child in children)
            child.NoteMoved();
    }
}
