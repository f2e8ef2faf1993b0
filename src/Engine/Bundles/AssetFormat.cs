/*
 * Decides how each kind of asset is read from a bundle and written to one. The static constructor
 * registers a reader and a writer per kind; BundleWriter finds them by the asset's type through
 * Of, and Bundle by the kind name stored in an entry through Named. Read takes a function that
 * opens the data, not the data itself, so that a format can choose the moment: Typed opens it at
 * once, while LaterSound passes the opening on to the sound.
 */
namespace Saltmere.Engine;

/// <summary>How one kind of asset is stored in bundles.</summary>
public abstract class AssetFormat
{
    private static readonly Dictionary<Type, AssetFormat> ByType = [];
    private static readonly Dictionary<string, AssetFormat> ByName = [];

    /// <summary>
    /// The key in ByName is the plain class name, and that is also what a bundle's list stores.
    /// Renaming one of these classes therefore makes its entries in bundles already built unknown.
    /// </summary>
    static AssetFormat()
    {
        Add<Texture>(TextureFormat.Read, TextureFormat.Write);
        Add<Sprite>(SpriteFormat.Read, SpriteFormat.Write);
        Add<Mesh>(MeshFormat.Read, MeshFormat.Write);
        Add<Material>(MaterialFormat.Read, MaterialFormat.Write);
        Add<Shader>(
            (data, name, _) => new Shader(name, data.ReadString()),
            (data, shader) => data.Write(shader.Source)
        );
        Add<Font>(FontFormat.Read, FontFormat.Write);
        Add(new LaterSound());
        Add<SoundBank>(SoundFormat.ReadBank, SoundFormat.Write);
        Add<TextAsset>(
            (data, name, _) => new TextAsset(name, data.ReadBytes(data.ReadInt32())),
            (data, text) =>
            {
                data.Write(text.Bytes.Length);
                data.Write(text.Bytes);
            }
        );
        Add<Template>(TemplateFormat.Read, TemplateFormat.Write);
        Add<SceneTemplate>(TemplateFormat.ReadScene, TemplateFormat.Write);
        Add<BundleManifest>(ManifestFormat.Read, ManifestFormat.Write);
    }

    /// <summary>Makes an asset from its data, its name and the bundle where it can ask for its parts.</summary>
    public delegate T? Reader<out T>(BinaryReader data, string name, Bundle bundle);

    public string Name => Type.Name;

    public abstract Type Type { get; }

    /// <summary>
    /// The lookup wants the exact type, so a class derived from a registered one is refused too.
    /// </summary>
    public static AssetFormat Of(Type type) =>
        ByType.GetValueOrDefault(type)
        ?? throw new ArgumentException($"Bundles can't hold a {type.Name}", nameof(type));

    /// <summary>
    /// Bundle takes null as no match, so entries of an unknown kind are passed over in its
    /// searches.
    /// </summary>
    public static AssetFormat? Named(string name) => ByName.GetValueOrDefault(name);

    /// <summary>Makes the asset; one that is large and seldom used can open its data later.</summary>
    internal abstract Asset? Read(Func<BinaryReader> open, string name, Bundle bundle);

    internal abstract void Write(BinaryWriter data, Asset asset);

    private static void Add<T>(Reader<T> read, Action<BinaryWriter, T> write)
        where T : Asset => Add(new Typed<T>(read, write));

    /// <summary>
    /// A second format with the same type or name would replace the first without notice.
    /// </summary>
    private static void Add(AssetFormat format) =>
        ByType[format.Type] = ByName[format.Name] = format;

    private sealed class Typed<T>(Reader<T> read, Action<BinaryWriter, T> write) : AssetFormat
        where T : Asset
    {
        public override Type Type => typeof(T);

        internal override Asset? Read(Func<BinaryReader> open, string name, Bundle bundle)
        {
            // The data is closed as soon as the reader returns, so a reader must take all it needs
            // before that.
            using var data = open();
            return read(data, name, bundle);
        }

        internal override void Write(BinaryWriter data, Asset asset) => write(data, (T)asset);
    }

    private sealed class LaterSound : AssetFormat
    {
        public override Type Type => typeof(Sound);

        /// <summary>
        /// Nothing here opens the data until the delegate is called, and each call opens it anew.
        /// The delegate keeps the bundle's bytes in memory for as long as the sound holds it.
        /// </summary>
        internal override Asset Read(Func<BinaryReader> open, string name, Bundle bundle) =>
            new Sound(
                name,
                () =>
                {
                    using var data = open();
                    return SoundFormat.Read(data);
                }
            );

        internal override void Write(BinaryWriter data, Asset asset) =>
            SoundFormat.Write(data, (Sound)asset);
    }
}
