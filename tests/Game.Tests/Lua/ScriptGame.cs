using System.Text;
using Saltmere.Core.Files;
using Saltmere.Core.Settings;
using Saltmere.Game.Lua;
using Saltmere.HotFix;

namespace Saltmere.Game.Tests.Lua;

/// <summary>An installation with signed scripts, and hot fixes switched on.</summary>
public sealed class ScriptGame : IDisposable
{
    private readonly SortedDictionary<string, string> files = [];
    private readonly ScriptSigner signer;

    public ScriptGame()
    {
        signer = ScriptSigner.OpenOrCreate(Path.Combine(App.Core.Folder, "keys", "scripts.pem"));
        App.Core.Texts[SignedScripts.KeyResource] = signer.PublicKey;
        HotLuaLoader.Destroy();
        HotLuaInterface.Destroy();
        LuaMgr.Reset();
        GameClientConfigEx.Instance.ENABLE_HOTLUA = true;
    }

    /// <summary>The repository's content as it is written.</summary>
    public static string Content { get; } = FindContent();

    public Installation Installation { get; } = new();

    public TestApp App => Installation.App;

    public int Number { get; set; } = 1;

    /// <summary>Changes a data file of the next release; null takes it away.</summary>
    public void Put(string path, string? text)
    {
        if (text == null)
            files.Remove(path);
        else
            files[path] = text;
    }

    /// <summary>Takes folders of the game's real content.</summary>
    public void PutContent(params string[] folders)
    {
        var data = Path.Combine(Content, "data");
        foreach (var folder in folders)
        foreach (
            var file in Directory.GetFiles(
                Path.Combine(data, folder),
                "*",
                SearchOption.AllDirectories
            )
        )
            Put(Path.GetRelativePath(data, file), File.ReadAllText(file));
    }

    /// <summary>Ships all files with their lists, as a build does, and starts the game anew unless it goes on.</summary>
    public void Release(bool isRunning = false)
    {
        foreach (var (path, text) in files)
            Ship(path, text);
        Ship(
            "gamedata_file_list.txt",
            string.Concat(files.Keys.Select(path => $"gamedata_encrypt/{path}\n"))
        );
        Sign(files.Select(file => (file.Key, file.Value)), isRunning);
    }

    /// <summary>Signs other contents than those that are shipped.</summary>
    public void Sign(IEnumerable<(string Path, string Text)> scripts, bool isRunning = false)
    {
        var (list, signature) = MakeList(scripts);
        Write(ScriptList.FileName, list);
        Write(ScriptList.SignatureFileName, signature);
        if (isRunning)
            Installation.List();
        else
            Installation.Start();
    }

    /// <summary>Leaves all files with their list where an update does, beside those that are shipped.</summary>
    public void Update()
    {
        var (list, signature) = MakeList(files.Select(file => (file.Key, file.Value)));
        Fetch(ScriptList.FileName, list);
        Fetch(ScriptList.SignatureFileName, signature);
        foreach (var (path, text) in files)
            Fetch(path, Encoding.UTF8.GetBytes(text));
    }

    public void Ship(string path, string text) =>
        Installation.Ship("gamedata_encrypt/" + path, text);

    /// <summary>Loads the hot fixes and runs frames until the application hears of it.</summary>
    public void LoadHotFixes(bool isReload = false, bool isForced = false)
    {
        var heard = App.Calls.Count;
        HotLuaLoader.Instance.LoadHotLuaScripts(isReload, isForced);
        App.StepUntil(() => App.Calls.Count > heard);
        App.Step();
    }

    public object? HotFix(string global) => HotLuaLoader.Instance.GetGlobal(global);

    public void Dispose()
    {
        HotLuaLoader.Destroy();
        LuaMgr.Reset();
        signer.Dispose();
        Installation.Dispose();
    }

    private (byte[] List, byte[] Signature) MakeList(
        IEnumerable<(string Path, string Text)> scripts
    ) =>
        signer.Sign(Number, scripts.Select(file => (file.Path, Encoding.UTF8.GetBytes(file.Text))));

    private void Fetch(string name, byte[] bytes)
    {
        name = "gamedata_encrypt/" + name;
        var path = Path.Combine(Installation.Local, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
        AssetProfile.Instance.ForceAddMD5Local(
            name,
            new MD5FileInfo(name, MD5Util.GetBytesMD5(bytes), bytes.Length, long.MaxValue),
            "",
            false
        );
    }

    private void Write(string name, byte[] bytes) =>
        File.WriteAllBytes(Path.Combine(Installation.Shipped, "gamedata_encrypt", name), bytes);

    private static string FindContent()
    {
        var at = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(at!, "Saltmere.slnx")))
            at = Path.GetDirectoryName(at);
        return Path.Combine(at!, "content");
    }
}
