using System.Collections;
using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>
/// Shows the words of a web page: headings, paragraphs, lists and links. Pages that are more than that open in the
/// player's browser, for which there is a button.
/// </summary>
public sealed class WebView : Component, IOverlay
{
    public delegate void PageHandler(WebView view, int code, string text);

    public delegate bool CloseHandler(WebView view);

    /// <summary>Larger ones are no pages to read, but files.</summary>
    private const int LargestPage = 2097152;

    private Routine? loading;
    private ScreenOrientation orientation = Screen.Orientation;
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
            Fail($"{Secrets.MaskAddress(url)} is no web address");
            return;
        }
        address = url;
        if (loading != null)
            StopRoutine(loading);
        loading = StartRoutine(Fetch(url));
    }

    public void Display(WebPage page)
    {
        Fill(Title, page.Title);
        Fill(Text, page.Text);
        Fill(Status, "");
        if (Area != null)
            Area.Position = Vector2.UnitY;
    }

    /// <summary>Asks whoever shows the view to close it.</summary>
    public void AskToClose()
    {
        if (ShouldClose?.Invoke(this) == true)
            Object.SetActive(false);
    }

    void IOverlay.OnBack() => AskToClose();

    /// <param name="duration">Seconds that it takes to come; 0 for at once.</param>
    public void Show(bool fades, float duration)
    {
        Object.SetActive(true);
        if (fades)
            Tween.Fade(Object, 1, duration);
    }

    /// <summary>Pages are never kept; what is shown goes.</summary>
    public void CleanCache() => Fill(Text, "");

    protected override void OnCreated()
    {
        Text?.onHrefClick.Add(Load);
        BtnBrowser?.onClickAddListener(() => OrbekSDKUtils.shareInstance().OpenBrowser(address));
    }

    protected override void OnFrame()
    {
        if (orientation == Screen.Orientation)
            return;
        orientation = Screen.Orientation;
        OrientationChanged?.Invoke(this, orientation);
    }

    private static void Fill(Label? label, string text)
    {
        if (label != null)
            label.Text = text;
    }

    private IEnumerator Fetch(string url)
    {
        Display(new WebPage("", ""));
        Fill(Status, "…");
        using var transfer = WebTransfer.Get(url);
        while (!transfer.IsDone && transfer.Received <= LargestPage)
            yield return null;
        if (transfer.Received > LargestPage)
            Fail($"{Secrets.MaskAddress(url)} is too large for a page");
        else if (transfer.Error != "")
            Fail(transfer.Error);
        else
        {
            Display(WebPage.Read(transfer.Text, new Uri(url)));
            PageFinished?.Invoke(this, 200, url);
        }
    }

    /// <summary>A page that is shown stays when one of its links is no web address.</summary>
    private void Fail(string text)
    {
        DebugHelp.LogWarning("WebView: {0}", text);
        if (Text?.Text is null or "")
            Fill(Status, Localization.Instance.GetString(Language.PAGE_NOT_REACHED));
        PageFailed?.Invoke(this, 0, text);
    }
}
