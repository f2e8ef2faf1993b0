using System.Reflection;

namespace Saltmere.HotFix;

using static Native;

/// <summary>The overloads behind one name: the call goes to the one that the script's arguments fit best.</summary>
internal sealed class MethodGroup
{
    private readonly string name;
    private readonly Overload[] overloads;
    private readonly Type? plainStruct;

    private MethodGroup(string name, Overload[] overloads, Type? plainStruct)
    {
        this.name = name;
        this.overloads = overloads;
        this.plainStruct = plainStruct;
    }

    /// <param name="plainStruct">A struct that can also be made without a constructor.</param>
    /// <param name="asItIs">Calls these very methods and not the overrides of the instance's class.</param>
    public static Member Make(
        string name,
        IEnumerable<MethodBase> methods,
        Type? plainStruct = null,
        bool asItIs = false
    )
    {
        var overloads = methods.Select(method => new Overload(method, asItIs)).ToArray();
        var group = new MethodGroup(name, overloads, plainStruct);
        if (plainStruct != null || !overloads.All(each => each.IsExact))
            return new Member(MemberKind.Method, group.CallBest);
        var counts = overloads.Select(each => each.Arguments).Distinct().ToArray();
        return new Member(
            MemberKind.Method,
            overloads.Length == 1 ? group.CallOnly : group.CallBest
        )
        {
            Arguments = counts is [var same] ? same : null,
        };
    }

    /// <summary>Adds a method that scripts can call, unless one with the same parameters is there: an override comes first.</summary>
    public static void Add(List<MethodInfo> overloads, MethodInfo method)
    {
        if (!CanCall(method))
            return;
        var parameters = method.GetParameters().Select(each => each.ParameterType);
        if (
            !overloads.Any(known =>
                known.GetParameters().Select(each => each.ParameterType).SequenceEqual(parameters)
            )
        )
            overloads.Add(method);
    }

    public static bool CanCall(MethodBase method) =>
        !method.ContainsGenericParameters
        && (method is not MethodInfo { ReturnType: { IsByRefLike: true } or { IsPointer: true } })
        && method.GetParameters().All(each => Fits(each.ParameterType));

    private static bool Fits(Type type)
    {
        type = type.IsByRef ? type.GetElementType()! : type;
        return !type.IsByRefLike && !type.IsPointer && !type.IsFunctionPointer;
    }

    private int CallOnly(LuaState state, nint l) => Call(overloads[0], state, l);

    private int CallBest(LuaState state, nint l)
    {
        Overload? best = null;
        var least = int.MaxValue;
        foreach (var overload in overloads)
        {
            var misfit = overload.Misfit(state, l);
            if (misfit >= least)
                continue;
            least = misfit;
            best = overload;
            if (misfit == 0)
                break;
        }
        if (best != null)
        {
            best.Complete(state, l);
            return Call(best, state, l);
        }
        if (plainStruct != null && lua_gettop(l) == 1)
        {
            state.Objects.Push(l, Activator.CreateInstance(plainStruct)!);
            return 1;
        }
        throw new LuaException(
            overloads.Length == 0
                ? $"{name}: not open to scripts"
                : $"{name}: no form of it takes these {overloads[0].Given(l)} arguments"
        );
    }

    private int Call(Overload overload, LuaState state, nint l)
    {
        try
        {
            return overload.Call(state, l);
        }
        catch (MisfitException misfit)
        {
            throw new LuaException(
                $"{name}: argument {misfit.Index - overload.From + 1}: {misfit.Message}"
            );
        }
    }
}
