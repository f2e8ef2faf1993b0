using System.Text;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>
/// A request that runs in the background while the main thread asks once a frame whether it is done. It also
/// reads files that lie beside the program, as they would lie in its package.
/// </summary>
public sealed class WebTransfer : IPending, IDisposable
{
    private readonly CancellationTokenSource stop = new();
    private readonly Task work;
    private byte[] bytes = [];
    private long expected;
    private long received;

    private WebTransfer(string address, HttpContent? form, TimeSpan stallLimit)
    {
        if (LocalPath(address) is { } path)
        {
            ReadFile(path);
            work = Task.CompletedTask;
        }
        else
            work = SideWork.Follow(Task.Run(() => Fetch(address, form, stallLimit)));
    }

    public bool IsDone => work.IsCompleted;

    /// <summary>Empty while it runs and when it went well.</summary>
    public string Error { get; private set; } = "";

    /// <summary>From 0 to 1; stays 0 while the length is unknown.</summary>
    public float Progress =>
        IsDone ? 1
        : expected > 0 ? (float)Received / expected
        : 0;

    /// <summary>Bytes so far.</summary>
    public long Received => Interlocked.Read(ref received);

    /// <summary>The whole body once it is done; none after a failure.</summary>
    public byte[] Bytes => IsDone ? bytes : [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    public static WebTransfer Get(string address) => new(address, null, Http.StallLimit);

    /// <summary>For a caller who holds the game until it is done: it gives up sooner when nothing comes.</summary>
    public static WebTransfer GetHeld(string address) => new(address, null, Http.HeldStallLimit);

    public static WebTransfer Post(string address, IDictionary<string, string> form) =>
        Post(address, new FormUrlEncodedContent(form));

    public static WebTransfer Post(string address, HttpContent body) =>
        new(address, body, Http.SendLimit);

    /// <summary>Holds the caller; false when the time ran out first.</summary>
    public bool WaitUntilDone(TimeSpan limit) => work.Wait(limit);

    /// <summary>Ends it where it stands.</summary>
    public void Dispose() => stop.Cancel();

    private static string? LocalPath(string address)
    {
        const string Scheme = "file://";
        if (address.StartsWith(Scheme, StringComparison.Ordinal))
            return address[Scheme.Length..];
        return address.Contains("://") ? null : address;
    }

    private void ReadFile(string path)
    {
        try
        {
            bytes = File.ReadAllBytes(path);
            received = bytes.Length;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Error = failure.Message;
        }
    }

    private async Task Fetch(string address, HttpContent? form, TimeSpan stallLimit)
    {
        try
        {
            using var request = new HttpRequestMessage(
                form == null ? HttpMethod.Get : HttpMethod.Post,
                address
            )
            {
                Content = form,
            };
            using var body = new MemoryStream();
            await Http.Fetch(
                request,
                length =>
                {
                    expected = length;
                    return body;
                },
                count => Interlocked.Add(ref received, count),
                stallLimit,
                stop.Token
            );
            bytes = body.ToArray();
        }
        catch (Exception failure)
        {
            Error = failure.Message == "" ? failure.GetType().Name : failure.Message;
        }
    }
}
