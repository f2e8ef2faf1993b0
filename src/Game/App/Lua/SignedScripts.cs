using System.Globalization;
using System.Security.Cryptography;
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

    private static string NumberFile =>
        Path.Combine(GameClientBase.Instance.GetFolderResourceBase(), "script_list_number.txt");

    /// <summary>Takes the list that is there now; each load of scripts begins with it.</summary>
    public static void ReadList()
    {
        list = null;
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
        try
        {
            var last = ReadNumber();
            // Only a download can play an old release back; what was installed counts as it is.
            list = ScriptList.Open(key, text, signature, IsInstalled(text) ? 0 : last);
            if (list?.Number > last)
                FileUtilEx.WriteAllText(
                    NumberFile,
                    list.Number.ToString(CultureInfo.InvariantCulture)
                );
        }
        catch (Exception failure)
            when (failure
                    is ArgumentException
                        or CryptographicException
                        or FormatException
                        or IOException
                        or UnauthorizedAccessException
            )
        {
            DebugHelp.LogException(failure, "script list {0}", ScriptList.FileName);
        }
        if (list == null)
            DebugHelp.LogError(
                "No script can run: the list {0} is not a release's, or older than the last.",
                ScriptList.FileName
            );
    }

    /// <summary>Runs a chunk if exactly these bytes are listed at this path.</summary>
    public static object? Run(LuaState state, byte[] chunk, string path) =>
        list?.Allows(path, chunk) == true
            ? state.Run(chunk, path)
            : throw new LuaException($"{path}: not in the signed list of scripts");

    private static bool IsInstalled(byte[] text) =>
        CoreIO
            .readStreamAssetFile($"{CoreIO.encryptdata_dir}/{ScriptList.FileName}")
            .AsSpan()
            .SequenceEqual(text);

    private static byte[]? ReadPlain(string name)
    {
        var path = CoreIO.encrypdata_getFileRealPath(name, out var place);
        return CoreIO.readFileBytes(path, place);
    }

    private static long ReadNumber() =>
        File.Exists(NumberFile)
        && long.TryParse(File.ReadAllText(NumberFile), CultureInfo.InvariantCulture, out var number)
            ? number
            : 0;
}
