namespace Saltmere.HotFix;

/// <summary>What the code that the build puts into each method calls when a script stands in for it.</summary>
public static class Hooks
{
    private static int scriptThread;
    private static bool wantsOwnBody;

    /// <summary>Patches run on the script thread only; elsewhere the method's own body runs.</summary>
    public static bool IsOnScriptThread()
    {
        if (Environment.CurrentManagedThreadId != scriptThread)
            return false;
        if (!wantsOwnBody)
            return true;
        wantsOwnBody = false;
        return false;
    }

    /// <summary>The next patched method that is called runs its own body; the caller calls it at once.</summary>
    internal static void PassNextPatch() => wantsOwnBody = true;

    internal static void KeepPatches() => wantsOwnBody = false;

    /// <summary>
    /// Calls a patch for a method with references or many arguments; the results behind the first go back into the places
    /// that <paramref name="references"/> marks.
    /// </summary>
    public static object? CallBoxed(LuaFunction patch, object?[] arguments, long references)
    {
        var call = new LuaCall(patch, arguments.Length);
        foreach (var argument in arguments)
            call = call.With(argument);
        var answers = call.Answers();
        var next = 1;
        for (var i = 0; i < arguments.Length; i++)
            if ((references >> i & 1) != 0)
                arguments[i] = next < answers.Length ? answers[next++] : null;
        return answers.Length > 0 ? answers[0] : null;
    }

    public static T Unbox<T>(object? value) => Values.Convert<T>(value);

    public static void Run(LuaFunction patch) => new LuaCall(patch).Run();

    public static TAnswer Call<TAnswer>(LuaFunction patch) => new LuaCall(patch).Answer<TAnswer>();

    public static void Run<T0>(LuaFunction patch, T0 a0) => new LuaCall(patch).With(a0).Run();

    public static TAnswer Call<T0, TAnswer>(LuaFunction patch, T0 a0) =>
        new LuaCall(patch).With(a0).Answer<TAnswer>();

    public static void Run<T0, T1>(LuaFunction patch, T0 a0, T1 a1) =>
        new LuaCall(patch).With(a0).With(a1).Run();

    public static TAnswer Call<T0, T1, TAnswer>(LuaFunction patch, T0 a0, T1 a1) =>
        new LuaCall(patch).With(a0).With(a1).Answer<TAnswer>();

    public static void Run<T0, T1, T2>(LuaFunction patch, T0 a0, T1 a1, T2 a2) =>
        new LuaCall(patch).With(a0).With(a1).With(a2).Run();

    public static TAnswer Call<T0, T1, T2, TAnswer>(LuaFunction patch, T0 a0, T1 a1, T2 a2) =>
        new LuaCall(patch).With(a0).With(a1).With(a2).Answer<TAnswer>();

    public static void Run<T0, T1, T2, T3>(LuaFunction patch, T0 a0, T1 a1, T2 a2, T3 a3) =>
        new LuaCall(patch).With(a0).With(a1).With(a2).With(a3).Run();

    public static TAnswer Call<T0, T1, T2, T3, TAnswer>(
        LuaFunction patch,
        T0 a0,
        T1 a1,
        T2 a2,
        T3 a3
    ) => new LuaCall(patch).With(a0).With(a1).With(a2).With(a3).Answer<TAnswer>();

    public static void Run<T0, T1, T2, T3, T4>(
        LuaFunction patch,
        T0 a0,
        T1 a1,
        T2 a2,
        T3 a3,
        T4 a4
    ) => new LuaCall(patch).With(a0).With(a1).With(a2).With(a3).With(a4).Run();

    public static TAnswer Call<T0, T1, T2, T3, T4, TAnswer>(
        LuaFunction patch,
        T0 a0,
        T1 a1,
        T2 a2,
        T3 a3,
        T4 a4
    ) => new LuaCall(patch).With(a0).With(a1).With(a2).With(a3).With(a4).Answer<TAnswer>();

    public static void Run<T0, T1, T2, T3, T4, T5>(
        LuaFunction patch,
        T0 a0,
        T1 a1,
        T2 a2,
        T3 a3,
        T4 a4,
        T5 a5
    ) => new LuaCall(patch).With(a0).With(a1).With(a2).With(a3).With(a4).With(a5).Run();

    public static TAnswer Call<T0, T1, T2, T3, T4, T5, TAnswer>(
        LuaFunction patch,
        T0 a0,
        T1 a1,
        T2 a2,
        T3 a3,
        T4 a4,
        T5 a5
    ) => new LuaCall(patch).With(a0).With(a1).With(a2).With(a3).With(a4).With(a5).Answer<TAnswer>();

    public static void Run<T0, T1, T2, T3, T4, T5, T6>(
        LuaFunction patch,
        T0 a0,
        T1 a1,
        T2 a2,
        T3 a3,
        T4 a4,
        T5 a5,
        T6 a6
    ) => new LuaCall(patch).With(a0).With(a1).With(a2).With(a3).With(a4).With(a5).With(a6).Run();

    public static TAnswer Call<T0, T1, T2, T3, T4, T5, T6, TAnswer>(
        LuaFunction patch,
        T0 a0,
        T1 a1,
        T2 a2,
        T3 a3,
        T4 a4,
        T5 a5,
        T6 a6
    ) =>
        new LuaCall(patch)
            .With(a0)
            .With(a1)
            .With(a2)
            .With(a3)
            .With(a4)
            .With(a5)
            .With(a6)
            .Answer<TAnswer>();

    public static void Run<T0, T1, T2, T3, T4, T5, T6, T7>(
        LuaFunction patch,
        T0 a0,
        T1 a1,
        T2 a2,
        T3 a3,
        T4 a4,
        T5 a5,
        T6 a6,
        T7 a7
    ) =>
        new LuaCall(patch)
            .With(a0)
            .With(a1)
            .With(a2)
            .With(a3)
            .With(a4)
            .With(a5)
            .With(a6)
            .With(a7)
            .Run();

    public static TAnswer Call<T0, T1, T2, T3, T4, T5, T6, T7, TAnswer>(
        LuaFunction patch,
        T0 a0,
        T1 a1,
        T2 a2,
        T3 a3,
        T4 a4,
        T5 a5,
        T6 a6,
        T7 a7
    ) =>
        new LuaCall(patch)
            .With(a0)
            .With(a1)
            .With(a2)
            .With(a3)
            .With(a4)
            .With(a5)
            .With(a6)
            .With(a7)
            .Answer<TAnswer>();

    internal static void BindThread() => scriptThread = Environment.CurrentManagedThreadId;

    /// <summary>A delegate of the given type that calls a script's function.</summary>
    internal static Delegate MakeDelegate(LuaFunction function, Type type)
    {
        var target = type.GetMethod(nameof(Action.Invoke))!;
        var types = target.GetParameters().Select(each => each.ParameterType).ToList();
        var answers = target.ReturnType != typeof(void);
        if (answers)
            types.Add(target.ReturnType);
        var caller = typeof(Hooks)
            .GetMethods()
            .FirstOrDefault(each =>
                each.Name == (answers ? nameof(Call) : nameof(Run))
                && each.GetGenericArguments().Length == types.Count
            );
        if (caller == null || types.Any(each => each.IsByRef || each.IsByRefLike || each.IsPointer))
            throw new LuaException($"A script's function can't be a {type.Name}");
        if (types.Count > 0)
            caller = caller.MakeGenericMethod([.. types]);
        return Delegate.CreateDelegate(type, function, caller);
    }
}
