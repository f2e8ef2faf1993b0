using Saltmere.Engine;

namespace Saltmere;

/// <summary>The folder that keeps the player's files; without it there is no game.</summary>
internal static class PlayerFolder
{
    /// <summary>Bytes that a first start writes, and some more.</summary>
    private const int Needed = 24 << 20;

    /// <summary>Several games may start in one folder.</summary>
    private static string Probe => $"probe{Environment.ProcessId}";

    /// <summary>Makes the folder and makes sure of its room.</summary>
    /// <exception cref="IOException">The disk is full, or can't be written.</exception>
    /// <exception cref="UnauthorizedAccessException">It belongs to somebody else.</exception>
    public static void Prepare()
    {
        Directory.CreateDirectory(Device.CachePath);
        Directory.CreateDirectory(Device.PersistentPath);
        var probe = Path.Combine(Device.PersistentPath, Probe);
        try
        {
            // Reserves the room without writing it.
            File.OpenHandle(probe, FileMode.Create, FileAccess.Write, preallocationSize: Needed)
                .Dispose();
        }
        catch (IOException) when (new DriveInfo(Device.PersistentPath).TotalFreeSpace < Needed)
        {
            throw new IOException(
                $"The disk is full: {Device.PersistentPath} needs {Needed >> 20} MB."
            );
        }
        File.Delete(probe);
        CheckOwner(Device.PersistentPath);
    }

    /// <summary>After one start as another user, some of the files may be his, and the player could neither log in nor save.</summary>
    private static void CheckOwner(string folder)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*.json"))
            File.OpenHandle(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite)
                .Dispose();
        foreach (var below in Directory.GetDirectories(folder))
        {
            var probe = Path.Combine(below, Probe);
            File.Create(probe).Dispose();
            File.Delete(probe);
            CheckOwner(below);
        }
    }
}
