using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>Functions that parts lend to others which can't see them.</summary>
public sealed class LogicGlobalVars
{
    private Action<Component?>? m_pfnPopWindow;
    private Action<object?, string>? CreateAsset;

    private LogicGlobalVars() { }

    public static LogicGlobalVars Instance { get; } = new();

    /// <summary>Closes the top window.</summary>
    public Action<Component?>? UIMgr_PopWindow
    {
        get => m_pfnPopWindow;
        set { }
    }

    /// <summary>For scripts to replace.</summary>
    public void OnAwake() { }

    public void SetPFN_PopWindow(Action<Component?>? pop) => m_pfnPopWindow = pop;

    public void SetPFNCreateAsset(Action<object?, string>? create) => CreateAsset = create;

    public void CallCreateAsset(object? asset, string path) => CreateAsset?.Invoke(asset, path);
}
