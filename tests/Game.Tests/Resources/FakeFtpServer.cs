/*
 * Answers FTP clients on the loopback address and keeps uploaded files in memory, where a test can
 * place or inspect them. The constructor starts listening, Accept gives each client a task of its
 * own, and Serve answers its commands line by line. File contents travel over a second connection,
 * which the client must open with EPSV before STOR or RETR. Disposing the listener ends the
 * accepting loop.
 */
using System.Net;
using System.Net.Sockets;

namespace Saltmere.Game.Tests.Resources;

/// <summary>As much of an FTP server as one file needs; it knows one account and no TLS.</summary>
public sealed class FakeFtpServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one, which Address reads back once the listener has
    /// started.
    /// </summary>
    private readonly TcpListener control = new(IPAddress.Loopback, 0);

    public FakeFtpServer()
    {
        control.Start();
        _ = Task.Run(Accept);
    }

    public string Address => $"ftp://127.0.0.1:{((IPEndPoint)control.LocalEndpoint).Port}/";

    /// <summary>
    /// The key is the argument just as the client sent it, so "a.txt" and "/a.txt" are two files.
    /// </summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    public void Dispose() => control.Dispose();

    private async Task Accept()
    {
        try
        {
            while (true)
                _ = Task.Run(Serve(await control.AcceptTcpClientAsync()));
        }
        catch (Exception)
        {
            // The test is over.
        }
    }

    /// <summary>
    /// Returns a delegate, so the session runs inside Task.Run and the loop can go on accepting.
    /// </summary>
    private Func<Task> Serve(TcpClient client) =>
        async () =>
        {
            using var held = client;
            using var reader = new StreamReader(client.GetStream());
            // FTP ends its replies with CR LF, and the client waits for each reply, so every line
            // is flushed at once.
            using var writer = new StreamWriter(client.GetStream())
            {
                AutoFlush = true,
                NewLine = "\r\n",
            };
            // Set by EPSV and used by the transfer that follows in the same session.
            TcpListener? data = null;
            await writer.WriteLineAsync("220 Ready");
            // A closed connection gives null, which ends the session just as QUIT does.
            while (await reader.ReadLineAsync() is { } line)
            {
                // Takes what follows the first space, so "STOR my file" gives "my file" and a bare
                // "PWD" gives an empty argument.
                var argument = line.Contains(' ') ? line[(line.IndexOf(' ') + 1)..] : "";
                switch (line.Split(' ')[0].ToUpperInvariant())
                {
                    case "USER":
                        await writer.WriteLineAsync("331 Password");
                        break;
                    // The password alone decides; the user name isn't looked at.
                    case "PASS":
                        await writer.WriteLineAsync(argument == "secret" ? "230 In" : "530 No");
                        break;
                    case "PWD":
                        await writer.WriteLineAsync("257 \"/\"");
                        break;
                    case "TYPE" or "CWD" or "NOOP":
                        await writer.WriteLineAsync("200 Fine");
                        break;
                    case "EPSV":
                        data = new TcpListener(IPAddress.Loopback, 0);
                        data.Start();
                        var port = ((IPEndPoint)data.LocalEndpoint).Port;
                        await writer.WriteLineAsync($"229 Entering (|||{port}|)");
                        break;
                    // When the name is unknown the guard fails, and the command falls to the
                    // default reply, 550.
                    case "SIZE" when Files.TryGetValue(argument, out var known):
                        await writer.WriteLineAsync($"213 {known.Length}");
                        break;
                    case "STOR":
                        await writer.WriteLineAsync("150 Send");
                        using (var sender = await data!.AcceptTcpClientAsync())
                        {
                            // The client marks the end of the file by closing the data connection.
                            // The bytes are stored before 226 goes out, so a client that has read
                            // it can rely on them.
                            var received = new MemoryStream();
                            await sender.GetStream().CopyToAsync(received);
                            Files[argument] = received.ToArray();
                        }
                        await writer.WriteLineAsync("226 Done");
                        break;
                    case "RETR" when Files.TryGetValue(argument, out var bytes):
                        await writer.WriteLineAsync("150 Take");
                        // Leaving the using statement closes the connection, which tells the
                        // client that the file is complete.
                        using (var receiver = await data!.AcceptTcpClientAsync())
                            await receiver.GetStream().WriteAsync(bytes);
                        await writer.WriteLineAsync("226 Done");
                        break;
                    case "QUIT":
                        await writer.WriteLineAsync("221 Bye");
                        return;
                    // Also answers commands this server doesn't know, such as PASV, so a client
                    // has to manage with EPSV.
                    default:
                        await writer.WriteLineAsync("550 Not here");
                        break;
                }
            }
        };
}
