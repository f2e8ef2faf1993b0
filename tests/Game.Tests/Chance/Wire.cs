using System.Net;
using System.Net.Sockets;
using Saltmere.Core.Net;
using Saltmere.Practice.Game;

namespace Saltmere.Game.Tests.Chance;

/// <summary>A connection of the game, and the one that stands for it at the server.</summary>
internal sealed class Wire
{
    private readonly Link link = GameClient.Instance.session!.Link!;
    private readonly GameServer server;
    private readonly Way up;
    private readonly Way down;

    public Wire(Socket game, GameServer server)
    {
        this.server = server;
        var other = new Socket(SocketType.Stream, ProtocolType.Tcp);
        other.Connect(IPAddress.Loopback, server.Port);
        game.NoDelay = other.NoDelay = true;
        // Each order is dealt with by itself, so that rules can tell what it did.
        (up, down) = (new Way(game, other, joins: false), new Way(other, game, joins: true));
    }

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
}
