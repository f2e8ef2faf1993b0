/*
 * Pairs a delegate with an object and compares and hashes the two together, though either can be
 * replaced later.
 */
namespace Saltmere.Core.Events;

/// <summary>A callback with its user data; two are equal when they call the same with the same object.</summary>
public sealed class EventListener<T>(T? callback = null, object? userData = null)
    where T : Delegate
{
    private T? m_callback = callback;
    private object? m_userData = userData;

    public T? GetCallback() => m_callback;

    public void SetCallback(T? callback) => m_callback = callback;

    public object? GetUserData() => m_userData;

    public void SetUserData(object? userData) => m_userData = userData;

    /// <summary>
    /// Delegates match by target and method, but user data only by reference, so two separately
    /// boxed 5s differ.
    /// </summary>
    public override bool Equals(object? obj) =>
        obj is EventListener<T> other
        && Equals(m_callback, other.m_callback)
        && m_userData == other.m_userData;

    /// <summary>
    /// Both setters can change this hash, so leave a listener unaltered while it is a key in a hash
    /// table.
    /// </summary>
    public override int GetHashCode()
    {
        var hash = 23;
        if (m_callback != null)
            hash = unchecked(hash * 17 + m_callback.GetHashCode());
        if (m_userData != null)
            hash = unchecked(hash * 17 + m_userData.GetHashCode());
        return hash;
    }
}
