using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>Holds a reference on the bundle that its object was made from, until the object is destroyed.</summary>
[NoHotFix]
public sealed class ResReff : Component
{
    public string bundleName { get; private set; } = "";

    public void SetBundleName(string bundleName) => this.bundleName = bundleName;

    protected override void OnCopied(Component original) =>
        bundleName = ((ResReff)original).bundleName;

    protected override void OnDestroyed() =>
        AppFacade.instance?.GetResManager()?.ReduceReff(bundleName);
}
