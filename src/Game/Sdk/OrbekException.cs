using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>What the kit says about an answer: nothing went wrong, or what did.</summary>
public sealed class OrbekException : OrbekObject
{
    public OrbekException() { }

    public OrbekException(JavaObject? javaObject)
        : base(javaObject) { }

    /// <summary>What operations answer that this platform doesn't have.</summary>
    internal static OrbekException Unavailable => new(new JavaObject(Desktop.SdkError.Unavailable));

    public bool isNone() => mObject?.Call<bool>("isNone") ?? true;

    public bool isOccurred() => mObject?.Call<bool>("isOccurred") ?? false;

    public string getCode() => Java.Call<string>("getCode");

    public string getSituation() => Java.Call<string>("getSituation");

    public string getSuggestion() => Java.Call<string>("getSuggestion");

    public OrbekException getUnderlyingException() =>
        new(Java.Call<JavaObject?>("getUnderlyingException"));

    public override string ToString() =>
        isNull()
            ? "OrbekException: null"
            : $"OrbekException:code {getCode()} Sit:{getSituation()} Sug:{getSuggestion()}";
}
