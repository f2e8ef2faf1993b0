/*
 * Turns the value of a clip's track into a change on a scene object. The static constructor fills
 * a table of named setters; Find looks a name up, and Apply hands the object and a Vector4 to that
 * channel's setter. Setters for a single number or a switch read it from X.
 */
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>A property that clips can move, under the name that templates use for it.</summary>
public sealed class ClipChannel(string name, Action<SceneObject, Vector4> apply)
{
    private static readonly Dictionary<string, ClipChannel> Known = [];

    static ClipChannel()
    {
        Add("pos", static (at, value) => Placing.SetPosition(at, value.AsVector3()));
        Add("turn", static (at, value) => Placing.SetTurn(at, value.AsVector3()));
        Add("scale", static (at, value) => Placing.SetScale(at, value.AsVector3()));
        Add("size", static (at, value) => Placing.SetSize(at, value.AsVector3()));
        // Eased values pass through fractions, so the object is on only from 1 upwards: 0.99 still
        // turns it off.
        Add("active", static (at, value) => at.SetActive(value.X >= 1));
        Add("touches", static (at, value) => at.GetOrAdd<Group>().BlocksTouches = value.X >= 1);
        Add("alpha", SetAlpha);
        Add("color", SetColor);
        Add("amount", SetAmount);
    }

    public string Name => name;

    public static ClipChannel? Find(string name) => Known.GetValueOrDefault(name);

    /// <summary>
    /// A name that is known already gets the new setter; channels handed out before keep theirs.
    /// </summary>
    public static void Add(string name, Action<SceneObject, Vector4> apply) =>
        Known[name] = new ClipChannel(name, apply);

    internal void Apply(SceneObject at, Vector4 value) => apply(at, value);

    /// <summary>A UI object fades with all below it.</summary>
    private static void SetAlpha(SceneObject at, Vector4 value)
    {
        if (at.Rect != null)
            at.GetOrAdd<Group>().Alpha = value.X;
        else
            foreach (var component in at.Components)
                Opacity.Set(component, value.X);
    }

    /// <summary>
    /// A Graphic goes before a MeshRenderer; an object with neither stays as it is.
    /// </summary>
    private static void SetColor(SceneObject at, Vector4 value)
    {
        if (at.Get<Graphic>() is { } graphic)
            graphic.Color = (Color)value;
        else if (at.Get<MeshRenderer>() is { } model)
            model.Tint = (Color)value;
    }

    private static void SetAmount(SceneObject at, Vector4 value)
    {
        if (at.Get<Image>() is { } image)
            image.Amount = value.X;
    }
}
