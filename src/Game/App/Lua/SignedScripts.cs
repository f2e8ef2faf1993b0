using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>
/// Runs only what the release's signed list holds. The list comes with the data files; the key that checks it came
/// with the program.
/// </summary>
[NoHotFix]
internal static class SignedScripts
{
    /// <summary>The packed text that holds the public key.</summary>
    public const string KeyResource = "script_key";

    private static ScriptList? list;

    /// <summary>The list that came with the program; it serves while an update is incomplete.</summary>
    private static ScriptList? installed;

    private static string NumberFile =>
        Path.Combine(GameClientBase.Instance.GetFolderResourceBase(), "script_list_number.txt");

    /// <summary>Begins anew, as a start of the program does.</summary>
    internal static void Forget() => list = installed = null;

    /// <summary>Takes the list that is there now; each load of scripts begins with it.</summary>
    public static void ReadList()
    {
        var isUpToDate = list != null;
        list = installed = null;
        var key = Engine.Resources.LoadText(KeyResource);
        var text = ReadPlain(ScriptList.FileName);
        var signature = ReadPlain(ScriptList.SignatureFileName);
        if (key == null || text == null || signature == null)
        {
            DebugHelp.LogError(
                "No script can run: the list {0} or its key is missing.",
                ScriptList.FileName
            );
            return;
        }
        // Only a download can play an old release back; what was installed counts as it is.
        var shipped = ReadInstalled(ScriptList.FileName);
        installed = Open(key, shipped, ReadInstalled(ScriptList.SignatureFileName), 0);
        list = shipped.AsSpan().SequenceEqual(text)
            ? installed
            : Open(key, text, signature, ReadNumber());
        if (list == null)
        {
            // What runs already is newer than what was installed.
            if (isUpToDate)
                installed = null;
            DebugHelp.LogError(
                "The list {0} is not a release's, or older than the last: no script of it can run.",
                ScriptList.FileName
            );
        }
        else if (list.Number > ReadNumber())
            FileUtilEx.Store(
                NumberFile,
                Encoding.ASCII.GetBytes(list.Number.ToString(CultureInfo.InvariantCulture))
            );
    }

    /// <summary>
    /// Runs a chunk if exactly these bytes are listed at this path. When an update broke off between a script and
    /// the list, the script that was installed runs in its place.
    /// </summary>
    public static object? Run(LuaState state, byte[] chunk, string path)
    {
        if (list?.Allows(path, chunk) == true)
            return state.Run(chunk, path);
        if ((list == null || list.Names(path)) && FindInstalled(path) is { } older)
        {
            DebugHelp.LogWarning("{0}: the installed script runs until the update is whole", path);
            return state.Run(older, path);
        }
        throw new LuaException($"{path}: not in the signed list of scripts");
    }

    private static byte[]? FindInstalled(string path)
    {
        if (
            installed?.Names(path) != true
            || ReadInstalled(path.ToLowerInvariant()) is not { } packed
        )
            return null;
        var script = GameDataEncryptor.Instance.Decrypt(packed, out _);
        return installed.Allows(path, script) ? script : null;
    }

    private static ScriptList? Open(string key, byte[]? text, byte[]? signature, long accepted)
    {
        try
        {
            return ScriptList.Open(key, text, signature, accepted);
        }
        catch (Exception failure)
            when (failure is ArgumentException or CryptographicException or FormatException)
        {
            DebugHelp.LogException(failure, "script list {0}", ScriptList.FileName);
            return null;
        }
    }

    private static byte[]? ReadInstalled(string name) =>
        CoreIO.readStreamAssetFile($"{CoreIO.encryptdata_dir}/{name}");

    private static byte[]? ReadPlain(string name)
    {
        var path = CoreIO.encrypdata_getFileRealPath(name, out var place);
        return CoreIO.readFileBytes(path, place);
    }

    /// <summary>While it can't be read, no fetched list counts as new.</summary>
    private static long ReadNumber()
    {
        try
        {
            return
                File.Exists(NumberFile)
                && long.TryParse(
                    File.ReadAllText(NumberFile),
                    CultureInfo.InvariantCulture,
                    out var number
                )
                ? number
                : 0;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            DebugHelp.LogException(failure, "script list {0}", ScriptList.FileName);
            return long.MaxValue;
        }
    }
}
