using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Watches the folder of pictures that were taken in the game.</summary>
internal sealed class ScreenShots
{
    private static readonly ScreenShots only = new();

    private FileSystemWatcher? watcher;
    private JavaProxy? listener;

    public static string Folder => Path.Combine(Engine.Device.PersistentPath, "screenshots");

    public static ScreenShots GetInstance() => only;

    public void SetListener(JavaProxy listener) => this.listener = listener;

    public void StartListen()
    {
        StopListen();
        Directory.CreateDirectory(Folder);
        watcher = new FileSystemWatcher(Folder, "*.png");
        watcher.Created += (_, created) => listener?.Invoke("onShot", created.FullPath);
        watcher.EnableRaisingEvents = true;
    }

    public void StopListen()
    {
        watcher?.Dispose();
        watcher = null;
    }
}
