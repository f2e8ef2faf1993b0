/*
 * Keeps an unattended client fighting: the main scene leads to the island scene, which starts the
 * endless fight with a way back to itself. All steps depend on bPressureTest, and the first also
 * on a login noted in s_bLogin.
 */
using Saltmere.Core.Fights;
using Saltmere.Core.Logging;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools;

/// <summary>What login, logout and scenes tell an unattended client.</summary>
public static class PressureTest
{
    private static bool s_bLogin;

    /// <summary>
    /// The flag only ever turns on: a login with the test off does not clear an earlier true.
    /// </summary>
    public static void OnPlayerLogin() => s_bLogin |= PressureTestConfig.Instance.bPressureTest;

    public static void OnEnterMainScene()
    {
        if (s_bLogin && PressureTestConfig.Instance.bPressureTest)
            ChangeSceneToResIsland();
    }

    public static void ChangeSceneToResIsland()
    {
        DebugHelp.LogDebug("[PressureTest] ChangeSceneToResIsland.");
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_RESISLAND, false);
    }

    /// <summary>Fights the stage that costs nothing, and comes back here.</summary>
    public static void OnEnterResIslandScene()
    {
        // Waits for the arrival to finish before leaving again, and asks for no login.
        if (PressureTestConfig.Instance.bPressureTest)
            UICommonManager.Instance.WhenArrived(() =>
                CampaignRoad.ToFleet(CampaignFight.Endless, WayBack.Here())
            );
    }

    public static void ProcessOnPlayerLogout() { }

    /// <summary>For scripts to patch.</summary>
    public static void OnPlayerEnterScene() { }
}
