namespace Saltmere.Core.Util;

/// <summary>Judges web addresses that come from outside before they are opened.</summary>
public static class WebAddress
{
    /// <summary>Whether it is an absolute http or https address, the only kind that is ever opened for the player.</summary>
    public static bool CanBeOpened(string? url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var uri)
        && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);
}
