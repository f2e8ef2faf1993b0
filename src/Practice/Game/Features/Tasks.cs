using Saltmere.Core.Json;

namespace Saltmere.Practice.Game.Features;

/// <summary>Answers the numbered questions about achievements, activities and the event island.</summary>
internal sealed class Tasks : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.Add(7193, 7194, request => request.Player["achievement"]["progress"]!);
        routes.Add(7191, 7192, request => request.Player["achievement"]["states"]!);
        routes.Add(7254, 7255, request => request.Player["activity"]);
        routes.Add(7249, 7250, request => request.Player["activity"]);
        routes.Add(7247, 7248, request => request.Player["activity"]);
        routes.Add(7272, 7273, _ => new JsonData { ["isOpen"] = 0 });
        routes.Add(
            7651,
            7652,
            request => new JsonData
            {
                ["online_sec"] = (long)request.Connection.OnlineTime.TotalSeconds,
                ["get_online_gift_reward_state"] = request.Player["role"][
                    "get_online_gift_reward_state"
                ],
            }
        );
        routes.Add(7691, 7692, _ => new JsonData { ["activity_menu_state"] = new JsonData() });
        routes.Add(
            601,
            602,
            _ => new JsonData { ["rsp_code_id"] = 0, ["server_time"] = ServerTime.Now }
        );
    }
}
