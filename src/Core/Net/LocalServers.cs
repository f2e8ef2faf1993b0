using System.Collections.Concurrent;
using System.Net;

namespace Saltmere.Core.Net;

/// <summary>
/// Where the servers that run on this machine listen. Settings and content name them by fixed ports of the loopback
/// address; each running game has its own on free ones.
/// </summary>
public static class LocalServers
{
    private static readonly ConcurrentDictionary<int, int> Ports = new();

    public static void Set(int named, int real) => Ports[named] = real;

    /// <summary>The port to connect to for a host and the port that it was named with.</summary>
    public static int FindPort(string host, int port) =>
        IsLoopback(host) ? Ports.GetValueOrDefault(port, port) : port;

    public static Uri FindAddress(Uri address) =>
        address.IsLoopback && Ports.TryGetValue(address.Port, out var real)
            ? new UriBuilder(address) { Host = "127.0.0.1", Port = real }.Uri
            : address;

    /// <summary>Whether a key or token may go there: over TLS, or without leaving this machine.</summary>
    public static bool IsPrivate(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback);

    private static bool IsLoopback(string host) =>
        host == "localhost" || IPAddress.TryParse(host, out var ip) && IPAddress.IsLoopback(ip);
}
