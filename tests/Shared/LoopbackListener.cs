using System.Net;
using System.Net.Sockets;

namespace Saltmere.Tests;

/// <summary>Listens for web requests from this machine only.</summary>
public static class LoopbackListener
{
    private const int Tries = 20;

    /// <summary>Takes a free port; the address has no slash at its end.</summary>
    public static (HttpListener Listener, string Address) Start()
    {
        for (var left = Tries; ; left--)
        {
            var address = $"http://127.0.0.1:{FindFreePort()}";
            var listener = new HttpListener { Prefixes = { address + "/" } };
            try
            {
                listener.Start();
                return (listener, address);
            }
            catch (HttpListenerException) when (left > 1)
            {
                // Another program was quicker to take it.
                listener.Close();
            }
        }
    }

    private static int FindFreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
