/*
 * Turns a protocol-buffer body into a JSON object, guided by the message's descriptor. The public
 * Read opens a reader over the bytes; the private one writes the defaults and then overwrites or
 * extends them, field by field, as headers arrive. ReadValue decodes one value and calls Read
 * again for a nested message, so one reader, passed by reference, moves through the whole tree.
 * The fields' type names must be keys of the messages dictionary, or the look-up throws.
 */
using System.Globalization;
using Google.Protobuf.Reflection;
using ProtoBuf;
using Saltmere.Core.Json;
using Kind = Google.Protobuf.Reflection.FieldDescriptorProto.Type;

namespace Saltmere.Game.Lua;

/// <summary>
/// Reads protocol-buffer bytes by a schema into JSON. Absent values stand as their defaults, since the game's readers
/// take a missing member for an unknown one.
/// </summary>
/// <param name="messages">All message types by their full names, which begin with a dot.</param>
internal sealed class ProtoDecoder(IReadOnlyDictionary<string, DescriptorProto> messages)
{
    public JsonData Read(DescriptorProto message, ReadOnlyMemory<byte> body)
    {
        var reader = ProtoReader.State.Create(body, null);
        try
        {
            return Read(ref reader, message);
        }
        finally
        {
            reader.Dispose();
        }
    }

    private JsonData Read(ref ProtoReader.State reader, DescriptorProto type)
    {
        var json = new JsonData();
        // Defaults go in before any bytes are read: the loop below adds to the array or map of a
        // repeated field and relies on it being there already.
        foreach (var field in type.Fields)
            if (Default(field) is { } value)
                json[field.Name] = value;
        // The header reads as 0 at the end of the body or of the current sub-item, which ends a
        // nested message's loop too. A field number that the schema lacks is skipped, and a single
        // field that comes twice keeps its last value.
        for (var number = reader.ReadFieldHeader(); number > 0; number = reader.ReadFieldHeader())
        {
            var field = type.Fields.Find(each => each.Number == number);
            if (field == null)
                reader.SkipField();
            else if (field.label != FieldDescriptorProto.Label.LabelRepeated)
                json[field.Name] = ReadValue(ref reader, field);
            else if (IsMap(field))
                AddEntry(json[field.Name]!, ReadValue(ref reader, field));
            else
                AddItems(ref reader, field, json[field.Name]!);
        }
        return json;
    }

    /// <summary>
    /// JSON member names are texts, so a numeric key 7 becomes "7". A key that comes again replaces
    /// the earlier entry.
    /// </summary>
    private static void AddEntry(JsonData map, JsonData entry) =>
        map[entry["key"]!.ToString()] = entry["value"];

    /// <summary>Numbers may come packed in one field.</summary>
    private void AddItems(ref ProtoReader.State reader, FieldDescriptorProto field, JsonData items)
    {
        // A length-delimited field whose items are not length-delimited themselves must be packed.
        // For a repeated int32 with number 1, the bytes 0A 02 05 07 mean field 1, two bytes long,
        // holding 5 and 7. Strings and messages take the branch for one item.
        var isPacked = reader.WireType == WireType.String && WireOf(field) != WireType.String;
        if (!isPacked)
        {
            items.Add(ReadValue(ref reader, field));
            return;
        }
        var token = reader.StartSubItem();
        // Packed items have no headers, so HasSubValue is told the wire type that the next read
        // must use.
        while (reader.HasSubValue(WireOf(field)))
            items.Add(ReadValue(ref reader, field));
        reader.EndSubItem(token);
    }

    private JsonData ReadValue(ref ProtoReader.State reader, FieldDescriptorProto field)
    {
        switch (field.type)
        {
            case Kind.TypeMessage:
                // The sub-item bounds the reader to the nested message, so the inner Read stops at
                // its end instead of taking the outer fields.
                var token = reader.StartSubItem();
                var inner = Read(ref reader, messages[field.TypeName]);
                reader.EndSubItem(token);
                return inner;
            case Kind.TypeString:
                return reader.ReadString();
            case Kind.TypeBytes:
                return Convert.ToBase64String(reader.AppendBytes((byte[]?)null));
            case Kind.TypeBool:
                return reader.ReadBoolean();
            case Kind.TypeDouble:
                return reader.ReadDouble();
            case Kind.TypeFloat:
                // Through its text, so that 0.1 stays 0.1.
                return double.Parse(
                    reader.ReadSingle().ToString(CultureInfo.InvariantCulture),
                    CultureInfo.InvariantCulture
                );
            case Kind.TypeSint32 or Kind.TypeSint64:
                // Signed varints are zigzag-coded: a raw 1 means -1 and a raw 2 means 1. Without
                // the hint the raw number would be returned.
                reader.Hint(WireType.SignedVarint);
                return reader.ReadInt64();
            case Kind.TypeUint32 or Kind.TypeFixed32:
                // Widened so that values above int.MaxValue, such as 4294967295, stay positive.
                return (long)reader.ReadUInt32();
            case Kind.TypeUint64 or Kind.TypeFixed64:
                return (long)reader.ReadUInt64();
            default:
                // ReadInt64 decodes by the current wire type, so plain and fixed-size signed
                // integers share this case. Enums do too and come out as numbers, not names.
                return reader.ReadInt64();
        }
    }

    private JsonData? Default(FieldDescriptorProto field)
    {
        if (field.label == FieldDescriptorProto.Label.LabelRepeated)
            return IsMap(field) ? new JsonData() : JsonData.NewArray();
        // Null leaves the member out. For optional and oneof fields, presence itself carries
        // meaning: a default would make an unset field look set, and all members of a oneof would
        // appear at once.
        if (field.Proto3Optional || field.ShouldSerializeOneofIndex())
            return null;
        return field.type switch
        {
            Kind.TypeMessage or Kind.TypeGroup => null,
            Kind.TypeString or Kind.TypeBytes => "",
            Kind.TypeBool => false,
            Kind.TypeDouble or Kind.TypeFloat => 0d,
            _ => 0,
        };
    }

    /// <summary>A map comes as a list of made-up messages, each with a key and a value.</summary>
    private bool IsMap(FieldDescriptorProto field) =>
        field.type == Kind.TypeMessage && messages[field.TypeName].Options?.MapEntry == true;

    /// <summary>
    /// The wire type of one unpacked item. Zigzag types count as plain varints here; ReadValue's
    /// hint makes the difference.
    /// </summary>
    private static WireType WireOf(FieldDescriptorProto field) =>
        field.type switch
        {
            Kind.TypeMessage or Kind.TypeString or Kind.TypeBytes => WireType.String,
            Kind.TypeDouble or Kind.TypeFixed64 or Kind.TypeSfixed64 => WireType.Fixed64,
            Kind.TypeFloat or Kind.TypeFixed32 or Kind.TypeSfixed32 => WireType.Fixed32,
            _ => WireType.Varint,
        };
}
