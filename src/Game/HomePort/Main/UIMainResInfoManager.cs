using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.HomePort;

/// <summary>Refreshes all counters of the scene at once.</summary>
public sealed class UIMainResInfoManager : SingletonMono<UIMainResInfoManager>
{
    private readonly Dictionary<SceneObject, Action> listAction = [];

    public void AddListEvent(SceneObject counter, Action refresh) =>
        listAction.Add(counter, refresh);

    public void RemoveAction(SceneObject counter) => listAction.Remove(counter);

    public void OnResume()
    {
        foreach (var refresh in listAction.Values.ToArray())
            refresh();
    }

    public override void OnAwake() => listAction.Clear();
}
