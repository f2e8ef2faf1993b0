/*
 * Checks how PlayerLocalData stores choices for a player or for the whole device, and how it
 * survives a restart or a damaged file. The current player is the role id in the GameClient
 * singleton, so Dispose sets it back to 0.
 */
using Saltmere.Core.Net;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Core.Tests.Settings;

public sealed class PlayerLocalDataTests : IDisposable
{
    private readonly TestCore core = new();

    public void Dispose()
    {
        GameClient.Instance.heroInfo.role_orbek_id = 0;
        core.Dispose();
    }

    [Fact]
    public void PlayersKeepTheirChoicesApartAndTheDeviceItsOwn()
    {
        PlayerLocalData.SetBool("bHighQuality", true);
        PlayerLocalData.SetBool("sound", false);
        // An id beyond the range of int. From here on "note" is stored as "5000000000_note", so
        // the "sound" of role 0 is no longer seen and the default true comes back, while
        // "bHighQuality" is shared.
        GameClient.Instance.heroInfo.role_orbek_id = 5_000_000_000;
        Assert.True(PlayerLocalData.GetBool("sound", true));
        Assert.True(PlayerLocalData.GetBool("bHighQuality", false));
        PlayerLocalData.SetString("note", "a=\"b\"\n");
        PlayerLocalData.SetFloat("volume", 0.25f);
        // A stored 2 does not read as true, even with true as the default.
        PlayerLocalData.SetInt("sound", 2);
        Assert.False(PlayerLocalData.GetBool("sound", true));

        // Another start of the program on the same device.
        var folder = Device.PersistentPath;
        // With another folder the preferences held so far are gone; going back makes them load
        // from disk, which proves they were written.
        Device.PersistentPath = core.Folder;
        Assert.False(Preferences.Has("5000000000_note"));
        Device.PersistentPath = folder;
        Assert.Equal("a=\"b\"\n", PlayerLocalData.GetString("note", ""));
        Assert.Equal(0.25f, PlayerLocalData.GetFloat("volume", 1));
    }

    [Fact]
    public void DamagedPreferencesStartAfresh()
    {
        Directory.CreateDirectory(Device.PersistentPath);
        // JSON cut off in the middle: reading gives the default instead of failing, and new values
        // can be stored.
        File.WriteAllText(Path.Combine(Device.PersistentPath, "preferences.json"), "{\"a\":");
        Assert.Equal(3, PlayerLocalData.GetInt("a", 3));
        PlayerLocalData.SetInt("a", 4);
        Assert.Equal(4, PlayerLocalData.GetInt("a", 3));
    }
}
