using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features;

/// <summary>Answers the numbered questions about achievements.</summary>
internal sealed class Tasks : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.Add(
            C2M_ACHIEVEMENT_DETAIL_QUERY,
            M2C_ACHIEVEMENT_DETAIL_QUERY,
            request => request.Player["achievement"]["progress"]!
        );
        routes.Add(
            C2M_ACHIEVEMENT_FINISHED_QUERY,
            M2C_ACHIEVEMENT_FINISHED_QUERY,
            request => request.Player["achievement"]["states"]!
        );
        routes.Hear(C2M_ACHIEVEMENT_REWARD_GET, Achievements.TakeReward);
        routes.Add(
            luaOpCodes.C2B_GET_SERVER_TIME,
            luaOpCodes.B2C_GET_SERVER_TIME,
            _ => new JsonData
            {
                ["rsp_code_id"] = 0,
                ["server_time"] = ServerTime.Now,
                ["timezone"] = ServerTime.HoursFromUtc,
            }
        );
    }
}
