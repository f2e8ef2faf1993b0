using System.Collections;
using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>
/// Shows the words of a web page: headings, paragraphs, lists and links. Pages that are more than that open in the
/// player's browser, for which there is a button.
/// </summary>
public sealed class WebView : Component
{
    public delegate void PageHandler(WebView view, int code, string text);

    public delegate bool CloseHandler(WebView view);

    private Routine? loading;
    private string address = "";

    public Label? Title { get; set; }

    public LinkImageText? Text { get; set; }

    public ScrollArea? Area { get; set; }

    /// <summary>Seen while a page is on its way, and when it fails.</summary>
    public Label? Status { get; set; }

    public Button? BtnBrowser { get; set; }

    /// <summary>Gets the page's status and its address.</summary>
    public PageHandler? PageFinished { get; set; }

    /// <summary>Gets an error's number, 0 without one, and what went wrong.</summary>
    public PageHandler? PageFailed { get; set; }

    /// <summary>Asked when the page wants to close; the view goes when it answers true.</summary>
    public CloseHandler? ShouldClose { get; set; }

    public Action<WebView, ScreenOrientation>? OrientationChanged { get; set; }

    /// <summary>Loads a page as the address stands.</summary>
    public void Load(string url)
    {
        if (!WebAddress.CanBeOpened(url))
        {
            Fail($"{url} is no web address");
            return;
        }
        address = url;
        if (loading != null)
            StopRoutine(loading);
        loading = StartRoutine(Fetch(url));
    }

    /// <param name="duration">Seconds that it takes to come; 0 for at once.</param>
    public void Show(bool fades, float duration)
    {
        Object.SetActive(true);
        if (fades)
            Tween.Fade(Object, 1, duration);
    }

    /// <summary>Pages are never kept; what is shown goes.</summary>
    public void CleanCache()
    {
        if (Text != null)
            Text.Text = "";
    }

    protected override void OnCreated()
    {
        Text?.onHrefClick.Add(Load);
        BtnBrowser?.onClickAddListener(() => OrbekSDKUtils.shareInstance().OpenBrowser(address));
    }

    private IEnumerator Fetch(string url)
    {
        Tell("…");
        using var transfer = WebTransfer.Get(url);
        yield return transfer;
        if (transfer.Error != "")
        {
            Fail(transfer.Error);
            yield break;
        }
        var page = WebPage.Read(transfer.Text, new Uri(url));
        Tell("");
        if (Title != null)
            Title.Text = page.Title;
        if (Text != null)
            Text.Text = page.Text;
        if (Area != null)
            Area.Position = Vector2.UnitY;
        PageFinished?.Invoke(this, 200, url);
    }

    private void Fail(string text)
    {
        DebugHelp.LogWarning("WebView: {0}", text);
        Tell(text);
        PageFailed?.Invoke(this, 0, text);
    }

    private void Tell(string text)
    {
        if (Status != null)
            Status.Text = text;
    }
}
