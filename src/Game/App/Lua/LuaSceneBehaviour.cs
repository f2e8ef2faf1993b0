using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>A scene object that scripts get under a name of their own.</summary>
public sealed class Injection
{
    public string name = "";
    public SceneObject? value;
}

/// <summary>
/// Binds its object to a class table of the hot-fix scripts: the object gets a table of its own with the class's
/// entries, and its life and its touches reach that table's functions.
/// </summary>
public partial class LuaSceneBehaviour : Component, IScriptBehaviour
{
    private const string Copy = "(Clone)";

    /// <summary>A free value for the scripts.</summary>
    public long user_data;

    /// <summary>The class table's name; empty for that of the scene object.</summary>
    public string lua_cls_name = "";

    /// <summary>Whether the class table knows this one as its "Singleton".</summary>
    public bool m_bSingleton;

    public Injection[] injections = [];

    private LuaTable? _module;
    private LuaTable? _obj;
    private LuaFunction? _awake;
    private LuaFunction? _start;
    private LuaFunction? _destory;
    private LuaFunction? _fixedUpdate;
    private LuaFunction? _Update;
    private LuaFunction? _lateUpdate;

    public LuaTable? GetLuaObj() => _obj;

    public void OnAwakeInit()
    {
        _obj ??= HotLuaLoader.Instance.HotLuaNewTable();
        var name = lua_cls_name != "" ? lua_cls_name : Object.Name;
        InitCB(name.EndsWith(Copy, StringComparison.Ordinal) ? name[..^Copy.Length] : name);
    }

    /// <summary>Binds to the class table of a name; null when the scripts have none.</summary>
    public LuaTable? InitCB(string goName)
    {
        _module ??= HotLuaLoader.Instance.GetHotLuaTable(goName);
        if (_module == null || _obj == null)
        {
            DebugHelp.LogDebug(
                "LuaSceneBehaviour lua table not found. goName:{0} this:{1}.",
                goName,
                this
            );
            return null;
        }
        if (m_bSingleton)
            _module["Singleton"] = _obj;
        foreach (var (key, value) in _module.Entries())
            if (key is string)
                _obj[key] = value;
        foreach (var injection in injections)
            _obj[injection.name] = injection.value;
        _obj["sceneObject"] = Object;
        _obj["user_data"] = user_data;
        _obj["sceneObjectLua"] = this;
        FetchFunctions(_obj);
        DebugHelp.LogApp("LuaSceneBehaviour _obj:{0} .", _obj);
        DebugHelp.LogApp("LuaSceneBehaviour _module:{0} .", _module);
        return _obj;
    }

    /// <summary>Calls a function of the object's table; what the caller hands along comes behind the usual three.</summary>
    public object? CallLuaFunc(string fncName, params object?[] args)
    {
        if (_obj?[fncName] is LuaFunction function)
            return function.Call([_obj, ObjectId, this, .. args]);
        DebugHelp.LogError("CallLuaFunc error fnc:{0}", fncName);
        return null;
    }

    protected override void OnCreated()
    {
        DebugHelp.LogApp("LuaSceneBehaviour:{0} {1}", Object.Name, this);
        OnAwakeInit();
        DebugHelp.LogApp("LuaSceneBehaviour:{0}._awake:{1}.", Object.Name, _awake);
        Tell(_awake);
    }

    protected override void OnStarted()
    {
        DebugHelp.LogDebug("LuaSceneBehaviour:{0} start.", Object.Name);
        Tell(_start);
    }

    protected override void OnFrame() => Tell(_Update);

    protected override void OnLateFrame() => Tell(_lateUpdate);

    protected override void OnPhysicsStep() => Tell(_fixedUpdate);

    protected override void OnDestroyed()
    {
        DebugHelp.LogDebug("LuaSceneBehaviour:{0} Destroy.", Object.Name);
        if (!HotLuaLoader.Instance.IsLuaEnvValid())
            return;
        Tell(_destory);
        _obj = null;
        if (m_bSingleton && _module != null)
            _module["Singleton"] = null;
    }

    private void Tell(LuaFunction? function)
    {
        if (function is { IsClosed: false })
            function.Call(_obj, ObjectId, this);
    }

    private void FetchFunctions(LuaTable from)
    {
        _fixedUpdate = from["OnFixedUpdate"] as LuaFunction;
        _Update = from["OnUpdate"] as LuaFunction;
        _lateUpdate = from["OnLateUpdate"] as LuaFunction;
        _awake = from["OnAwake"] as LuaFunction;
        _start = from["OnStart"] as LuaFunction;
        _destory = from["OnDestroy"] as LuaFunction;
        FetchGestures(from);
    }
}
