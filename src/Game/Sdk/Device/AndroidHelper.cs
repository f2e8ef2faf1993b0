using Saltmere.Core.App;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Reads files out of the installed package, for scripts.</summary>
public sealed class AndroidHelper : IAndroidHelper
{
    private readonly JavaClass? java = QUILLON_MACRO.isEditor()
        ? null
        : new JavaClass("com.quillon.androidplugin.QuillonPlayerActivity");

    public static AndroidHelper Instance { get; } = new();

    /// <summary>A file by its path in the package; null when there is none.</summary>
    public byte[]? readAssetFile(string path) => java?.CallStatic<byte[]?>("LoadAB", path);
}
