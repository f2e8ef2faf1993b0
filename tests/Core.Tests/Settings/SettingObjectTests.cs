/*
 * Checks how setting objects fill their fields from the settings table, and when they read it
 * again. TestCore takes table rows as "key,value" and starts the core with them; Installation does
 * the same job with files on disk. ForceReloadGameSettingIniAll on one object reads just that
 * object, whereas the one on GameSettingMgr reads those registered with it. Results are looked up
 * through the static Instance of each type.
 */
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Core.Tests.Settings;

public class SettingObjectTests
{
    [Fact]
    public void KeysReplaceDefaultsWhereTheyFit()
    {
        // The third key lacks the "i" of its field's name. Milliseconds become whole seconds by
        // dropping the rest, so 999 gives 0 and 2500 gives 2.
        using var core = new TestCore(
            "LogLevel,3",
            "bEnableTracePkg,no",
            "CheckSocketErrorIntervalSeconds,9",
            "CD_BETWEEN_PKGS_MS,999",
            "CD_FOR_ONE_PKG_DEFAULT_MS,2500",
            "res_download_server_base,http://res",
            "RPC_WAIT_RESPONSE_TIMEOUT_SECONDS,5"
        );
        var settings = GameSettingCommon.Instance;
        Assert.Equal(LOG_LEVEL.LOG_WARNING, settings.LogLevel);
        // "no" is not a known spelling of a boolean, so the default stays.
        Assert.True(settings.bEnableTracePkg);
        Assert.Equal(9, settings.iCheckSocketErrorIntervalSeconds);
        Assert.Equal(0, settings.fCD_BETWEEN_PKGS);
        Assert.Equal(2, settings.fCD_FOR_ONE_PKG_DEFAULT);
        Assert.Equal("http://res", settings.res_download_server_base);
        Assert.Equal(0x80000, settings.MAX_PKG_OCTETS_SIZE_S2C);
        // The row with 5 has no effect on this object, which keeps its default of 60.
        Assert.Equal(60, GameSettingEx.Instance.RPC_WAIT_RESPONSE_TIMEOUT_SECONDS);
    }

    [Fact]
    public void AnObjectKeepsWhatItReadUnlessItIsRegistered()
    {
        using var core = new TestCore("bEnableShowFPS,0", "frame_rate_normal,0");
        new AppConfig().ForceReloadGameSettingIniAll();
        new GlobalConst().ForceReloadGameSettingIniAll();
        Assert.False(AppConfig.Instance.bEnableShowFPS);
        Assert.Equal(0, GlobalConst.Instance.frame_rate_normal);
        // The failed check on the frame rate is logged and does not throw; the 0 is kept all the
        // same.
        Assert.Equal(["Error: DebugAssert:frame_rate_normal>0"], core.Errors);

        // Replaces the whole table after both objects have read it, so that only a new reading can
        // show the changed values.
        core.Texts["setting_release"] = "name,test\nbEnableShowFPS,1\nframe_rate_normal,30";
        // Only GlobalConst is registered, so it takes the 30, while AppConfig keeps false although
        // the table now says 1.
        GameSettingMgr.Instance.AddGameSettingInstance(GlobalConst.Instance);
        GameSettingMgr.Instance.ForceReloadGameSettingIniAll(false);
        Assert.False(AppConfig.Instance.bEnableShowFPS);
        Assert.Equal(30, GlobalConst.Instance.frame_rate_normal);
    }

    [Fact]
    public void ValuesThatDependOnOthersAreWorkedOut()
    {
        // The table asks for preloading, yet the field ends up false: the value held is worked out
        // after reading and need not equal the row.
        using var core = new TestCore("bEnableAssetPreload,1", "bDebugFindFileLoadingTag,1");
        new GameSettingAssetPreload().ForceReloadGameSettingIniAll();
        Assert.False(GameSettingAssetPreload.Instance.bEnableAssetPreload);
        Assert.True(GameClientConfig.Instance.IsEnableLoginNoSDK());
    }

    [Fact]
    public void ExtraSettingsAreReadAfterTheResourceCheckUnlessTheCoreNeededThemBefore()
    {
        using var game = new Installation();
        const string Stored = "gamedata_encrypt/setting/game_setting_ex.ini";
        var file = Path.Combine(game.Shipped, Stored);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // The file has to be encrypted, as the stored form is what the game reads from this
        // folder, and it must be in place before Start.
        File.WriteAllBytes(
            file,
            GameDataEncryptor.Instance.Encrypt(
                "PING_INTERVAL_SECONDS=7\r\nENABLE_HOTLUA=1"u8.ToArray()
            )
        );
        game.Start();
        new GameClientConfigEx().ForceReloadGameSettingIniAll();
        Assert.Equal(10, GameSettingEx.Instance.PING_INTERVAL_SECONDS);
        OrbekCore.Instance.OnUpdateFinished(false);
        // The file says 7, but finishing the update does not bring it into this object, which
        // keeps its 10. ENABLE_HOTLUA from the same file does arrive in GameClientConfigEx.
        Assert.Equal(10, GameSettingEx.Instance.PING_INTERVAL_SECONDS);
        Assert.True(GameClientConfigEx.Instance.ENABLE_HOTLUA);
        GameSettingExMgr.Instance.OnForceReloadGameSettingIniAll(false);
    }
}
