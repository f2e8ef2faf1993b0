namespace Saltmere.Engine;

/// <summary>
/// An event as a value: listeners come and go one by one or all at once, and one that fails is logged while
/// the others still hear it.
/// </summary>
public class Signal
{
    private Action? listeners;

    public void Add(Action listener) => listeners += listener;

    public void Remove(Action listener) => listeners -= listener;

    public void Clear() => listeners = null;

    public void Raise() => Guarded.RunAll(listeners, GetType().Name);
}

/// <inheritdoc cref="Signal"/>
public class Signal<T>
{
    private Action<T>? listeners;

    public void Add(Action<T> listener) => listeners += listener;

    public void Remove(Action<T> listener) => listeners -= listener;

    public void Clear() => listeners = null;

    public void Raise(T value) => Guarded.Run(listeners, value, GetType().Name);
}

/// <inheritdoc cref="Signal"/>
public class Signal<T1, T2>
{
    private Action<T1, T2>? listeners;

    public void Add(Action<T1, T2> listener) => listeners += listener;

    public void Remove(Action<T1, T2> listener) => listeners -= listener;

    public void Clear() => listeners = null;

    public void Raise(T1 first, T2 second)
    {
        foreach (var each in Delegate.EnumerateInvocationList(listeners))
            Guarded.Run(() => each(first, second), GetType().Name);
    }
}
