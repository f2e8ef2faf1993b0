using Saltmere.Core.App;

namespace Saltmere.Game.DevTools;

/// <summary>Calls whoever wants it once a frame, for scripts without an object of their own.</summary>
public sealed class EditorUpdate : SingletonMono<EditorUpdate>
{
    public Action? updateAction { get; set; }

    public void AddUpdate(Action callback) => updateAction += callback;

    public void RemoveUpdate(Action callback) => updateAction -= callback;

    protected override void OnFrame() => updateAction?.Invoke();
}
