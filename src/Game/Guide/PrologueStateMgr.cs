using Saltmere.Core.Settings;

namespace Saltmere.Game.Guide;

/// <summary>Has a new player fight the first battle before the home port; only while the tutorial is on.</summary>
public sealed class PrologueStateMgr
{
    private PrologueStateMgr() { }

    public static PrologueStateMgr Instance { get; } = new();

    /// <summary>Whether the login may go on to the home port.</summary>
    public bool ResetPrologueIfNeeded() => !ProfileSetting.Instance.bEnableGuide;

    /// <summary>The result of a fight was closed; false when the prologue goes on by itself.</summary>
    public bool OnUICompleteWindowClose() => true;

    /// <summary>The home port stands.</summary>
    public bool OnMainScene_Awake() => true;
}
