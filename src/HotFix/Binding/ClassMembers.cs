using System.Reflection;

namespace Saltmere.HotFix;

using static Native;

/// <summary>What a script finds behind a name: the numbers are the bridge's.</summary>
internal enum MemberKind
{
    None = 0,
    Method = 1,
    Value = 2,
    Accessor = 3,
}

/// <summary>What a script gets for a name, and how to call it.</summary>
internal readonly record struct Member(MemberKind Kind, HostCall? Call = null, object? Value = null)
{
    /// <summary>The one number of arguments that a method takes when it answers at most one result.</summary>
    public int? Arguments { get; init; }
}

/// <summary>The members of a class as scripts see them: those of its objects, or the static ones.</summary>
internal sealed class ClassMembers(ScriptClasses classes, Type type, bool isStatic)
{
    private const string GetItem = "[get]";
    private const string SetItem = "[set]";

    private readonly BindingFlags flags =
        BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.DeclaredOnly
        | (isStatic ? BindingFlags.Static : BindingFlags.Instance);

    public string Name => type.Name;

    /// <summary>The member that runs when a script calls the thing itself.</summary>
    public string? Callee =>
        isStatic ? ConstructorInfo.ConstructorName
        : typeof(Delegate).IsAssignableFrom(type) ? nameof(Action.Invoke)
        : null;

    /// <summary>Whether a text can be a key of its indexer.</summary>
    public bool TakesNames { get; } =
        !isStatic
        && type.GetInterfaces()
            .Append(type)
            .SelectMany(each => each.GetProperties())
            .Any(each =>
                each.GetIndexParameters() is [var key, ..] && key.ParameterType == typeof(string)
            );

    public Member Find(string name, bool toWrite)
    {
        if (name is GetItem or SetItem)
            return isStatic ? default : FindItem(name == SetItem);
        if (isStatic && name == ConstructorInfo.ConstructorName)
            return Constructors();
        var found = FindNamed(name, toWrite);
        return found.Kind == MemberKind.None && InOtherCase(name) is { } other
            ? FindNamed(other, toWrite)
            : found;
    }

    private Member FindNamed(string name, bool toWrite)
    {
        var overloads = new List<MethodInfo>();
        foreach (var at in Ancestry())
        {
            if (!IsOpen(at))
                continue;
            foreach (var member in at.GetMember(name, flags))
                if (member is MethodInfo method && IsVisible(method))
                    MethodGroup.Add(overloads, method);
                else if (
                    overloads.Count == 0
                    && IsVisible(member)
                    && From(member, toWrite) is { Kind: not MemberKind.None } found
                )
                    return found;
        }
        if (overloads.Count == 0 && !isStatic)
            return FindStatic(name, toWrite);
        if (overloads.Count == 0 || toWrite)
            return default;
        return MethodGroup.Make($"{type.Name}.{name}", overloads);
    }

    /// <summary>
    /// The name of the member that differs from a name in case only. Where a member has that very name, or a text
    /// can be a key, nothing else is meant.
    /// </summary>
    private string? InOtherCase(string name)
    {
        if (TakesNames)
            return null;
        var members = Ancestry()
            .Where(IsOpen)
            .SelectMany(at =>
                at.GetMember(name, flags | BindingFlags.Static | BindingFlags.IgnoreCase)
            )
            .Where(IsVisible)
            .ToArray();
        return Array.Exists(members, member => member.Name == name)
            ? null
            : members.OrderByDescending(IsPublic).FirstOrDefault()?.Name;
    }

    /// <summary>
    /// Whether a member needs its object is the game's own affair: scripts that hold one reach the static members of its class
    /// through it too.
    /// </summary>
    private Member FindStatic(string name, bool toWrite)
    {
        var found = new ClassMembers(classes, type, true).FindNamed(name, toWrite);
        if (found is not { Kind: MemberKind.Method, Call: { } call })
            return TakesNames ? default : found;
        return new Member(
            MemberKind.Method,
            (state, l) =>
            {
                if (
                    lua_type(l, 1) == LuaType.Object
                    && type.IsInstanceOfType(state.Objects.At(l, 1))
                )
                {
                    lua_rotate(l, 1, -1);
                    lua_settop(l, -2);
                }
                return call(state, l);
            }
        );
    }

    /// <summary>The class and its bases, then its interfaces, whose members it may implement under their names only.</summary>
    private IEnumerable<Type> Ancestry()
    {
        for (var at = type; at != null; at = at.BaseType)
            yield return at;
        if (!isStatic)
            foreach (var implemented in type.GetInterfaces())
                yield return implemented;
    }

    private bool IsOpen(Type at) =>
        classes.IsOpen(at) || at == type && typeof(Delegate).IsAssignableFrom(type);

    private bool IsVisible(MemberInfo member) =>
        classes.IsOwn(member.DeclaringType!) || IsPublic(member);

    private static bool IsPublic(MemberInfo member) =>
        member switch
        {
            FieldInfo field => field.IsPublic,
            MethodBase method => method.IsPublic,
            PropertyInfo property => property.GetAccessors().Length > 0,
            _ => true,
        };

    private Member From(MemberInfo member, bool toWrite)
    {
        switch (member)
        {
            case Type nested:
                return toWrite ? default : new(MemberKind.Value, null, nested);
            case FieldInfo { IsLiteral: true } constant:
                return toWrite
                    ? default
                    : new(MemberKind.Value, null, constant.GetRawConstantValue());
            case FieldInfo field when !toWrite:
                return new(MemberKind.Accessor, CallCompiler.Read(field));
            case FieldInfo { IsInitOnly: false } field:
                return new(MemberKind.Accessor, CallCompiler.Write(field));
            case PropertyInfo property:
                var accessor = toWrite ? property.GetSetMethod(true) : property.GetGetMethod(true);
                if (
                    accessor == null
                    || property.GetIndexParameters().Length > 0
                    || !IsVisible(accessor)
                    || !MethodGroup.CanCall(accessor)
                )
                    return default;
                return new(
                    MemberKind.Accessor,
                    CallCompiler.Call(accessor, isStatic && toWrite ? 2 : 1)
                );
            default:
                return default;
        }
    }

    private Member FindItem(bool toWrite)
    {
        if (type.IsArray)
            return Find(toWrite ? "Set" : "Get", false);
        if (!toWrite && Lookup.For(type) is { } lookup)
            return MethodGroup.Make($"{type.Name}[]", [lookup]);
        return Find(toWrite ? "set_Item" : "get_Item", false);
    }

    private Member Constructors()
    {
        // That of a delegate takes a place in memory.
        var made =
            classes.IsOpen(type) && !typeof(Delegate).IsAssignableFrom(type)
                ? type.GetConstructors(
                        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance
                    )
                    .Where(each => IsVisible(each) && MethodGroup.CanCall(each))
                : [];
        var isPlain = type is { IsValueType: true, ContainsGenericParameters: false };
        return MethodGroup.Make($"new {type.Name}", [.. made], isPlain ? type : null);
    }
}
