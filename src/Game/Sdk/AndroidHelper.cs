using Saltmere.Core.App;
using Saltmere.Core.Files;

namespace Saltmere.Game.Sdk;

/// <summary>Reads files out of the installed package, for scripts.</summary>
public sealed class AndroidHelper : IAndroidHelper
{
    public static AndroidHelper Instance { get; } = new();

    /// <summary>A file by its path in the package; null when there is none.</summary>
    public byte[]? readAssetFile(string path) =>
        QUILLON_MACRO.isEditor() ? null : CoreIO.readStreamAssetFile(path);
}
