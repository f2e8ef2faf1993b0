using System.Text;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>One JSON object posted, one JSON object back.</summary>
public static partial class CUtil
{
    private static readonly TimeSpan RequestLimit = TimeSpan.FromMilliseconds(90000);

    /// <summary>Reports the reply, or null and false, exactly once on the main thread.</summary>
    public static void HttpsRequestByJsonAsync(
        string url,
        JsonData joData,
        Action<JsonData?, bool> actOnFinish
    )
    {
        DebugHelp.LogApp("[HttpsRequestByJsonAsync Info] 1 url:{0}.", url);
        HttpRequestMessage request;
        try
        {
            request = Http.JsonPost(url, Encoding.UTF8.GetBytes(joData.ToJson()));
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "HttpsRequestByJsonAsync url={0}", url);
            actOnFinish(null, false);
            return;
        }
        var world = World.Current;
        _ = SideWork.Follow(
            Task.Run(async () =>
            {
                JsonData? answer = null;
                try
                {
                    answer = await Ask(request, text => DebugHelp.LogApp(text));
                }
                catch (Exception failure)
                {
                    DebugHelp.LogException(failure, "error GetResponse");
                }
                world.Post(() =>
                {
                    actOnFinish(answer, answer != null);
                    DebugHelp.LogApp(
                        answer != null
                            ? "HttpsRequestByJsonAsync CB 5"
                            : "HttpsRequestByJsonAsync  CB 5 error."
                    );
                });
            })
        );
    }

    /// <summary>The same exchange, holding the caller; null is a failure.</summary>
    public static JsonData? HttpsRequestByJson(string url, JsonData joData)
    {
        DebugHelp.LogApp("[HttpsRequestByJson Info] 1");
        try
        {
            var request = Http.JsonPost(url, Encoding.UTF8.GetBytes(joData.ToJson()));
            DebugHelp.LogApp("[HttpsRequestByJson Info] 2");
            return Task.Run(() => Ask(request, null)).GetAwaiter().GetResult();
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "HttpsRequestByJson url={0}", url);
            return null;
        }
    }

    private static async Task<JsonData> Ask(HttpRequestMessage request, Action<string>? trace)
    {
        using var limit = new CancellationTokenSource(RequestLimit);
        trace?.Invoke("HttpsRequestByJsonAsync CB 1");
        using (request)
        using (var reply = await Http.Client.SendAsync(request, limit.Token))
        {
            trace?.Invoke("HttpsRequestByJsonAsync CB 1-1");
            reply.EnsureSuccessStatusCode();
            trace?.Invoke("HttpsRequestByJsonAsync CB 2");
            var text = Encoding.UTF8.GetString(
                await reply.Content.ReadAsByteArrayAsync(limit.Token)
            );
            trace?.Invoke("HttpsRequestByJsonAsync CB 3");
            var answer = JsonData.Parse(text);
            if (!answer.IsObject)
                throw new InvalidDataException("The reply is no JSON object");
            trace?.Invoke("HttpsRequestByJsonAsync CB 4");
            return answer;
        }
    }
}
