/*
 * Makes the game's component types known to the templates' code, and tells by two texts whether
 * the game's assemblies have changed. Version and Surface come from the metadata of the DLLs
 * beside the program, read as plain files, so jobs can use them as keys without loading game code.
 * Load does load the assemblies, and has to run before a template is held against their types.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Security.Cryptography;
using System.Text;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Templates;

/// <summary>The game's assemblies, whose components templates use.</summary>
public static class GameCode
{
    /// <summary>
    /// The engine has to stay first, as Surface takes it by version and the rest by their metadata.
    /// The array must also stand above Version and Surface, because static initializers run from
    /// top to bottom.
    /// </summary>
    private static readonly string[] Names = ["Saltmere.Engine", "Saltmere.Core", "Saltmere.Game"];

    /// <summary>
    /// Lazy lets the assemblies be registered once, even if several threads call Load; the value
    /// itself means nothing.
    /// </summary>
    private static readonly Lazy<bool> Loaded = new(() =>
    {
        foreach (var name in Names)
            ComponentTypes.Add(Assembly.Load(name));
        return true;
    });

    /// <summary>Another text for each change of the code; finding it out loads nothing.</summary>
    public static string Version { get; } =
        string.Concat(Names.Select(name => ReadVersion(name).ToString("N")));

    /// <summary>
    /// Another text for each change of what templates see: the engine, and the game's types and members, but not what its methods do.
    /// </summary>
    public static string Surface { get; } =
        ReadVersion(Names[0]).ToString("N") + string.Concat(Names.Skip(1).Select(ReadSurface));

    public static void Load() => _ = Loaded.Value;

    private static Guid ReadVersion(string name)
    {
        using var file = Open(name);
        var data = file.GetMetadataReader();
        return data.GetGuid(data.GetModuleDefinition().Mvid);
    }

    private static string ReadSurface(string name)
    {
        using var file = Open(name);
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        var data = file.GetMetadataReader();
        foreach (var type in data.TypeDefinitions.Select(data.GetTypeDefinition))
        {
            Add(type.Namespace);
            Add(type.Name);
            AddNumber((int)type.Attributes);
            // Interfaces have no base type and count as 0.
            AddNumber(type.BaseType.IsNil ? 0 : MetadataTokens.GetToken(type.BaseType));
            foreach (var field in type.GetFields().Select(data.GetFieldDefinition))
            {
                Add(field.Name);
                hash.AppendData(data.GetBlobBytes(field.Signature));
            }
            foreach (var method in type.GetMethods().Select(data.GetMethodDefinition))
            {
                Add(method.Name);
                AddNumber((int)method.Attributes);
                hash.AppendData(data.GetBlobBytes(method.Signature));
            }
        }
        // The parent's token ties an attribute's arguments to what it stands on, so moving an
        // attribute elsewhere changes the hash too.
        foreach (var mark in data.CustomAttributes.Select(data.GetCustomAttribute))
        {
            AddNumber(MetadataTokens.GetToken(mark.Parent));
            hash.AppendData(data.GetBlobBytes(mark.Value));
        }
        return Convert.ToHexString(hash.GetHashAndReset());

        void Add(StringHandle text) =>
            hash.AppendData(Encoding.UTF8.GetBytes(data.GetString(text)));

        void AddNumber(int number) => hash.AppendData(BitConverter.GetBytes(number));
    }

    /// <summary>
    /// The reader owns the stream and closes it when the caller disposes the reader.
    /// </summary>
    private static PEReader Open(string name) =>
        new(File.OpenRead(Path.Combine(AppContext.BaseDirectory, name + ".dll")));
}
