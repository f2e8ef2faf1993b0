namespace Saltmere.HotFix;

/// <summary>A Lua function in the host's hands; in a method's slot it answers for the method.</summary>
public sealed class LuaFunction : LuaReference, IScriptFunction
{
    private Dictionary<Type, Delegate>? delegates;

    internal LuaFunction(LuaState state, int key, nint address)
        : base(state, key, address) { }

    /// <summary>Calls it and answers its first result.</summary>
    public object? Call(params ReadOnlySpan<object?> arguments)
    {
        var call = new LuaCall(this, arguments.Length);
        foreach (var argument in arguments)
            call = call.With(argument);
        return call.Answer<object?>();
    }

    object? IScriptFunction.Call(params object?[] arguments) => Call(arguments);

    /// <summary>The function as a delegate; the same one each time, so that it can be taken off an event again.</summary>
    public Delegate As(Type type)
    {
        delegates ??= [];
        if (!delegates.TryGetValue(type, out var made))
            delegates[type] = made = Hooks.MakeDelegate(this, type);
        return made;
    }

    public override string ToString() => $"function: 0x{Address:x}";
}
