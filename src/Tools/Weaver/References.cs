/*
 * Resolves assemblies by simple name from a fixed list of files, ignoring version and key, and
 * throws for a name that is not listed. Each file is read once and then kept, so equal names yield
 * the same definition object until this resolver is disposed.
 */
using Mono.Cecil;

namespace Saltmere.Weaver;

/// <summary>Finds the assemblies that the compiler was given.</summary>
internal sealed class References(IEnumerable<string> files) : DefaultAssemblyResolver
{
    /// <summary>
    /// When two paths share a file name the first wins; without DistinctBy the dictionary would
    /// throw on the second.
    /// </summary>
    private readonly Dictionary<string, string> files = files
        .DistinctBy(Path.GetFileNameWithoutExtension)
        .ToDictionary(file => Path.GetFileNameWithoutExtension(file)!);
    private readonly Dictionary<string, AssemblyDefinition> read = [];

    public override AssemblyDefinition Resolve(AssemblyNameReference name) =>
        Resolve(name, new ReaderParameters());

    public override AssemblyDefinition Resolve(
        AssemblyNameReference name,
        ReaderParameters parameters
    )
    {
        if (read.TryGetValue(name.Name, out var known))
            return known;
        if (!files.TryGetValue(name.Name, out var file))
            throw new AssemblyResolutionException(name);
        // What the assembly itself refers to is then looked up in the same list and cache.
        parameters.AssemblyResolver = this;
        return read[name.Name] = AssemblyDefinition.ReadAssembly(file, parameters);
    }

    protected override void Dispose(bool disposing)
    {
        foreach (var assembly in read.Values)
            assembly.Dispose();
        base.Dispose(disposing);
    }
}
