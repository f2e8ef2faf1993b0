/*
 * Stores a material as its shader's name and queue, followed by three counted lists: vectors,
 * keywords and textures. Textures are kept as paths, which Read resolves through a BundleSource,
 * so loading a material can open further bundles. The fields carry no marks, so Read and Write
 * must change together.
 */
namespace Saltmere.Engine;

/// <summary>A material names its textures by path; they may stand in other bundles.</summary>
internal static class MaterialFormat
{
    public static Material Read(BinaryReader data, string name, Bundle bundle)
    {
        // The constructor's arguments are evaluated before the initializer, so the shader's name
        // is read ahead of the queue, as Write puts them.
        var material = new Material(name, data.ReadString()) { Queue = data.ReadInt32() };
        for (var left = data.ReadInt32(); left > 0; left--)
            material.Properties.SetVector(data.ReadString(), data.ReadVector4());
        for (var left = data.ReadInt32(); left > 0; left--)
            material.Properties.SetKeyword(data.ReadString(), true);
        // One source serves all textures, so a bundle found for one is reused for the next.
        var source = new BundleSource(bundle);
        for (var left = data.ReadInt32(); left > 0; left--)
        {
            var (property, path) = (data.ReadString(), data.ReadString());
            var texture = source.FindAsset(typeof(Texture), path) as Texture;
            if (texture == null)
                Log.Error($"{bundle}: material {name} asks for texture {path}, which isn't there");
            // A missing texture doesn't fail the material; the property gets the placeholder
            // instead.
            material.Properties.SetTexture(property, texture ?? Placeholder.Texture);
        }
        return material;
    }

    public static void Write(BinaryWriter data, Material material)
    {
        data.Write(material.Shader.Name);
        data.Write(material.Queue);
        data.Write(material.Properties.Values.Count);
        foreach (var (name, value) in material.Properties.Values)
        {
            data.Write(name);
            data.Write(value);
        }
        data.Write(material.Properties.Keywords.Count);
        foreach (var keyword in material.Properties.Keywords)
            data.Write(keyword);
        data.Write(material.Properties.Textures.Count);
        foreach (var (name, texture) in material.Properties.Textures)
        {
            // Read takes the texture's name as a path, so one without a slash is looked for in the
            // material's own bundle first.
            data.Write(name);
            data.Write(texture?.Name ?? "");
        }
    }
}
