using Saltmere.Core.Logging;

namespace Saltmere.Core.Net;

/// <summary>Who is logged in: the account and its character.</summary>
public sealed class HeroInfo
{
    public int current_player_id;
    public int current_aid;
    public long current_server_idx;
    public int role_id;

    /// <summary>The account server's proof of this login.</summary>
    public string signed_key = "";
    public long role_orbek_id;

    public HeroInfo() => DebugHelp.LogApp(" HeroInfo() role_id:{0}.", role_id);

    /// <summary>The character's number among those of all servers.</summary>
    public long GetGcid() => MergeGcid(current_aid, role_id);

    public static long MergeGcid(long aid, long cid) => (aid << 32) + cid;

    /// <summary>The character's number on its own server.</summary>
    public static int GetCid(long gcid) => (int)gcid;

    public void OnPlayerLogout()
    {
        role_id = current_player_id = current_aid = 0;
        role_orbek_id = 0;
        signed_key = "";
        DebugHelp.LogApp("OnPlayerLogout role_id:{0}.", role_id);
    }
}
