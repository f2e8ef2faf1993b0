namespace Saltmere.Core.Util;

/// <summary>Gives each download an address of its own, so that no cache answers with an older copy.</summary>
public static class FreshAddress
{
    public static string Of(string url) =>
        $"{url}{(url.Contains('?') ? '&' : '?')}idx={Random.Shared.Next()}";
}
