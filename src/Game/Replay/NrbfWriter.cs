/*
 * Writes a whole graph breadth-first through a queue. The static Write makes a writer for one
 * stream, and the instance Write puts the header, queues the root and works the queue until no
 * part is left. WriteValue puts nulls, numbers and strings in place; for anything else it writes a
 * reference, gives out the next id and queues the object under it. BeginClass is the only place
 * that describes a class, and whoever calls it has to write the member values straight after, in
 * the order of the description.
 */
namespace Saltmere.Game.Replay;

/// <summary>
/// Writes hash tables of strings, byte arrays and lists of these in the .NET binary format. The parts of an object
/// follow it as records of their own, to which it refers by number.
/// </summary>
internal sealed class NrbfWriter
{
    /// <summary>
    /// WriteTable writes one value for each of these members in just this order, without names, so
    /// the two must change together.
    /// </summary>
    private static readonly Class Table = new(
        "System.Collections.Hashtable",
        new("LoadFactor", Kind.Primitive, Primitive.Single),
        new("Version", Kind.Primitive, Primitive.Int32),
        new("Comparer", Kind.SystemClass, "System.Collections.IComparer"),
        new("HashCodeProvider", Kind.SystemClass, "System.Collections.IHashCodeProvider"),
        new("HashSize", Kind.Primitive, Primitive.Int32),
        new("Keys", Kind.ObjectArray),
        new("Values", Kind.ObjectArray)
    );

    /// <summary>
    /// The List&lt;byte[]&gt; case writes the values of these three members in this order.
    /// </summary>
    private static readonly Class ListOfBytes = new(
        "System.Collections.Generic.List`1[[System.Byte[], mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089]]",
        new("_items", Kind.SystemClass, "System.Byte[][]"),
        new("_size", Kind.Primitive, Primitive.Int32),
        new("_version", Kind.Primitive, Primitive.Int32)
    );

    private readonly BinaryWriter writer;
    /// <summary>
    /// Parts whose id is given out and already referred to, but whose record isn't written yet.
    /// First in, first out keeps their records in the order of their ids.
    /// </summary>
    private readonly Queue<(int Id, object Part)> parts = [];

    /// <summary>The first object of each class, which describes it for all others.</summary>
    private readonly Dictionary<Class, int> described = [];

    /// <summary>
    /// Strings and queued parts share this count. It goes up before each use, so the first id is 1,
    /// and 0 is never given out.
    /// </summary>
    private int lastId;

    private NrbfWriter(Stream stream) => writer = new BinaryWriter(stream);

    /// <summary>
    /// The byte that opens a record and tells a reader what follows. The format fixes these
    /// numbers.
    /// </summary>
    private enum Record : byte
    {
        Header = 0,
        ClassWithId = 1,
        SystemClass = 4,
        Text = 6,
        BinaryArray = 7,
        Primitive = 8,
        Reference = 9,
        Null = 10,
        End = 11,
        PrimitiveArray = 15,
        ObjectArray = 16,
    }

    /// <summary>
    /// How a class description or an array names the type of a member or item; Primitive and
    /// SystemClass need a further detail after it.
    /// </summary>
    private enum Kind : byte
    {
        Primitive = 0,
        SystemClass = 3,
        ObjectArray = 5,
        PrimitiveArray = 7,
    }

    private enum Primitive : byte
    {
        Byte = 2,
        Int32 = 8,
        Single = 11,
    }

    public static void Write(Stream stream, Dictionary<string, object?> root) =>
        new NrbfWriter(stream).Write(root);

    private void Write(Dictionary<string, object?> root)
    {
        // The header holds the root's id, the header's own id, then the major and minor version of
        // the format. The first 1 has to equal the id that the root gets below.
        Begin(Record.Header);
        foreach (var number in (int[])[1, -1, 1, 0])
            writer.Write(number);
        parts.Enqueue((++lastId, root));
        // Writing a part may queue more, so this ends only when the last part adds none. Objects
        // aren't compared: one that is held twice gets two ids and is written twice, and a cycle
        // would never end.
        while (parts.TryDequeue(out var next))
            Write(next.Id, next.Part);
        Begin(Record.End);
        // Only flushed and not disposed, as disposing the writer would close the caller's stream
        // too.
        writer.Flush();
    }

    private void Write(int id, object part)
    {
        switch (part)
        {
            case Dictionary<string, object?> named:
                WriteTable(id, [.. named.Keys], [.. named.Values]);
                break;
            case Dictionary<int, List<byte[]>> frames:
                WriteTable(id, [.. frames.Keys], [.. frames.Values]);
                break;
            case List<byte[]> list:
                BeginClass(id, ListOfBytes);
                // ToArray gives an array without spare room, so its length equals the size written
                // next. Only a reference goes out here; the array follows later as a byte[][]
                // part.
                WriteValue(list.ToArray());
                writer.Write(list.Count);
                writer.Write(0);
                break;
            case byte[] bytes:
                Begin(Record.PrimitiveArray, id);
                writer.Write(bytes.Length);
                writer.Write((byte)Primitive.Byte);
                writer.Write(bytes);
                break;
            // A byte[][] also counts as an object[], so this case has to stand before the general
            // one.
            case byte[][] items:
                Begin(Record.BinaryArray, id);
                // An array of arrays, in one dimension.
                writer.Write((byte)1);
                writer.Write(1);
                writer.Write(items.Length);
                writer.Write((byte)Kind.PrimitiveArray);
                writer.Write((byte)Primitive.Byte);
                WriteValues(items);
                break;
            case object?[] items:
                Begin(Record.ObjectArray, id);
                writer.Write(items.Length);
                WriteValues(items);
                break;
            default:
                // WriteValue queues what it doesn't know, so a bool, say, fails only here, when
                // its reference and the records before it are already in the stream.
                throw new NotSupportedException($"A replay can't hold a {part.GetType()}");
        }
    }

    /// <summary>
    /// Keys and values belong together by index. Both callers copy them from one unchanged
    /// dictionary, which lists the two in the same order.
    /// </summary>
    private void WriteTable(int id, object?[] keys, object?[] values)
    {
        const float loadFactor = 0.72f;
        BeginClass(id, Table);
        writer.Write(loadFactor);
        writer.Write(keys.Length);
        Begin(Record.Null);
        Begin(Record.Null);
        // Enough buckets to stay below the load factor: 10 keys give 13.9, cut to 13, plus 1 makes
        // 14. An empty table still gets 1.
        writer.Write((int)(keys.Length / loadFactor) + 1);
        WriteValue(keys);
        WriteValue(values);
    }

    private void WriteValues(object?[] items)
    {
        foreach (var item in items)
            WriteValue(item);
    }

    private void WriteValue(object? value)
    {
        switch (value)
        {
            case null:
                Begin(Record.Null);
                break;
            case int number:
                Begin(Record.Primitive);
                writer.Write((byte)Primitive.Int32);
                writer.Write(number);
                break;
            case string text:
                // A string takes an id although nothing here refers back to it; equal strings are
                // written out again each time.
                Begin(Record.Text, ++lastId);
                writer.Write(text);
                break;
            default:
                Begin(Record.Reference, ++lastId);
                parts.Enqueue((lastId, value));
                break;
        }
    }

    /// <summary>
    /// The first object of a class carries the full description, a later one just its own id and
    /// the id of that first one. If the root table has id 1, a table with id 5 writes 5, then 1.
    /// </summary>
    private void BeginClass(int id, Class made)
    {
        if (described.TryGetValue(made, out var first))
        {
            Begin(Record.ClassWithId, id);
            writer.Write(first);
            return;
        }
        described[made] = id;
        Begin(Record.SystemClass, id);
        writer.Write(made.Name);
        writer.Write(made.Members.Length);
        // The format wants all names, then all kinds, then all details, hence three passes. A
        // member without a detail, such as Keys, adds nothing in the last.
        foreach (var member in made.Members)
            writer.Write(member.Name);
        foreach (var member in made.Members)
            writer.Write((byte)member.Kind);
        foreach (var member in made.Members)
            if (member.Detail is string type)
                writer.Write(type);
            else if (member.Detail is Primitive primitive)
                writer.Write((byte)primitive);
    }

    private void Begin(Record record) => writer.Write((byte)record);

    private void Begin(Record record, int id)
    {
        Begin(record);
        writer.Write(id);
    }

    private sealed record Member(string Name, Kind Kind, object? Detail = null);

    /// <summary>
    /// Has no Equals of its own, so the dictionary of described classes tells the two static
    /// instances apart by reference.
    /// </summary>
    private sealed class Class(string name, params Member[] members)
    {
        public string Name { get; } = name;

        public Member[] Members { get; } = members;
    }
}
