using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;

namespace TesselNet;

/// <summary>Looks a host up and connects to it, beside the main thread.</summary>
public static class SocketCreator
{
    public const int TimeoutMSec = 8000;

    /// <summary>A connected socket, or null when there is no address or no answer in time.</summary>
    public static async Task<Socket?> Connect(string host, int port)
    {
        if (await FindAddress(host).ConfigureAwait(false) is not { } address)
        {
            DebugHelp.LogError("Connect failed to parse host:{0}. ", host);
            return null;
        }
        DebugHelp.LogApp("Connect host:{0} address:{1}", host, address);
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp)
        {
            NoDelay = true,
        };
        try
        {
            using var timeout = new CancellationTokenSource(TimeoutMSec);
            await socket
                .ConnectAsync(address, LocalServers.FindPort(host, port), timeout.Token)
                .ConfigureAwait(false);
            return socket;
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "socketCreator ");
            socket.Dispose();
            return null;
        }
    }

    private static async Task<IPAddress?> FindAddress(string host)
    {
        DebugHelp.LogApp("Connect  parse host begin:{0} ", host);
        var begin = Stopwatch.GetTimestamp();
        var isNamed = !IPAddress.TryParse(host, out var address);
        if (isNamed)
        {
            using var timeout = new CancellationTokenSource(TimeoutMSec);
            var found = await Dns.GetHostAddressesAsync(host, timeout.Token).ConfigureAwait(false);
            address = found.FirstOrDefault(each =>
                each.AddressFamily == AddressFamily.InterNetwork
            );
        }
        var used = Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        DebugHelp.LogApp("Connect  parse host end:{0} TotalMilliseconds used:{1} ", host, used);
        if (isNamed && used > 200)
            DebugHelp.LogError("dns parse timeMS:{0}>200 host:{1}.", used, host);
        return address;
    }
}
