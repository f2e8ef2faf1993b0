using System.Collections;

namespace Saltmere.Engine;

/// <summary>A member that refers to objects of the template by path, tied once all of them are made.</summary>
internal sealed class Link(
    Func<SceneObject, Component> target,
    Member member,
    string paths,
    string where
)
{
    /// <summary>File and line.</summary>
    public string Where => where;

    public string Name => member.Name;

    public string[] Paths => IsSingle(member.Type) ? [paths] : Split();

    /// <summary>What stands at each path.</summary>
    public Type Element =>
        IsSingle(member.Type)
            ? member.Type
            : member.Type.GetElementType() ?? member.Type.GetGenericArguments()[0];

    public static bool IsFor(Type type) =>
        IsSingle(type)
        || (type.IsArray && IsSingle(type.GetElementType()!))
        || (
            type.IsGenericType
            && type.GetGenericTypeDefinition() == typeof(List<>)
            && IsSingle(type.GetGenericArguments()[0])
        );

    public void Tie(SceneObject at, SceneObject root)
    {
        if (IsSingle(member.Type))
        {
            member.Set(target(at), Find(root, paths, member.Type));
            return;
        }
        var element = Element;
        var names = Split();
        var items = Array.CreateInstance(element, names.Length);
        for (var i = 0; i < names.Length; i++)
            items.SetValue(Find(root, names[i], element), i);
        if (member.Type.IsArray)
        {
            member.Set(target(at), items);
            return;
        }
        var list = (IList)Activator.CreateInstance(member.Type)!;
        foreach (var item in items)
            list.Add(item);
        member.Set(target(at), list);
    }

    private string[] Split() =>
        paths.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    public static bool IsSingle(Type type) =>
        type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type);

    private object? Find(SceneObject root, string path, Type type)
    {
        var found = root.Find(path);
        object? wanted = type == typeof(SceneObject) ? found : found?.Get(type);
        if (wanted == null)
            Log.Error($"{where}: {member.Name} asks for {type.Name} at {path}, which isn't there");
        return wanted;
    }
}
