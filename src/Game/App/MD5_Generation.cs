using Saltmere.Game.Sdk;

namespace Saltmere.Game;

/// <summary>Digests for scripts.</summary>
public static class MD5_Generation
{
    /// <summary>32 lower-case digits; empty for no text.</summary>
    public static string MD5Generation(string? str) => OrbekInGameReporting.GetMd5Hash(str) ?? "";
}
