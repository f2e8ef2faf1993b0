using System.Reflection;
using Saltmere.Core.Logging;

namespace Saltmere.Core.App;

/// <summary>Marks a <see cref="Singleton{T}"/> that belongs to the program, not to a player: a logout leaves its fields alone.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class KeptAtLogoutAttribute : Attribute;

/// <summary>
/// Base of the process-wide objects; the first use makes the one object. A public <c>OnInit</c> runs when it is made and
/// at each logout, a public <c>OnDestroy</c> when it is dropped.
/// </summary>
public abstract class Singleton<T>
    where T : Singleton<T>
{
    private const BindingFlags Fields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static T? s_instance;

    /// <summary>The object; it is stored before its hooks run, so they may ask for it.</summary>
    public static T Instance
    {
        get
        {
            if (s_instance == null)
            {
                s_instance = (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;
                SingletonMgr.Instance.AddSingleton(s_instance);
            }
            return s_instance;
        }
    }

    /// <summary>Drops the object; the next use makes a new one.</summary>
    public static void Destroy()
    {
        DebugHelp.LogDebug("[singleton] destroy:{0}.", typeof(T).FullName);
        if (s_instance == null)
            return;
        SingletonMgr.Instance.RemoveSingleton(s_instance);
        try
        {
            if (Hooks.Find(s_instance, "OnDestroy") is { } hook)
            {
                DebugHelp.LogApp("[singleton] global .{0}.", s_instance.GetType().FullName);
                Hooks.Call(hook, s_instance);
            }
        }
        finally
        {
            s_instance = null;
        }
    }

    /// <summary>
    /// Runs at every logout: the object gets the fields of a new one, so that nothing of a player reaches the next. It stays
    /// the same object, as others may hold it.
    /// </summary>
    public virtual void OnPlayerLogout()
    {
        if (GetType().IsDefined(typeof(KeptAtLogoutAttribute)))
            return;
        var fresh = Activator.CreateInstance(GetType(), nonPublic: true);
        foreach (var field in GetType().GetFields(Fields))
            field.SetValue(this, field.GetValue(fresh));
        SingletonMgr.Instance.CallOnInit(this, "OnPlayerLogout");
    }
}

/// <summary>Finds the optional methods of singletons by name.</summary>
internal static class Hooks
{
    public static MethodInfo? Find(object target, string name) =>
        target
            .GetType()
            .GetMethod(name, BindingFlags.Public | BindingFlags.Instance, Type.EmptyTypes);

    public static object? Call(MethodInfo hook, object target) =>
        hook.Invoke(target, BindingFlags.DoNotWrapExceptions, null, null, null);
}
