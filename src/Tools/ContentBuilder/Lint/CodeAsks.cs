using Mono.Cecil;
using Mono.Cecil.Cil;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Lint;

/// <summary>
/// Finds the assets that the game's code asks for by fixed names: calls of loading methods whose family and name are
/// written out.
/// </summary>
public static class CodeAsks
{
    private static readonly Dictionary<string, string> Loaders = new()
    {
        ["LoadSceneObject"] = nameof(Template),
        ["LoadSceneObjectByName"] = nameof(Template),
        ["LoadSceneObjectWithAlternative"] = nameof(Template),
        ["LoadSprite"] = nameof(Sprite),
        ["LoadAudioClip"] = nameof(Sound),
    };

    public static IEnumerable<Ask> Read()
    {
        var file = Path.Combine(AppContext.BaseDirectory, "Saltmere.Game.dll");
        using var module = ModuleDefinition.ReadModule(
            file,
            new ReaderParameters { ReadSymbols = File.Exists(Path.ChangeExtension(file, ".pdb")) }
        );
        foreach (var type in module.GetTypes())
        foreach (var method in type.Methods)
            if (method.HasBody)
                foreach (var call in method.Body.Instructions)
                    if (call.Operand is MethodReference called && Find(call, called) is { } ask)
                        yield return ask with
                        {
                            Where = PlaceOf(method, call),
                        };
    }

    private static Ask? Find(Instruction call, MethodReference called)
    {
        if (called.Parameters.Count != 2 || !Loaders.TryGetValue(called.Name, out var kind))
            return null;
        var name = Previous(call);
        if (name?.OpCode != OpCodes.Ldstr || Previous(name) is not { } before)
            return null;
        // The family's name may go through a call that gives it back unchanged.
        if (before.Operand is MethodReference { Name: "GetName" })
            before = Previous(before);
        return before?.OpCode == OpCodes.Ldstr
            ? new Ask(kind, $"{before.Operand}/{name.Operand}", "")
            : null;
    }

    private static Instruction? Previous(Instruction at)
    {
        var previous = at.Previous;
        while (previous?.OpCode == OpCodes.Nop)
            previous = previous.Previous;
        return previous;
    }

    private static string PlaceOf(MethodDefinition method, Instruction call)
    {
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
