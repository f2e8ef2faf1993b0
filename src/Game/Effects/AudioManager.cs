using Saltmere.Core.App;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Plays sounds and music by the names of their events, as far as the player has them on.</summary>
public sealed class AudioManager : IAudioManager
{
    private const string Music = "music";
    private const string Effects = "sound";

    private SceneObject? musicObject;

    private AudioManager() { }

    public static AudioManager Instance { get; } = new();

    public bool IsUseChordaAudio() => true;

    public void SetDefaultGO(SceneObject go) => musicObject = go;

    public bool GetSFXSoundEnable() => Preferences.GetInt(Effects, 1) == 1;

    public void SetSFXSoundEnable(bool isOn) => Store(Effects, isOn);

    public bool GetBGMSoundEnable() => Preferences.GetInt(Music, 1) == 1;

    public void SetBGMSoundEnable(bool isOn) => Store(Music, isOn);

    public void PlayAudioClipByEventChorda(SceneObject trans, string eventName)
    {
        if (!ProfileSetting.Instance.bDisableChorda && GetSFXSoundEnable())
            Post(eventName, $"<event name='{eventName}' sounds='{eventName}' flat='yes'/>", trans);
    }

    public void PlayAudioClipStateBgChordaFadeIn(string stateName)
    {
        if (!ProfileSetting.Instance.bDisableChorda && GetBGMSoundEnable())
            Post(
                stateName,
                $"<event name='{stateName}' sounds='bgm/{stateName}' flat='yes' loop='yes' bus='music' group='bgm'/>",
                musicObject
            );
    }

    public void PlayAudioClipStateBgChordaFadeIn(
        string bankName,
        string groupName,
        string stateName,
        uint groupId,
        uint stateId
    ) => PlayAudioClipStateBgChordaFadeIn(stateName);

    private static void Store(string key, bool isOn)
    {
        Preferences.SetInt(key, isOn ? 1 : 0);
        Preferences.Save();
    }

    /// <summary>Each event is a bank of its own.</summary>
    private static void Post(string name, string definition, SceneObject? at)
    {
        var sounds = World.Current.Sounds;
        sounds.FindBank = _ =>
            SoundBank.Read(name, $"<bank>{definition}</bank>", ContentFolder.Shipped.Load<Sound>);
        if (sounds.LoadBank(name))
            sounds.Post(name, at);
    }
}
