/*
 * Turns a JsonData tree into JSON text with a stack instead of recursion. An entry is an open
 * container and the position of its next child; a turn of the loop writes one child or closes the
 * container on top. Children are reached by position, so an object with a make function is written
 * with the members it holds so far.
 */
using System.Buffers;
using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Saltmere.Core.Json;

/// <summary>Writes values as JSON text without blanks, whatever their depth.</summary>
internal static class JsonWriting
{
    private static readonly JsonWriterOptions Options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        MaxDepth = int.MaxValue,
        SkipValidation = true,
    };

    public static string Write(JsonData root)
    {
        var buffer = new ArrayBufferWriter<byte>(256);
        using var writer = new Utf8JsonWriter(buffer, Options);
        var open = new Stack<(JsonData Container, int Next)>();
        WriteValue(root);
        while (open.TryPop(out var at))
        {
            var (container, next) = at;
            if (next == container.Count)
            {
                if (container.IsArray)
                    writer.WriteEndArray();
                else
                    writer.WriteEndObject();
                continue;
            }
            // The container goes back before its child is written, so that a nested container lies
            // above it and is finished first. For [[1],2] the outer array waits at position 1
            // until the inner one is closed.
            open.Push((container, next + 1));
            if (container.IsObject)
                writer.WritePropertyName(container.Members[next].Key);
            WriteValue(container[next]!);
        }
        // Without the flush, bytes the writer still holds would be missing from WrittenSpan.
        writer.Flush();
        return Encoding.UTF8.GetString(buffer.WrittenSpan);

        void WriteValue(JsonData value)
        {
            switch (value.Kind)
            {
                case JsonKind.Object:
                    writer.WriteStartObject();
                    open.Push((value, 0));
                    break;
                case JsonKind.Array:
                    writer.WriteStartArray();
                    open.Push((value, 0));
                    break;
                case JsonKind.Text:
                    writer.WriteStringValue(value.ToString());
                    break;
                case JsonKind.Integer:
                    writer.WriteNumberValue(value.ToInt64());
                    break;
                case JsonKind.Double:
                    // ToString would print 15 digits, too few for some doubles to come back
                    // unchanged.
                    WriteDouble(writer, value.Number);
                    break;
                case JsonKind.Boolean:
                    writer.WriteBooleanValue(value.ToBoolean());
                    break;
                default:
                    writer.WriteNullValue();
                    break;
            }
        }
    }

    /// <summary>A whole double keeps its point, so that it is a double again when it is read.</summary>
    private static void WriteDouble(Utf8JsonWriter writer, double value)
    {
        // JSON has no form for NaN and the infinities, so they come back as Null.
        if (!double.IsFinite(value))
        {
            writer.WriteNullValue();
            return;
        }
        var text = value.ToString("R", CultureInfo.InvariantCulture);
        // ReadNumber would take 5 for an Integer, so it is written as 5.0; 1E+20 has an E and
        // stays as it is.
        writer.WriteRawValue(text.AsSpan().IndexOfAny('.', 'E') < 0 ? text + ".0" : text);
    }
}
