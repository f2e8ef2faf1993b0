using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>One bundle of the script-side manager, with all its assets loaded at once.</summary>
[NoHotFix]
public sealed class BundleRef(
    string bundleName,
    Action<IReadOnlyList<Asset>>? callback,
    bool persisdent
)
{
    private Bundle? bundle;
    private Action<IReadOnlyList<Asset>>? action = callback;

    public string bundleName { get; } = bundleName;

    /// <summary>Once set, the bundle stays open for good.</summary>
    public bool persisdent { get; private set; } = persisdent;

    public IReadOnlyList<Asset> res { get; private set; } = [];

    public void LoadBundle(Bundle bundle)
    {
        this.bundle = bundle;
        res = bundle.LoadAll();
        InvokeCallBack(action);
        action = null;
    }

    /// <summary>Answers everyone who asked; one that fails doesn't keep the others waiting.</summary>
    public void InvokeCallBack(Action<IReadOnlyList<Asset>>? action)
    {
        foreach (var callback in Delegate.EnumerateInvocationList(action))
            try
            {
                callback(res);
            }
            catch (Exception failure)
            {
                DebugHelp.LogException(failure, "callback of bundle {0}", bundleName);
            }
    }

    public void AddCallBack(Action<IReadOnlyList<Asset>>? callBack) => action += callBack;

    public void SetPersisdent(bool persisdent) => this.persisdent |= persisdent;

    public void Dispose() => bundle?.Close(true);
}
