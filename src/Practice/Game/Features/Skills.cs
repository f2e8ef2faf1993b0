using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using Saltmere.Practice.Game.Features.Port;

namespace Saltmere.Practice.Game.Features;

/// <summary>
/// Studies the skills of fights, one at a time, and keeps which of them go into battle. A skill has one level, whether
/// it is studied here or researched among the tactics.
/// </summary>
internal sealed class Skills : IRouteGroup
{
    private const int MostDeployed = 4;

    /// <summary>Uses that come with each level.</summary>
    private const int UsesOfLevel = 20;

    /// <summary>More than anybody needs, and few enough to be shown.</summary>
    private const int MostUses = 9999;

    private static readonly string[] resources = ["gold", "oil", "steel", "aluminum"];

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.SKILL_RESEARCH, Begin);
        routes.AddChange(ProtocolRoute.SKILL_UPGRADE, Begin);
        routes.AddChange(ProtocolRoute.SKILL_ACCELERATE, Hurry);
        routes.AddChange(ProtocolRoute.SKILL_DIRECT_UP, StudyAtOnce);
        routes.AddChange(ProtocolRoute.SKILL_REFRESH, End);
        routes.AddChange(ProtocolRoute.SKILL_SET, Deploy);
        routes.AddChange(ProtocolRoute.SKILL_BUY, Buy);
        routes.AddChange(ProtocolRoute.BATTLE_SKILL_ATTACK_START, Use);
        routes.Dues.Add(EndDue);
    }

    public static bool IsStudied(Player player, int id) =>
        FindStudied(player) is { } skill && IdOf(skill) == id;

    public static bool IsStudying(Player player) => FindStudied(player) != null;

    /// <summary>Takes over a level that was researched.</summary>
    public static void TakeLevel(Request request, int id, int level)
    {
        if (request.Server.Tables.Skill().GetItem(id) == null)
            return;
        var skill = GetOrAdd(request.Player, id);
        var gained = Math.Max(0, level - skill.Int("lv"));
        skill["lv"] = level;
        skill["use_count"] = UsesOf(skill) + gained * UsesOfLevel;
        if (gained == level)
            TakeFreePlace(request.Player, id);
        Tell(request);
    }

    /// <summary>
    /// Players from before skills had uses get some for each that they have, and those from before new skills went into battle
    /// by themselves take theirs along.
    /// </summary>
    public static void BringUpToDate(Player player)
    {
        if (IsFirst("has_uses"))
            foreach (var skill in All(player))
                skill["use_count"] = UsesOfLevel;
        if (IsFirst("takes_places"))
            foreach (var skill in All(player).Where(skill => skill.Int("lv") > 0))
                TakeFreePlace(player, IdOf(skill));

        bool IsFirst(string mark)
        {
            var own = player["skill_list"];
            var isFirst = !own.Has(mark);
            own[mark] = true;
            return isFirst;
        }
    }

    /// <summary>A new skill goes into battle as long as the player has chosen fewer than he may.</summary>
    private static void TakeFreePlace(Player player, int id)
    {
        var own = player["skill_list"];
        var chosen = own["select_skill"].Elements();
        if (chosen.Count < MostDeployed && chosen.All(each => each.ToInt32() != id))
            own["select_skill"] = JsonData.NewArray(chosen.Append(id));
    }

    private static void EndDue(Request request)
    {
        if (FindStudied(request.Player) is { } skill && ServerTime.HasCome(EndOf(skill)))
            Finish(request, skill);
    }

    private static Reply Begin(Request request)
    {
        var id = request.Int("skill_id");
        if (FindRefusal(request, id, out var next) is { } refusal)
            return refusal;
        var cost = next!.UpgradeRes.Elements().FirstOrDefault();
        foreach (var resource in resources)
            if (!Wallet.Pay(request, resource, JsonUtil.GetInt64(cost, resource, 0)))
                return Reply.Refuse(Refusal.Resources);
        GetOrAdd(request.Player, id)["up_end_time"] = ServerTime.Now + next.UpgradeTime;
        Tell(request);
        return Reply.Ok();
    }

    /// <summary>The whole study, paid in diamonds for its time alone.</summary>
    private static Reply StudyAtOnce(Request request)
    {
        var id = request.Int("skill_id");
        if (FindRefusal(request, id, out var next) is { } refusal)
            return refusal;
        if (!PayTime(request, next!.UpgradeTime))
            return Reply.Refuse(Refusal.Diamonds);
        Finish(request, GetOrAdd(request.Player, id));
        return Reply.Ok();
    }

    private static Reply Hurry(Request request)
    {
        if (FindStudied(request.Player) is not { } skill || IdOf(skill) != request.Int("skill_id"))
            return Reply.Refuse(Refusal.NothingThere);
        if (!PayTime(request, EndOf(skill) - ServerTime.Now))
            return Reply.Refuse(Refusal.Diamonds);
        Finish(request, skill);
        return Reply.Ok();
    }

    private static Reply End(Request request)
    {
        if (IsStudied(request.Player, request.Int("skill_id")))
            return Reply.Refuse(Refusal.Busy);
        // A client that missed the news asks for what has ended already.
        Tell(request);
        return Reply.Ok();
    }

    /// <summary>Takes the whole list of those that go into battle.</summary>
    private static Reply Deploy(Request request)
    {
        var ids = request.Data["skill_list"].Elements().Select(id => id.ToInt32()).ToList();
        if (ids.Count > MostDeployed || ids.Distinct().Count() != ids.Count)
            return Reply.Refuse(Refusal.SkillsChosen);
        if (ids.Any(id => LevelOf(request.Player, id) == 0))
            return Reply.Refuse("skill");
        request.Player["skill_list"]["select_skill"] = JsonData.NewArray(
            ids.Select(id => (JsonData)id)
        );
        Tell(request);
        return Reply.Ok();
    }

    /// <summary>Each use costs what the skill's present level says.</summary>
    private static Reply Buy(Request request)
    {
        var (id, count) = (request.Int("skill_id"), request.Int("buy_num"));
        var level = LevelOf(request.Player, id);
        if (
            count < 1
            || level == 0
            || request
                .Server.Tables.SkillLevel()
                .GetListItem(id)
                .AtLevelOrTop(level, row => row.Level)
                is not { } row
        )
            return Reply.Refuse("skill");
        var skill = Find(request.Player, id)!;
        if (count > MostUses - UsesOf(skill))
            return Reply.Refuse(Refusal.LongEnough);
        if (!Wallet.Pay(request, "gold", (long)row.BuyGold * count))
            return Reply.Refuse(Refusal.Resources);
        skill["use_count"] = UsesOf(skill) + count;
        Tell(request);
        return Reply.Ok();
    }

    /// <summary>The player has released a skill in a fight. His last use of it lasts for the whole fight.</summary>
    private static Reply Use(Request request)
    {
        if (Find(request.Player, request.Int("skill_id")) is not { } skill)
            return Reply.Refuse("skill");
        skill["use_count"] = Math.Max(0, UsesOf(skill) - 1);
        Tell(request);
        return Reply.Ok();
    }

    /// <summary>Tells why the next level of a skill can't be studied; null when it can.</summary>
    private static Reply? FindRefusal(Request request, int id, out ConfigItemSkillLevel? next)
    {
        var (player, level) = (request.Player, LevelOf(request.Player, id) + 1);
        next = request
            .Server.Tables.SkillLevel()
            .GetListItem(id)
            ?.Values.FirstOrDefault(row => row.Level == level);
        if (next == null)
            return Reply.Refuse("level");
        if (
            IsStudying(player)
            || Research.IsUnderWay(player)
                && Research.Subject(player) == (TechnologyType.Tactics, id)
        )
            return Reply.Refuse(Refusal.Busy);
        var (institute, needed) = (
            Construction.LevelOf(player, BUILD_TYPE.TECHNOLOGY_CENTER),
            Math.Max(1, next.NeedBuildLv)
        );
        if (institute < needed)
            return Reply.Refuse(Refusal.Institute, needed, institute);
        if (next.NeedResearch.Elements().Any(before => LevelOf(player, before.ToInt32()) == 0))
            return Reply.Refuse("conditions");
        return null;
    }

    private static bool PayTime(Request request, long seconds) =>
        Wallet.Pay(
            request,
            "diamond",
            request
                .Server.Tables.ResourceConversion()
                .InDiamonds(ResourceType.TIME, Math.Max(seconds, 0))
        );

    private static void Finish(Request request, JsonData skill)
    {
        skill["up_end_time"] = 0;
        // The research among the tactics goes on from there, and tells this level, too.
        Research.Give(request, TechnologyType.Tactics, IdOf(skill), skill.Int("lv") + 1);
    }

    private static void Tell(Request request) =>
        request.Changes.Tell(ProtocolEvent.ON_SKILL_CHANGE, request.Player["skill_list"]);

    private static IEnumerable<JsonData> All(Player player) =>
        player["skill_list"]["skill_list"].Elements();

    private static JsonData? Find(Player player, int id) =>
        All(player).FirstOrDefault(skill => IdOf(skill) == id);

    private static JsonData? FindStudied(Player player) =>
        All(player).FirstOrDefault(skill => EndOf(skill) != 0);

    private static JsonData GetOrAdd(Player player, int id)
    {
        if (Find(player, id) is { } known)
            return known;
        var skill = new JsonData
        {
            ["skill_id"] = id,
            ["lv"] = 0,
            ["use_count"] = 0,
            ["up_end_time"] = 0,
        };
        player["skill_list"]["skill_list"]!.Add(skill);
        return skill;
    }

    private static int LevelOf(Player player, int id) => Find(player, id).Int("lv");

    private static int UsesOf(JsonData skill) => skill.Int("use_count");

    private static int IdOf(JsonData skill) => skill.Int("skill_id");

    private static int EndOf(JsonData skill) => skill.Int("up_end_time");
}
