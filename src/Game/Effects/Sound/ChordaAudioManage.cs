using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>The object on which music plays, through all scenes.</summary>
public sealed class ChordaAudioManage : Component
{
    public static ChordaAudioManage? Instance { get; private set; }

    protected override void OnCreated()
    {
        Instance = this;
        DebugHelp.LogDebug(Object.Name);
        Object.KeepAcrossScenes();
        AudioManager.Instance.SetDefaultGO(Object);
    }
}
