namespace Saltmere.Engine;

/// <summary>A set of root objects that are loaded and unloaded together.</summary>
public sealed class Scene(string name)
{
    private const int MostRounds = 8;

    internal readonly List<SceneObject> RootList = [];

    public string Name { get; } = name;

    public bool IsLoaded { get; internal set; } = true;

    public IReadOnlyList<SceneObject> Roots => RootList;

    internal void End()
    {
        IsLoaded = false;
        // Destroy steps may make further objects, and two of them each other without end.
        for (var round = 0; round < MostRounds && RootList.Count > 0; round++)
        for (var i = RootList.Count - 1; i >= 0; i--)
            if (i < RootList.Count)
                RootList[i].DestroyNow();
    }
}

/// <summary>A scene on its way; it holds at 0.9 until it may be activated.</summary>
public sealed class SceneLoad : IPending
{
    internal SceneLoad(string name, Action? build, bool additive)
    {
        Name = name;
        Build = build;
        IsAdditive = additive;
    }

    public string Name { get; }

    public float Progress { get; internal set; }

    public bool MayActivate { get; set; } = true;

    public bool IsDone { get; internal set; }

    public bool HasFailed { get; internal set; }

    internal Action? Build { get; }

    internal bool IsAdditive { get; }
}

/// <summary>Loads and unloads scenes by name and knows the active one.</summary>
public sealed class Scenes
{
    private readonly World world;
    private readonly List<Scene> loaded = [];
    private readonly List<SceneLoad> loading = [];
    private readonly Dictionary<string, Action> known = new(StringComparer.Ordinal);

    internal Scenes(World world)
    {
        this.world = world;
        Permanent = new Scene("Permanent");
        Active = new Scene("");
        loaded.Add(Permanent);
        loaded.Add(Active);
    }

    /// <summary>Raised with the scene and whether it came in addition to the others.</summary>
    public event Action<Scene, bool>? SceneLoaded;

    public event Action<Scene>? SceneUnloaded;

    /// <summary>Raised with the former active scene and the new one.</summary>
    public event Action<Scene, Scene>? ActiveChanged;

    public Scene Active { get; private set; }

    /// <summary>Holds what outlives all scene changes.</summary>
    public Scene Permanent { get; }

    public IReadOnlyList<Scene> Loaded => loaded;

    /// <summary>Makes a scene known by name; the action fills it when it is loaded.</summary>
    public void Register(string name, Action build) => known[name] = build;

    public bool CanLoad(string name) => FindBuild(name) != null;

    public Scene? Get(string name) => loaded.Find(scene => scene.Name == name);

    /// <summary>Loads a scene at once; an unknown one is logged and changes nothing.</summary>
    public bool Load(string name, bool additive = false)
    {
        var load = new SceneLoad(name, FindBuild(name), additive);
        Activate(load);
        return !load.HasFailed;
    }

    /// <summary>Loads a scene over the next frames.</summary>
    public SceneLoad LoadLater(string name, bool additive = false)
    {
        var load = new SceneLoad(name, FindBuild(name), additive);
        if (load.Build == null)
            Activate(load);
        else
            loading.Add(load);
        return load;
    }

    public bool SetActive(Scene scene)
    {
        if (!scene.IsLoaded || scene == Permanent)
            return false;
        if (scene == Active)
            return true;
        var former = Active;
        Active = scene;
        Tell(ActiveChanged, handler => handler(former, scene));
        return true;
    }

    public void Unload(Scene scene)
    {
        if (!scene.IsLoaded || scene == Permanent)
            return;
        if (scene == Active)
            SetActive(loaded.FindLast(other => other != scene && other != Permanent) ?? AddEmpty());
        scene.End();
        loaded.Remove(scene);
        Tell(SceneUnloaded, handler => handler(scene));
    }

    internal void Step()
    {
        for (var i = 0; i < loading.Count; i++)
        {
            var load = loading[i];
            if (load.Progress < 0.9f)
                load.Progress = 0.9f;
            else if (load.MayActivate)
            {
                loading.RemoveAt(i--);
                Activate(load);
            }
        }
    }

    private Action? FindBuild(string name) =>
        known.GetValueOrDefault(name) ?? Bundle.FindScene(name);

    private Scene AddEmpty()
    {
        var empty = new Scene("");
        loaded.Add(empty);
        return empty;
    }

    private void Activate(SceneLoad load)
    {
        if (load.Build == null)
        {
            Log.Error($"Scene {load.Name} isn't known and can't be loaded");
            load.HasFailed = load.IsDone = true;
            return;
        }
        var former = load.IsAdditive ? [] : loaded.Where(scene => scene != Permanent).ToArray();
        var scene = new Scene(load.Name);
        loaded.Add(scene);
        var activeBefore = Active;
        // New roots go to the active scene, so the new one is active while it fills itself. The old ones end
        // first: look-ups from the new scene must not find what is about to go.
        Active = scene;
        foreach (var old in former)
        {
            old.End();
            loaded.Remove(old);
            Tell(SceneUnloaded, handler => handler(old));
        }
        load.HasFailed = !Guarded.Run(() => world.Build(load.Build), $"Loading scene {load.Name}");
        if (load.IsAdditive)
            Active = activeBefore;
        load.Progress = 1;
        load.IsDone = true;
        if (Active != activeBefore)
            Tell(ActiveChanged, handler => handler(activeBefore, scene));
        Tell(SceneLoaded, handler => handler(scene, load.IsAdditive));
    }

    private static void Tell<T>(T? listeners, Action<T> call)
        where T : Delegate
    {
        if (listeners == null)
            return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guarded.Run(() => call(listener), "Scene event");
    }
}
