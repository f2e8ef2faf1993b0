using System.Globalization;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Engine.Sdl;
using Saltmere.Game.UI;
using SkiaSharp;

namespace Saltmere;

/// <summary>Saves pictures of the game: those that the player takes with F12, and the one that the command line asks for.</summary>
internal sealed class PictureTaker
{
    private readonly World world;
    private readonly Window window;
    private bool isWanted;

    public PictureTaker(World world, Window window)
    {
        this.world = world;
        this.window = window;
        // A held key says so again and again.
        world.Input.KeyPressed += key => isWanted |= key == Key.F12 && world.Input.WasPressed(key);
    }

    /// <summary>Saves the frame that was drawn last if the player wants it. Packing and writing hold no frame up.</summary>
    public void Note()
    {
        if (!isWanted)
            return;
        isWanted = false;
        var name = DateTime.Now.ToString("yyyy-MM-dd HH.mm.ss.ff", CultureInfo.InvariantCulture);
        var file = Path.Combine(Device.PersistentPath, "screenshots", name + ".png");
        var picture = window.Shoot();
        Task.Run(() =>
            Guarded.Run(
                () =>
                {
                    Save(picture, file);
                    world.Post(() => Tell(file));
                },
                "Picture"
            )
        );
    }

    public void Save(string file) => Save(window.Shoot(), file);

    private static void Tell(string file)
    {
        var folder = Path.GetDirectoryName(file);
        UITipUtil.Show(Localization.Instance.GetStringFormat(Language.PICTURE_SAVED, folder));
        Device.NotePicture(file);
    }

    private static void Save((int Width, int Height, byte[] Pixels) picture, string file)
    {
        var info = new SKImageInfo(
            picture.Width,
            picture.Height,
            SKColorType.Rgba8888,
            SKAlphaType.Opaque
        );
        using var image = SKImage.FromPixelCopy(info, picture.Pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var target = File.Create(file);
        data.SaveTo(target);
    }
}
