using System.Reflection;

namespace Saltmere.HotFix;

/// <summary>The place where a script's function stands in for a method. The build makes one for each method.</summary>
internal readonly record struct Slot(FieldInfo Field)
{
    private const string Holder = "<hot>";

    /// <param name="name">The method's name; "NAME#1" is its second form in the order of the source, ".ctor" the constructor.</param>
    public static Slot? Find(Type type, string name)
    {
        if (type.IsGenericType)
            type = type.GetGenericTypeDefinition();
        var field = type.GetNestedType(Holder, BindingFlags.NonPublic)?.GetField(name);
        return field == null ? null : new Slot(field);
    }

    public bool IsFilled => Field.GetValue(null) != null;

    public void Set(LuaFunction? patch)
    {
        if (patch != null)
            Hooks.BindThread();
        Field.SetValue(null, patch);
    }

    /// <summary>Empties it, unless another state has filled it since.</summary>
    public void Clear(LuaState owner)
    {
        if (Field.GetValue(null) is LuaFunction patch && patch.State == owner)
            Field.SetValue(null, null);
    }
}
