/*
 * Takes the server's unasked messages about the player and his month cards, stores them through
 * RoleDataManager and lets listeners know.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Guild;

namespace Saltmere.Game.HomePort;

/// <summary>The server changed the player's character.</summary>
public static class RolePush
{
    public static void OnRole(JsonData? jsonObject)
    {
        DebugHelp.LogDebug("role push : {0}", Secrets.Mask(jsonObject));
        var role = DataPool.Instance.roleDataMgr;
        // Must be read before Init overwrites GuildID. After LeaveGuild it is already false, so
        // SendAway isn't called.
        var wasMember = role.GuildID != 0;
        role.Init(jsonObject);
        if (wasMember && role.GuildID == 0)
            GuildEntry.SendAway();
    }

    public static void OnMonthCard(JsonData? jsonObject)
    {
        DebugHelp.LogDebug("month_card push :{0} ", Secrets.Mask(jsonObject));
        DataPool.Instance.roleDataMgr.InitMonthCardJson(jsonObject);
        // Fired here because InitMonthCardJson tells nobody, whereas Init announces role changes
        // itself.
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnMonthCard);
    }
}
