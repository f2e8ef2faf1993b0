using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Saltmere.Engine;

namespace Saltmere.Practice.Web;

/// <summary>
/// A web server on this machine only, for one request a connection. Whoever sends slowly or reads slowly costs no thread and
/// little memory, and of too many at once the oldest goes.
/// </summary>
public sealed class WebServer : IDisposable
{
    /// <summary>The game sends its log in some hundred parts at once.</summary>
    private const int MostClients = 500;

    private const int MostAtWork = 16;
    private const int SmallRequest = 4 << 10;
    private const int Block = 64 << 10;
    private const long LargestBody = 64 << 20;

    /// <summary>Bytes that all clients together may have sent and still wait for an answer.</summary>
    private const long MostHeld = 256 << 20;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly Crowd clients = new(MostClients);
    private readonly CancellationTokenSource closing = new();
    private readonly SemaphoreSlim atWork = new(MostAtWork);
    private readonly Action<Exchange> answer;
    private long held;

    /// <param name="answer">Writes the reply, on one of a few threads. A failure becomes an error page.</param>
    public WebServer(Action<Exchange> answer)
    {
        this.answer = answer;
        listener.Start();
        Address = $"http://{listener.LocalEndpoint}";
        _ = clients.Accept(listener, Serve, closing.Token);
    }

    /// <summary>Without a slash at its end.</summary>
    public string Address { get; }

    public void Dispose()
    {
        closing.Cancel();
        listener.Stop();
        clients.Leave();
    }

    private async Task Serve(Socket socket)
    {
        var size = 0;
        try
        {
            socket.NoDelay = true;
            using var limit = new CancellationTokenSource(Patience);
            var exchange = await Receive(socket, count => size += Hold(count), limit.Token)
                .ConfigureAwait(false);
            if (exchange == null)
                return;
            await atWork.WaitAsync().ConfigureAwait(false);
            try
            {
                if (HasLeft(socket))
                    return;
                // The threads of the pool are for the game server.
                await Task
                    .Factory.StartNew(
                        () => Answer(exchange),
                        CancellationToken.None,
                        TaskCreationOptions.LongRunning,
                        TaskScheduler.Default
                    )
                    .ConfigureAwait(false);
            }
            finally
            {
                atWork.Release();
            }
            using (exchange.Answer)
                await Send(socket, exchange).ConfigureAwait(false);
        }
        catch (InvalidDataException failure)
        {
            Log.Warning($"Web server: {Log.Describe(failure)}");
        }
        catch (Exception failure)
            when (failure
                    is SocketException
                        or IOException
                        or ObjectDisposedException
                        or OperationCanceledException
            )
        {
            // Who leaves before he has his answer doesn't want it.
        }
        finally
        {
            Interlocked.Add(ref held, -size);
            socket.Dispose();
            clients.Remove(socket);
        }
    }

    /// <summary>Whoever has sent his request and closes doesn't wait for the answer.</summary>
    private static bool HasLeft(Socket socket) =>
        socket.Poll(0, SelectMode.SelectRead) && socket.Available == 0;

    private int Hold(int count)
    {
        if (Interlocked.Add(ref held, count) <= MostHeld)
            return count;
        Interlocked.Add(ref held, -count);
        throw new InvalidDataException("Too much is sent at once");
    }

    /// <summary>The whole request; null when its sender has left.</summary>
    private async Task<Exchange?> Receive(Socket socket, Action<int> hold, CancellationToken limit)
    {
        var received = new byte[SmallRequest];
        var (count, begin) = (0, 0);
        RequestHead? head = null;
        while (head == null || count < begin + head.Length)
        {
            if (count == received.Length)
                Array.Resize(ref received, Math.Max(count * 2, Block));
            var more = await socket
                .ReceiveAsync(received.AsMemory(count), limit)
                .ConfigureAwait(false);
            if (more == 0)
                return null;
            hold(more);
            count += more;
            if (
                head != null
                || RequestHead.Find(received.AsSpan(0, count), Address) is not { } found
            )
                continue;
            (head, begin) = found;
            if (head.Length > LargestBody || head["Transfer-Encoding"] != "")
                throw new InvalidDataException("The request is too long");
            if (head["Expect"] != "")
                await socket.SendAsync("HTTP/1.1 100 Continue\r\n\r\n"u8.ToArray(), limit);
        }
        return new Exchange(head, received[begin..(begin + (int)head.Length)]);
    }

    private void Answer(Exchange exchange)
    {
        try
        {
            // Browsers say which site a page that sends something is from; the game says nothing.
            if (exchange.Head["Origin"] is not "" and var site && site != Address)
                exchange.Status = HttpStatusCode.Forbidden;
            else
                answer(exchange);
        }
        catch (Exception failure)
        {
            Log.Warning($"{exchange.Address.AbsolutePath}: {Log.Describe(failure)}");
            exchange.Write(Stream.Null, 0);
            exchange.Status = HttpStatusCode.InternalServerError;
        }
    }

    private static async Task Send(Socket socket, Exchange exchange)
    {
        var head = new StringBuilder();
        head.Append(
            CultureInfo.InvariantCulture,
            $"HTTP/1.1 {(int)exchange.Status} {exchange.Status}\r\nContent-Length: {exchange.Length}\r\nConnection: close\r\n"
        );
        foreach (var (name, value) in exchange.Headers)
            head.Append(CultureInfo.InvariantCulture, $"{name}: {value}\r\n");
        await Send(socket, Encoding.Latin1.GetBytes($"{head}\r\n")).ConfigureAwait(false);
        var block = new byte[Math.Min(exchange.Length, Block)];
        while (
            block.Length > 0
            && await exchange.Answer.ReadAsync(block).ConfigureAwait(false) is > 0 and var count
        )
            await Send(socket, block.AsMemory(0, count)).ConfigureAwait(false);
        socket.Shutdown(SocketShutdown.Send);
    }

    private static async Task Send(Socket socket, ReadOnlyMemory<byte> bytes)
    {
        using var limit = new CancellationTokenSource(Patience);
        for (var at = 0; at < bytes.Length; )
            at += await socket
                .SendAsync(bytes[at..], SocketFlags.None, limit.Token)
                .ConfigureAwait(false);
    }
}
