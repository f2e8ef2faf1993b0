using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Practice.Game.Guilds;

namespace Saltmere.Practice.Game.GuildWar;

/// <summary>A member calls a corps together, and leads it.</summary>
internal sealed class CorpsOrders : IRouteGroup
{
    private const int CancelledMail = 16002;
    private const int RemovedMail = 16003;
    private const int EndedMail = 16004;

    /// <summary>Minutes that a call lasts, by its type.</summary>
    private static readonly int[] calls = [0, 5, 15, 30];

    public void AddTo(Routes routes)
    {
        routes.AddChange(ProtocolRoute.GUILD_CORPS_INFO, WarRequest.Order(Info, isWar: false));
        routes.AddChange(ProtocolRoute.GUILD_GET_CORPS_LIST, WarRequest.Order(Info, isWar: false));
        routes.AddChange(ProtocolRoute.GUILD_CORPS_WAR_INFO, WarRequest.Order(All, isWar: false));
        routes.AddChange(
            ProtocolRoute.GUILD_HAS_CORPS,
            WarRequest.Order(order => Reply.Ok("is_chief", order.Corps != null), isWar: false)
        );
        routes.AddChange(ProtocolRoute.GUILD_CREATE_CORPS, WarRequest.Order(Create));
        routes.AddChange(ProtocolRoute.GUILD_CORPS_CONVENE, Lead(Convene));
        routes.AddChange(ProtocolRoute.GUILD_CORPS_CANCEL_CALL, Lead(CancelCall));
        routes.AddChange(ProtocolRoute.GUILD_CORPS_DISMISS, Lead(Dismiss));
        routes.AddChange(ProtocolRoute.GUILD_CORPS_REMOVE_FLEET, Lead(Remove));
        routes.AddChange(ProtocolRoute.GUILD_ATTACK_STRONGHOLD, Lead(Attack));
        routes.AddChange(
            ProtocolRoute.GUILD_CORPS_MOVES,
            Lead((order, corps) => Move(order, corps, order.Request.Int("end_pos")))
        );
        routes.AddChange(
            ProtocolRoute.GUILD_CORPS_MOVE,
            Lead((order, corps) => Move(order, corps, order.Request.Int("stronghold_target")))
        );
        routes.AddChange(ProtocolRoute.GUILD_CANCEL_ATTACK, Lead(CancelAttack));
        routes.AddChange(
            ProtocolRoute.GUILD_GET_ATTACK_CORPS,
            WarRequest.Order(
                order =>
                    Attacks(order, corps => corps.Target == order.Request.Int("stronghold_id")),
                isWar: false
            )
        );
        routes.AddChange(
            ProtocolRoute.GUILD_GET_ATTACK_INFORMATION,
            WarRequest.Order(
                order =>
                    Attacks(
                        order,
                        corps =>
                            order.Course.News.UnionOf(corps.Side) == order.Request.Int("union_id")
                    ),
                isWar: false
            )
        );
        routes.AddChange(
            ProtocolRoute.GUILD_GET_ATTACK_NUM,
            WarRequest.Order(
                order =>
                    Reply.Ok(
                        "attack_num",
                        order.War.Guild.Find(order.Request.Player.Id)?.Attacks ?? 0
                    ),
                isWar: false
            )
        );
        routes.AddChange(ProtocolRoute.GUILD_CORPS_SPRRD_UP_ATTACK, Lead(Hasten));
        routes.AddChange(ProtocolRoute.GUILD_CORPS_SET_FORMATION, Lead(SetFormation));
        foreach (
            var refresh in (string[])
                [
                    ProtocolRoute.GUILD_REFRESH_ATTACK,
                    ProtocolRoute.GUILD_CORPS_REFRESH_CALL,
                    ProtocolRoute.GUILD_CORPS_REFRESH_MOVE,
                ]
        )
            routes.AddChange(refresh, _ => Reply.Ok());
    }

    private static Func<Request, Reply> Lead(Func<WarRequest, WarCorps, Reply> lead) =>
        WarRequest.Order(order =>
            order.Corps is { } corps ? lead(order, corps) : Reply.Refuse(Refusal.NoCorps)
        );

    /// <summary>The corps that somebody leads, or the one in which the player's fleets are.</summary>
    private static Reply Info(WarRequest order)
    {
        var leader = (int)JsonUtil.GetInt64(order.Request.Data, "corps_uid", 0);
        var corps =
            leader != 0
                ? order.War.CorpsOf(leader)
                : order.Corps
                    ?? order.War.Corps.FirstOrDefault(each =>
                        order.War.FleetsOf(each).Any(fleet => fleet.Uid == order.Uid)
                    );
        return Reply.Ok(
            corps is { Side: WarSide.Own }
                ? order.Course.News.Describe(corps)
                : new JsonData { ["corps_info"] = new JsonData { ["del"] = true } }
        );
    }

    /// <summary>The corps that call or attack, and those that come at the guild.</summary>
    private static Reply All(WarRequest order)
    {
        var (war, news) = (order.War, order.Course.News);
        return Reply.Ok(
            new JsonData
            {
                ["corps_list"] = JsonData.NewArray(
                    war.Corps.Where(corps => corps.Side == WarSide.Own).Select(news.DescribeForAll)
                ),
                ["attacked_corps_list"] = JsonData.NewArray(
                    war.Corps.Where(corps =>
                            corps is { Side: WarSide.Enemy, Status: UnitStatus.ATTACK }
                            && war.Hold(corps.Target)?.Owner == WarSide.Own
                        )
                        .Select(news.DescribeForAll)
                ),
            }
        );
    }

    /// <summary>Attacks that are under way.</summary>
    private static Reply Attacks(WarRequest order, Func<WarCorps, bool> isWanted) =>
        Reply.Ok(
            "corps_list",
            JsonData.NewArray(
                order
                    .War.Corps.Where(corps => corps.Status == UnitStatus.ATTACK && isWanted(corps))
                    .Select(order.Course.News.DescribeForAll)
            )
        );

    private static Reply Create(WarRequest order)
    {
        if (GuildRights.Find(order.Request, GuildPriviledgeType.START_FIGHT) == null)
            return Reply.Refuse(Refusal.Title);
        if (order.Corps != null)
            return Reply.Refuse(Refusal.LeadsCorps);
        if (order.Fleet is not { } fleet)
            return Reply.Refuse(Refusal.NotReady);
        if (!fleet.IsFree)
            return Reply.Refuse(Refusal.Busy);
        if (!order.IsReady(fleet))
            return Reply.Refuse(Refusal.NotReady);
        if (LengthOf(order) is not { } length)
            return Reply.Refuse("call");
        var corps = order.War.AddCorps(order.Uid, order.Name, WarSide.Own, fleet.At);
        fleet.Corps = corps.Id;
        fleet.Rest(fleet.At, UnitStatus.IN_CORPS);
        order.Course.News.Note(fleet);
        Call(order, corps, length);
        return Reply.Ok();
    }

    private static Reply Convene(WarRequest order, WarCorps corps)
    {
        if (corps.Status != UnitStatus.STAND)
            return Reply.Refuse(Refusal.Busy);
        if (LengthOf(order) is not { } length)
            return Reply.Refuse("call");
        Call(order, corps, length);
        return Reply.Ok();
    }

    /// <summary>Who names no type calls for the shortest time.</summary>
    private static int? LengthOf(WarRequest order) =>
        JsonUtil.GetInt32(order.Request.Data, "call_type", 1) is >= 1 and <= 3 and var type
            ? calls[type] * 60
            : null;

    private static void Call(WarRequest order, WarCorps corps, int length)
    {
        var now = ServerTime.Now;
        corps.Set(UnitStatus.CALL, 0, now, now + length);
        order.Captains.Answer(corps);
        order.Course.News.Note(corps);
    }

    /// <summary>Who has come stays, who is on his way stays out of it.</summary>
    private static Reply CancelCall(WarRequest order, WarCorps corps)
    {
        if (corps.Status != UnitStatus.CALL)
            return Reply.Refuse(Refusal.CallEnded);
        foreach (var fleet in order.War.FleetsOf(corps).ToList())
        {
            if (fleet.IsUnderWay)
                order.Course.Release(fleet);
            if (fleet.Uid != order.Uid)
                order.Course.Tell(fleet.Uid, CancelledMail, corps.Name);
        }
        corps.Set(UnitStatus.STAND);
        order.Course.News.Note(corps);
        return Reply.Ok();
    }

    private static Reply Dismiss(WarRequest order, WarCorps corps)
    {
        if (corps.Status is not (UnitStatus.STAND or UnitStatus.CALL))
            return Reply.Refuse(Refusal.Busy);
        foreach (
            var uid in order.War.FleetsOf(corps).Select(fleet => fleet.Uid).Distinct().ToList()
        )
            if (uid != order.Uid)
                order.Course.Tell(uid, EndedMail, corps.Name);
        order.Course.Dissolve(corps);
        return Reply.Ok();
    }

    /// <summary>Two kinds of requests come here: one fleet, or a list of them.</summary>
    private static Reply Remove(WarRequest order, WarCorps corps)
    {
        var data = order.Request.Data;
        var named = data.Has("remove_fleet_list") ? data["remove_fleet_list"]!.Items : [data];
        var fleets = named
            .Select(each =>
                order.War.Fleet(
                    (int)JsonUtil.GetInt64(each, "remove_uid", JsonUtil.GetInt64(each, "uid", 0)),
                    each.Int("fleet_index")
                )
            )
            .ToList();
        if (fleets.Exists(fleet => fleet?.Corps != corps.Id))
            return Reply.Refuse(Refusal.NotInCorps);
        foreach (var fleet in fleets)
        {
            order.Course.Release(fleet!);
            if (fleet!.Uid != order.Uid)
                order.Course.Tell(fleet.Uid, RemovedMail, corps.Name);
        }
        return Reply.Ok();
    }

    private static Reply Attack(WarRequest order, WarCorps corps)
    {
        var hold = order.War.Hold(order.Request.Int("attack_pos"));
        if (ServerTime.Now < order.War.Begin)
            return Reply.Refuse(Refusal.NoWar);
        if (corps.Status != UnitStatus.STAND)
            return Reply.Refuse(Refusal.Busy);
        if (
            hold == null
            || hold.Owner == WarSide.Own
            || !order.IsOwn(corps.At)
            || !WarMap.AreBeside(corps.At, hold.Id)
        )
            return Reply.Refuse(Refusal.TooFar);
        if (!order.War.FleetsOf(corps).Any(order.IsReady))
            return Reply.Refuse(Refusal.NotReady);
        order.Course.Attack(corps, hold, ServerTime.Now);
        order.Captains.Help(corps, hold, ServerTime.Now);
        return Reply.Ok();
    }

    /// <summary>Those who have hastened to help against it stay where they are.</summary>
    private static Reply CancelAttack(WarRequest order, WarCorps corps)
    {
        if (corps.Status != UnitStatus.ATTACK)
            return Reply.Refuse(Refusal.AttackEnded);
        corps.Set(UnitStatus.STAND);
        order.Course.News.Note(corps);
        return Reply.Ok();
    }

    private static Reply Move(WarRequest order, WarCorps corps, int to)
    {
        if (corps.Status != UnitStatus.STAND)
            return Reply.Refuse(Refusal.Busy);
        if (!order.IsOwn(to))
            return Reply.Refuse(Refusal.HoldLost);
        if (corps.At != to)
            order.Course.Send(corps, to, UnitStatus.MOVE, ServerTime.Now);
        return Reply.Ok();
    }

    /// <summary>For diamonds it arrives at once.</summary>
    private static Reply Hasten(WarRequest order, WarCorps corps)
    {
        if (corps.Status is not (UnitStatus.ATTACK or UnitStatus.MOVE or UnitStatus.BACK))
            return Reply.Refuse(Refusal.Arrived);
        if (!Wallet.Pay(order.Request, "diamond", Const.UNION_SPEEDUP_END_NOW))
            return Reply.Refuse(Refusal.Diamonds);
        order.Course.End(corps, ServerTime.Now);
        return Reply.Ok();
    }

    private static Reply SetFormation(WarRequest order, WarCorps corps)
    {
        corps.Formation = order.Request.Int("formation");
        order.Course.News.Note(corps);
        return Reply.Ok();
    }
}
