using Saltmere.Core.Logging;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools;

/// <summary>What login, logout and scenes tell an unattended client.</summary>
public static class PressureTest
{
    private static bool s_bLogin;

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

    public static void ProcessOnPlayerLogout() { }
}
