using System.Collections;

namespace Saltmere.HotFix;

/// <summary>What a script answers for an async method or a routine: one that has ended already, with the script's result.</summary>
internal static class Ended
{
    /// <summary>What a task of this type ends with; null when it is no task, or ends with nothing.</summary>
    public static Type? ResultOf(Type type) =>
        type.IsGenericType
        && (
            type.GetGenericTypeDefinition() == typeof(Task<>)
            || type.GetGenericTypeDefinition() == typeof(ValueTask<>)
        )
            ? type.GetGenericArguments()[0]
            : null;

    public static object With(Type task, object? result)
    {
        var from = task.IsValueType
            ? typeof(ValueTask).GetMethod(nameof(ValueTask.FromResult))
            : typeof(Task).GetMethod(nameof(Task.FromResult));
        return from!.MakeGenericMethod(ResultOf(task)!).Invoke(null, [result])!;
    }

    /// <summary>Stands for the answer "nothing", so that a caller who waits goes on.</summary>
    public static T? Default<T>()
    {
        if (typeof(T).IsValueType)
            return default;
        if (typeof(T) == typeof(Task))
            return (T)(object)Task.CompletedTask;
        if (typeof(T) == typeof(IEnumerator))
            return (T)Array.Empty<object>().GetEnumerator();
        return ResultOf(typeof(T)) == null ? default : (T)With(typeof(T), null);
    }
}
