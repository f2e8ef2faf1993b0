using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>Knows the named parts below its object, see <see cref="UIComponentCollectHelper"/>.</summary>
public sealed class UIComponentCollectorForCS : Component
{
    private readonly Dictionary<string, Component> uiComponentDic = [];
    private bool collected;

    /// <summary>Knows the parts of an object from now on.</summary>
    public static UIComponentCollectorForCS Of(SceneObject go)
    {
        var parts = go.GetOrAdd<UIComponentCollectorForCS>();
        parts.Collect();
        return parts;
    }

    /// <summary>Looks for them once; what comes later isn't found.</summary>
    public void Collect()
    {
        if (collected)
            return;
        collected = true;
        CollectUIComponent(Object);
    }

    /// <summary>Of two parts with one name the one met last stays.</summary>
    public void CollectUIComponent(SceneObject transform) =>
        Visit(transform, (name, part) => uiComponentDic[name] = part);

    public T? GetTargetUIComponent<T>(string transName)
        where T : class => uiComponentDic.GetValueOrDefault(transName) as T;

    /// <summary>The same for scripts, whatever its type.</summary>
    public Component? GetTargetUIComponent(string transName) =>
        GetTargetUIComponent<Component>(transName);

    public void CollectCompoentNameForEditor(SceneObject transform, ISet<string> names) =>
        Visit(transform, (name, _) => names.Add(name));

    private static void Visit(SceneObject from, Action<string, Component> found) =>
        UIComponentCollectHelper.Visit(
            from,
            UIComponentCollectHelper.GetCollectedComponent,
            UIComponentCollectHelper.IsTransNeedRescursion,
            found
        );
}

/// <summary>Base of the windows that ask for their parts by name.</summary>
public class UIComponentCollectWindow : UIWindow
{
    private UIComponentCollectorForCS uiCollector = null!;

    public T? GetTargetUIComponent<T>(string transName)
        where T : class => uiCollector.GetTargetUIComponent<T>(transName);

    /// <summary>The same for scripts, whatever its type.</summary>
    public Component? GetTargetUIComponent(string transName) =>
        GetTargetUIComponent<Component>(transName);

    protected override void OnCreated()
    {
        uiCollector = UIComponentCollectorForCS.Of(Object);
    }
}
