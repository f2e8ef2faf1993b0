using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Core.App;

/// <summary>Base of the managers that live on the application's facade.</summary>
[NoHotFix]
public abstract class BaseManager : Component
{
    public virtual void OnLogOut() { }
}
