using System.Numerics;

namespace Saltmere.Engine;

/// <summary>The attributes that every lower-case element has: name, switches and place.</summary>
internal static class Placing
{
    private static readonly Dictionary<string, Func<string, string, Action<SceneObject>>> Setters =
        new()
        {
            ["name"] = (text, _) => at => at.Name = text,
            ["active"] = (text, where) =>
                Make<bool>(text, where, (at, value) => at.SetActive(value)),
            ["tag"] = (text, _) => at => at.Tag = text,
            ["layer"] = (text, where) =>
                Layers.Find(text) is var layer and not Layers.Missing
                    ? at => at.Layer = layer
                    : Make<int>(text, where, (at, value) => at.Layer = value),
            ["at"] = (text, where) => Corner(text, where),
            ["anchor"] = (text, where) => Make<Vector4>(text, where, SetAnchors),
            ["pivot"] = (text, where) =>
                Make<Vector2>(text, where, (at, value) => OnRect(at).Pivot = value),
            ["fill"] = (text, where) =>
                Make<Margins>(
                    text,
                    where,
                    (at, m) => OnRect(at).Fill(m.Left, m.Bottom, m.Right, m.Top)
                ),
            ["size"] = (text, where) => Make<Vector3>(text, where, SetSize),
            ["width"] = (text, where) =>
                Make<float>(text, where, (at, value) => OnRect(at).Width = value),
            ["height"] = (text, where) =>
                Make<float>(text, where, (at, value) => OnRect(at).Height = value),
            ["fit"] = (text, where) =>
                Make<Axes>(text, where, (at, value) => at.GetOrAdd<SizeFitter>().Axes = value),
            ["prefer"] = (text, where) => Make<Vector2>(text, where, SetPreferred),
            ["flex"] = (text, where) => Make<Vector2>(text, where, SetFlexible),
            ["pos"] = (text, where) => Make<Vector3>(text, where, SetPosition),
            ["turn"] = (text, where) => Make<Vector3>(text, where, SetTurn),
            ["scale"] = (text, where) => Make<Vector3>(text, where, SetScale),
        };

    /// <summary>Anchors come before sizes and places, whatever order the text has.</summary>
    private static readonly string[] Order =
    [
        "name",
        "tag",
        "layer",
        "at",
        "anchor",
        "pivot",
        "fill",
        "size",
        "width",
        "height",
        "fit",
        "prefer",
        "flex",
        "pos",
        "turn",
        "scale",
        "active",
    ];

    public static bool IsPlacing(string attribute) => Setters.ContainsKey(attribute);

    public static IEnumerable<Action<SceneObject>> Steps(TemplateNode node)
    {
        foreach (var name in Order)
            if (node[name] is { } text)
                yield return Setters[name](text, node.Where);
    }

    private static Action<SceneObject> Make<T>(
        string text,
        string where,
        Action<SceneObject, T> set
    ) =>
        TextValues.TryParse(typeof(T), text, out var value)
            ? at => set(at, (T)value!)
            : Complain(text, where);

    private static Action<SceneObject> Complain(string text, string where)
    {
        Log.Error($"{where}: can't read \"{text}\"");
        return _ => { };
    }

    private static Action<SceneObject> Corner(string text, string where)
    {
        var x =
            text.Contains("left") ? 0
            : text.Contains("right") ? 1
            : 0.5f;
        var y =
            text.Contains("bottom") ? 0
            : text.Contains("top") ? 1
            : 0.5f;
        var known = text.Replace("left", "")
            .Replace("right", "")
            .Replace("bottom", "")
            .Replace("top", "")
            .Replace("center", "");
        if (known.Trim(' ', '-').Length > 0)
            return Complain(text, where);
        return at => OnRect(at).Pin(new Vector2(x, y));
    }

    private static void SetAnchors(SceneObject at, Vector4 corners)
    {
        var rect = OnRect(at);
        rect.AnchorMin = new Vector2(corners.X, corners.Y);
        rect.AnchorMax = new Vector2(corners.Z, corners.W);
        // Along a stretched edge it is as long as its parent unless the template says more.
        rect.Surplus = new Vector2(
            corners.X == corners.Z ? rect.Surplus.X : 0,
            corners.Y == corners.W ? rect.Surplus.Y : 0
        );
    }

    internal static void SetSize(SceneObject at, Vector3 size) =>
        OnRect(at).Size = new Vector2(size.X, size.Y);

    private static void SetPreferred(SceneObject at, Vector2 size)
    {
        var element = at.GetOrAdd<LayoutElement>();
        element.PreferredWidth = size.X;
        element.PreferredHeight = size.Y;
    }

    private static void SetFlexible(SceneObject at, Vector2 shares)
    {
        var element = at.GetOrAdd<LayoutElement>();
        element.FlexibleWidth = shares.X;
        element.FlexibleHeight = shares.Y;
    }

    internal static void SetPosition(SceneObject at, Vector3 position)
    {
        if (at.Rect == null)
        {
            at.LocalPosition = position;
            return;
        }
        at.Rect.AnchoredPosition = new Vector2(position.X, position.Y);
        at.Rect.Depth = position.Z;
    }

    internal static void SetTurn(SceneObject at, Vector3 turn) =>
        at.LocalEuler =
            at.Rect != null && turn is { Y: 0, Z: 0 } ? new Vector3(0, 0, turn.X) : turn;

    internal static void SetScale(SceneObject at, Vector3 scale) =>
        at.LocalScale =
            scale is { Y: 0, Z: 0 } ? new Vector3(scale.X)
            : scale.Z == 0 ? scale with { Z = 1 }
            : scale;

    private static Rect OnRect(SceneObject at) => at.GetOrAdd<Rect>();
}

/// <summary>Left, bottom, right, top; one number stands for all, two for the sides and for below and above.</summary>
public readonly record struct Margins(float Left, float Bottom, float Right, float Top);
