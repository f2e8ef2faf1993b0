using System.Collections;

namespace Saltmere.Core.Util;

/// <summary>A request that starts when it is made and tells its listeners how it ended once <see cref="Get"/> runs.</summary>
public sealed class WWWConnection
{
    public delegate void Callback(WWWConnection connection);

    private readonly WebTransfer www;

    public WWWConnection(string url) => www = WebTransfer.Get(url);

    public WWWConnection(string url, IDictionary<string, string> form) =>
        www = WebTransfer.Post(url, form);

    public event Callback? ConnectionEvent;

    /// <summary>Any failure, not only a time-out.</summary>
    public event Callback? ConnectionEventTimeout;

    public bool IsDone => www.IsDone;

    public float Progress => www.Progress;

    public string Content => www.Text;

    public WebTransfer GetWWW() => www;

    public byte[] GetBytes() => www.Bytes;

    public IEnumerator Get()
    {
        while (!www.IsDone)
            yield return null;
        (www.Error == "" ? ConnectionEvent : ConnectionEventTimeout)?.Invoke(this);
    }
}
