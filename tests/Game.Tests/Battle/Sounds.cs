using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Notes what would be heard.</summary>
internal sealed class Sounds : IAudioManager, IDisposable
{
    private readonly IAudioManager? usual = OrbekCore.Instance.GetAudioManager();

    public Sounds() => OrbekCore.Instance.SetIAudioManager(this);

    public List<string> Heard { get; } = [];

    public void Dispose() => OrbekCore.Instance.SetIAudioManager(usual!);

    bool IAudioManager.IsUseChordaAudio() => true;

    void IAudioManager.PlayAudioClipByEventChorda(SceneObject trans, string eventName) =>
        Heard.Add(eventName);

    void IAudioManager.PlayAudioClipStateBgChordaFadeIn(string stateName) => Heard.Add(stateName);

    void IAudioManager.PlayAudioClipStateBgChordaFadeIn(
        string bankName,
        string groupName,
        string stateName,
        uint groupId,
        uint stateId
    ) => Heard.Add(stateName);

    void IAudioManager.SetDefaultGO(SceneObject go) { }
}
