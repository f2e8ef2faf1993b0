using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Practice.Game.Features.Port;

namespace Saltmere.Practice.Game.Fights;

/// <summary>What a raid takes of a port's stores, and trophies. It is the same for whoever raids whom.</summary>
internal static class Plunder
{
    public const int Prize = 30;

    /// <summary>Seconds for which nobody raids a port that was plundered, nor one that its owner has just left.</summary>
    public const int Peace = 8 * 3600;

    private const string Protected = "protect_end_time";

    /// <summary>When peace ends that came by a raid. Protection that is bought ends at another time.</summary>
    private const string PeaceEnd = "peace_end";

    /// <summary>A list of rewards.</summary>
    /// <param name="stars">Those of the raid; the most show all that there is to take.</param>
    /// <param name="filled">Which part of his stores is there.</param>
    public static JsonData Of(GameServer server, GuardedPort port, int stars, double filled = 1)
    {
        var tables = server.Tables;
        var share = ShareOf(tables, stars);
        var ratio = tables.PvpPlunderRatio().GetItem(1)?.PlunderRatio ?? 0;
        var open = 100 - port.Values.Sheltered;
        var loot = JsonData.NewArray();
        foreach (var resource in MinedResource.All)
        {
            var stored = JsonUtil.GetInt64(port.Owner["role"], resource.Member, 0) * filled;
            Add(resource.Reward, (int)(stored * open / 100 * ratio / 100 * share / 100));
        }
        Add(RewardType.PRIZE, Prize * share / 100);
        return loot;

        void Add(int type, int count)
        {
            if (count > 0)
                loot.Add(
                    new JsonData
                    {
                        ["reward_type"] = type,
                        ["reward_id"] = 0,
                        ["reward_num"] = count,
                    }
                );
        }
    }

    /// <summary>Leaves behind what the raider's stores can't take. The stars count for the rest, as he saw in the fight.</summary>
    public static void KeepToRoom(Request request, JsonData loot, int stars)
    {
        var share = ShareOf(request.Server.Tables, stars);
        foreach (var taken in loot.Items)
            if (MinedResource.OfReward(taken.Int("reward_type")) is { } resource)
                taken["reward_num"] = Math.Min(
                    PortSums.RoomFor(request, resource) * share / 100,
                    JsonUtil.GetInt64(taken, "reward_num", 0)
                );
    }

    private static int ShareOf(ConfigManager tables, int stars) =>
        tables.PvpStar().GetItem(stars)?.PlunderRatio ?? 0;

    public static int PrizeIn(JsonData loot) =>
        loot
            .Items.Where(each => each.Int("reward_type") == RewardType.PRIZE)
            .Sum(each => each.Int("reward_num"));

    /// <summary>Nobody loses more trophies than he has.</summary>
    public static void KeepTrophiesTo(Player victim, JsonData loot)
    {
        var owned = victim["role"].Int("prize");
        foreach (var taken in loot.Items)
            if (taken.Int("reward_type") == RewardType.PRIZE)
                taken["reward_num"] = Math.Min(owned, taken.Int("reward_num"));
    }

    /// <summary>Nobody raids him for some time. What he had bought stays known: the clock may have run ahead of it.</summary>
    public static void GivePeace(Player victim)
    {
        var (role, own) = (victim["role"], victim["pvp_island"]);
        if (!HasPeace(victim.State))
            own[Protected] = role[Protected];
        role[Protected] = own[PeaceEnd] = ServerTime.Now + Peace;
    }

    /// <summary>Whether a player is protected by such peace alone.</summary>
    public static bool HasPeace(JsonData player) =>
        JsonUtil.GetInt64(player["pvp_island"], PeaceEnd, 0) is not 0 and var end
        && end == JsonUtil.GetInt64(player["role"], Protected, 0);

    /// <summary>Has the protection end with the peace, or with what was bought before.</summary>
    public static void KeepPeace(JsonData player)
    {
        var own = player["pvp_island"];
        player["role"]![Protected] = Math.Max(
            JsonUtil.GetInt64(own, PeaceEnd, 0),
            JsonUtil.GetInt64(own, Protected, 0)
        );
    }

    /// <summary>Takes it from somebody who plays here, who is safe for some time then.</summary>
    public static void TakeFrom(Player victim, JsonData loot)
    {
        var role = victim["role"];
        foreach (var resource in MinedResource.All)
            Lose(resource.Member, resource.Reward);
        Lose("prize", RewardType.PRIZE);
        GivePeace(victim);

        void Lose(string member, int type)
        {
            var lost = loot
                .Items.Where(each => each.Int("reward_type") == type)
                .Sum(each => JsonUtil.GetInt64(each, "reward_num", 0));
            role[member] = Math.Max(0, JsonUtil.GetInt64(role, member, 0) - lost);
        }
    }
}
