namespace Saltmere.Game.Tests;

/// <summary>Tells what the log says of requests that nobody answers, for tests of windows without a server.</summary>
internal static class NoServer
{
    public static bool IsMeant(string error) =>
        error.Contains("RequestEx error null session") || error.Contains("statusCode=TIMEOUT");
}
