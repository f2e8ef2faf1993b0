using System.Numerics;

namespace Saltmere.Game.Battle.Screen;

/// <summary>The part of the sea that a picture is to show, measured as the view has it: to the right and ahead.</summary>
/// <param name="turn">How the view is turned.</param>
/// <param name="most">World units to the sides and ahead that can be seen around a place.</param>
internal sealed class SeaPicture(Quaternion turn, Vector2 most)
{
    public Vector3 Low { get; private set; } = new(float.MaxValue);

    public Vector3 High { get; private set; } = new(float.MinValue);

    public Vector3 Middle => (Low + High) / 2;

    /// <summary>To the sides and ahead.</summary>
    public Vector2 Size => new(High.X - Low.X, High.Z - Low.Z);

    /// <summary>A place of the world as the view has it.</summary>
    public Vector3 ToView(Vector3 place) => Vector3.Transform(place, Quaternion.Conjugate(turn));

    public void Add(Vector3 place)
    {
        var seen = ToView(place);
        (Low, High) = (Vector3.Min(Low, seen), Vector3.Max(High, seen));
    }

    /// <summary>Adds all of these places, or none where the picture would become too large.</summary>
    public void AddIfItFits(params ReadOnlySpan<Vector3> places)
    {
        var before = (Low, High);
        foreach (var place in places)
            Add(place);
        if (Size.X > 2 * most.X || Size.Y > 2 * most.Y)
            (Low, High) = before;
    }
}
