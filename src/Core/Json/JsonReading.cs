/*
 * Builds a JsonData tree from UTF-8 JSON in one pass without recursion. Finished values wait in
 * one list, with their names at the same positions in a second; an opening bracket notes where its
 * children will begin. The closing bracket turns everything from there on into one container,
 * which then waits in their place. At the end only the root is left.
 */
using System.Buffers;
using System.Runtime.InteropServices;
using System.Text;
using System.Text.Json;

namespace Saltmere.Core.Json;

/// <summary>Makes values from JSON text. It keeps its own stack, so depth costs memory and nothing else.</summary>
internal static class JsonReading
{
    public static JsonData Read(string text)
    {
        // A rented array can be longer than asked for, hence the slice to the bytes written. It
        // can go back afterwards because the values hold strings and numbers of their own.
        var buffer = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetByteCount(text));
        try
        {
            return Read(buffer.AsSpan(0, Encoding.UTF8.GetBytes(text, buffer)));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }

    public static JsonData Read(ReadOnlySpan<byte> utf8)
    {
        // Files from some editors begin with a byte-order mark.
        if (utf8.StartsWith("\uFEFF"u8))
            utf8 = utf8[3..];
        var reader = new Utf8JsonReader(utf8, new JsonReaderOptions { MaxDepth = int.MaxValue });
        var names = new NamePool();
        // Values wait here until their container ends and its size is known.
        var waiting = new List<JsonData>();
        var namesOfWaiting = new List<string>();
        var open = new Stack<(string Name, int First)>();
        var name = "";
        try
        {
            while (reader.Read())
            {
                switch (reader.TokenType)
                {
                    case JsonTokenType.PropertyName:
                        name = names.Get(ref reader);
                        break;
                    case JsonTokenType.StartObject or JsonTokenType.StartArray:
                        // In {"a":[1,2],"b":3} the object notes ("", 0) and the array ("a", 0).
                        // When the array ends, 1 and 2 at positions 0 and 1 become one value at 0,
                        // and the name is "a" again, whatever was read inside. Then 3 waits at 1
                        // as "b".
                        open.Push((name, waiting.Count));
                        break;
                    case JsonTokenType.EndObject or JsonTokenType.EndArray:
                        (name, var first) = open.Pop();
                        var parts = CollectionsMarshal.AsSpan(waiting)[first..];
                        var container =
                            reader.TokenType == JsonTokenType.EndObject
                                ? JsonData.NewObject(
                                    CollectionsMarshal.AsSpan(namesOfWaiting)[first..],
                                    parts
                                )
                                : JsonData.NewArray(parts);
                        // The container has copied its children by now. RemoveRange changes the
                        // storage behind parts, so only its length may be used from here on.
                        waiting.RemoveRange(first, parts.Length);
                        namesOfWaiting.RemoveRange(first, parts.Length);
                        waiting.Add(container);
                        namesOfWaiting.Add(name);
                        break;
                    default:
                        waiting.Add(ReadValue(ref reader));
                        namesOfWaiting.Add(name);
                        break;
                }
            }
        }
        catch (InvalidOperationException failure)
        {
            // GetString fails this way on broken UTF-8 or a lone surrogate, while TryParse catches
            // only JsonException.
            throw new JsonException("A text holds half a character", failure);
        }
        return waiting[0];
    }

    private static JsonData ReadValue(ref Utf8JsonReader reader) =>
        reader.TokenType switch
        {
            JsonTokenType.String => reader.GetString(),
            JsonTokenType.Number => ReadNumber(ref reader),
            JsonTokenType.True => true,
            JsonTokenType.False => false,
            _ => JsonData.Null,
        };

    private static JsonData ReadNumber(ref Utf8JsonReader reader)
    {
        // 5 becomes an Integer, 5.0 and 5e0 a Double. 9223372036854775808 is one too large for a
        // long and becomes a Double too.
        if (reader.ValueSpan.IndexOfAny(".eE"u8) < 0 && reader.TryGetInt64(out var whole))
            return whole;
        return reader.GetDouble();
    }

    /// <summary>Lists repeat the same few names, so each is made once.</summary>
    private struct NamePool()
    {
        private readonly string?[] known = new string?[64];

        public readonly string Get(ref Utf8JsonReader reader)
        {
            var bytes = reader.ValueSpan;
            if (bytes.Length == 0)
                return "";
            var slot = (bytes.Length * 31 + bytes[0] * 7 + bytes[^1]) & 63;
            // Different names can share a slot, so the text is compared, and on a mismatch the new
            // name takes the slot over. For "id" the sum is 2*31 + 105*7 + 100 = 897, which gives
            // slot 1.
            if (known[slot] is { } name && reader.ValueTextEquals(name))
                return name;
            return known[slot] = reader.GetString()!;
        }
    }
}
