using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;
using Saltmere.Core.Net;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance;

/// <summary>A connection of the game, and the one that stands for it at the server.</summary>
internal sealed partial class Wire
{
    private readonly Link link = GameClient.Instance.session!.Link!;
    private readonly GameServer server;
    private readonly Way up;
    private readonly Way down;

    /// <param name="ask">Hears the route of each request.</param>
    /// <param name="accept">Hears it again when the server has done what was asked.</param>
    public Wire(Socket game, GameServer server, Action<string> ask, Action<string> accept)
    {
        this.server = server;
        var other = new Socket(SocketType.Stream, ProtocolType.Tcp);
        other.Connect(IPAddress.Loopback, server.Port);
        game.NoDelay = other.NoDelay = true;
        // Each order is dealt with by itself, so that rules can tell what it did.
        up = new Way(game, other, joins: false, said => Tell(Question(), said, ask));
        down = new Way(other, game, joins: true, said => Tell(Consent(), said, accept));
    }

    public bool IsQuiet => up.IsEmpty && down.IsEmpty;

    private bool IsSending => link.Connected && !link.IsKicked() && !link.m_bPingEchoExpired;

    private bool IsAnswered => server.HasAnswered((up.Delivered, down.Heard));

    /// <summary>Takes on what was said, and hands over what has arrived; answers whether it still stands.</summary>
    /// <param name="findArrival">Tells when that arrives which is said now.</param>
    public bool Carry(Func<double> findArrival)
    {
        up.Hear(() => !IsSending || link.Last.Sent == 0 || link.Last.Sent == up.Heard);
        up.Send(findArrival);
        if (up.Deliver())
            down.Hear(() => IsAnswered);
        down.Hear(() => true);
        down.Send(findArrival);
        var arrivals = link.Arrivals;
        if (down.Deliver())
            BadLine.Await(() => link.Arrivals != arrivals || !link.Connected);
        if (!up.HasEnded && !(down.HasEnded && down.IsEmpty))
            return true;
        Cut();
        return false;
    }

    public void Cut()
    {
        var isKnown = up.Delivered != 0 && IsAnswered;
        up.Close();
        down.Close();
        // Both sides notice it on threads of their own.
        BadLine.Await(() => !link.Connected && !(isKnown && IsAnswered));
        Thread.Sleep(1);
    }

    private static void Tell(Regex kind, string said, Action<string> hear)
    {
        if (kind.Match(said) is { Success: true } match)
            hear(match.Groups[1].Value);
    }

    [GeneratedRegex("""\{"msgtype":0,"route":"([^"]+)""")]
    private static partial Regex Question();

    [GeneratedRegex("""\{"msgtype":2,"route":"([^"]+)","id_seq":\d+,"code":200""")]
    private static partial Regex Consent();
}
