using System.Collections;
using System.Numerics;

namespace Saltmere.Engine;

/// <summary>
/// Copies an object with all below it. Members that content could have set are carried over, and those that
/// point into the copied tree point into the copy; listeners and running state stay behind.
/// </summary>
internal static class Copying
{
    public static SceneObject Copy(SceneObject original, SceneObject? parent)
    {
        SceneObject copy = null!;
        original.World.Build(() =>
        {
            var pairs = new Dictionary<object, object>();
            var components = new List<(Component Original, Component Copy)>();
            copy = CopyTree(original, parent, pairs, components);
            copy.Name = original.Name + "(Clone)";
            foreach (var (from, to) in components)
                CopyMembers(from, to, pairs);
        });
        return copy;
    }

    private static SceneObject CopyTree(
        SceneObject original,
        SceneObject? parent,
        Dictionary<object, object> pairs,
        List<(Component, Component)> components
    )
    {
        var copy = new SceneObject(original.Name, parent)
        {
            Layer = original.Layer,
            Tag = original.Tag,
        };
        pairs[original] = copy;
        if (!original.IsActive)
            copy.SetActive(false);
        foreach (var component in original.Components)
        {
            // Adding another component may have brought this one along already.
            var made =
                component is Rect && copy.Rect != null ? copy.Rect : copy.Add(component.GetType());
            pairs[component] = made;
            components.Add((component, made));
        }
        if (original.Rect == null)
            copy.LocalPosition = original.LocalPosition;
        copy.LocalRotation = original.LocalRotation;
        copy.LocalScale = original.LocalScale;
        foreach (var child in original.Children)
            CopyTree(child, copy, pairs, components);
        return copy;
    }

    private static void CopyMembers(Component from, Component to, Dictionary<object, object> pairs)
    {
        foreach (var member in Members.Of(from.GetType()).Values)
            if (!member.IsDerived && IsContent(member.Type))
                member.Set(to, Translate(member.Get(from), pairs));
        to.Enabled = from.Enabled;
        to.TakeOver(from);
    }

    private static object? Translate(object? value, Dictionary<object, object> pairs)
    {
        switch (value)
        {
            case SceneObject or Component:
                return pairs.GetValueOrDefault(value, value);
            case Array array:
                var copy = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
                for (var i = 0; i < array.Length; i++)
                    copy.SetValue(Translate(array.GetValue(i), pairs), i);
                return copy;
            case IList list:
                var items = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list)
                    items.Add(Translate(item, pairs));
                return items;
            default:
                return value;
        }
    }

    private static bool IsContent(Type type) =>
        type.IsPrimitive
        || (Nullable.GetUnderlyingType(type) is { } held && IsContent(held))
        || type.IsEnum
        || type == typeof(string)
        || type == typeof(Color)
        || type == typeof(Vector2)
        || type == typeof(Vector3)
        || type == typeof(Vector4)
        || type == typeof(Margins)
        || type == typeof(Keys)
        || type == typeof(Spread)
        || type == typeof(Quaternion)
        || type == typeof(SceneObject)
        || typeof(Component).IsAssignableFrom(type)
        || typeof(Asset).IsAssignableFrom(type)
        || (type.IsArray && IsContent(type.GetElementType()!))
        || (
            type.IsGenericType
            && type.GetGenericTypeDefinition() == typeof(List<>)
            && IsContent(type.GetGenericArguments()[0])
        );
}
