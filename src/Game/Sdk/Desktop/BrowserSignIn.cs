using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>Sends the player to the sign-in page and waits until it is done there.</summary>
internal static class BrowserSignIn
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5);

    private static int newest;

    /// <summary>The player has logged in another way, and whoever still waits for the browser waits in vain.</summary>
    public static void GiveUp() => Interlocked.Increment(ref newest);

    /// <summary>
    /// A ticket that stands for the account; it holds the caller for as long as the player takes. Null when the player
    /// has begun anew or gone another way, which the game hears of by itself.
    /// </summary>
    public static (SdkError Error, string Ticket)? Run()
    {
        var own = Interlocked.Increment(ref newest);
        var (error, begun) = SdkClient.Ask("signin/begin", new JsonData());
        if (!error.None)
            return (error, "");
        var ticket = JsonUtil.GetString(begun, "ticket", "");
        var page = new Uri($"{SdkSetting.Instance.sdk_service}/signin?ticket={ticket}");
        OrbekSDK.Hand(() => Open(LocalServers.FindAddress(page).AbsoluteUri));
        while (true)
        {
            Thread.Sleep(Pause);
            (error, var state) = SdkClient.Ask(
                "signin/state",
                new JsonData { ["ticket"] = ticket }
            );
            if (own != Volatile.Read(ref newest))
                return null;
            if (!error.None)
                return (error, "");
            if (JsonUtil.GetBool(state, "is_done", false))
                return (SdkError.Success, ticket);
        }
    }

    /// <summary>Where no browser opens by itself, the player can paste the address into one.</summary>
    private static void Open(string address)
    {
        var isOpen = Engine.Device.OpenAddress(address);
        if (!isOpen)
            Engine.Device.Clipboard = address;
        UITipUtil.ShowEx(isOpen ? Language.GO_ON_IN_BROWSER : Language.NO_BROWSER_OPENED);
    }
}
