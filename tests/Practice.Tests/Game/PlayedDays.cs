using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game;

namespace Saltmere.Practice.Tests.Game;

/// <summary>Base of the tests in which days pass while the player looks on.</summary>
public abstract class PlayedDays : PlayedServer, IDisposable
{
    protected const int Day = 86400;
    private const int Minute = 60;

    /// <summary>The client, which is the same for all tests, doesn't ping again before its time.</summary>
    private static float clock;

    protected Player Player => Server.Players.Get(70);

    void IDisposable.Dispose()
    {
        ServerTime.Ahead = 0;
        Dispose();
    }

    /// <summary>Lets the clock run on; the player's next ping then tells the server that he is there.</summary>
    protected void Wait(long seconds)
    {
        ServerTime.Ahead += seconds;
        Ping();
    }

    /// <summary>The same with all pings between; without them the player's machine would be asleep.</summary>
    protected void Play(long seconds)
    {
        for (; seconds > 0; seconds -= Minute)
            Wait(Math.Min(seconds, Minute));
    }

    /// <summary>Returns once the server has handled it.</summary>
    protected void Ping()
    {
        Client.Game.Ping(clock += 1000);
        Client.Ask(ProtocolRoute.CLI_SYNC_SERVER_TIME);
    }

    /// <summary>Something happens that tasks and activities count.</summary>
    protected void Happen(int kind, int times, int one = 0) =>
        Change(change => Achievements.Count(change, kind, one, times: times));

    /// <summary>Changes the player as a feature of the server does, and tells his client.</summary>
    protected void Change(Action<Request> change)
    {
        var connection = Server.Find(70)!;
        var request = new Request(Player, "", new JsonData(), connection, Server);
        lock (Server.Turn)
        {
            Routes.Change(
                request,
                _ =>
                {
                    change(request);
                    return Reply.Ok();
                }
            );
            request.Changes.Send(connection);
        }
    }
}
