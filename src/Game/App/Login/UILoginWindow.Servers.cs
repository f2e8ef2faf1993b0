/*
 * Reads the list of servers from a settings file and keeps the player's choice between starts.
 * InitServerDropdown fills the list, restores the saved index and applies it; each later change in
 * the dropdown saves the new index and applies it the same way. Applying means
 * SetCurrentLoginServer, which writes the addresses that the login then uses.
 */
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>One game server that a player can choose.</summary>
public sealed class DropdownData
{
    public string Name = "";
    public string gameserver_host = "";
    public string account_server_url = "";
    public int GameServePort;

    /// <summary>Its area; 1 or more counts instead of what the account server says.</summary>
    public int aid;

    /// <summary>
    /// A missing text or port keeps the field's present value, while a missing aid becomes 0, which
    /// leaves the area to the account server.
    /// </summary>
    public void Parse(JsonData json)
    {
        Name = JsonUtil.GetString(json, "name", Name)!;
        gameserver_host = JsonUtil.GetString(json, "ip", gameserver_host)!;
        account_server_url = JsonUtil.GetString(json, "account_url", account_server_url)!;
        GameServePort = JsonUtil.GetInt32(json, "game_serve_port", GameServePort);
        aid = JsonUtil.GetInt32(json, "aid", 0);
    }
}

/// <summary>The choice of a server, for logins without the maker's kit.</summary>
public sealed partial class UILoginWindow
{
    public const string kServerIndexKeyName = "SERVER_INDEX_KEY_NAME";

    /// <summary>
    /// The code in a plain HTTP reply that OnLoginHttp takes for success.
    /// </summary>
    private const int Welcome = 10000;

    public Rect? m_DropdownPanel;
    public Dropdown? m_ServerDropdown;

    private readonly List<DropdownData> m_ServerDropdownOptions = [];
    private int m_ServerIndex;
    /// <summary>
    /// The chosen server's area; TakeIdentity prefers it to the reply's when it is 1 or more.
    /// </summary>
    private int server_aid_client_local;

    public void InitServerDropdown()
    {
        server_aid_client_local = 0;
        var text = CoreIO.encrypdata_readTextFileAll("setting/servers.json");
        m_ServerDropdownOptions.Clear();
        // A file that yields no text counts as an empty list.
        foreach (var json in text == null ? [] : JsonData.Parse(text).Items)
        {
            var entry = new DropdownData();
            entry.Parse(json);
            m_ServerDropdownOptions.Add(entry);
        }
        if (m_ServerDropdownOptions.Count == 0)
            return;
        var chosen = Preferences.GetInt(kServerIndexKeyName, m_ServerIndex);
        // The saved index may come from a longer list: a saved 5 with three entries becomes 2.
        m_ServerIndex = Math.Clamp(chosen, 0, m_ServerDropdownOptions.Count - 1);
        if (m_ServerDropdown != null)
        {
            m_ServerDropdown.SetOptions(m_ServerDropdownOptions.Select(entry => entry.Name));
            m_ServerDropdown.Value = m_ServerIndex;
            // Removed before it is added, so that repeated calls leave one subscription and a
            // change isn't handled twice.
            m_ServerDropdown.Changed.Remove(OnServerDropdownValueChanged);
            m_ServerDropdown.Changed.Add(OnServerDropdownValueChanged);
        }
        UpdateServer();
    }

    public void UpdateServer()
    {
        // Also covers the empty list, where index 0 has no entry.
        if (m_ServerIndex < m_ServerDropdownOptions.Count)
            SetCurrentLoginServer(m_ServerDropdownOptions[m_ServerIndex]);
    }

    public void OnServerDropdownValueChanged(int index)
    {
        m_ServerIndex = index;
        Preferences.SetInt(kServerIndexKeyName, index);
        UpdateServer();
    }

    public void SetCurrentLoginServer(DropdownData entry)
    {
        Client.gameserver_name = entry.Name;
        Client.gameserver_ip = entry.gameserver_host;
        Client.gameserver_port = entry.GameServePort;
        Client.account_server_url = entry.account_server_url.ToLowerInvariant();
        server_aid_client_local = entry.aid;
        FixGameServerIPAndPort();
        DebugHelp.LogApp(
            "ServerChangedTo:{0} gameserver_host:{1} port:{2} server_aid_client_local:{3}",
            entry.Name,
            entry.gameserver_host,
            entry.GameServePort,
            entry.aid
        );
    }

    /// <summary>For hot-fix scripts to patch.</summary>
    public void FixGameServerIPAndPort() { }
}
