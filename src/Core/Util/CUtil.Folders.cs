using System.Text;
using Saltmere.Core.Files;
using Saltmere.Engine;

namespace Saltmere.Core.Util;

/// <summary>Files and folders: clearing, copying, moving, comparing and listing.</summary>
public static partial class CUtil
{
    public static void DeleteFile(string path)
    {
        if (File.Exists(path))
            File.Delete(path);
    }

    /// <summary>Deletes the files at any depth whose path has this end.</summary>
    public static void DeleteFiles(string strFolder, string ext)
    {
        foreach (var file in AllFiles(strFolder))
            if (file.EndsWith(ext, StringComparison.Ordinal))
                File.Delete(file);
    }

    /// <summary>Clears a folder of its files at any depth; the folders stay.</summary>
    public static void DeleteFolder(string strFolderRaw)
    {
        foreach (var file in AllFiles(ToPlatform(strFolderRaw)))
            File.Delete(file);
    }

    /// <summary>Replaces the files of a folder by those of another; without a source nothing is touched.</summary>
    /// <param name="excludeExtensions">Lower-case extensions with their dot, of files to leave out.</param>
    public static bool CopyFolder(
        string srcDir,
        string destDir,
        ICollection<string>? excludeExtensions = null,
        bool bRecursive = true
    )
    {
        if (!HasSource(srcDir))
            return false;
        DeleteFolder(destDir);
        return CopyFolderEx(srcDir, destDir, excludeExtensions, bRecursive);
    }

    public static bool CopyFolderEx(
        string srcDir,
        string destDir,
        ICollection<string>? excludeExtensions = null,
        bool bRecursive = true
    ) => Transfer(srcDir, destDir, excludeExtensions, bRecursive, File.Copy);

    /// <summary>Moves a folder's files; those it doesn't take along are deleted, but sub-folders that stay keep theirs.</summary>
    public static bool MoveFolder(
        string srcDir,
        string destDir,
        ICollection<string>? excludeExtensions = null,
        bool bRecursive = true
    )
    {
        if (!MoveFolder_Internal(srcDir, destDir, excludeExtensions, bRecursive))
            return false;
        if (bRecursive)
            DeleteFolder(srcDir);
        else
            foreach (var file in Directory.GetFiles(ToPlatform(srcDir)))
                File.Delete(file);
        return true;
    }

    public static bool MoveFolder_Internal(
        string srcDir,
        string destDir,
        ICollection<string>? excludeExtensions = null,
        bool bRecursive = true
    )
    {
        if (!HasSource(srcDir))
            return false;
        DeleteFolder(destDir);
        return MoveFolderEx(srcDir, destDir, excludeExtensions, bRecursive);
    }

    public static bool MoveFolderEx(
        string srcDir,
        string destDir,
        ICollection<string>? excludeExtensions = null,
        bool bRecursive = true
    ) => Transfer(srcDir, destDir, excludeExtensions, bRecursive, File.Move);

    /// <summary>Copies into a new folder what another one lacks; both are to be written alike.</summary>
    public static bool DiffFolderAndCopySolo(string srcDirFull, string destDir, string newDir)
    {
        DeleteFolder(newDir);
        var files = AllFiles(srcDirFull);
        var present = StrList2HashSet(AllFiles(destDir), destDir.Length);
        foreach (var file in files)
        {
            var rest = file[srcDirFull.Length..];
            if (present.Contains(rest))
                continue;
            FileUtilEx.MakeSureFileFolderExistes(newDir + rest);
            File.Copy(file, newDir + rest);
        }
        return true;
    }

    /// <summary>Adds the matching files of a folder and then those of its sub-folders.</summary>
    public static void GetAllFilePath(
        string searchFolder,
        string searchPattern,
        ref List<string> listAllFiles,
        string exclue_file_ext
    )
    {
        foreach (var file in Directory.GetFiles(searchFolder, searchPattern))
        {
            var path = StandardlizePath(file);
            var isExcluded =
                exclue_file_ext != "" && path.EndsWith(exclue_file_ext, StringComparison.Ordinal);
            if (!isExcluded)
                listAllFiles.Add(path);
        }
        foreach (var folder in Directory.GetDirectories(searchFolder))
            GetAllFilePath(folder, searchPattern, ref listAllFiles, exclue_file_ext);
    }

    /// <summary>Lists the files below a folder, a line each, relative to the base; sub-folders come first.</summary>
    public static void GenFileList(
        string strPath,
        string strPathBase,
        string output_file,
        string? exclude_file = null,
        string? exclude_dir = null
    )
    {
        DeleteFile(output_file);
        var lines = new StringBuilder();
        var excluded = exclude_dir == null ? null : Path.GetFullPath(exclude_dir);
        Visit(Path.GetFullPath(strPath));
        WriteTxtFile(output_file, lines.ToString(), false);

        void Visit(string folder)
        {
            foreach (var below in Directory.GetDirectories(folder).Order(StringComparer.Ordinal))
                if (below != excluded)
                    Visit(below);
            foreach (var file in Directory.GetFiles(folder).Order(StringComparer.Ordinal))
            {
                var name = Path.GetFileName(file).ToLowerInvariant();
                if (
                    name is "versions.meta" or ".ds_store"
                    || exclude_file != null && Path.GetExtension(name) == exclude_file
                )
                    continue;
                var path = Path.GetRelativePath(strPathBase, file);
                lines.Append(StandardlizePath(path)).Append('\n');
            }
        }
    }

    private static bool HasSource(string folder)
    {
        if (Directory.Exists(ToPlatform(folder)))
            return true;
        Log.Error($"Failed to copy. Source is missing: {folder}.");
        return false;
    }

    private static bool Transfer(
        string srcDir,
        string destDir,
        ICollection<string>? excludeExtensions,
        bool isDeep,
        Action<string, string, bool> take
    )
    {
        if (!HasSource(srcDir))
            return false;
        var source = ToPlatform(srcDir);
        var target = ToPlatform(destDir);
        try
        {
            Directory.CreateDirectory(target);
            foreach (var file in Directory.GetFiles(source))
                if (excludeExtensions?.Contains(Path.GetExtension(file).ToLowerInvariant()) != true)
                    take(file, Path.Combine(target, Path.GetFileName(file)), true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"ChordaQuillon: Error during installation: {failure.Message}.");
            return false;
        }
        return !isDeep
            || Directory
                .GetDirectories(source)
                .All(folder =>
                    Transfer(
                        folder,
                        Path.Combine(target, Path.GetFileName(folder)),
                        excludeExtensions,
                        true,
                        take
                    )
                );
    }

    private static string[] AllFiles(string folder) =>
        Directory.Exists(folder)
            ? Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            : [];

    private static string ToPlatform(string path) =>
        StandardlizePath(path).Replace('/', Path.DirectorySeparatorChar);
}
