using Saltmere.Core.Settings;
using Saltmere.Core.Util;

namespace Saltmere.Game.DevTools;

/// <summary>Lets a client play unattended. The file that the command line names, or ptest_config.txt, switches it on.</summary>
public sealed class PressureTestConfig
{
    private PressureTestConfig() { }

    public static PressureTestConfig Instance { get; } = new();

    public string m_ptest_config_name { get; private set; } = "";

    public bool bLowQuality { get; private set; }

    /// <summary>Logs in by itself, as the guest <see cref="autoLoginAcc"/>.</summary>
    public bool bAutoLogin { get; private set; }

    public string autoLoginAcc { get; private set; } = "";

    public bool bAutoPVP { get; private set; }

    /// <summary>Repairs and attacks by itself in the fleet window.</summary>
    public bool bAutoPVE { get; private set; }

    /// <summary>Fights one campaign stage over and over, without sound and talk.</summary>
    public bool bPressureTest { get; private set; }

    public void OnAppInit()
    {
        var given = CUtil.GetCmdLineParam("ptest_config");
        m_ptest_config_name = given == "" ? "./ptest_config.txt" : given;
        var file = new ProfileIni();
        if (!file.LoadProfileIniFromFileRaw(m_ptest_config_name))
            return;
        autoLoginAcc = file.GetProfileString(nameof(autoLoginAcc), autoLoginAcc);
        bAutoPVP = file.GetProfileBool(nameof(bAutoPVP), bAutoPVP);
        bAutoLogin = file.GetProfileBool(nameof(bAutoLogin), bAutoLogin);
        bAutoPVE = file.GetProfileBool(nameof(bAutoPVE), bAutoPVE);
        bLowQuality = file.GetProfileBool(nameof(bLowQuality), bLowQuality);
        bPressureTest = file.GetProfileBool(nameof(bPressureTest), bPressureTest);
    }
}
