using System.Reflection;

namespace Saltmere.HotFix;

using static Native;

/// <summary>One method as scripts call it, with its optional and gathered arguments.</summary>
internal sealed class Overload
{
    private readonly MethodBase method;
    private readonly bool asItIs;
    private readonly ParameterInfo[] parameters;
    private readonly Fitting?[] fittings;
    private readonly Type? gathered;
    private readonly Fitting? gatheredFitting;
    private readonly int needed;
    private HostCall? call;

    public Overload(MethodBase method, bool asItIs)
    {
        this.method = method;
        this.asItIs = asItIs;
        parameters = method.GetParameters();
        // What only comes back takes any argument.
        fittings = Array.ConvertAll(
            parameters,
            each => each.IsOut ? null : new Fitting(each.ParameterType)
        );
        From = method.IsStatic ? 1 : 2;
        if (parameters is [.., var last] && last.IsDefined(typeof(ParamArrayAttribute), false))
        {
            gathered = last.ParameterType.GetElementType()!;
            gatheredFitting = new Fitting(gathered);
        }
        needed =
            parameters.Count(each => !each.IsOptional && !each.IsOut) - (gathered == null ? 0 : 1);
    }

    /// <summary>The place of the first argument: the instance, or the class of a constructor, comes before it.</summary>
    public int From { get; }

    /// <summary>Whether it is called with all its arguments and nothing else.</summary>
    public bool IsExact => gathered == null && !parameters.Any(each => each.IsOptional);

    /// <summary>How many arguments a call has, with the instance or class; null when it answers more than one result.</summary>
    public int? Arguments =>
        parameters.Any(each => each.ParameterType.IsByRef) ? null : parameters.Length + From - 1;

    /// <summary>Compiled at its first call.</summary>
    public HostCall Call =>
        call ??= CallCompiler.Call(method, method.IsConstructor ? 2 : 1, asItIs);

    public int Given(nint l) => lua_gettop(l) - From + 1;

    /// <summary>How far the arguments on the stack are from what it takes; the highest number when it can't take them.</summary>
    public int Misfit(LuaState state, nint l)
    {
        var given = Given(l);
        if (given < needed || given > parameters.Length && gathered == null)
            return int.MaxValue;
        var total = Math.Abs(parameters.Length - given);
        for (var i = 0; i < given; i++)
        {
            var misfit =
                gathered != null && i >= parameters.Length - 1
                    ? GatheredMisfit(state, l, From + i, given == parameters.Length)
                    : fittings[i]?.Of(state, l, From + i) ?? 0;
            if (misfit < 0)
                return int.MaxValue;
            total += misfit;
        }
        return total;
    }

    /// <summary>Puts the arguments that the script left out on the stack, and gathers the last ones into their array.</summary>
    public void Complete(LuaState state, nint l)
    {
        lua_checkstack(l, parameters.Length + 8);
        var given = Given(l);
        if (
            gathered != null
            && !(given == parameters.Length && IsWhole(state, l, From + given - 1))
        )
        {
            var first = parameters.Length - 1;
            var items = Array.CreateInstance(gathered, Math.Max(0, given - first));
            for (var i = 0; i < items.Length; i++)
                if (Values.Read<object>(state, l, From + first + i) is { } item)
                    items.SetValue(Conversion.To(gathered, item), i);
            if (given > first)
                lua_settop(l, From + first - 1);
            FillUp(state, l, first);
            state.Objects.Push(l, items);
            return;
        }
        FillUp(state, l, parameters.Length);
    }

    private void FillUp(LuaState state, nint l, int count)
    {
        for (var i = Given(l); i < count; i++)
        {
            var type = parameters[i].ParameterType;
            var value = parameters[i].HasDefaultValue ? parameters[i].DefaultValue : null;
            if (value == null && type.IsValueType && Nullable.GetUnderlyingType(type) == null)
                value = Activator.CreateInstance(type);
            Values.Push(state, l, value);
        }
    }

    private int GatheredMisfit(LuaState state, nint l, int place, bool isLast)
    {
        var misfit = gatheredFitting!.Of(state, l, place);
        return misfit < 0 && isLast && IsWhole(state, l, place) ? 0 : misfit;
    }

    /// <summary>Whether the script hands over the array itself.</summary>
    private bool IsWhole(LuaState state, nint l, int place) =>
        lua_type(l, place) switch
        {
            LuaType.Object => parameters[^1]
                .ParameterType.IsInstanceOfType(state.Objects.At(l, place)),
            LuaType.Table => gathered != typeof(object),
            _ => false,
        };
}
