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

    /// <summary>Ships all files with their lists, as a build does.</summary>
    public void Release()
    {
        foreach (var (path, text) in files)
            Ship(path, text);
        Ship(
            "gamedata_file_list.txt",
            string.Concat(files.Keys.Select(path => $"gamedata_encrypt/{path}\n"))
        );
        Sign(files.Select(file => (file.Key, file.Value)));
    }

    /// <summary>Signs other contents than those that are shipped.</summary>
    public void Sign(IEnumerable<(string Path, string Text)> scripts)
    {
        var (list, signature) = signer.Sign(
            Number,
            scripts.Select(file => (file.Path, System.Text.Encoding.UTF8.GetBytes(file.Text)))
        );
        Write(ScriptList.FileName, list);
        Write(ScriptList.SignatureFileName, signature);
        Installation.Start();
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
