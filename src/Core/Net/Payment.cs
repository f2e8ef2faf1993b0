namespace Saltmere.Core.Net;

/// <summary>What the player paid for or put to use in one frame: the last request, and each order as it was sent.</summary>
internal sealed record Payment(long Request, int Frame, string[] Orders);
