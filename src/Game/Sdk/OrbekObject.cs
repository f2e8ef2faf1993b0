using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Base of the wrappers around objects of the maker's kit. A wrapper may stand for no object at all.</summary>
public class OrbekObject
{
    public readonly JavaObject? mObject;

    public OrbekObject() { }

    public OrbekObject(JavaObject? javaObject) => mObject = javaObject;

    /// <summary>The object, for operations that can't do without one.</summary>
    /// <exception cref="InvalidOperationException">The wrapper stands for none.</exception>
    protected JavaObject Java =>
        mObject ?? throw new InvalidOperationException($"{GetType().Name} has no Java object");

    public JavaObject? GetObject() => mObject;

    public bool isNull() => mObject == null;

    public static int ObjectToEnum(JavaObject constant) => constant.Call<int>("ordinal");

    /// <summary>The constant of a Java enum by its name.</summary>
    public static JavaObject EnumToObject(string member, string javaClass) =>
        new JavaClass(javaClass).GetStatic<JavaObject>(member);

    public static JavaObject? DicToMap(IReadOnlyDictionary<string, string>? dictionary)
    {
        if (dictionary == null)
            return null;
        var map = new JavaClass("java.util.HashMap").New();
        foreach (var (key, value) in dictionary)
            map.Call("put", key, value);
        return map;
    }

    public static JavaObject? ListToList(IEnumerable<string>? texts) => ToJavaList(texts);

    public static JavaObject? ListToList<T>(IEnumerable<T>? wrappers)
        where T : OrbekObject => ToJavaList(wrappers?.Select(wrapper => wrapper.mObject));

    /// <summary>The elements of a Java list in order, empty places included; none for no list.</summary>
    internal static IEnumerable<JavaObject?> Elements(JavaObject? list)
    {
        var count = list?.Call<int>("size") ?? 0;
        for (var i = 0; i < count; i++)
            yield return list!.Call<JavaObject?>("get", i);
    }

    private static JavaObject? ToJavaList(IEnumerable<object?>? elements)
    {
        if (elements == null)
            return null;
        var list = new JavaClass("java.util.ArrayList").New();
        foreach (var element in elements)
            list.Call("add", element);
        return list;
    }
}
