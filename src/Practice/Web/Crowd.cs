using System.Net.Sockets;
using Saltmere.Engine;

namespace Saltmere.Practice.Web;

/// <summary>
/// Connections of people who haven't said yet who they are or what they want. Without a limit, any other program could open
/// so many that the system has no numbers left for the game's own files.
/// </summary>
internal sealed class Crowd(int most)
{
    private readonly LinkedList<Socket> waiting = new();

    /// <summary>
    /// Serves all who connect, until the listener stops. They count from here on, since many can come before the first of them is
    /// served; whoever serves them takes them out once they are closed.
    /// </summary>
    public async Task Accept(TcpListener listener, Func<Socket, Task> serve, CancellationToken end)
    {
        while (!end.IsCancellationRequested)
            try
            {
                var socket = await listener.AcceptSocketAsync(end).ConfigureAwait(false);
                Add(socket);
                // On a thread of its own: a client that never stops sending would keep others from being accepted.
                _ = Task.Run(() => serve(socket), CancellationToken.None);
            }
            catch (Exception failure)
                when (failure is OperationCanceledException or ObjectDisposedException)
            {
                return;
            }
            catch (SocketException failure)
            {
                Log.Warning($"Practice server: {Log.Describe(failure)}");
                // The system may be out of sockets, and then it fails again at once.
                await Task.Delay(100, CancellationToken.None).ConfigureAwait(false);
            }
    }

    /// <summary>Where there are too many, the oldest goes.</summary>
    private void Add(Socket socket)
    {
        Socket? oldest = null;
        lock (waiting)
        {
            waiting.AddLast(socket);
            if (waiting.Count > most)
            {
                oldest = waiting.First!.Value;
                waiting.RemoveFirst();
            }
        }
        oldest?.Dispose();
    }

    public void Remove(Socket socket)
    {
        lock (waiting)
            waiting.Remove(socket);
    }

    /// <summary>All of them go.</summary>
    public void Leave()
    {
        Socket[] all;
        lock (waiting)
            all = [.. waiting];
        foreach (var socket in all)
            socket.Dispose();
    }
}
