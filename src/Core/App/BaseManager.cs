using Saltmere.Engine;

namespace Saltmere.Core.App;

/// <summary>Base of the managers that live on the application's facade.</summary>
public abstract class BaseManager : Component
{
    public virtual void OnLogOut() { }
}
