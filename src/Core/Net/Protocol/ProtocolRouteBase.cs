namespace Saltmere.Core.Net.Protocol;

/// <summary>The request that enters the game service; scripts can't change it.</summary>
public static class ProtocolRouteBase
{
    public const string CONNECTOR_ENTRY = "connector.entryHandler.entry";
}
