namespace Saltmere.Game.UI;

public delegate bool CB_IsAutoPushWindowCondition();

/// <summary>A note for the return to a scene: the window to open again there, or what to do instead.</summary>
public sealed class ChangeSceneData
{
    /// <summary>The asset family of the scene.</summary>
    public string afCurrentScene = "";

    public string afUI = "unknown";

    /// <summary>The window's asset name; empty opens none.</summary>
    public string nameFocusUI = "";

    /// <summary>The type of the window's component that gets the parameter.</summary>
    public string nmFocusUIComponentName = "";

    public CB_IsAutoPushWindowCondition? m_cbIsAutoPushWindowCondition;
    public Action? callback;
    public object? ParameterStr;

    /// <summary>The scene's name isn't kept: its family tells enough.</summary>
    public void InitChangeSceneData(
        string currentScene,
        string ui,
        string sceneName,
        string focusUI,
        string focusUIComponentName,
        Action? action = null
    )
    {
        afCurrentScene = currentScene;
        afUI = ui;
        nameFocusUI = focusUI;
        nmFocusUIComponentName = focusUIComponentName;
        callback = action;
    }

    public void SetIsAutoPopWindowCondition(CB_IsAutoPushWindowCondition? condition) =>
        m_cbIsAutoPushWindowCondition = condition;

    public bool IsAutoPushWindow() => m_cbIsAutoPushWindowCondition?.Invoke() ?? true;

    public void SetParameter(object? parameter) => ParameterStr = parameter;
}
