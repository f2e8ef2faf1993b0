using Saltmere.Core.Logging;
using Saltmere.Core.Util;

namespace Saltmere.Core.Files;

/// <summary>Enciphers whole source folders and lists the result, for the content builder and build scripts.</summary>
public sealed partial class GameDataEncryptor
{
    private const string DataFolder = "gamedata_encrypt";

    /// <summary>The folder that the source trees "../gamedata" and "./data_other" are found from.</summary>
    public string WorkFolder { get; init; } = ".";

    public void EncryptGameData(string res_output_folder, string sub_folder)
    {
        DebugHelp.LogDebugWithDT(
            "-----EncryptGameData begin.res_output_folder:{0}  sub_folder:{1} {2}",
            res_output_folder,
            sub_folder,
            CUtil.GetDTString()
        );
        EncryptGameDataAll(
            res_output_folder,
            new() { ["../gamedata/" + sub_folder] = sub_folder },
            DataFolder
        );
        DebugHelp.LogDebugWithDT("-----EncryptGameData end.{0}", CUtil.GetDTString());
    }

    public void EncryptAllGameData(string res_output_folder, IEnumerable<string> folders)
    {
        DebugHelp.LogDebugWithDT(
            "-----EncryptGameData begin.res_output_folder:{0}  {1}",
            res_output_folder,
            CUtil.GetDTString()
        );
        var map = folders.ToDictionary(folder => "../gamedata/" + folder);
        map["./data_other"] = "data_other";
        EncryptGameDataAll(res_output_folder, map, DataFolder);
        DebugHelp.LogDebugWithDT("-----EncryptGameData end.{0}", CUtil.GetDTString());
    }

    public void EncryptAssetSubFolders(
        string res_output_folder,
        string sub_folder,
        string encrypt_target_folder
    )
    {
        DebugHelp.LogDebugWithDT(
            "-----EncryptAssetSubFolders begin.res_output_folder:{0}  sub_folder:{1} encrypt_target_folder: {2} dt:{3}",
            res_output_folder,
            sub_folder,
            encrypt_target_folder,
            CUtil.GetDTString()
        );
        EncryptGameDataAll(
            res_output_folder,
            new() { [sub_folder] = sub_folder },
            encrypt_target_folder
        );
        DebugHelp.LogDebugWithDT("-----EncryptAssetSubFolders end.{0}", CUtil.GetDTString());
    }

    /// <summary>Enciphers each source folder of the map into its sub-folder of the output, and writes the file list.</summary>
    public void EncryptGameDataAll(
        string res_export_output_folder,
        Dictionary<string, string> encrypt_dir_map,
        string encrypt_target_folder
    )
    {
        var work = Path.Combine(WorkFolder, encrypt_target_folder.ToLowerInvariant());
        var output = Path.Combine(
            res_export_output_folder,
            encrypt_target_folder.ToLowerInvariant()
        );
        foreach (var (source, name) in encrypt_dir_map)
        {
            var subFolder = name.ToLowerInvariant();
            var enciphered = Path.Combine(work, subFolder);
            EncryptDir(Path.Combine(WorkFolder, source), enciphered, true, ".meta");
            var copy = Path.Combine(output, subFolder);
            Recreate(copy);
            if (Directory.Exists(enciphered))
                CUtil.CopyFolder(enciphered, copy, null, true);
        }

        var list = Path.Combine(work, "gamedata_file_list.txt");
        CUtil.DeleteFile(list);
        CUtil.GenFileList(work, WorkFolder, list, ".meta", null);
        FileUtilEx.WriteAllText(
            Path.Combine(output, "gamedata_file_list.txt"),
            FileUtilEx.ReadAllText(list)
        );
        DebugHelp.LogDebug(
            "EncryptGameDataAll finished .folder_gamedata_encrypt:{0} res_export_output_folder:{1}.",
            work,
            res_export_output_folder
        );
    }

    public void EncryptXProto()
    {
        EncryptDir(
            Path.Combine(WorkFolder, "../gamedata/xproto"),
            Path.Combine(WorkFolder, DataFolder, "xproto"),
            true,
            ".meta"
        );
        DebugHelp.LogDebug("EncryptXProto finished .");
    }

    /// <summary>Replaces a folder by the enciphered (or plain) files of another; only its own name is lower-cased.</summary>
    public void EncryptDir(string srcpath, string dstpath, bool isEncryptBatch, string? exclue_file)
    {
        DebugHelp.LogApp("dataPath:{0} ", CoreIO.ApplicationDataPath);
        DebugHelp.LogDebug(
            $"-----[EncryptDir] Encrypt start! srcpath={srcpath}, dstpath={dstpath}-----"
        );
        if (!Directory.Exists(srcpath))
        {
            DebugHelp.LogError(
                $"[ERROR][EncryptDir] srcpath [{srcpath}] not exists! Encrypt finished!"
            );
            return;
        }
        var target = LowerCaseName(dstpath);
        // The target is emptied first, and filled with all that is in the source.
        if (Holds(target, srcpath) || Holds(srcpath, target))
        {
            DebugHelp.LogError(
                $"[ERROR][EncryptDir] srcpath [{srcpath}] and dstpath [{dstpath}] hold one another! Encrypt finished!"
            );
            return;
        }
        try
        {
            DebugHelp.LogDebug("[EncryptDir] delete folder: {0}.", target);
            DebugHelp.LogDebug("[EncryptDir] creating dst folder: " + target);
            Recreate(target);
            EncryptAllFilesInDir(srcpath, target, isEncryptBatch, exclue_file);
        }
        catch (IOException failure)
        {
            DebugHelp.LogError("[ERROR][EncryptDir] IOException: " + failure.Message);
        }
        DebugHelp.LogDebug("-----[EncryptDir] Encrypt finished!-----");
    }

    public void EncryptAllFilesInDir(
        string srcFolder,
        string dstFolder,
        bool isEncryptBatch,
        string? exclue_file
    )
    {
        var source = new DirectoryInfo(srcFolder);
        DebugHelp.LogDebug(
            $"[Encrypt:EncryptDir] exploring src folder: {source.FullName}\\{source.Name}"
        );
        try
        {
            foreach (var file in source.GetFiles())
                if (!IsLeftOut(file.Name.ToLowerInvariant(), exclue_file))
                    EncryptFile(file.FullName, dstFolder, isEncryptBatch);
            foreach (var folder in source.GetDirectories())
            {
                if (folder.Name == ".svn")
                    continue;
                var target = Path.Combine(dstFolder, folder.Name.ToLowerInvariant());
                if (!Directory.Exists(target))
                {
                    DebugHelp.LogDebug("[Encrypt:EncryptDir] creating dst folder: " + target);
                    Directory.CreateDirectory(target);
                }
                EncryptAllFilesInDir(folder.FullName, target, isEncryptBatch, exclue_file);
            }
        }
        catch (IOException failure)
        {
            DebugHelp.LogError("[ERROR][Encrypt:EncryptDir] IOException: " + failure.Message);
        }
    }

    public void EncryptFile(string file, string dstFolder, bool isEncryptBatch)
    {
        DebugHelp.LogDebug("[Encrypt:EncryptFile] encrypting file: {0}", file);
        if (!File.Exists(file))
        {
            DebugHelp.LogError("[ERROR][Encrypt:EncryptFile] src file not exists: " + file);
            return;
        }
        try
        {
            var bytes = File.ReadAllBytes(file);
            if (isEncryptBatch)
                bytes = Encrypt(bytes);
            else
            {
                bytes = Decrypt(bytes, out var isMarked) ?? [];
                if (!isMarked)
                    DebugHelp.LogError("failed to decrypt 1. file :{0}.", file);
            }
            var target = Path.Combine(dstFolder, Path.GetFileName(file).ToLowerInvariant());
            DebugHelp.LogDebug("[Encrypt:EncryptFile] saving encrypt code to file: " + target);
            File.WriteAllBytes(target, bytes);
        }
        catch (IOException failure)
        {
            DebugHelp.LogError("[ERROR][Encrypt:EncryptFile] IOException: " + failure.Message);
        }
    }

    private static bool IsLeftOut(string name, string? extension)
    {
        var dot = name.LastIndexOf('.');
        return name == ".ds_store" || dot > 0 && name[dot..] == extension;
    }

    private static bool Holds(string folder, string other) =>
        Whole(other)
            .StartsWith(
                Whole(folder),
                // Elsewhere "Data" and "data" are one folder.
                OperatingSystem.IsLinux()
                    ? StringComparison.Ordinal
                    : StringComparison.OrdinalIgnoreCase
            );

    private static string Whole(string folder) =>
        Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;

    private static void Recreate(string folder)
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, true);
        Directory.CreateDirectory(folder);
    }

    private static string LowerCaseName(string folder)
    {
        var path = Path.TrimEndingDirectorySeparator(folder);
        return Path.Combine(
            Path.GetDirectoryName(path) ?? "",
            Path.GetFileName(path).ToLowerInvariant()
        );
    }
}
