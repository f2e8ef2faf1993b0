using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>A request that the service refuses, with the code that its clients know.</summary>
internal sealed class ServiceRefusal(int code, string message, JsonData? details = null)
    : Exception(message)
{
    /// <summary>The login has run out, or never was.</summary>
    public const int Expired = 910;

    public const int WrongCredential = 911;

    /// <summary>The credential belongs to another account, which the details name.</summary>
    public const int BoundElsewhere = 111405;

    /// <summary>The player gave up, or took too long.</summary>
    public const int Cancelled = 111303;

    public const int NoSuchAccount = 111304;

    public int Code => code;

    public JsonData? Details => details;
}
