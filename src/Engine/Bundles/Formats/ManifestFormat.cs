/*
 * Stores the manifest as a count of bundles, then for each its name, a count and the names it
 * refers to directly. Only direct references are written, since BundleManifest works out the full
 * lists itself when asked. Read and Write must keep the same order, as nothing in the data marks
 * the fields.
 */
namespace Saltmere.Engine;

/// <summary>The manifest is stored as the names that each bundle refers to itself.</summary>
internal static class ManifestFormat
{
    public static BundleManifest Read(BinaryReader data, string name, Bundle bundle)
    {
        var bundles = new Dictionary<string, string[]>();
        for (var left = data.ReadInt32(); left > 0; left--)
        {
            var key = data.ReadString();
            var needed = new List<string>();
            for (var more = data.ReadInt32(); more > 0; more--)
                needed.Add(data.ReadString());
            // If a name comes twice, the later list wins.
            bundles[key] = [.. needed];
        }
        return new BundleManifest(name, bundles);
    }

    public static void Write(BinaryWriter data, BundleManifest manifest)
    {
        data.Write(manifest.Names.Count);
        foreach (var name in manifest.Names)
        {
            data.Write(name);
            var needed = manifest.DirectDependencies(name);
            data.Write(needed.Length);
            foreach (var other in needed)
                data.Write(other);
        }
    }
}
