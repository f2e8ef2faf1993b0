namespace Saltmere.Engine;

/// <summary>A font is stored as its files: the normal weight, and the bold one when it has one.</summary>
public static class FontFormat
{
    public static void Write(BinaryWriter data, byte[] normal, byte[]? bold)
    {
        data.Write(normal.Length);
        data.Write(normal);
        data.Write(bold?.Length ?? 0);
        data.Write(bold ?? []);
    }

    internal static Font? Read(BinaryReader data, string name, Bundle bundle)
    {
        var normal = data.ReadBytes(data.ReadInt32());
        var bold = data.ReadBytes(data.ReadInt32());
        return Font.Load(name, normal, bold.Length > 0 ? bold : null);
    }

    internal static void Write(BinaryWriter data, Font font) =>
        throw new NotSupportedException($"{font} can't be written, only its files can");
}
