using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Tests;

/// <summary>An installed game of a few files: what was shipped, what is local, and a download server.</summary>
public sealed class Installation : IDisposable
{
    private readonly string formerStreaming = Device.StreamingPath;

    public Installation()
    {
        Device.StreamingPath = Path.Combine(App.Core.Folder, "streaming");
        Directory.CreateDirectory(Shipped);
        QUILLON_MACRO.QUILLON_ANDROID = true;
        GameSettingCommon.Instance.res_download_server_base = Server.Address;
        GameClientBase.Instance = null!;
        AssetProfile.Instance = new AssetProfile();
    }

    public TestApp App { get; } = new();

    public TestServer Server { get; } = new();

    public string Local => GameClientBase.Instance.GetFolderCachedResource();

    public string Shipped => Device.StreamingPath;

    /// <summary>The resource address of the server without its host.</summary>
    public string Base => GameClientBase.Instance.GetResDownloadAddress()[Server.Address.Length..];

    public void Ship(string name, string text) => Write(Shipped, name, text);

    /// <summary>Lists what was shipped and starts the asset profile as the program does.</summary>
    public void Start()
    {
        List();
        Restart();
    }

    /// <summary>Lists what was shipped while the game may be running.</summary>
    public void List()
    {
        File.Delete(Path.Combine(Shipped, "md5_version.txt"));
        Md5Util.ExportMD5(Shipped, (_, _) => { });
        File.WriteAllText(Path.Combine(Shipped, "md5_version.txt"), Guid.NewGuid() + ":");
    }

    public static void Restart()
    {
        AssetProfile.Instance = new AssetProfile();
        AssetProfile.Instance.InitAssetProfile();
    }

    /// <summary>Lets the server list and offer a newer copy.</summary>
    public MD5FileInfo Offer(string name, string text, string? listedDigest = null)
    {
        Server.Give($"{Base}/{name}", text);
        var bytes = System.Text.Encoding.UTF8.GetBytes(text);
        var entry = new MD5FileInfo(
            name,
            listedDigest ?? MD5Util.GetBytesMD5(bytes),
            bytes.Length,
            9_000_000_000_000_000_000
        )
        {
            res_loc = MD5FileInfo.RES_LOC.RC_HTTP,
        };
        AssetProfile.Instance.md5_from_http[name] = entry;
        return entry;
    }

    public void Dispose()
    {
        Device.StreamingPath = formerStreaming;
        QUILLON_MACRO.QUILLON_ANDROID = false;
        Server.Dispose();
        App.Dispose();
        GameClientBase.Instance = null!;
        AssetProfile.Instance = new AssetProfile();
    }

    public static void Write(string folder, string name, string text)
    {
        var path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
