/*
 * Test buttons for the guild's windows. GuildTest looks up one building by its Id in the player's
 * guild data and picks the window from what it finds there, while TestGuildUI opens fixed windows
 * by name. Both attach their handlers in OnStarted, so the buttons have to be assigned in the
 * scene before that.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Guild;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools;

/// <summary>A button for a building of the guild: opens the window that its present state has.</summary>
public sealed class GuildTest : Component
{
    public Label? Title;
    public int Id;
    public Button? TestBtn;

    public void Test()
    {
        var building = DataPool.Instance.guildDataMgr.GetBuildItemById(Id);
        var windows = UIManager.Instance;
        // Three states are told apart: no entry for the building opens the unlock window, an
        // UpEndTime other than 0 the accelerate window, and anything else the upgrade window. The
        // end time is compared with 0 only, not with the clock.
        if (building == null)
            windows
                .PushWindow(AssetFamilyName.UIUNION, "UIGuildUnlock")
                ?.Get<UIGuildUnlockWindow>()
                ?.SetUnlockInfo(Id);
        else if (building.UpEndTime != 0)
            UIGuildAccelerateWindow.OpenForBuilding(Id);
        else
            windows
                .PushWindow(AssetFamilyName.UIUNION, "UIGuildUpgrade")
                ?.Get<UIGuildUpgradeWindow>()
                ?.SetBuildID(Id);
    }

    protected override void OnStarted()
    {
        // A building without a config row gets an empty title.
        Title!.Text = ConfigGuildService.Instance.GetGuildBuildInfo(Id)?.BuildName ?? "";
        TestBtn.onClickAddListener(Test);
    }
}

/// <summary>Buttons for windows of the guild's war.</summary>
public sealed class TestGuildUI : Component
{
    public Button? TestMilitary;
    public Button? PlaneBtn;
    public Button? ArtilleryBtn;

    public void TestMilitaryEvent() => Open("UnionMilitaryWindown");

    public void TestPlaneEvent() => Open("UnionPlaneWindown");

    public void TestArtilly() => Open("UnionShoreArtilleryWindownWindown");

    protected override void OnStarted()
    {
        TestMilitary.onClickAddListener(TestMilitaryEvent);
        PlaneBtn.onClickAddListener(TestPlaneEvent);
        ArtilleryBtn.onClickAddListener(TestArtilly);
    }

    /// <summary>
    /// The name has to match that of the window's asset letter for letter, so the spellings above
    /// must stay as they are.
    /// </summary>
    private static void Open(string window) =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, window);
}

/// <summary>For test scenes of older versions.</summary>
public sealed class Testplayaudio : Component
{
    public bool istest;
}
