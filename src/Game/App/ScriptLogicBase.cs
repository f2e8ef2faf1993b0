using Saltmere.Core.Logging;

namespace Saltmere.Game.App;

/// <summary>What the scripts' side of the application does at fixed moments.</summary>
public sealed class ScriptLogicBase
{
    private ScriptLogicBase() { }

    public static ScriptLogicBase Instance { get; } = new();

    public static void SetLoginStep(LOGIN_STEP_TAG tag) =>
        DebugHelp.WriteLogLoginStep(" {0}/{1}.", tag, (int)tag);
}
