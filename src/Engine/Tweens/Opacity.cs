namespace Saltmere.Engine;

/// <summary>The opacity of whatever can be seen: UI graphics and models.</summary>
public static class Opacity
{
    /// <summary>Null for a component that shows nothing.</summary>
    public static float? Of(Component component) =>
        component switch
        {
            Graphic graphic => graphic.Color.A,
            MeshRenderer model => model.Tint.A,
            _ => null,
        };

    public static void Set(Component component, float alpha)
    {
        if (component is Graphic graphic)
            graphic.Color = graphic.Color.WithAlpha(alpha);
        else if (component is MeshRenderer model)
            model.Tint = model.Tint.WithAlpha(alpha);
    }

    /// <summary>Gives an object and all below it one opacity.</summary>
    public static void SetAll(SceneObject target, float alpha)
    {
        foreach (var component in target.GetAllInChildren<Component>(inactive: true))
            Set(component, alpha);
    }
}
