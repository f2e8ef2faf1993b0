/*
 * Stores a sprite as the name of its texture, its rectangle, border, pivot and scale. Read loads
 * the texture through the same bundle, so it must have been added there as an asset of its own.
 */
namespace Saltmere.Engine;

/// <summary>A sprite names its texture, which stands in the same bundle.</summary>
internal static class SpriteFormat
{
    public static Sprite Read(BinaryReader data, string name, Bundle bundle)
    {
        var texture = data.ReadString();
        // Arguments run from left to right and the initializer after them, so the order here is
        // the order in the data and must match Write. A texture that can't be loaded gives way to
        // the placeholder.
        return new Sprite(
            name,
            bundle.Load<Texture>(texture) ?? Placeholder.Texture,
            data.ReadSingle(),
            data.ReadSingle(),
            data.ReadSingle(),
            data.ReadSingle()
        )
        {
            Border = data.ReadVector4(),
            Pivot = data.ReadVector2(),
            PixelsPerUnit = data.ReadSingle(),
        };
    }

    public static void Write(BinaryWriter data, Sprite sprite)
    {
        data.Write(sprite.Texture.Name);
        data.Write(sprite.X);
        data.Write(sprite.Y);
        data.Write(sprite.Width);
        data.Write(sprite.Height);
        data.Write(sprite.Border);
        data.Write(sprite.Pivot);
        data.Write(sprite.PixelsPerUnit);
    }
}
