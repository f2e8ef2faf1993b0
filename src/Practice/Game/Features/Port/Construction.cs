using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;

namespace Saltmere.Practice.Game.Features.Port;

/// <summary>Builds and upgrades the buildings of a port, one at a time.</summary>
internal sealed class Construction : IRouteGroup
{
    private const string StoredTime = "government_accelerate_time";

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.BUILDING_BUILD_BUILD, Build);
        routes.AddChange(ProtocolRoute.BUILDING_UPGRADE, Upgrade);
        routes.AddChange(ProtocolRoute.BUILDING_DIRECT_UPGRADE, Hurry);
        routes.AddChange(ProtocolRoute.BUILDING_REFRESH, End);
        routes.Dues.Add(EndDue);
    }

    internal static IReadOnlyList<JsonData> All(Player player) =>
        player["building"]["build_list"]!.Items;

    internal static int LevelOf(Player player, int type) =>
        JsonUtil.GetInt32(
            All(player).FirstOrDefault(building => building.Int("type") == type),
            "lv",
            0
        );

    internal static JsonData? Find(Request request) =>
        Inventory.Find(request.Player, Inventory.Building, request.Int("build_id"));

    internal static ConfigItemBuildLevel? Row(Request request, int type, int level) =>
        request
            .Server.Tables.BuildLevel()
            .GetListItem(type)
            ?.Values.FirstOrDefault(row => row.Level == level);

    private static void EndDue(Request request)
    {
        foreach (var building in All(request.Player))
            if (building.Int("up_end_time") is not 0 and var end && ServerTime.HasCome(end))
                Finish(request, building);
    }

    private static Reply Build(Request request)
    {
        var type = request.Int("build_type");
        var allowed = PortSums.Of(request).GetAllowed(type, request.Player["role"].Int("level"));
        if (All(request.Player).Count(building => building.Int("type") == type) >= allowed)
            return Reply.Refuse(Refusal.TooMany);
        var building = new JsonData
        {
            ["build_id"] = request.Player.NextId(),
            ["type"] = type,
            ["lv"] = 0,
            ["position"] = request.Int("position"),
            ["rotation"] = request.Int("rotation"),
            ["up_end_time"] = 0,
            ["gain_time"] = 0,
            ["gun_id_list"] = JsonData.NewArray(),
        };
        var reply = Begin(request, building);
        if (reply.IsOk)
            request.Player["building"]["build_list"]!.Add(building);
        return reply;
    }

    private static Reply Upgrade(Request request) =>
        Find(request) is { } building ? Begin(request, building) : Reply.Refuse("building");

    private static Reply Begin(Request request, JsonData building)
    {
        if (All(request.Player).Any(each => each.Int("up_end_time") != 0))
            return Reply.Refuse(Refusal.Busy);
        if (PortSums.Of(request).Of(building.Int("type"), building.Int("lv") + 1) is not { } next)
            return Reply.Refuse("highest level");
        if (
            building.Int("type") == BUILD_TYPE.TECHNOLOGY_CENTER
            && Skills.IsStudying(request.Player)
        )
            return Reply.Refuse(Refusal.Busy);
        var post = LevelOf(request.Player, BUILD_TYPE.COMMAND_POST);
        if (next.NeedCommandPostLv > post)
            return Reply.Refuse(Refusal.CommandPost, next.NeedCommandPostLv, post);
        var cost = new ResourceAmounts(next.UpGold, next.UpSteel, next.UpOil, next.UpAluminum);
        if (!Wallet.Pay(request, cost))
            return Reply.Refuse(Refusal.Diamonds);
        building["up_end_time"] = ServerTime.Now + next.UpTime;
        building["need_time"] = next.UpTime;
        request.Tell(Inventory.Building, building);
        return Reply.Ok("build_info", building);
    }

    private static Reply Hurry(Request request)
    {
        if (Find(request) is not { } building || building.Int("up_end_time") == 0)
            return Reply.Refuse(Refusal.NothingThere);
        if (Wallet.Hurry(request, StoredTime, building.Int("up_end_time")) is not { } hurried)
            return Reply.Refuse(Refusal.Diamonds);
        building["up_end_time"] = hurried.End;
        if (hurried.End <= ServerTime.Now)
            Finish(request, building);
        else
            request.Tell(Inventory.Building, building);
        return Reply.Ok("accelerate_time_used", hurried.Used);
    }

    private static Reply End(Request request)
    {
        if (Find(request) is not { } building)
            return Reply.Refuse("building");
        if (building.Int("up_end_time") != 0)
            return Reply.Refuse(Refusal.Busy);
        // A client that missed the news asks for what has ended already.
        request.Tell(Inventory.Building, building);
        return Reply.Ok("build_info", building);
    }

    private static void Finish(Request request, JsonData building)
    {
        var level = building.Int("lv") + 1;
        building["lv"] = level;
        building["up_end_time"] = 0;
        if (level == 1)
            building["gain_time"] = ServerTime.Now;
        Rewards.Give(request, Row(request, building.Int("type"), level)?.RewardList);
        request.Tell(Inventory.Building, building);
        Achievements.Count(request, ACHIEVEMENT_SUBTYPE.BUILT, building.Int("type"));
    }
}
