using System.Text.Json;
using System.Text.Json.Serialization;

namespace Saltmere.Game.Sdk;

/// <summary>Reads JSON into plain records by the names of their fields; enum values may be numbers or names.</summary>
internal static class SdkJson
{
    private static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <exception cref="JsonException">The text is no JSON object, or a value doesn't fit its field.</exception>
    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Options)
        ?? throw new JsonException("The text holds no object");
}
