using System.Net;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using Saltmere.Core.Net;

namespace Saltmere.Core.Util;

/// <summary>The one HTTP client of the program.</summary>
internal static class Http
{
    private const int ConnectionsPerServer = 8;

    public static readonly HttpClient Client = new(
        new LocalHandler
        {
            InnerHandler = new SocketsHttpHandler
            {
                ConnectTimeout = TimeSpan.FromSeconds(30),
                MaxConnectionsPerServer = ConnectionsPerServer,
                PooledConnectionLifetime = TimeSpan.FromMinutes(5),
                Proxy = new OutwardProxy(),
                SslOptions = { RemoteCertificateValidationCallback = IsGoodCertificate },
            },
        }
    )
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>How long a transfer may stand still before it counts as failed.</summary>
    public static TimeSpan StallLimit { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>The same while the player's window stands still for it.</summary>
    public static TimeSpan HeldStallLimit { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>The same for what is sent: its whole way counts, and the server's work on it.</summary>
    public static TimeSpan SendLimit { get; } = TimeSpan.FromMinutes(5);

    /// <summary>
    /// Streams a reply into a target that is opened once the reply is known to be good. An error page, a reply
    /// that breaks off and one that stands still are failures.
    /// </summary>
    /// <param name="open">Gets the declared length, -1 when there is none.</param>
    /// <param name="received">Gets the size of each block once it is written.</param>
    /// <param name="stallLimit">How long it may stand still.</param>
    public static async Task Fetch(
        HttpRequestMessage request,
        Func<long, Stream> open,
        Action<int> received,
        TimeSpan stallLimit,
        CancellationToken stop
    )
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop);
        try
        {
            limit.CancelAfter(stallLimit);
            using var reply = await Client.SendAsync(
                request,
                HttpCompletionOption.ResponseHeadersRead,
                limit.Token
            );
            if (reply.StatusCode != HttpStatusCode.OK)
                throw new HttpRequestException(
                    $"{(int)reply.StatusCode} {reply.ReasonPhrase}",
                    null,
                    reply.StatusCode
                );
            using var source = await reply.Content.ReadAsStreamAsync(limit.Token);
            var target = open(reply.Content.Headers.ContentLength ?? -1);
            var block = new byte[16384];
            while (await source.ReadAsync(block, limit.Token) is var count and > 0)
            {
                target.Write(block, 0, count);
                limit.CancelAfter(stallLimit);
                received(count);
            }
        }
        catch (OperationCanceledException) when (!stop.IsCancellationRequested)
        {
            throw new TimeoutException($"Nothing came for {stallLimit.TotalSeconds} seconds");
        }
    }

    /// <summary>One JSON text posted; the caller limits the time.</summary>
    public static HttpRequestMessage JsonPost(string url, byte[] body)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, url)
        {
            Version = HttpVersion.Version10,
            Content = new ByteArrayContent(body),
        };
        request.Headers.Pragma.Add(new NameValueHeaderValue("no-cache"));
        request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        return request;
    }

    /// <summary>Tolerates nothing but an unknown revocation state; another doubt is settled by asking online.</summary>
    private static bool IsGoodCertificate(
        object sender,
        X509Certificate? certificate,
        X509Chain? chain,
        SslPolicyErrors errors
    )
    {
        if (errors == SslPolicyErrors.None)
            return true;
        if (
            errors != SslPolicyErrors.RemoteCertificateChainErrors
            || chain == null
            || certificate is not X509Certificate2 checkedCertificate
        )
            return false;
        if (
            chain.ChainStatus.All(state =>
                state.Status == X509ChainStatusFlags.RevocationStatusUnknown
            )
        )
            return true;
        chain.ChainPolicy.RevocationFlag = X509RevocationFlag.EntireChain;
        chain.ChainPolicy.RevocationMode = X509RevocationMode.Online;
        chain.ChainPolicy.UrlRetrievalTimeout = TimeSpan.FromMinutes(1);
        chain.ChainPolicy.VerificationFlags = X509VerificationFlags.NoFlag;
        return chain.Build(checkedCertificate);
    }

    /// <summary>The system's proxy, but not for the servers on this machine, which it can't reach.</summary>
    private sealed class OutwardProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) =>
            host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }

    /// <summary>Leads requests to the servers on this machine to where they listen.</summary>
    private sealed class LocalHandler : DelegatingHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(
            HttpRequestMessage request,
            CancellationToken stop
        )
        {
            request.RequestUri = LocalServers.FindAddress(request.RequestUri!);
            return base.SendAsync(request, stop);
        }
    }
}
