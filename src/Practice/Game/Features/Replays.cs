using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Arenas;
using Saltmere.Practice.Storage;

namespace Saltmere.Practice.Game.Features;

/// <summary>Knows where the recordings of a player's latest fights are stored.</summary>
internal sealed class Replays : IRouteGroup
{
    private const int Kept = 50;

    public void AddTo(Routes routes) => routes.AddChange(ProtocolRoute.BATTLE_REPLAY_SET, Set);

    /// <summary>Asks for a recording of a fight that begins; answers the name of its file, a new one each time.</summary>
    public static string Begin(Player player, int scene)
    {
        var id = Guid.NewGuid().ToString("N");
        player["replays"]["list"] = JsonData.NewArray(
            Of(player)
                .TakeLast(Kept - 1)
                .Append(new JsonData { ["scene_id"] = scene, ["replay_id"] = id })
        );
        return id;
    }

    /// <summary>The address of a fight's recording; empty while there is none.</summary>
    public static string AddressOf(Player player, int scene) =>
        JsonUtil.GetString(Find(player, scene), "url", "")!;

    private static Reply Set(Request request)
    {
        if (Find(request.Player, request.Int("scene_id")) is not { } fight)
            return Reply.Refuse("fight");
        // Others get it in their mail.
        if (!FileStorage.IsAddress(request.Text("url")))
            return Reply.Refuse("address");
        fight["url"] = request.Text("url");
        Mailbox.SetReplay(request, request.Int("scene_id"), request.Text("url"));
        ArenaRecords.SetReplay(request, request.Text("replay_id"), request.Text("url"));
        return Reply.Ok();
    }

    private static JsonData? Find(Player player, int scene) =>
        Of(player).FirstOrDefault(fight => fight.Int("scene_id") == scene);

    private static IReadOnlyList<JsonData> Of(Player player) =>
        JsonUtil.GetValues(player["replays"], "list");
}
