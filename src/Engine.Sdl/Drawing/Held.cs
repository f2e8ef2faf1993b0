using System.Collections.Concurrent;

namespace Saltmere.Engine.Sdl.Drawing;

/// <summary>What the GPU has of an asset. It is deleted on the drawing thread once the asset is gone.</summary>
internal sealed class Held<T>(T value, Action<T> delete, ConcurrentQueue<Action> releases)
{
    public T Value { get; set; } = value;

    /// <summary>The version of the asset that the GPU has.</summary>
    public int Version { get; set; } = -1;

    ~Held()
    {
        var last = Value;
        releases.Enqueue(() => delete(last));
    }
}
