using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.DevTools;

namespace Saltmere.Game.Effects;

/// <summary>The player's switches for music and sounds, and the way in which the game plays either.</summary>
public sealed partial class SoundManager : SingletonMono<SoundManager>
{
    private const string SoundKey = "sound";

    private bool enableBackgroundMusic;
    private bool enableSoundEffect;

    /// <summary>Load tests and a setting silence the whole game.</summary>
    private static bool IsSilent =>
        PressureTestConfig.Instance.bPressureTest || ProfileSetting.Instance.bDisableChorda;

    public bool EnableBackgroundMuisc
    {
        get => enableBackgroundMusic;
        set
        {
            if (ProfileSetting.Instance.bDisableChorda)
                return;
            enableBackgroundMusic = value;
            AudioManager.Instance.SetBGMSoundEnable(value);
            ApplySwitches();
        }
    }

    public bool EnableSoundEffect
    {
        get => enableSoundEffect;
        set
        {
            if (enableSoundEffect == value)
                return;
            enableSoundEffect = value;
            PlayerLocalData.SetBool(SoundKey, value);
            AudioManager.Instance.SetSFXSoundEnable(value);
            ApplySwitches();
        }
    }

    public bool IsDontDestroy() => true;

    /// <summary>Takes over what the player chose who is logged in now; each account has its own sounds.</summary>
    public void ReadSwitches()
    {
        enableBackgroundMusic = AudioManager.Instance.GetBGMSoundEnable();
        enableSoundEffect = PlayerLocalData.GetBool(SoundKey, true);
        // The device has a switch of its own, which silences sounds too.
        AudioManager.Instance.SetSFXSoundEnable(enableSoundEffect);
        ApplySwitches();
    }

    public void PlayBackgroundMusic(string audioName, bool loop)
    {
        if (!IsSilent)
            OrbekCore
                .Instance.GetAudioManager()
                ?.PlayAudioClipStateBgChordaFadeIn("BGM", "BGM", audioName, 0, 0);
    }

    public void StopBackgroundMusic() => PlayBackgroundMusic("None", false);

    public static void PlaySoundEffect(
        SceneObject trans,
        Vector3 localPosition,
        string? audioName,
        float volumn,
        float pitch,
        bool is2D
    )
    {
        if (IsSilent)
            return;
        if (audioName == null)
            DebugHelp.LogDebug("AudioName is Null");
        else
            OrbekCore.Instance.GetAudioManager()?.PlayAudioClipByEventChorda(trans, audioName);
    }

    protected override void OnCreated() => ReadSwitches();

    private void ApplySwitches()
    {
        var sounds = Object.World.Sounds;
        sounds.SetVolume("music", enableBackgroundMusic ? 1 : 0);
        sounds.SetVolume("effects", enableSoundEffect ? 1 : 0);
    }
}
