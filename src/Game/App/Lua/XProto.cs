using Google.Protobuf.Reflection;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Lua;

/// <summary>
/// The message schemas: plain proto files. An enum named "Opcode" in any of them gives messages their numbers, by the
/// messages' names.
/// </summary>
public static class XProto
{
    private const string OpcodeEnum = "Opcode";

    private static readonly Dictionary<string, string> texts = [];
    private static readonly Dictionary<string, DescriptorProto> messages = [];
    private static readonly Dictionary<int, DescriptorProto> opcodes = [];

    /// <summary>Where each message stands, by its full name.</summary>
    private static readonly Dictionary<string, string> files = [];

    public static void XProto_LoadBegin()
    {
        texts.Clear();
        messages.Clear();
        opcodes.Clear();
        files.Clear();
    }

    /// <summary>Takes one file; 0 when it can't be read as a schema.</summary>
    public static int XProto_LoadBuffer(string text, string name)
    {
        var alone = new FileDescriptorSet();
        alone.Add(name, true, new StringReader(text));
        if (HasErrors(alone))
            return 0;
        texts[name] = text;
        return 1;
    }

    /// <summary>Joins the files; the negative count of their errors, or 0.</summary>
    public static int XProto_LoadEnd()
    {
        var all = new FileDescriptorSet();
        foreach (var (name, text) in texts)
            all.Add(name, true, new StringReader(text));
        all.Process();
        var twice = 0;
        foreach (var file in all.Files)
            twice += AddMessages(
                file.Package == "" ? "" : "." + file.Package,
                file.MessageTypes,
                file.Name
            );
        var numbers = all
            .Files.SelectMany(file => file.EnumTypes)
            .Concat(messages.Values.SelectMany(message => message.EnumTypes))
            .Where(type => type.Name == OpcodeEnum)
            .SelectMany(type => type.Values);
        foreach (var number in numbers)
            if (messages.Values.FirstOrDefault(each => each.Name == number.Name) is { } message)
                opcodes[number.Number] = message;
        return -(all.GetErrors().Count(error => error.IsError) + twice);
    }

    /// <summary>The JSON text of a message's body; fails when no schema has the opcode.</summary>
    public static string ToJson(int opcode, byte[] body) =>
        opcodes.TryGetValue(opcode, out var message)
            ? new ProtoDecoder(messages).Read(message, body).ToJson()
            : throw new KeyNotFoundException($"No message schema has the opcode {opcode}");

    /// <summary>Answers how many names another file has taken already; its messages stay.</summary>
    private static int AddMessages(string scope, IEnumerable<DescriptorProto> types, string file)
    {
        var twice = 0;
        foreach (var type in types)
        {
            var name = $"{scope}.{type.Name}";
            if (!files.TryAdd(name, file))
            {
                DebugHelp.LogError("XProto {0} stands in {1} and {2}", name, files[name], file);
                twice++;
                continue;
            }
            messages[name] = type;
            twice += AddMessages(name, type.NestedTypes, file);
        }
        return twice;
    }

    private static bool HasErrors(FileDescriptorSet set)
    {
        foreach (var error in set.GetErrors().Where(error => error.IsError))
            DebugHelp.LogError("XProto {0}", error);
        return set.GetErrors().Any(error => error.IsError);
    }
}
