using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Ships;
using static Saltmere.Core.Data.ACHIEVEMENT_SUBTYPE;

namespace Saltmere.Practice.Game.Features;

/// <summary>The command post: recruits captains and sailors, promotes captains, teaches sailors and lets people go.</summary>
internal sealed class Crew : IRouteGroup
{
    private const int SailorJob = 1;
    private const int CaptainJob = 2;

    /// <summary>Offers from this one on are never free, and take no tickets.</summary>
    private const int OlderOffice = 10001;

    /// <summary>When each office takes on somebody for free again, by its group of boxes.</summary>
    private static readonly Dictionary<int, (string Due, int Pause, string Ticket)> offices = new()
    {
        [1] = ("silver_refresh_time", Const.RECRUITBOX_NORMAL_FREE_TIME, "recruit_silver"),
        [2] = ("golden_refresh_time", Const.RECRUITBOX_HIGH_FREE_TIME, "recruit_golden"),
    };

    public void AddTo(Routes routes)
    {
        routes.Add(
            ProtocolRoute.SAILOR_CONSCRIPTION_REFRESHTIME,
            request =>
            {
                var times = new JsonData();
                foreach (var (due, _, _) in offices.Values)
                    times[due] = IsFree(request.Player, due) ? 0 : DueAt(request.Player, due);
                return Reply.Ok(times);
            }
        );
        routes.AddChange(ProtocolRoute.SAILOR_RECRUIT, Recruit);
        routes.AddChange(ProtocolRoute.SAILOR_BUFF_RESET, LearnOthers);
        routes.AddChange(
            ProtocolRoute.SAILOR_SELL,
            request =>
                Dismiss(
                    request,
                    Inventory.Sailor,
                    sailor => Farewell.OfSailor(request.Server.Tables, sailor.Int("type"))
                )
        );
        routes.AddChange(
            ProtocolRoute.CAPTAIN_SELL,
            request =>
                Dismiss(
                    request,
                    Inventory.Captain,
                    captain =>
                        Farewell.OfCaptain(
                            request.Server.Tables,
                            captain.Int("type"),
                            captain.Int("lv")
                        )
                )
        );
        routes.AddChange(ProtocolRoute.CAPTAIN_UPGRADE, request => Promote(request, GainLevel));
        routes.AddChange(ProtocolRoute.CAPTAIN_UPSTAR, request => Promote(request, GainStar));
        routes.AddChange(ProtocolRoute.CAPTAIN_BUFF_RESET, TeachCaptain);
        routes.AddChange(ProtocolRoute.CAPTAIN_LIKED_BUFF_SET, request => Lock(request, true));
        routes.AddChange(ProtocolRoute.CAPTAIN_LIKED_BUFF_REMOVE, request => Lock(request, false));
    }

    /// <summary>A single recruit is free now and then; else he costs a ticket, or diamonds.</summary>
    private static Reply Recruit(Request request)
    {
        var tables = request.Server.Tables;
        var boxes = tables.RecruitBox();
        // The older office names its offers by their price alone.
        var box = request.Data.Has("box_id")
            ? boxes.GetItem(request.Int("box_id"))
            : boxes
                .GetItems()
                .FirstOrDefault(row =>
                    row.Id >= OlderOffice && row.DiamondCost == request.Int("diamond")
                );
        if (box == null)
            return Reply.Refuse("box");
        var (due, pause, ticket) = offices[box.IdGroup];
        var anybody = tables
            .MayRecruit()
            .GetListItem(box.CardGroup)!
            .Values.Select(row => (row.JobType, row.SailorType, row.Probability))
            .ToList();
        var strangers = anybody.FindAll(each =>
            IsNewCaptain(request, each.JobType, each.SailorType)
        );
        // A ship waits for him.
        var needsCaptain = strangers.Count > 0 && LacksCaptain(request.Player);
        if (box.Id < OlderOffice && box.CardNum == 1 && IsFree(request.Player, due))
        {
            // Who comes first of all is a captain if any drink there: the next ship needs him.
            needsCaptain |= strangers.Count > 0 && DueAt(request.Player, due) == 0;
            request.Player["recruiting"][due] = ServerTime.Now + pause;
        }
        else if (
            (box.HonorCost == 0 || !Wallet.Pay(request, ticket, box.HonorCost))
            && !Wallet.Pay(request, "diamond", box.DiamondCost)
        )
            return Reply.Refuse(Refusal.Diamonds);

        var better = (tables.MustRecruit().GetListItem(box.CardGroup) ?? [])
            .Values.Select(row => (row.JobType, row.SailorType, row.Probability))
            .ToList();
        var drawn = Enumerable
            .Range(0, box.CardNum)
            .Select(_ => Lots.Draw(anybody, each => each.Probability))
            .ToList();
        if (box.CardNum > 1 && better.Count > 0 && !drawn.Exists(better.Contains))
            drawn[^1] = Lots.Draw(better, each => each.Probability);
        if (needsCaptain && !drawn.Exists(strangers.Contains))
            drawn[0] = Lots.Draw(strangers, each => each.Probability);
        foreach (var (job, type, _) in drawn)
        {
            Recruits.Join(request, job == SailorJob ? RewardType.SAILOR : RewardType.CAPTAIN, type);
            Achievements.Count(request, ACHIEVEMENT_SUBTYPE_CREATE_CAPTAIN);
            Achievements.Count(request, RECRUITED);
        }
        return Reply.Ok(
            "recruit_list",
            JsonData.NewArray(
                drawn.Select(each => new JsonData
                {
                    ["job_type"] = each.JobType,
                    ["sailor_type"] = each.SailorType,
                })
            )
        );
    }

    /// <summary>Whether a ship has no captain while none is ashore.</summary>
    private static bool LacksCaptain(Player player) =>
        player["captain"]
            ["captain_list"]
            .Elements()
            .All(captain => Inventory.IsUsed(Inventory.Captain, captain))
        && player["ship"]["ship_list"].Elements().Any(ship => ship.Int("captain") == 0);

    private static bool IsNewCaptain(Request request, int job, int type) =>
        job == CaptainJob
        && !request
            .Player["captain"]["captain_list"]
            .Elements()
            .Any(captain => captain.Int("type") == type);

    /// <summary>Those who serve on no ship go, and leave medals.</summary>
    private static Reply Dismiss(Request request, Kind kind, Func<JsonData, int> worth)
    {
        var one = request.Data[kind.Id];
        foreach (
            var id in one != null ? [one] : request.Data[kind.Id + "_list"].Elements().ToArray()
        )
        {
            if (Inventory.Find(request.Player, kind, id) is not { } person)
                return Reply.Refuse(Refusal.NothingThere);
            if (Inventory.IsUsed(kind, person))
                return Reply.Refuse("used");
            Wallet.Gain(request, "medal", worth(person));
            Inventory.Remove(request, kind, person);
        }
        return Reply.Ok();
    }

    private static Reply LearnOthers(Request request)
    {
        var id = request.Int(Inventory.Sailor.Id);
        if (Inventory.Find(request.Player, Inventory.Sailor, id) is not { } sailor)
            return Reply.Refuse(Refusal.NothingThere);
        var known = FightItems.Ids(sailor["buff_list"]).ToHashSet();
        var learned = Recruits.DrawBuffs(request.Server.Tables, sailor.Int("type"), known);
        if (known.IsSupersetOf(FightItems.Ids(learned)))
            return Reply.Refuse("nothing to learn");
        if (!Wallet.Pay(request, "diamond", Const.SAILOR_SKILL_RESET_COST))
            return Reply.Refuse(Refusal.Diamonds);
        sailor["buff_list"] = learned;
        request.Tell(Inventory.Sailor, sailor);
        return Reply.Ok("buff_list", sailor["buff_list"]);
    }

    /// <summary>Each skill that he keeps makes the others dearer.</summary>
    private static Reply TeachCaptain(Request request)
    {
        if (FindCaptain(request) is not { } captain)
            return Reply.Refuse(Refusal.NothingThere);
        if (!new CaptainSkills(request.Server.Tables).LearnOthers(captain))
            return Reply.Refuse("nothing to learn");
        var price = Const.CAPTAIN_SKILL_RESET_COST * (CaptainSkills.CountLocked(captain) + 1);
        if (!Wallet.Pay(request, "diamond", price))
            return Reply.Refuse(Refusal.Diamonds);
        request.Tell(Inventory.Captain, captain);
        return Reply.Ok("buff_list", captain["buff_list"]);
    }

    private static Reply Lock(Request request, bool isLocked)
    {
        if (
            FindCaptain(request) is not { } captain
            || !new CaptainSkills(request.Server.Tables).Lock(
                captain,
                request.Int("buff_type"),
                isLocked
            )
        )
            return Reply.Refuse(Refusal.NothingThere);
        request.Tell(Inventory.Captain, captain);
        return Reply.Ok();
    }

    private static JsonData? FindCaptain(Request request) =>
        Inventory.Find(request.Player, Inventory.Captain, request.Int(Inventory.Captain.Id));

    private static Reply Promote(Request request, Func<Request, JsonData, string?> gain)
    {
        if (FindCaptain(request) is not { } captain)
            return Reply.Refuse(Refusal.NothingThere);
        if (gain(request, captain) is { } refused)
            return Reply.Refuse(refused);
        request.Tell(Inventory.Captain, captain);
        if (
            captain[Inventory.Captain.UsedBy] is { } shipId
            && Inventory.Find(request.Player, Inventory.Ship, shipId) is { } ship
        )
        {
            new ShipSums(request).Refresh(ship);
            request.Tell(Inventory.Ship, ship);
            request.TellRole();
        }
        return Reply.Ok();
    }

    private static string? GainLevel(Request request, JsonData captain)
    {
        var (level, stars) = (captain.Int("lv"), captain.Int("star"));
        var row = request
            .Server.Tables.CaptainLevel()
            .GetListItem(captain.Int("type"))
            .AtLevelOrTop(level, each => each.Level);
        if (row == null || level >= stars * CaptainSkills.LevelsOfStar)
            return "level";
        if (!Wallet.Pay(request, "medal", row.CaptainExp))
            return "medals";
        captain["lv"] = level + 1;
        return null;
    }

    private static string? GainStar(Request request, JsonData captain)
    {
        var (chips, stars) = (captain.Int("chip"), captain.Int("star"));
        var row = request.Server.Tables.Captain().GetItem(captain.Int("type"));
        if (row == null || stars >= CaptainSkills.MostStars)
            return "star";
        int[] prices = [row.Chip1, row.Chip2, row.Chip3, row.Chip4, row.Chip5];
        var price = prices[Math.Max(stars, 1) - 1];
        if (chips < price)
            return "chips";
        captain["chip"] = chips - price;
        new CaptainSkills(request.Server.Tables).AddStar(captain);
        return null;
    }

    private static bool IsFree(Player player, string due) => ServerTime.HasCome(DueAt(player, due));

    private static int DueAt(Player player, string due) => player["recruiting"].Int(due);
}
