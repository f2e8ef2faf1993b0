using System.Globalization;
using System.Numerics;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Models;

/// <summary>
/// The attributes of one solid, with defaults; what can't be read or isn't asked for is a complaint. It also says how
/// finely to make it.
/// </summary>
/// <param name="error">How far surfaces may be off, in metres, where it stands small on the screen: half a pixel there.</param>
public sealed class SolidReader(TemplateNode node, Making making, float error = 0)
{
    /// <summary>What fills less of a pixel isn't missed; light is seen longer.</summary>
    private const float SmallestShare = 0.6f,
        SmallestLight = 0.35f;

    private readonly HashSet<string> asked = ["name"];

    public float Error => error;

    public string? Text(string name)
    {
        asked.Add(name);
        return node[name];
    }

    public float Number(string name, float usual) =>
        Numbers(name, 1) is [var value] ? value : usual;

    public bool Flag(string name, bool usual = false) =>
        Text(name) is { } text ? text is "yes" or "true" : usual;

    public Vector2 Pair(string name, Vector2 usual) =>
        Numbers(name, 2) switch
        {
            [var both] => new Vector2(both),
            [var x, var y] => new Vector2(x, y),
            _ => usual,
        };

    public Vector3 Vector(string name, Vector3 usual) =>
        Numbers(name, 3) switch
        {
            [var all] => new Vector3(all),
            [var x, var y, var z] => new Vector3(x, y, z),
            _ => usual,
        };

    /// <summary>How many sides something round needs, of so many that it has from near.</summary>
    public int Sides(int usual, float radius, int fewest = 5)
    {
        if (error <= 0 || usual <= fewest)
            return usual;
        var half = MathF.Acos(Math.Clamp(1 - error / MathF.Max(radius, 1e-3f), 0, 1));
        return Math.Clamp((int)MathF.Ceiling(MathF.PI / MathF.Max(half, 0.01f)), fewest, usual);
    }

    /// <summary>Whether something of this length and width can be made out at all.</summary>
    public bool IsSeen(float length, float width, bool shines = false)
    {
        var smallest = error * 2 * (shines ? SmallestLight : SmallestShare);
        return length * width >= smallest * smallest;
    }

    /// <summary>Points such as "0,0 10,0 10,5".</summary>
    public Vector2[] Points(string name)
    {
        var points = (Text(name) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return
        [
            .. points.Select(point =>
                Parse(point, 2, name) is [var x, var y] ? new Vector2(x, y) : default
            ),
        ];
    }

    public Color Color(string name, Color usual)
    {
        if (Text(name) is not { } text)
            return usual;
        if (Engine.Color.TryParse(text, out var color))
            return color;
        Complain($"{name} can't be \"{text}\"");
        return usual;
    }

    /// <summary>Complains of attributes that nothing has asked for.</summary>
    public void Finish()
    {
        foreach (var name in node.Attributes.Keys)
            if (!asked.Contains(name))
                Complain($"{node.Tag} has no attribute {name}");
    }

    /// <summary>Once is enough: the finest one has said it already.</summary>
    private void Complain(string what)
    {
        if (error <= 0)
            making.Complain(node.Where, what);
    }

    private float[] Numbers(string name, int most) =>
        Text(name) is { } text ? Parse(text, most, name) : [];

    private float[] Parse(string text, int most, string name)
    {
        var parts = text.Split(',');
        var numbers = new float[parts.Length];
        var isRight = parts.Length == 1 || parts.Length == most;
        for (var i = 0; i < parts.Length; i++)
            isRight &= float.TryParse(
                parts[i],
                NumberStyles.Float,
                CultureInfo.InvariantCulture,
                out numbers[i]
            );
        if (isRight)
            return numbers;
        Complain($"{name} can't be \"{text}\"");
        return [];
    }
}
