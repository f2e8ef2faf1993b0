using System.Globalization;
using Saltmere.Engine;
using Saltmere.Engine.Sdl;

namespace Saltmere;

/// <summary>Saves a picture of every second, and all that is heard, so that a fight can be judged without a screen.</summary>
internal static class Film
{
    public const int UsualSeconds = 60;

    private const int FramesPerSecond = 20;

    /// <param name="time">The world's time, moved by hand: the same scene gives the same pictures on any machine.</param>
    public static void Shoot(
        Window window,
        PictureTaker pictures,
        ManualTime time,
        string folder,
        int seconds
    )
    {
        using var sound = new SoundFile(World.Current.Sounds, Path.Combine(folder, "sound.wav"));
        for (var second = 1; second <= seconds; second++)
        {
            for (var frame = 0; frame < FramesPerSecond && !World.Current.IsQuitting; frame++)
            {
                time.Seconds += 1.0 / FramesPerSecond;
                window.RunFrame();
                sound.Add(1.0 / FramesPerSecond);
            }
            if (World.Current.IsQuitting)
                return;
            var name = second.ToString("D3", CultureInfo.InvariantCulture);
            pictures.Save(Path.Combine(folder, name + ".png"));
        }
    }
}
