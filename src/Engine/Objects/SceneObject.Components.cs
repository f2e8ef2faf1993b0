/*
 * The part of a scene object that manages its components: adding, finding, messaging and removing
 * them. Both Add methods lead to Attach, which links the component to the object and lists it
 * before World.Create. Searches below the object skip doomed branches and, unless asked otherwise,
 * inactive ones. Rect is kept in step with the list, since components marked INeedsRect rely on
 * it.
 */
namespace Saltmere.Engine;

public sealed partial class SceneObject
{
    public T Add<T>()
        where T : Component, new() => (T)Attach(new T());

    /// <summary>
    /// nonPublic lets a class with a private parameterless constructor be created as well.
    /// </summary>
    public Component Add(Type type) =>
        typeof(Component).IsAssignableFrom(type) && !type.IsAbstract
            ? Attach((Component)Activator.CreateInstance(type, nonPublic: true)!)
            : throw new ArgumentException($"{type} is no component", nameof(type));

    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    public List<T> GetAll<T>()
        where T : class => [.. components.OfType<T>()];

    /// <summary>The first of its kind on this object or below, in tree order.</summary>
    public T? GetInChildren<T>(bool inactive = false)
        where T : class
    {
        // Checked again at each level, so a doomed or inactive child hides its whole branch. The
        // inactive flag doesn't bring back doomed objects, and a component that is merely disabled
        // is still found.
        if (IsDoomed || (!inactive && !IsActiveInTree))
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
            if (child.GetInChildren<T>(inactive) is { } found)
                return found;
        return null;
    }

    public List<T> GetAllInChildren<T>(bool inactive = false)
        where T : class
    {
        var found = new List<T>();
        Collect(found, inactive);
        return found;
    }

    /// <summary>The nearest of its kind on this object or above.</summary>
    public T? GetInParents<T>()
        where T : class
    {
        for (var at = this; at != null; at = at.parent)
            if (at.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>The object below at a path of names; "." is this object and ".." its parent.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan()[range];
            // Empty names stay in place, so "a//b" equals "a/b" and an empty path gives this
            // object. Going above the root yields null and ends the search.
            at = name switch
            {
                "." or "" => at,
                ".." => at.parent,
                _ => at.ChildNamed(name),
            };
            if (at == null)
                return null;
        }
        return at;
    }

    /// <summary>Calls a method by name on every component that has it, while the object is active.</summary>
    public void Send(string method, object? argument = null)
    {
        if (!IsActiveInTree)
            return;
        // An index rather than foreach, because a called method may add or remove components,
        // which would break an enumerator.
        for (var i = 0; i < components.Count; i++)
        {
            try
            {
                Methods.Send(components[i], method, argument);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"Message {method} to {components[i]}");
            }
        }
    }

    internal void Collect<T>(List<T> found, bool inactive)
        where T : class
    {
        if (IsDoomed || (!inactive && !IsActiveInTree))
            return;
        // Own components come before those of the children, which gives the list the tree order
        // that GetInChildren follows.
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        foreach (var child in children)
            child.Collect(found, inactive);
    }

    internal void Remove(Component component)
    {
        if (component.IsDestroyed)
            return;
        // The Rect can go only after the last component that needs it has been removed.
        if (component is Rect && components.Exists(other => other is INeedsRect))
        {
            Log.Error($"{component} stays: others need it");
            return;
        }
        // The component is still listed and its Object still set while its last steps run, so they
        // can reach its neighbours. RunDestroyed also sets IsDestroyed, which turns a later Remove
        // into a no-op.
        component.RunDestroyed();
        World.Routines.StopAll(component);
        World.Steps.NoteGone();
        NoteTreeChange();
        components.Remove(component);
        if (component == Rect)
            Rect = null;
    }

    private Component Attach(Component component)
    {
        Demand("take components");
        // An object has one Rect at most: a second request gets the existing one, and the new
        // instance is dropped without being created in the world.
        if (component is Rect && Rect != null)
            return Rect;
        // Must come before World.Create, as the component's steps reach the world through Object.
        component.Object = this;
        // Adds the missing Rect first, so it stands earlier in the list and is there when the
        // component's own steps run.
        if (component is INeedsRect && Rect == null)
            Add<Rect>();
        components.Add(component);
        if (component is Rect rect)
            Rect = rect;
        NoteTreeChange();
        World.Create(component);
        return component;
    }

    private SceneObject? ChildNamed(ReadOnlySpan<char> name)
    {
        // Doomed children are passed over, so a new child with the same name is found in the frame
        // in which the old one goes.
        foreach (var child in children)
            if (!child.IsDoomed && name.SequenceEqual(child.Name))
                return child;
        return null;
    }
}
