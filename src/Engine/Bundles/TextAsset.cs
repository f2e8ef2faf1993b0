using System.Text;

namespace Saltmere.Engine;

/// <summary>A file that code reads itself, as bytes or as text.</summary>
public sealed class TextAsset : Asset
{
    public TextAsset(string name, byte[] bytes)
    {
        Name = name;
        Bytes = bytes;
    }

    public byte[] Bytes { get; private set; }

    public string Text => Encoding.UTF8.GetString(Bytes);

    protected override void OnUnload() => Bytes = [];
}
