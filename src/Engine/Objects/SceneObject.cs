namespace Saltmere.Engine;

/// <summary>A named object in the tree of a scene: a place, child objects and components.</summary>
public sealed partial class SceneObject
{
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private SceneObject? parent;
    private bool isActive = true;

    public SceneObject(string name, SceneObject? parent = null)
    {
        parent?.Demand("take children");
        World = parent?.World ?? World.Current;
        Id = World.NextId();
        Name = name;
        World.CheckThread(name);
        if (parent != null)
        {
            this.parent = parent;
            parent.children.Add(this);
            Scene = parent.Scene;
            Layer = parent.Layer;
            IsActiveInTree = parent.IsActiveInTree;
        }
        else
        {
            Scene = World.Scenes.Active;
            Scene.RootList.Add(this);
        }
    }

    public World World { get; }

    public int Id { get; }

    public string Name { get; set; }

    /// <summary>A number from 0 to 31; cameras, rays and look-ups choose layers by mask.</summary>
    public int Layer
    {
        get;
        set
        {
            field = value;
            if (HasCollider)
                World.Colliders.NoteChange();
        }
    }

    public string Tag { get; set; } = "";

    public Scene Scene { get; private set; }

    /// <summary>Its own switch; whether it takes part depends on its parents too.</summary>
    public bool IsActive => isActive;

    public bool IsActiveInTree { get; private set; } = true;

    public bool IsDestroyed { get; private set; }

    /// <summary>True once its end is due in this frame; look-ups pass it over.</summary>
    public bool IsDoomed { get; private set; }

    public SceneObject? Parent
    {
        get => parent;
        set => SetParent(value);
    }

    public SceneObject Root => parent == null ? this : parent.Root;

    public IReadOnlyList<SceneObject> Children => children;

    public int ChildCount => children.Count;

    /// <summary>The same lists for the engine's own loops, which must not allocate.</summary>
    internal List<SceneObject> ChildList => children;

    internal List<Component> ComponentList => components;

    public IReadOnlyList<Component> Components => components;

    /// <summary>Its place among its parent's children; the UI draws in this order.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            Demand("change places");
            var siblings = Siblings;
            var at = Math.Clamp(value, 0, siblings.Count - 1);
            if (siblings[at] == this)
                return;
            siblings.Remove(this);
            siblings.Insert(at, this);
            NoteTreeChange();
        }
    }

    /// <summary>The names from the root down, divided by "/".</summary>
    public string Path => parent == null ? Name : $"{parent.Path}/{Name}";

    /// <summary>Rays must learn when it moves or changes its layer.</summary>
    internal bool HasCollider { get; set; }

    private List<SceneObject> Siblings => parent?.children ?? Scene.RootList;

    public SceneObject Child(int index) => children[index];

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    /// <summary>Moves it below another object, or to the roots; it keeps its place in the world or, else, the local one.</summary>
    public void SetParent(SceneObject? target, bool keepWorld = true)
    {
        if (target == parent)
            return;
        for (var above = target; above != null; above = above.parent)
            if (above == this)
                throw new InvalidOperationException($"{Path} can't move below itself");
        Demand("move");
        target?.Demand("take children");

        var position = Position;
        var rotation = Rotation;
        var scale = WorldScale;
        NoteTreeChange();
        Siblings.Remove(this);
        parent = target;
        if (target != null)
        {
            target.children.Add(this);
            SetScene(target.Scene);
        }
        else
            Scene.RootList.Add(this);
        NoteMoved();
        Rect?.NoteParentChanged();
        if (keepWorld)
        {
            WorldScale = scale;
            Rotation = rotation;
            Position = position;
        }
        NoteTreeChange();
        RefreshActive();
    }

    public void SetActive(bool active)
    {
        if (isActive == active || IsDestroyed)
            return;
        isActive = active;
        NoteTreeChange();
        RefreshActive();
    }

    /// <summary>Has its clips and effects begin anew, also when it was off.</summary>
    public void Restart()
    {
        SetActive(false);
        SetActive(true);
    }

    /// <summary>Keeps it when its scene is unloaded.</summary>
    public void KeepAcrossScenes()
    {
        if (parent != null)
            SetParent(null);
        MoveToScene(World.Scenes.Permanent);
    }

    public void MoveToScene(Scene scene)
    {
        Demand("move");
        if (parent != null)
            throw new InvalidOperationException($"{Path} isn't a root");
        Scene.RootList.Remove(this);
        scene.RootList.Add(this);
        SetScene(scene);
    }

    /// <summary>Ends it with this frame, or after a delay of game time.</summary>
    public void Destroy(float delay = 0)
    {
        if (!IsDestroyed)
            World.Destruction.Add(this, delay);
    }

    public void DestroyNow()
    {
        if (IsDestroyed)
            return;
        NoteTreeChange();
        Doom();
        End();
        Siblings.Remove(this);
    }

    /// <summary>A new object like this one with all below it, named with "(Clone)" behind.</summary>
    public SceneObject Clone(SceneObject? parent = null)
    {
        Demand("be copied");
        return Copying.Copy(this, parent);
    }

    public override string ToString() => Path;

    internal void Doom()
    {
        IsDoomed = true;
        foreach (var child in children)
            child.Doom();
    }

    internal void RefreshActive()
    {
        var active = isActive && !IsDestroyed && (parent?.IsActiveInTree ?? true);
        if (active == IsActiveInTree)
            return;
        IsActiveInTree = active;
        if (!active)
            World.Routines.StopAll(this);
        // Steps may add or remove components and children.
        for (var i = 0; i < components.Count; i++)
            components[i].RefreshLive();
        for (var i = 0; i < children.Count; i++)
            children[i].RefreshActive();
    }

    /// <summary>Refuses what would bring a destroyed object back into a tree.</summary>
    private void Demand(string ability)
    {
        if (IsDestroyed)
            throw new InvalidOperationException($"{Name} is destroyed and can't {ability}");
    }

    private void End()
    {
        for (var i = 0; i < components.Count; i++)
            components[i].RunDestroyed();
        World.Routines.StopAll(this);
        World.Steps.NoteGone();
        for (var i = children.Count - 1; i >= 0; i--)
            if (i < children.Count)
                children[i].End();
        IsDestroyed = true;
        IsActiveInTree = false;
    }

    private void SetScene(Scene scene)
    {
        if (Scene == scene)
            return;
        Scene = scene;
        foreach (var child in children)
            child.SetScene(scene);
    }

    /// <summary>Tells the canvas above that what it draws, or the order, has changed.</summary>
    private void NoteTreeChange() => Rect?.NoteTreeChange();
}
