namespace Saltmere.Core.Net;

/// <summary>What the player ordered in one frame that others have to wait for: the last request, and each order as it was sent.</summary>
internal sealed record Turn(long Request, int Frame, string[] Orders);
