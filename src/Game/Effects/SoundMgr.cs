using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

public delegate void fncPlaySoundEffect(
    SceneObject trans,
    Vector3 localPosition,
    string audioName,
    float volumn,
    float pitch,
    bool is2D
);

public delegate void fncPlaySound(SceneObject trans, string audioName);

/// <summary>Lets widgets play sounds without knowing the game's sound classes; the application fills it.</summary>
public sealed class SoundMgr
{
    private fncPlaySoundEffect? playSoundEffect;
    private fncPlaySound? playSound;

    private SoundMgr() { }

    public static SoundMgr Instance { get; } = new();

    public fncPlaySoundEffect? PlaySoundEffect
    {
        get => playSoundEffect;
        set { }
    }

    public fncPlaySound? PlaySound
    {
        get => playSound;
        set { }
    }

    public void SetPlaySoundEffect(fncPlaySoundEffect? play) => playSoundEffect = play;

    public void SetPlaySound(fncPlaySound? play) => playSound = play;
}

/// <summary>The click sounds by the kinds that buttons name.</summary>
public static class AudioType
{
    public const int UI_general = 0;
    public const int UI_back = 1;
    public const int UI_switch = 2;

    /// <summary>The event of a kind; null for a kind without sound.</summary>
    public static string? EventOf(int kind) =>
        kind switch
        {
            UI_general => nameof(UI_general),
            UI_back => nameof(UI_back),
            UI_switch => nameof(UI_switch),
            _ => null,
        };
}
