/*
 * Passes the device's PictureTaken events to one listener as onShot, from StartListen until
 * StopListen; pictures taken while no listener is set are dropped.
 */
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Tells of the pictures that the player takes of the game.</summary>
internal sealed class ScreenShots
{
    private static readonly ScreenShots only = new();

    private JavaProxy? listener;

    public static ScreenShots GetInstance() => only;

    public void SetListener(JavaProxy listener) => this.listener = listener;

    public void StartListen()
    {
        // Unsubscribing first keeps a second StartListen from reporting each picture twice; it
        // does nothing if Tell isn't subscribed.
        StopListen();
        Engine.Device.PictureTaken += Tell;
    }

    public void StopListen() => Engine.Device.PictureTaken -= Tell;

    private void Tell(string file) => Background.Run(() => listener?.Invoke("onShot", file));
}
