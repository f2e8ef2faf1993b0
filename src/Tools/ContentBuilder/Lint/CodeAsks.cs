/*
 * Reads the instructions of the built game assembly and gives an Ask for calls whose arguments are
 * constants. Several readers work at once, each on its share of the types. For a call, Find steps
 * backwards through the instructions that load its arguments, with Previous as its step, and gives
 * null when they aren't of a known shape. PlaceOf, which needs the debug symbols, is used only
 * when places are wanted.
 */
using System.Globalization;
using Mono.Cecil;
using Mono.Cecil.Cil;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Lint;

/// <summary>
/// Finds the assets that the game's code asks for by fixed names: calls of loading methods whose family and name are
/// written out. Texts are found by their ids.
/// </summary>
public static class CodeAsks
{
    /// <summary>
    /// The key is the method's name alone, whatever class it belongs to; the value is the kind of
    /// asset it loads. A loading method that is missing here isn't looked at.
    /// </summary>
    private static readonly Dictionary<string, string> Loaders = new()
    {
        ["LoadSceneObject"] = nameof(Template),
        ["LoadSceneObjectByName"] = nameof(Template),
        ["LoadSceneObjectWithAlternative"] = nameof(Template),
        ["LoadSprite"] = nameof(Sprite),
        ["LoadAudioClip"] = nameof(Sound),
        ["PushWindow"] = nameof(Template),
        ["ShowWindow"] = nameof(Template),
    };

    /// <summary>Each reads its share of the code.</summary>
    private const int Readers = 4;

    /// <summary>
    /// The readers' results come in no fixed order. They are handed out as a plain sequence, so the
    /// caller's checks run one after another on its own thread.
    /// </summary>
    public static IEnumerable<Ask> Read(bool withPlaces) =>
        Enumerable
            .Range(0, Readers)
            .AsParallel()
            .WithDegreeOfParallelism(Readers)
            .SelectMany(reader => Read(withPlaces, reader).ToList());

    private static IEnumerable<Ask> Read(bool withPlaces, int reader)
    {
        var file = Path.Combine(AppContext.BaseDirectory, "Saltmere.Game.dll");
        // Each reader opens a module of its own, because Cecil reads bodies lazily and a shared
        // module isn't made for several threads.
        using var module = ModuleDefinition.ReadModule(
            file,
            new ReaderParameters
            {
                ReadSymbols = withPlaces && File.Exists(Path.ChangeExtension(file, ".pdb")),
            }
        );
        // Nested types are included, which is where the bodies of many lambdas and iterators are.
        // With four readers, reader 1 takes the types 1, 5, 9 and so on.
        foreach (var type in module.GetTypes().Where((_, place) => place % Readers == reader))
        foreach (var method in type.Methods)
            if (method.HasBody)
                foreach (var call in method.Body.Instructions)
                    if (call.Operand is MethodReference called && Find(call, called) is { } ask)
                        yield return ask with
                        {
                            Where = withPlaces ? PlaceOf(method, call) : "",
                        };
    }

    private static Ask? Find(Instruction call, MethodReference called)
    {
        if (IsText(called))
            return TextId(Previous(call)) is { } id
                ? new Ask(nameof(String), id.ToString(CultureInfo.InvariantCulture), "")
                : null;
        if (called.Parameters.Count < 2 || !Loaders.TryGetValue(called.Name, out var kind))
            return null;
        // Arguments are loaded from left to right, so the last one stands right before the call.
        // For LoadSprite("ui", "star", null) the loop steps once over the null to "star", and "ui"
        // stands before it: the path is "ui/star".
        var name = Previous(call);
        // What comes behind the name is left out when it is written out too.
        for (var more = called.Parameters.Count - 2; more > 0 && IsConstant(name); more--)
            name = Previous(name!);
        if (name?.OpCode != OpCodes.Ldstr || Previous(name) is not { } before)
            return null;
        // The family's name may go through a call that gives it back unchanged.
        if (before.Operand is MethodReference { Name: "GetName" })
            before = Previous(before);
        return before?.OpCode == OpCodes.Ldstr
            ? new Ask(kind, $"{before.Operand}/{name.Operand}", "")
            : null;
    }

    /// <summary>The look-up itself, or the short form of it that many classes have for themselves.</summary>
    private static bool IsText(MethodReference called) =>
        called is { Name: "GetString", DeclaringType.Name: "Localization" }
        || called is { Name: "Text", ReturnType.Name: nameof(String), Parameters: [var id] }
            && id.ParameterType.Name == nameof(Int32);

    private static bool IsConstant(Instruction? at) =>
        at?.OpCode.Code is Code.Ldnull or (>= Code.Ldc_I4_M1 and <= Code.Ldc_I4);

    /// <summary>
    /// Small numbers have short forms: 0 to 8 are in the opcode itself, without an operand, so
    /// Ldc_I4_5 gives 5. Others carry an sbyte or an int. Null means that the id isn't a constant
    /// written there.
    /// </summary>
    private static int? TextId(Instruction? at) =>
        at?.Operand switch
        {
            int id => id,
            sbyte id => id,
            null when at?.OpCode.Code is >= Code.Ldc_I4_0 and <= Code.Ldc_I4_8 and var code => code
                - Code.Ldc_I4_0,
            _ => null,
        };

    /// <summary>
    /// Steps over the Nops that debug builds put between instructions.
    /// </summary>
    private static Instruction? Previous(Instruction at)
    {
        var previous = at.Previous;
        while (previous?.OpCode == OpCodes.Nop)
            previous = previous.Previous;
        return previous;
    }

    private static string PlaceOf(MethodDefinition method, Instruction call)
    {
        // Not every instruction has a place in the source, so the nearest visible one before it
        // counts. A path ending in /src/Game/Shop.cs becomes ../src/Game/Shop.cs with its line;
        // without symbols the type and method are named.
        for (var at = call; at != null; at = at.Previous)
            if (method.DebugInformation.GetSequencePoint(at) is { IsHidden: false } point)
            {
                var file = point.Document.Url;
                var source = file.LastIndexOf("/src/", StringComparison.Ordinal);
                return $"{(source < 0 ? file : ".." + file[source..])}:{point.StartLine}";
            }
        return $"{method.DeclaringType.Name}.{method.Name}";
    }
}
