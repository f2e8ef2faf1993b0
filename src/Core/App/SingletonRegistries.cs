/*
 * Keeps three registries, for plain singletons, for those on scene objects and for script-made
 * components, and passes a logout on to what they hold. Objects are added and removed from
 * outside; each registry's OnPlayerLogout hands its set to LogoutPass, which finds the hook on
 * each object by name. Only the plain registry also runs OnInit, both when an object is added and
 * when a logout has reset it. The sets have no lock and no promised order, so a hook must not
 * count on another having run before it.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Core.App;

/// <summary>Knows the plain singletons and tells them of a logout.</summary>
public sealed class SingletonMgr
{
    /// <summary>
    /// Compares by identity, so a singleton with its own Equals or GetHashCode is still found after
    /// a logout has overwritten its fields.
    /// </summary>
    private readonly HashSet<object> m_setSingleton = new(ReferenceEqualityComparer.Instance);

    public static SingletonMgr Instance { get; } = new();

    public void AddSingleton(object mb)
    {
        // CallOnInit logs what the hook throws and returns, so the object is registered even when
        // its OnInit fails. Adding an object twice runs OnInit again but keeps one entry.
        CallOnInit(mb, "AddSingleton");
        m_setSingleton.Add(mb);
    }

    public void RemoveSingleton(object mb) => m_setSingleton.Remove(mb);

    /// <summary>
    /// Also called by Singleton.OnPlayerLogout after the reset, so an OnInit must be able to run
    /// more than once on the same object.
    /// </summary>
    public void CallOnInit(object obj, string tag)
    {
        DebugHelp.LogApp("[singleton] CallOnInit tag={0} obj:{1}", tag, obj.GetType().FullName);
        try
        {
            var hook = Hooks.Find(obj, "OnInit");
            if (GameSettingCommon.Instance.bTraceSingleton)
                DebugHelp.LogDebug("singleton OnInit:type:{0} OnInit:{1}", obj.GetType(), hook);
            if (hook != null)
                Hooks.Call(hook, obj);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "[singleton]singletonMono OnInit tag={0} ", tag);
        }
    }

    public void OnPlayerLogout(string tag) =>
        LogoutPass.Run(
            m_setSingleton,
            tag,
            "singleton OnPlayerLogout:tag:{0}",
            "[singleton] IsResetOnLogout type:{0}"
        );
}

/// <summary>Knows the singletons that live on scene objects and tells them of a logout.</summary>
public sealed class SingletonMonoMgr
{
    private readonly HashSet<Component> m_setSingletonMono = [];

    public static SingletonMonoMgr Instance { get; } = new();

    public void AddSingletonMono(Component mb) => m_setSingletonMono.Add(mb);

    public void RemoveSingletonMono(Component mb) => m_setSingletonMono.Remove(mb);

    /// <summary>
    /// A component without a public OnPlayerLogout that takes no arguments is passed over silently.
    /// </summary>
    public void OnPlayerLogout(string tag) =>
        LogoutPass.Run(
            m_setSingletonMono,
            tag,
            "[singletonMono] OnPlayerLogout:tag:{0}",
            "[singletonMono] OnPlayerLogout type:{0}"
        );
}

/// <summary>The same for components that scripts make.</summary>
public sealed class SingletonMonoExMgrEx
{
    private readonly HashSet<SingletonMonoEx> m_setsingletonMonoEx = [];

    public static SingletonMonoExMgrEx Instance { get; } = new();

    public void AddsingletonMonoEx(SingletonMonoEx mb) => m_setsingletonMonoEx.Add(mb);

    public void RemoveSingletonMonoEx(SingletonMonoEx mb) => m_setsingletonMonoEx.Remove(mb);

    public void OnPlayerLogout(string tag) =>
        LogoutPass.Run(
            m_setsingletonMonoEx,
            tag,
            "[singletonMonoEx] OnPlayerLogout:tag:{0}",
            "[singletonMonoEx] OnPlayerLogout type:{0}"
        );
}

internal static class LogoutPass
{
    /// <summary>Calls every object that is registered now; what the hooks register waits for the next logout.</summary>
    public static void Run(IEnumerable<object> all, string tag, string trace, string failed)
    {
        if (GameSettingCommon.Instance.bTraceSingleton)
            DebugHelp.LogDebug(trace, tag);
        // Walks a copy, as a hook may change the set and adding during the walk would throw. With
        // A and B registered, if A's hook adds C and removes B, B is still called and C is not.
        foreach (var each in all.ToArray())
        {
            // Caught for each object, so one failing hook doesn't keep the logout from the others.
            try
            {
                if (Hooks.Find(each, "OnPlayerLogout") is { } hook)
                    Hooks.Call(hook, each);
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(failure, failed, each.GetType().FullName);
            }
        }
    }
}
