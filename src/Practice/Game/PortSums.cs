using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Practice.Game;

/// <summary>What a player's port gives him, as he has it now.</summary>
internal static class PortSums
{
    public static PortValues Of(Request request) => Of(request.Server.Tables, request.Player);

    public static PortValues Of(ConfigManager tables, Player player)
    {
        var bonuses = new ShipBonuses(tables);
        var research = new GovernmentCalculationData();
        research.Calculation(
            tables,
            TechnologyTrees.ReadTree(
                player["technology_info"][TechnologyType.GetKey(TechnologyType.Government)]
            )
        );
        return new(
            tables,
            bonuses,
            new()
            {
                Buildings =
                [
                    .. player["building"]
                        ["build_list"]
                        .Elements()
                        .Select(building => (building.Int("type"), building.Int("lv"))),
                ],
                Bonuses = [.. GetBonuses(bonuses, player)],
                Research = research,
                MonthCards = InForce(player["role"]["month_card_list"]),
                ShopCards = InForce(player["role_shop"]["roleshop_card_list"]),
            }
        );
    }

    /// <summary>How much more of a resource the player's stores can take.</summary>
    public static long RoomFor(Request request, MinedResource resource) =>
        Math.Max(
            0,
            Of(request).GetStorage(resource)
                - JsonUtil.GetInt64(request.Player["role"], resource.Member, 0)
        );

    /// <summary>What ornaments that stand somewhere and the battle pass give, whoever it is for.</summary>
    public static IEnumerable<JsonData> GetBonuses(ShipBonuses bonuses, Player player) =>
        player["building"]
            ["ornament_build"]
            .Elements()
            .Where(ornament => JsonUtil.GetInt32(ornament, "position", -1) != -1)
            .SelectMany(ornament => bonuses.OfOrnament(ornament.Int("build_id")))
            .Concat(
                JsonUtil
                    .GetValues(player["battle_pass_info"], "battle_pass_buff")
                    .SelectMany(buff => bonuses.OfPass(buff.Int("buff_conf_id")))
            );

    private static List<int> InForce(JsonData? cards) =>
        [
            .. cards
                .Elements()
                .Where(card => JsonUtil.GetInt64(card, "end_time", 0) > ServerTime.Now)
                .Select(card => card.Int("card_id")),
        ];
}
