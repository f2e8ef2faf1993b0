namespace Saltmere.Engine;

/// <summary>
/// A template is stored with its styles and sub-templates already put in. Texts that recur, which most do, are
/// stored once.
/// </summary>
public static class TemplateFormat
{
    /// <summary>Another one for each change in how templates are read or stored; they are then built anew.</summary>
    public const string Version = "2";

    private const int Deepest = 200;

    public static void Write(BinaryWriter data, TemplateNode root)
    {
        var texts = new Dictionary<string, int>();
        using var tree = new MemoryStream();
        using (var writer = new BinaryWriter(tree, System.Text.Encoding.UTF8, leaveOpen: true))
            WriteNode(writer, root, texts);
        data.Write(texts.Count);
        foreach (var text in texts.Keys)
            data.Write(text);
        data.Write(tree.GetBuffer().AsSpan(0, (int)tree.Length));
    }

    internal static Template Read(BinaryReader data, string name, Bundle bundle) =>
        new(name, ReadTree(data), new BundleSource(bundle));

    internal static SceneTemplate ReadScene(BinaryReader data, string name, Bundle bundle) =>
        new(name, ReadTree(data), new BundleSource(bundle));

    internal static void Write(BinaryWriter data, Asset template) =>
        throw new NotSupportedException($"{template} can't be written, only its nodes can");

    private static void WriteNode(
        BinaryWriter data,
        TemplateNode node,
        Dictionary<string, int> texts
    )
    {
        var place = node.Where.LastIndexOf(':');
        var hasLine = int.TryParse(node.Where.AsSpan(place + 1), out var line);
        Write(hasLine ? node.Where[..place] : node.Where);
        data.Write7BitEncodedInt(hasLine ? line : 0);
        Write(node.Tag);
        data.Write(node.IsRoot);
        data.Write7BitEncodedInt(node.Attributes.Count);
        foreach (var (name, value) in node.Attributes)
        {
            Write(name);
            Write(value);
        }
        data.Write7BitEncodedInt(node.Children.Count);
        foreach (var child in node.Children)
            WriteNode(data, child, texts);

        void Write(string text)
        {
            if (!texts.TryGetValue(text, out var number))
                texts[text] = number = texts.Count;
            data.Write7BitEncodedInt(number);
        }
    }

    private static TemplateNode ReadTree(BinaryReader data)
    {
        var texts = new List<string>();
        for (var left = data.ReadInt32(); left > 0; left--)
            texts.Add(data.ReadString());
        return ReadNode(data, texts, 0);
    }

    private static TemplateNode ReadNode(BinaryReader data, List<string> texts, int depth)
    {
        if (depth > Deepest)
            throw new InvalidDataException("it is too deep");
        var file = Text();
        var line = data.Read7BitEncodedInt();
        var node = new TemplateNode
        {
            Where = line > 0 ? $"{file}:{line}" : file,
            Tag = Text(),
            IsRoot = data.ReadBoolean(),
        };
        for (var left = data.Read7BitEncodedInt(); left > 0; left--)
        {
            var name = Text();
            node.Attributes[name] = Text();
        }
        for (var left = data.Read7BitEncodedInt(); left > 0; left--)
            node.Children.Add(ReadNode(data, texts, depth + 1));
        return node;

        string Text() => texts[data.Read7BitEncodedInt()];
    }
}
