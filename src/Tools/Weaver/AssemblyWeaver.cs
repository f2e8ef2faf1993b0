using System.Diagnostics;
using Mono.Cecil;

namespace Saltmere.Weaver;

/// <summary>Gives the methods of a compiled assembly their hot-fix slots, in place.</summary>
internal static class AssemblyWeaver
{
    /// <summary>The nested type that holds a class's slots; on the top level it marks a finished assembly.</summary>
    private const string SlotsName = "<hot>";

    private const TypeAttributes Holder = TypeAttributes.Abstract | TypeAttributes.Sealed;

    public static string Weave(string file, string[] references)
    {
        var clock = Stopwatch.StartNew();
        var symbols = Path.ChangeExtension(file, ".pdb");
        var hasSymbols = File.Exists(symbols);
        // The assembly records the name of its symbol file, so the copy keeps the name in a folder of its own.
        var folder = Directory.CreateDirectory(
            Path.Combine(Path.GetDirectoryName(file)!, "hotfix")
        );
        var woven = Path.Combine(folder.FullName, Path.GetFileName(file));
        int count;

        using (var resolver = new References(references))
        using (var module = Read(file, resolver, hasSymbols))
        {
            if (module.GetType(SlotsName) != null)
                return "hot-fix slots: there already";
            var hooks = new HookWriter(module, RuntimeOf(references, resolver));
            count = module.GetTypes().ToList().Sum(type => Weave(type, hooks));
            module.Types.Add(new TypeDefinition("", SlotsName, Holder, module.TypeSystem.Object));
            module.Write(
                woven,
                new WriterParameters { WriteSymbols = hasSymbols, DeterministicMvid = true }
            );
        }
        if (hasSymbols)
            File.Move(Path.ChangeExtension(woven, ".pdb"), symbols, true);
        File.Move(woven, file, true);
        return $"hot-fix slots: {count} in {clock.ElapsedMilliseconds} ms";
    }

    private static ModuleDefinition Read(string file, References resolver, bool hasSymbols) =>
        ModuleDefinition.ReadModule(
            file,
            new ReaderParameters
            {
                AssemblyResolver = resolver,
                InMemory = true,
                ReadSymbols = hasSymbols,
            }
        );

    private static ModuleDefinition RuntimeOf(string[] references, References resolver)
    {
        var name = references
            .Select(Path.GetFileNameWithoutExtension)
            .FirstOrDefault(name => name == "Saltmere.HotFix");
        if (name == null)
            throw new InvalidOperationException("The project has no reference to HotFix");
        return resolver.Resolve(new AssemblyNameReference(name, null)).MainModule;
    }

    private static int Weave(TypeDefinition type, HookWriter hooks)
    {
        if (!Hookable.Has(type))
            return 0;
        var slots = new TypeDefinition(
            "",
            SlotsName,
            TypeAttributes.NestedAssembly | Holder,
            type.Module.TypeSystem.Object
        );
        var overloads = new Dictionary<string, int>();
        foreach (var method in type.Methods)
        {
            var overload = overloads.GetValueOrDefault(method.Name);
            overloads[method.Name] = overload + 1;
            if (!Hookable.Has(method))
                continue;
            var slot = new FieldDefinition(
                overload == 0 ? method.Name : $"{method.Name}#{overload}",
                FieldAttributes.Public | FieldAttributes.Static,
                hooks.SlotType
            );
            slots.Fields.Add(slot);
            hooks.Write(method, slot);
        }
        if (slots.Fields.Count > 0)
            type.NestedTypes.Add(slots);
        return slots.Fields.Count;
    }
}
