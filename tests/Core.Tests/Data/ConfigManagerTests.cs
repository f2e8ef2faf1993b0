/*
 * Checks how the game's tables get their rows: from encrypted CSV files when first asked for, from
 * a load that goes table by table, from texts read ahead, and from binary snapshots. Write puts an
 * encrypted file where the tables look for it. The field tables is a registry of the test's own,
 * while ConfigManager.GetInstance gives the shared one, and some tests depend on the difference.
 * Settings, profiles and the shared registry are static, so the constructor resets them and tests
 * that fill the shared registry often destroy it.
 */
using System.Reflection;
using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Files;
using Saltmere.Core.Settings;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Core.Tests.Data;

public sealed class ConfigManagerTests : IDisposable
{
    private readonly TestApp app = new();
    private readonly ConfigManager tables = new();

    public ConfigManagerTests()
    {
        // Write uses this instance right after it is cleared here, so the next access has to make
        // a new one.
        GameClientBase.Instance = null!;
        AssetProfile.Instance = new AssetProfile();
        JsonFileProfile.Destroy();
        new ProfileSetting().ForceReloadGameSettingIniAll();
        // With this on, the shared registry too loads a table when it is first asked for.
        ProfileSetting.Instance.bLoadConfigOneByOne = true;
    }

    public void Dispose()
    {
        // The snapshot test works inside the folder of the test core, so the process has to leave
        // it before the app is disposed.
        Environment.CurrentDirectory = AppContext.BaseDirectory;
        new ProfileSetting().ForceReloadGameSettingIniAll();
        app.Dispose();
    }

    [Fact]
    public void ATableLoadsOnceWhenItIsFirstAskedFor()
    {
        // The byte order mark, the two header lines and the Windows line ends must not get into
        // the rows.
        Write("config_csv/cfg_deislandconfigddata.csv", "\uFEFFh\r\nh\r\n1,name,,[],[],[]\r\n");
        var table = tables.DEIslandConfigDdata();
        Assert.Equal("name", table.GetItem(1)!.Name);
        // The file has no rows now, so a second read would show as an empty table.
        Write("config_csv/cfg_deislandconfigddata.csv", "h\nh");
        Assert.Same(table, tables.DEIslandConfigDdata());
        Assert.Single(table.GetConfig());
        // Ship has no file: the table is empty rather than null, and the failure is logged.
        Assert.Empty(tables.Ship().GetConfig());
        Assert.Contains("Error: faile to read json:Ship.", app.Core.Errors);
    }

    [Fact]
    public void EveryThreadCanHaveARegistryOfItsOwn()
    {
        var lines = Enumerable.Range(0, 300).Select(i => $"{i},{i % 3},,{i}");
        Write("config_csv/cfg_skilltree.csv", string.Join('\n', ["h", "h", .. lines]));
        Write("config_csv/cfg_shipkind.csv", "h\nh\n1,icon");
        // The constructor destroyed this instance. Asking for it here makes it before the threads
        // start, so they all share one that is ready.
        _ = JsonFileProfile.Instance;
        Parallel.For(
            0,
            200,
            _ =>
            {
                var own = new ConfigManager();
                // Each id has a single row, which is found under 0 although its second cell holds
                // 299 % 3 = 2.
                Assert.Equal(299, own.SkillTree().GetItem(299, 0)!.SkillId);
                Assert.Equal("icon", own.ShipKind().GetItem(1)!.Icon);
            }
        );
    }

    [Fact]
    public void AllTablesLoadOneAFrameInTheirOrder()
    {
        ProfileSetting.Instance.bLoadConfigOneByOne = false;
        ConfigManager.Destroy();
        Write("config_csv/cfg_pvp.csv", "h\nh\n1,2,3");
        // A registry of one's own loads on demand even with the setting off; the shared one stays
        // empty until LoadAsync has run.
        Assert.Single(tables.Pvp().GetConfig());
        var shared = ConfigManager.GetInstance();
        Assert.Empty(shared.Pvp().GetConfig());
        var names = new List<string>();
        var load = ConfigManagerBase.Instance.LoadAsync(shared, names.Add);
        // Each MoveNext stands for a frame, and Current names the table that it dealt with.
        Assert.True(load.MoveNext());
        Assert.Equal("AbilityInFor", load.Current);
        while (load.MoveNext()) { }
        Assert.Equal(["AbilityInFor", "Indextable", "AchievementGuidance"], names.Take(3));
        Assert.Equal((164, "UnionShop"), (names.Count, names[^1]));
        Assert.Equal(2, shared.Pvp().GetItem(1)!.PvpId);
        ConfigManager.Destroy();
    }

    [Fact]
    public void ATextReadAheadSavesTheFirstReadAndNoLaterOne()
    {
        ConfigManager.Destroy();
        Write("config_csv/cfg_pvp.csv", "h\nh\n1,2,3");
        JsonFileProfile.Instance.AddPreload(["Pvp", "PvpStar"]);
        // The reading goes on in the background, so nothing is there yet.
        Assert.Null(JsonFileProfile.Instance.GetCsvObject("Pvp"));
        app.StepUntil(() => JsonFileProfile.Instance.GetCsvObject("Pvp") != null);
        // The file loses its row after it was read ahead. Both registries still get that row, but
        // a direct read afterwards sees the new file. PvpStar has no file and gives null.
        Write("config_csv/cfg_pvp.csv", "h\nh");
        Assert.Single(tables.Pvp().GetConfig());
        Assert.Single(ConfigManager.GetInstance().Pvp().GetConfig());
        Assert.Equal("h\nh", ConfigManagerBase.Instance.CsvFromFile("Pvp"));
        Assert.Null(ConfigManagerBase.Instance.CsvFromFile("PvpStar"));
        ConfigManager.Destroy();
    }

    [Fact]
    public void ConstantsTakeTheValuesOfTheirFile()
    {
        var (width, height) = (Const.MAP_WIDTH, Const.MAP_HEIGHT);
        try
        {
            // The first of two equal names wins, so MAP_WIDTH is 400. Names are case-sensitive, so
            // MAP_HEIGHT stays 350. -2.9 is cut to -2, and x leaves B1 at 5. 16777217 is 2^24 + 1,
            // which a float can't hold, so it would come out changed if it were read as one.
            Write(
                "config_const/const.ini",
                "\uFEFFMAP_WIDTH = 400\nMAP_WIDTH=1\nmap_height=5\nN=-2.9\nA1=16777217\nB1=x"
            );
            ConstLoader.ConstInit();
            Assert.Equal((400, 350, -2), (Const.MAP_WIDTH, Const.MAP_HEIGHT, Const.N));
            Assert.Equal((16777217, 5), (Const.A1, Const.B1));
        }
        finally
        {
            (Const.MAP_WIDTH, Const.MAP_HEIGHT, Const.N, Const.A1) = (width, height, 3, 350);
        }
    }

    [Fact]
    public void ATableOfSemicolonsIsReadByColumnName()
    {
        // The first line is skipped, and the second gives the names up to the colon. Rows count
        // from 0. An empty cell, a missing cell, an unknown column and a row past the end all read
        // as 0.
        var data = CSVFileData.Parse("h\nId:0;Num:0\n1;5\n2;\n3")!;
        Assert.Equal(5, data.GetInt32ByName(0, "Num"));
        Assert.Equal(0, data.GetInt32ByName(1, "Num"));
        Assert.Equal(0, data.GetInt32ByName(2, "Num"));
        Assert.Equal(0, data.GetInt32ByName(0, "Other"));
        Assert.Equal(0, data.GetInt32ByName(3, "Id"));
        Assert.Null(CSVFileData.Parse("h"));
    }

    [Fact]
    public void TablesComeBackFromTheirSnapshots()
    {
        var registry = ConfigManager.GetInstance();
        registry.Equip().Fill("Id;EquipName;TagList;Agility", "7;;[1,2];0.1", "8;;[];0");
        registry.SkillTree().Fill("Id;Seq;SkillId", "9;0;90", "9;1;91");
        // The comma and the quotes would break the row if the snapshot didn't escape or measure
        // its strings.
        registry.Equip().GetItem(7)!.EquipName = "Radar, \"new\"";
        // The snapshots go to a path relative to the current directory, and SnapshotLoader reads
        // them from there.
        Environment.CurrentDirectory = app.Core.Folder;
        var snapshots = ConfigManagerBase.Instance;
        snapshots.ExportBinaryData();

        // Emptied, so that the rows checked below can only come from the snapshots.
        registry.Equip().Clear();
        registry.SkillTree().Clear();
        OrbekCore.Instance.SetIAssetLoader(SnapshotLoader.Make());
        var names = new List<string>();
        OrbekCore.Instance.AppStartRoutine(snapshots.LoadAsyncByBinary(names.Add));
        app.StepUntil(() => names.Count == 164);

        Assert.Equal("configAbilityInFor", names[0]);
        var row = registry.Equip().GetConfig()[7];
        Assert.Equal(("Radar, \"new\"", 0.1f), (row.EquipName, row.Agility));
        Assert.Equal("[1,2]", row.TagList!.ToJson());
        // A row from a snapshot has no Id of its own until GetItem hands it out: 8 reads as -1
        // before that and as 8 after.
        Assert.Equal(-1, registry.Equip().GetConfig()[8].Id);
        Assert.Equal(8, registry.Equip().GetItem(8)!.Id);
        Assert.Equal(91, registry.SkillTree().GetItem(9, 1)!.SkillId);
        Assert.Null(snapshots.BytesFromFile("configNone"));
    }

    private static void Write(string name, string text)
    {
        var file =
            $"{GameClientBase.Instance.GetFolderCachedResource()}/gamedata_encrypt/data_other/{name}";
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // The files are decrypted when they are read, so plain text wouldn't do here.
        File.WriteAllBytes(
            file,
            GameDataEncryptor.Instance.Encrypt(System.Text.Encoding.UTF8.GetBytes(text))
        );
    }

    /// <summary>Serves the exported snapshots as the bundle would.</summary>
    public class SnapshotLoader : DispatchProxy
    {
        /// <summary>
        /// DispatchProxy derives a class from this one at run time, so the class must not be sealed
        /// and needs a constructor without parameters.
        /// </summary>
        public static IAssetLoader Make() => Create<IAssetLoader, SnapshotLoader>();

        /// <summary>
        /// Every call on the interface ends up here, whatever its method, and its second argument
        /// is taken as the name of the asset. A missing file gives null, which the test for
        /// configNone relies on.
        /// </summary>
        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            var file = $"Assets/ConfigBinary/{arguments![1]}.txt";
            return File.Exists(file) ? new TextAsset("", File.ReadAllBytes(file)) : null;
        }
    }
}
