using System.Globalization;
using System.Numerics;
using Saltmere.Core.Net;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>What plays clips instead of events; the front that plays events knows the clips by their names.</summary>
public sealed partial class SoundManager
{
    /// <summary>A key under which the present player's own settings are kept.</summary>
    public static string getPlayerKey(string tag) =>
        $"{GameClient.Instance.heroInfo.role_id.ToString(CultureInfo.InvariantCulture)}_{tag}";

    public void PlayBackgroundMusicAudioClip(Engine.Sound? clip, bool loop)
    {
        if (clip != null)
            PlayBackgroundMusic(clip.Name, loop);
    }

    public static void PlaySoundEffectX(
        SceneObject parent,
        string? audioName,
        Vector3 localPosition,
        Engine.Sound? clip,
        float volumn,
        float pitch,
        bool is2D
    ) => PlaySoundEffect(parent, localPosition, audioName ?? clip?.Name, volumn, pitch, is2D);
}
