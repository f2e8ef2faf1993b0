using System.Diagnostics.CodeAnalysis;

namespace Saltmere.Core.Net;

/// <summary>A small locked queue that carries packets from the socket threads to the main thread.</summary>
public sealed class ConcurrentQueue<T>
{
    private readonly Queue<T> _inner = new();
    private readonly Lock _obj = new();

    public int Count
    {
        get
        {
            lock (_obj)
                return _inner.Count;
        }
    }

    public void Enqueue(T item)
    {
        lock (_obj)
            _inner.Enqueue(item);
    }

    public bool TryDequeue([MaybeNullWhen(false)] out T item)
    {
        lock (_obj)
            return _inner.TryDequeue(out item);
    }

    public void Clear()
    {
        lock (_obj)
            _inner.Clear();
    }
}
