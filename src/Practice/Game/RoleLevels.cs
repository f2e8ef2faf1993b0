using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>Experience fills a level; what is left counts for the next. Each level reached gives its rewards.</summary>
internal static class RoleLevels
{
    public static void Gain(Request request, long experience)
    {
        var role = request.Player["role"];
        var levels = request.Server.Tables.RoleLevel();
        var gained = JsonUtil.GetInt64(role, "exp", 0) + experience;
        var level = JsonUtil.GetInt32(role, "level", 1);
        while (levels.GetItem(level + 1) is { } next && gained >= levels.GetItem(level)?.Exp)
        {
            gained -= levels.GetItem(level)!.Exp;
            role["level"] = ++level;
            role["exp"] = gained;
            Rewards.Give(request, next.Rewards);
            // The client celebrates each level by itself.
            request.Changes.TellNow(ProtocolEvent.ON_ROLE_CHANGE, role);
        }
        // The last level stays full.
        role["exp"] =
            levels.GetItem(level) is { } last && levels.GetItem(level + 1) == null
                ? Math.Min(gained, last.Exp)
                : gained;
        request.TellRole();
    }
}
