/*
 * Turns a ReplayResult into a file and back. Write takes the name table from DataToBinary, encodes
 * it in memory and only then hands the bytes to the disk. Read decodes the file into records,
 * checks the kind of each one, and converts them into the plain dictionaries, lists and byte
 * arrays that BinaryToData expects. Entries, Frames and Records do that conversion, and raise an
 * InvalidDataException through Wrong where a key or an element has the wrong type.
 */
using System.Collections;
using System.Formats.Nrbf;
using Saltmere.Core.Files;

namespace Saltmere.Game.Replay;

/// <summary>
/// Reads and writes replays as files: a hash table by name, in the .NET binary format. Reading makes no object that a
/// file names, but looks at its records, and refuses a file with any other kind than replays have.
/// </summary>
public static class ReplayFile
{
    public static void Write(string path, ReplayResult replay)
    {
        using var stream = new MemoryStream();
        NrbfWriter.Write(stream, replay.DataToBinary());
        FileUtilEx.Write(path, stream.ToArray());
    }

    public static ReplayResult Read(string path)
    {
        using var stream = new MemoryStream(File.ReadAllBytes(path));
        var root = NrbfDecoder.Decode(stream, out var all);
        // The map holds nested records too, so this one pass covers the tables inside the root
        // before any of them is converted.
        foreach (var record in all.Values)
            if (!IsKnown(record))
                throw new InvalidDataException($"A replay holds a {record.TypeName.FullName}");
        var content = new Dictionary<string, object?>();
        foreach (var (key, value) in Entries(root))
            content[key as string ?? throw Wrong("name")] = Value(value);
        var replay = new ReplayResult();
        replay.BinaryToData(content);
        return replay;
    }

    /// <summary>
    /// A hash table keeps its keys and values in object arrays, and a list of byte arrays keeps its
    /// items in a jagged one, hence the array types allowed here.
    /// </summary>
    private static bool IsKnown(SerializationRecord record) =>
        record switch
        {
            ClassRecord => record.TypeNameMatches(typeof(Hashtable)) || IsList(record),
            PrimitiveTypeRecord => true,
            ArrayRecord => record.TypeNameMatches(typeof(byte[]))
                || record.TypeNameMatches(typeof(byte[][]))
                || record.TypeNameMatches(typeof(object[])),
            _ => false,
        };

    private static bool IsList(SerializationRecord record) =>
        record.TypeNameMatches(typeof(List<byte[]>));

    /// <summary>
    /// Any other value, such as a number, becomes null, which BinaryToData treats like a missing
    /// entry.
    /// </summary>
    private static object? Value(object? value) =>
        value switch
        {
            null or string => value,
            SZArrayRecord<byte> bytes => bytes.GetArray(),
            ClassRecord table when table.TypeNameMatches(typeof(Hashtable)) => Frames(table),
            _ => null,
        };

    private static Dictionary<int, List<byte[]>> Frames(ClassRecord table)
    {
        var frames = new Dictionary<int, List<byte[]>>();
        foreach (var (key, value) in Entries(table))
            frames.Add(
                key as int? ?? throw Wrong("step"),
                value is ClassRecord list && IsList(list) ? Records(list) : throw Wrong("list")
            );
        return frames;
    }

    /// <summary>A list's array may be longer than the list.</summary>
    private static List<byte[]> Records(ClassRecord list)
    {
        // A list of three records may have an array of four: the size of 3 cuts off the last, null
        // slot, which would otherwise be refused as a wrong record.
        var items = (ArrayRecord?[])list.GetArrayRecord("_items")!.GetArray(typeof(byte[][]));
        var records = new List<byte[]>();
        foreach (var item in items.AsSpan(0, list.GetInt32("_size")))
            records.Add((item as SZArrayRecord<byte>)?.GetArray() ?? throw Wrong("record"));
        return records;
    }

    /// <summary>
    /// Keys and values lie in two parallel arrays and are paired by position. Primitive records are
    /// unwrapped, so that callers can test a key as a plain string or int.
    /// </summary>
    private static IEnumerable<(object? Key, object? Value)> Entries(SerializationRecord record)
    {
        if (record is not ClassRecord table || !record.TypeNameMatches(typeof(Hashtable)))
            throw Wrong("hash table");
        return Items("Keys").Zip(Items("Values"));

        IEnumerable<object?> Items(string name) =>
            ((SZArrayRecord<SerializationRecord>)table.GetArrayRecord(name)!)
                .GetArray()
                .Select(item => item is PrimitiveTypeRecord simple ? simple.Value : item);
    }

    private static InvalidDataException Wrong(string what) =>
        new($"A replay has something else for a {what}");
}
