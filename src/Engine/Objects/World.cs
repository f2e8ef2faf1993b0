using System.Collections.Concurrent;

namespace Saltmere.Engine;

/// <summary>All scenes and what happens in them, one frame after another. There is one at a time.</summary>
public sealed partial class World : IDisposable
{
    private static World? current;
    private static int lastId;

    private readonly ConcurrentQueue<Action> posted = new();
    private readonly List<Component> building = [];
    private readonly Thread thread = Thread.CurrentThread;
    private int buildDepth;

    public World(ITimeSource? time = null)
    {
        Clock.Reset(time);
        Input = new Input(this);
        Scenes = new Scenes(this);
        Pointers = new Pointers(this);
        Fingers = new Fingers(this);
        current = this;
    }

    /// <summary>The running world; the first use makes one.</summary>
    public static World Current => current ??= new World();

    public Scenes Scenes { get; }

    /// <summary>Whether the caller runs on the thread that steps the world.</summary>
    public bool IsMainThread => Thread.CurrentThread == thread;

    /// <summary>What the player does in this frame.</summary>
    public Input Input { get; }

    public Sounds Sounds { get; } = new();

    internal StepLists Steps { get; } = new();

    internal RoutineRunner Routines { get; } = new();

    internal DelayedCalls DelayedCalls { get; } = new();

    internal Refreshes Refreshes { get; } = new();

    internal Destruction Destruction { get; } = new();

    /// <summary>What touches and the mouse do to the UI.</summary>
    public Pointers Pointers { get; }

    /// <summary>What they do to everything behind the UI.</summary>
    public Fingers Fingers { get; }

    internal LayoutQueue Layouts { get; } = new();

    internal ColliderSet Colliders { get; } = new();

    internal Tweens Tweens { get; } = new();

    internal PathRequests Paths { get; } = new();

    internal List<AvoidanceAgent> Agents { get; } = [];

    public Drawing Drawing { get; } = new();

    /// <summary>The program went to the back (true) or came to the front.</summary>
    public event Action<bool>? Paused;

    public event Action<bool>? FocusChanged;

    public event Action? LowMemory;

    public event Action? Quitting;

    /// <summary>Set by <see cref="Quit"/>; the window's loop ends after this frame.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>Runs an action on the main thread: at once when already there, else with the next frame, in order.</summary>
    public void Post(Action action)
    {
        if (IsMainThread)
            Guarded.Run(action, "Posted action");
        else
            posted.Enqueue(action);
    }

    /// <summary>Runs an action with the next frame, whoever posts it.</summary>
    public void PostLater(Action action) => posted.Enqueue(action);

    /// <summary>Runs one frame, up to where it can be drawn.</summary>
    public void Step()
    {
        Clock.Advance();
        // What these actions post themselves waits for the next frame.
        for (var count = posted.Count; count > 0 && posted.TryDequeue(out var action); count--)
            Guarded.Run(action, "Posted action");
        Paths.Run();
        Steps.RunStarts();
        Pointers.Update();
        Fingers.Update();
        while (Clock.TakePhysicsStep())
            Steps.RunPhysics();
        Steps.RunStarts();
        Steps.RunFrame();
        Routines.Run(atFrameEnd: false);
        DelayedCalls.Run();
        Tweens.Run();
        Steps.RunAnimation();
        Steps.RunStarts();
        Steps.RunLateFrame();
        Refreshes.Run();
        Steps.RunStarts();
        Destruction.Run();
        Steps.Sweep();
        Scenes.Step();
        // A scene that has just opened is drawn in this frame already.
        Steps.RunStarts();
        Layouts.Run();
        Steps.RunSettle();
        Layouts.Run();
    }

    /// <summary>Answers all ways that were asked for now, for callers that go by steps of their own.</summary>
    public void AnswerPaths() => Paths.Run();

    /// <summary>Lays out the UI now, for callers that need sizes in the same frame.</summary>
    public void LayOut() => Layouts.Run();

    /// <summary>Ends the frame once it is drawn.</summary>
    public void EndFrame()
    {
        Routines.Run(atFrameEnd: true);
        Sounds.Follow(Drawing.MainCamera);
        Input.EndFrame();
    }

    /// <summary>The active object with this name, or at this path from a root, anywhere in the loaded scenes.</summary>
    public SceneObject? Find(string path)
    {
        var isPath = path.Contains('/');
        foreach (var scene in Scenes.Loaded)
        foreach (var root in scene.Roots)
            if ((isPath ? FindAt(root, path) : FindBelow(root, path)) is { } found)
                return found;
        return null;
    }

    public SceneObject? FindWithTag(string tag)
    {
        var found = new List<SceneObject>();
        CollectObjects(found, tag);
        return found.FirstOrDefault();
    }

    public List<SceneObject> FindAllWithTag(string tag)
    {
        var found = new List<SceneObject>();
        CollectObjects(found, tag);
        return found;
    }

    /// <summary>The first of a kind in the loaded scenes, in tree order.</summary>
    public T? FindFirst<T>(bool inactive = false)
        where T : class
    {
        foreach (var scene in Scenes.Loaded)
        foreach (var root in scene.Roots)
            if (root.GetInChildren<T>(inactive) is { } found)
                return found;
        return null;
    }

    public List<T> FindAll<T>(bool inactive = false)
        where T : class
    {
        var found = new List<T>();
        foreach (var scene in Scenes.Loaded)
        foreach (var root in scene.Roots)
            root.Collect(found, inactive);
        return found;
    }

    /// <summary>Asks the program to end; the quit event goes out once.</summary>
    public void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Guarded.RunAll(Quitting, "Quit event");
    }

    public void NotePaused(bool paused) => Guarded.Run(Paused, paused, "Pause event");

    public void NoteFocus(bool focused) => Guarded.Run(FocusChanged, focused, "Focus event");

    public void NoteLowMemory() => Guarded.RunAll(LowMemory, "Low-memory event");

    public void Dispose()
    {
        foreach (var scene in Scenes.Loaded.ToArray())
            scene.End();
        if (current == this)
            current = null;
    }

    /// <summary>
    /// Makes several objects as one: their creation steps run when the outermost call ends, in the order of
    /// adding, so that they find each other and the values that they were given.
    /// </summary>
    public void Build(Action make)
    {
        buildDepth++;
        try
        {
            make();
        }
        finally
        {
            if (--buildDepth == 0)
                FinishBuild();
        }
    }

    internal static int NextId() => Interlocked.Increment(ref lastId);

    /// <exception cref="InvalidOperationException">Another thread makes the object.</exception>
    internal void CheckThread(string name)
    {
        if (!IsMainThread)
            throw new InvalidOperationException(
                $"{name}: scene objects are made on the main thread only"
            );
    }

    internal void Create(Component component)
    {
        if (buildDepth > 0)
            building.Add(component);
        else
            component.RunCreated();
    }

    private void FinishBuild()
    {
        var made = building.ToArray();
        building.Clear();
        foreach (var component in made)
            component.RunCreated();
    }

    private void CollectObjects(List<SceneObject> found, string tag)
    {
        foreach (var scene in Scenes.Loaded)
        foreach (var root in scene.Roots)
            Visit(root);

        void Visit(SceneObject at)
        {
            if (at.IsDoomed || !at.IsActiveInTree)
                return;
            if (at.Tag == tag)
                found.Add(at);
            foreach (var child in at.Children)
                Visit(child);
        }
    }

    /// <summary>Of several objects with one name, the path may lead through any that is active.</summary>
    private static SceneObject? FindAt(SceneObject at, ReadOnlySpan<char> path)
    {
        var end = path.IndexOf('/');
        if (
            at.IsDoomed
            || !at.IsActiveInTree
            || !path[..(end < 0 ? path.Length : end)].SequenceEqual(at.Name)
        )
            return null;
        if (end < 0)
            return at;
        foreach (var child in at.Children)
            if (FindAt(child, path[(end + 1)..]) is { } found)
                return found;
        return null;
    }

    private static SceneObject? FindBelow(SceneObject at, string name)
    {
        if (at.IsDoomed || !at.IsActiveInTree)
            return null;
        if (at.Name == name)
            return at;
        foreach (var child in at.Children)
            if (FindBelow(child, name) is { } found)
                return found;
        return null;
    }
}
