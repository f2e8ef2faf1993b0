using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Game;

/// <summary>An account as the maker's service reported it.</summary>
public sealed class ACCOUNT_ORBEK_INFO
{
    public string game_id = "";
    public string orbek_id = "";

    /// <summary>The guest account that belongs to this device.</summary>
    public string currentdevice_orbek_id = "";
    public int login_type;
    public int last_login_type;
}

/// <summary>The account of the current login, and how the player logged in last time.</summary>
[KeptAtLogout]
public sealed class GlobalVars : Singleton<GlobalVars>
{
    private const string LastLoginType = "last_login_type";

    private ACCOUNT_ORBEK_INFO m_accoutOrbekInfo = new();

    private GlobalVars() { }

    public void OnInit() => m_accoutOrbekInfo = new ACCOUNT_ORBEK_INFO();

    public int GetLoginType() => m_accoutOrbekInfo.login_type;

    public void SetLoginType(int login_type)
    {
        DebugHelp.LogApp("SetLoginType :{0}", login_type);
        m_accoutOrbekInfo.login_type = login_type;
    }

    /// <summary>0 before the first login on this device.</summary>
    public int GetLastLoginType() => PlayerLocalData.GetInt(LastLoginType, 0);

    /// <summary>Keeps the current type for the next start.</summary>
    public void SetLastLoginType()
    {
        PlayerLocalData.SetInt(LastLoginType, m_accoutOrbekInfo.login_type);
        DebugHelp.LogApp("SetLastLoginType :{0}", m_accoutOrbekInfo.last_login_type);
    }

    public void SetAccountOrbekInfo(string game_id, string orbek_id)
    {
        m_accoutOrbekInfo.game_id = game_id;
        m_accoutOrbekInfo.orbek_id = orbek_id;
    }

    public void SetCurrentEquipOrbekID(string orbek_id) =>
        m_accoutOrbekInfo.currentdevice_orbek_id = orbek_id;

    public string GetGameID() => m_accoutOrbekInfo.game_id;

    public string GetOrbekID() => m_accoutOrbekInfo.orbek_id;

    public string GetCurrentDeviceOrbekID() => m_accoutOrbekInfo.currentdevice_orbek_id;
}
