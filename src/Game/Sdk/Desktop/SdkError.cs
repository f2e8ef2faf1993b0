namespace Saltmere.Game.Sdk.Desktop;

/// <summary>The error object that goes with every answer; one without a code means success.</summary>
internal sealed record SdkError(
    string Code,
    string Situation = "",
    string Suggestion = "",
    SdkError? UnderlyingException = null
)
{
    public static readonly SdkError Success = new("");

    /// <summary>Stores, social networks and what belongs to other platforms.</summary>
    public static readonly SdkError Unavailable = new("-2", "This isn't available here");

    public static readonly SdkError Unreachable = new("-1", "The account service doesn't answer");

    /// <summary>For the player to hear before a new port begins.</summary>
    public static readonly SdkError KeyLost = new("-4", "This device has lost its guest's key");

    public static readonly SdkError Broken = new("-3", "What this device keeps can't be used");

    public bool None => Code == "";

    public bool Occurred => !None;
}
