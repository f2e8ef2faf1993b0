using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>
/// Plays sounds and music by the names of their events, as far as the player has them on. Tables say in which bank an
/// event lies; a bank is loaded with its first event.
/// </summary>
public sealed class AudioManager : IAudioManager
{
    private const string Music = "music";
    private const string Effects = "sound";

    private Dictionary<string, ConfigItemAudio> allAudioNameList = [];
    private Dictionary<string, ConfigItemAudioState> allAudioStateList = [];
    private SceneObject? musicObject;

    private AudioManager() { }

    public static AudioManager Instance { get; } = new();

    public bool IsUseChordaAudio() => true;

    public void SetDefaultGO(SceneObject go) => musicObject = go;

    public bool GetSFXSoundEnable() => Preferences.GetInt(Effects, 1) == 1;

    public void SetSFXSoundEnable(bool isOn) => Store(Effects, isOn);

    public bool GetBGMSoundEnable() => Preferences.GetInt(Music, 1) == 1;

    public void SetBGMSoundEnable(bool isOn) => Store(Music, isOn);

    /// <summary>The events that switch the music are heard even without sounds.</summary>
    public bool isCloseSound(string AudioEventName) =>
        AudioEventName is not ("BGM_Off" or "BGM_On") && Preferences.GetInt(Effects, 1) == 0;

    public bool isCloseBGMSound(string stateName) =>
        stateName != "Init" && Preferences.GetInt(Music, 1) == 0;

    /// <summary>Reads which bank has which event.</summary>
    public void GetAllAudioConfig() =>
        allAudioNameList = ConfigManager
            .GetInstance()
            .Audio()
            .GetConfig()
            .Values.ToDictionary(row => row.Audioclipname);

    /// <summary>Reads which bank has which music.</summary>
    public void GetAllAudioStateCOnfig() =>
        allAudioStateList = ConfigManager
            .GetInstance()
            .AudioState()
            .GetConfig()
            .Values.ToDictionary(row => row.StateName);

    public void PlayAudioClipByEventChorda(SceneObject? trans, string eventName)
    {
        if (ProfileSetting.Instance.bDisableChorda || trans.IsGone() || isCloseSound(eventName))
            return;
        if (allAudioNameList.Count == 0)
            GetAllAudioConfig();
        if (allAudioNameList.TryGetValue(eventName, out var row))
            Post(row.Bankname, eventName, trans);
        else
            DebugHelp.LogDebug("there is no audio data:{0}", eventName);
    }

    public void PlayAudioClipStateBgChordaFadeIn(string stateName)
    {
        if (allAudioStateList.Count == 0)
            GetAllAudioStateCOnfig();
        if (!isCloseBGMSound(stateName) && allAudioStateList.TryGetValue(stateName, out var row))
            Play(row.Bankname, row.GroupName, stateName);
    }

    public void PlayAudioClipStateBgChordaFadeIn(
        string bankName,
        string groupName,
        string stateName,
        uint groupId,
        uint stateId
    )
    {
        if (!ProfileSetting.Instance.bDisableChorda && !isCloseBGMSound(stateName))
            Play(bankName, groupName, stateName);
    }

    /// <summary>An event by its number, whatever the player has switched off.</summary>
    public void PlayAudioClipByEventChorda(string BankName, SceneObject playTarget, uint EventId)
    {
        if (World.Current.Sounds.LoadBank(BankName))
            World.Current.Sounds.Post(EventId, playTarget);
    }

    /// <summary>Loads a bank once; the action runs when it is there.</summary>
    public void LoadBankByName(string NameOfBank, Action? LoadSunccesAction)
    {
        if (World.Current.Sounds.LoadBank(NameOfBank))
            LoadSunccesAction?.Invoke();
    }

    private static void Store(string key, bool isOn)
    {
        Preferences.SetInt(key, isOn ? 1 : 0);
        Preferences.Save();
    }

    private static void Post(string bank, string name, SceneObject? at)
    {
        if (World.Current.Sounds.LoadBank(bank))
            World.Current.Sounds.Post(name, at);
    }

    private void Play(string bank, string group, string state)
    {
        DebugHelp.LogDebug("PlayAudioClipStateBgChordaFadeIn:{0} {1} {2}", bank, group, state);
        World.Current.Sounds.SetState(group, state);
        Post(bank, state, musicObject);
    }
}
