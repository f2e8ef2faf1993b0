using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Practice;
using Saltmere.Practice.Game;
using TesselNet;

namespace Saltmere.Game.Tests.Chance;

/// <summary>
/// A bad line between the game and its server: what goes through comes late, in bunches, after a silence or never. All of
/// it goes by the game's clock, so that the same seed brings the same troubles.
/// </summary>
internal sealed class BadLine : IDisposable
{
    /// <summary>Seconds from one state of the line to the next.</summary>
    private const double Spell = 45;

    /// <summary>One state in so many begins with a silence, and one with a cut.</summary>
    private const int Rarity = 12;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly GameServer server;
    private readonly Random random;
    private readonly List<Wire> wires = [];
    private double nextSpell;
    private double delay;
    private double silentUntil;
    private int endless;

    /// <summary>Stands before a server from the next connection on.</summary>
    public BadLine(GameServer server, Random random)
    {
        (this.server, this.random) = (server, random);
        listener.Start();
        LocalServers.Set(PracticeServers.GamePort, ((IPEndPoint)listener.LocalEndpoint).Port);
    }

    /// <summary>The game has sent an order that changes its player, named by its route.</summary>
    public event Action<string>? Ordered;

    /// <summary>The server has done it.</summary>
    public event Action<string>? Accepted;

    /// <summary>Whether all arrives at once.</summary>
    public bool IsGood { get; set; }

    /// <summary>Whether nothing is under way.</summary>
    public bool IsQuiet => wires.TrueForAll(wire => wire.IsQuiet);

    public int Cuts { get; private set; }

    /// <summary>
    /// Carries on what is due, and waits until whoever gets it has dealt with it: so the game's next frame finds the same on
    /// any machine.
    /// </summary>
    public void Step()
    {
        AwaitSideWork();
        while (listener.Pending())
            wires.Add(
                new Wire(
                    listener.AcceptSocket(),
                    server,
                    route => Tell(Ordered, route),
                    route => Tell(Accepted, route)
                )
            );
        if (Clock.Now >= nextSpell)
            Change();
        wires.RemoveAll(wire => !wire.Carry(FindArrival));
        // The game looks for lost answers whenever a second has passed on the machine.
        TesselClient.Instance.eventManager.ProcessTimeOut();
    }

    public void Cut()
    {
        Cuts++;
        wires.ForEach(wire => wire.Cut());
    }

    public void Dispose()
    {
        listener.Dispose();
        wires.ForEach(wire => wire.Cut());
    }

    /// <summary>Waits for other threads, though not for ever.</summary>
    internal static void Await(Func<bool> condition)
    {
        var begin = Stopwatch.GetTimestamp();
        var spin = new SpinWait();
        while (!condition() && Stopwatch.GetElapsedTime(begin) < Patience)
            spin.SpinOnce(sleep1Threshold: -1);
    }

    /// <summary>Some of it ends only when somebody has signed in elsewhere.</summary>
    private void AwaitSideWork()
    {
        Await(() => SideWork.Count <= endless);
        endless = SideWork.Count;
    }

    private void Tell(Action<string>? hear, string route)
    {
        if (server.Routes.AllChanges.Contains(route))
            hear?.Invoke(route);
    }

    private void Change()
    {
        nextSpell = Clock.Now + Spell;
        // Half of all answers take less than 0.4 s, and the slowest ones 3.
        delay = 0.025 * Math.Pow(40, random.NextDouble());
        var trouble = random.Next(Rarity);
        if (IsGood)
            return;
        if (trouble == 0)
            silentUntil = Clock.Now + 3 + random.NextDouble() * 22;
        else if (trouble == 1)
            Cut();
    }

    /// <summary>When what is sent now arrives.</summary>
    private double FindArrival()
    {
        var stall = random.Next(30) == 0 ? random.NextDouble() * 3 : 0;
        var took = delay * (1 + random.NextDouble() / 2) + stall;
        return IsGood ? 0 : Math.Max(Clock.Now, silentUntil) + took;
    }
}
