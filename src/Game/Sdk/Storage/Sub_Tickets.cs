using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.Sdk;

/// <summary>Sends the log along when a player asks for help.</summary>
public sealed class Sub_Tickets : Component
{
    public void UploadLog() => Send();

    internal static void Send() =>
        OrbekCore.Instance.DelayExecute(() => App.Instance!.UploadLog("sub_tickets", false), 0);
}
