using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Practice.Game.Features.Port;

namespace Saltmere.Practice.Game.Features.Activities;

/// <summary>
/// The battle pass. A season is the player's own: it begins when the pass opens to him, and the next one when he is there
/// after its end, so nobody comes too late. One that a wrong clock has ended too early goes on when the clock is right again.
/// </summary>
internal sealed class BattlePass : IRouteGroup
{
    /// <summary>The role's level at which the pass opens, as the home screen shows it.</summary>
    public const int OpensAt = 10;

    private const int Free = 1;
    private const int Higher = 2;
    private const int Daily = 1;
    private const int Weekly = 2;

    private const string Own = "battle_pass_info";
    private const string Season = "batte_pass_season_id";
    private const string Tier = "batte_pass_season_bplv";
    private const string Level = "battle_pass_level";
    private const string Star = "battle_pass_star";
    private const string Vip = "battle_pass_vip";
    private const string Buffs = "battle_pass_buff";
    private const string Taken = "batte_pass_reward_get_state";
    private const string OfDay = "battle_pass_tasklist";
    private const string OfWeek = "battle_pass_tasklist_weekly";

    /// <summary>When the season is over, at a midnight.</summary>
    private const string End = "season_end";

    /// <summary>The same for a season whose own end is too far off, as it began while the clock ran ahead.</summary>
    private const string Limit = "season_limit";

    /// <summary>The first day, by any clock, on which the season was the player's.</summary>
    private const string Seen = "season_seen";

    /// <summary>The seasons before, the latest first: a clock that runs far ahead can end some in a row.</summary>
    private const string Before = "seasons_before";
    private const int Remembered = 3;

    /// <summary>The season that has begun too early and waits for the end of this one.</summary>
    private const string After = "season_after";

    /// <summary>Members that clients don't get.</summary>
    private static readonly string[] hidden = [End, Limit, Seen, Before, After];

    public void AddTo(Routes routes)
    {
        routes.AddChange(
            ProtocolRoute.BATTLE_PASS_GETINFO,
            request =>
            {
                // Windows that ask at the day's end read only the push.
                Tell(request);
                return Reply.Ok(Own, Info(request));
            }
        );
        routes.AddChange(ProtocolRoute.BATTLE_PASS_GET_REWARD, TakeReward);
        routes.AddChange(ProtocolRoute.BATTLE_PASS_BUY_VIP, BuyVip);
        routes.Dues.Add(BeginSeason);
    }

    /// <summary>
    /// Pays the stars of a chain's next step, once. Clients ask again until they have the answer, so what is paid already gets
    /// none.
    /// </summary>
    public static Reply TakeStars(Request request)
    {
        var (id, chain, isOfWeek) = (
            request.Int("activetask_id"),
            request.Int("activetasklist_id"),
            request.Int("task_type") == Weekly
        );
        var own = request.Player[Own];
        if (
            own[isOfWeek ? OfWeek : OfDay].Elements().All(each => each.ToInt32() != chain)
            || FindReached(request, chain, isOfWeek) is not var (reached, stars)
            || reached != id
        )
            return Reply.Refuse(Refusal.NothingThere);
        PointTasks.SetPaid(request.Player, id, isOfWeek);
        Gain(request, stars);
        request.Changes.Tell(
            enumLuaOpCodeGame.M2C_ACTIVE_TASK_REWARD_GET,
            new JsonData
            {
                ["activetask_id"] = id,
                [Star] = own[Star],
                ["uid"] = request.Player.Id,
            }
        );
        Tell(request);
        return Reply.Ok();
    }

    /// <summary>
    /// Pays all steps that were reached before their counts begin anew: clients claim them only while the pass is open.
    /// </summary>
    public static void PayReached(Request request, bool isOfWeek)
    {
        foreach (var chain in request.Player[Own][isOfWeek ? OfWeek : OfDay].Elements())
            while (FindReached(request, chain.ToInt32(), isOfWeek) is var (id, stars))
            {
                PointTasks.SetPaid(request.Player, id, isOfWeek);
                Gain(request, stars);
            }
    }

    /// <summary>The next step of a chain, if enough has happened for it, with its stars.</summary>
    private static (int Id, int Stars)? FindReached(Request request, int chain, bool isOfWeek)
    {
        var id =
            request
                .Server.Tables.activeTaskList()
                .GetItem(chain)
                ?.Task.Elements()
                .Select(step => step.ToInt32())
                .FirstOrDefault(step => !PointTasks.HasPaid(request.Player, step, isOfWeek))
            ?? 0;
        return
            StepOf(request.Server.Tables, id, isOfWeek) is { } step
            && PointTasks.Counted(request.Player, step.Counter, isOfWeek)
                - Used(request, step.Counter.Kind, isOfWeek)
                >= step.Goal
            ? (id, step.Stars)
            : null;
    }

    /// <summary>Begins a season when there is none, for whoever is far enough.</summary>
    private static void BeginSeason(Request request)
    {
        var (own, today) = (request.Player[Own], ServerDay.Today.DayNumber);
        var earlier = own[Before].Elements().ToList();
        var present = earlier.FindIndex(each =>
            each.Int(Seen) <= today && ServerTime.Now < TimeOf(each, End)
        );
        if (present >= 0)
        {
            // The clock ran ahead when that one ended, and may still do so.
            var season = earlier[present];
            season[Before] = JsonData.NewArray(earlier.Skip(present + 1));
            own.Remove(Before);
            season[After] = own;
            GoOn(request, season);
            return;
        }
        SetLimit(request, own);
        if (ServerTime.Now < EndOf(own))
        {
            See(own);
            return;
        }
        var role = JsonUtil.GetInt32(request.Player["role"], "level", 1);
        if (role < OpensAt || Next(request, role) is not { } next)
            return;
        if (own.Has(End))
        {
            SendLeft(request);
            own[End] = EndOf(own);
            next[Before] = JsonData.NewArray(earlier.Prepend(own).Take(Remembered));
            foreach (var name in (string[])[Limit, Before, After])
                own.Remove(name);
        }
        GoOn(request, next);
    }

    /// <summary>The season after the present one, with nothing reached yet unless it has begun before.</summary>
    private static JsonData? Next(Request request, int role)
    {
        var own = request.Player[Own];
        if (own[After] is { } begun)
        {
            // It began too early, and lasts as long as any other.
            if (request.Server.Tables.battlePassTimeSet().GetItem(begun.Int(Season)) is { } row)
                begun[End] = Math.Min(TimeOf(begun, End), EndFromToday(row));
            return begun;
        }
        var seasons = request.Server.Tables.battlePassTimeSet().GetConfig().Values;
        var last = own.Has(End) ? own.Int(Season) : 0;
        if (
            (seasons.FirstOrDefault(row => row.Id > last) ?? seasons.FirstOrDefault())
            is not { } next
        )
            return null;
        var tier = request
            .Server.Tables.battlePassType()
            .GetConfig()
            .Values.Where(row => row.SeasonId == next.Id && row.LevelLimitMix <= role)
            .MaxBy(row => row.LevelLimitMix);
        return new JsonData
        {
            [Season] = next.Id,
            [Tier] = tier?.BpLevel ?? 1,
            [End] = EndFromToday(next),
            [Level] = 1,
            [Star] = 0,
            [Vip] = 0,
            [Taken] = new JsonData(),
            [Buffs] = JsonData.NewArray(),
        };
    }

    private static void GoOn(Request request, JsonData season)
    {
        request.Player[Own] = season;
        season.Remove(Limit);
        SetLimit(request, season);
        See(season);
        Offer(request, isOfWeek: false);
        Offer(request, isOfWeek: true);
        ShipSums.RefreshAll(request);
        Tell(request);
    }

    private static void See(JsonData own)
    {
        var today = ServerDay.Today.DayNumber;
        own[Seen] = own.Has(Seen) ? Math.Min(own.Int(Seen), today) : today;
    }

    /// <summary>No season lasts longer than it should, whatever the clock said when it began.</summary>
    private static void SetLimit(Request request, JsonData own)
    {
        if (
            request.Server.Tables.battlePassTimeSet().GetItem(own.Int(Season)) is not { } row
            || TimeOf(own, End) <= EndFromToday(row)
        )
            own.Remove(Limit);
        // Whoever comes more than a season later was away, or the clock was behind.
        else if (
            !own.Has(Limit)
            || own.Has(Seen) && ServerDay.Today.DayNumber - own.Int(Seen) > row.Time / 86400
        )
            own[Limit] = EndFromToday(row);
    }

    private static long EndFromToday(ConfigItembattlePassTimeSet season) =>
        ServerDay.BeginOf(ServerDay.Today.AddDays(season.Time / 86400));

    /// <summary>What the player has earned in the last season and not taken comes by mail, and then counts as taken.</summary>
    private static void SendLeft(Request request)
    {
        var own = request.Player[Own];
        var reached = Enumerable
            .Range(1, own.Int(Level))
            .Select(level => RowOf(request, level))
            .OfType<ConfigItembattlePassRewardList>()
            .ToList();
        Leftovers.Send(
            request,
            nameof(Language.BATTLEPASS),
            reached.SelectMany(row =>
                RewardsOf(row, own, Free)
                    .Concat(own.Int(Vip) == 0 ? [] : RewardsOf(row, own, Higher))
            )
        );
        foreach (var row in reached)
            own[Taken]![Key(row.Id)] = JsonData.NewArray(
                1,
                own.Int(Vip) == 0 ? TakenOf(own, row.Id)[Higher - 1] : 1
            );

        static IEnumerable<JsonData> RewardsOf(
            ConfigItembattlePassRewardList row,
            JsonData own,
            int kind
        ) =>
            TakenOf(own, row.Id)[kind - 1] != 0
                ? []
                : (kind == Free ? row.NormalReward : row.HighReward).Elements();
    }

    /// <summary>Whether a level's free reward is taken, and those of the higher pass.</summary>
    private static int[] TakenOf(JsonData own, int id)
    {
        var state = own[Taken]?[Key(id)].Elements().Select(each => each.ToInt32()).ToArray();
        return state is { Length: 2 } ? state : [0, 0];
    }

    /// <summary>The chains of tasks that the port can do.</summary>
    public static void Offer(Request request, bool isOfWeek)
    {
        var (list, type) = isOfWeek ? (OfWeek, Weekly) : (OfDay, Daily);
        var own = request.Player[Own];
        if (!own.Has(End))
            return;
        var post = Construction.LevelOf(request.Player, BUILD_TYPE.COMMAND_POST);
        var tables = request.Server.Tables;
        own[list] = JsonData.NewArray(
            tables
                .activeTaskList()
                .GetConfig()
                .Values.Where(row =>
                    row.TaskType == type
                    && row.HeadquarterLvMix <= post
                    && post <= row.HeadquarterLvMax
                    && row.Task.Elements().FirstOrDefault() is { } first
                    && StepOf(tables, first.ToInt32(), isOfWeek) is { } step
                    && DailyTasks.CanDo(request, step.Counter.Kind)
                )
                .Select(row => (JsonData)row.Id)
        );
    }

    private static void Gain(Request request, int stars)
    {
        var own = request.Player[Own];
        var (level, owned) = (own.Int(Level), own.Int(Star) + stars);
        while (RowOf(request, level) is { } row && owned >= row.Star)
        {
            if (RowOf(request, level + 1) == null)
            {
                // The last level stays full.
                owned = row.Star;
                break;
            }
            owned -= row.Star;
            level++;
        }
        (own[Level], own[Star]) = (level, owned);
    }

    /// <summary>The higher pass's two rewards of a level go together.</summary>
    private static Reply TakeReward(Request request)
    {
        var (id, kind) = (request.Int("reward_id"), request.Int("reward_type"));
        var own = request.Player[Own];
        if (
            kind is not (Free or Higher)
            || request.Server.Tables.battlePassRewardList().GetItem(id) is not { } row
            || RowOf(request, row.Level) != row
            || row.Level > own.Int(Level)
            || kind == Higher && own.Int(Vip) == 0
        )
            return Reply.Refuse(Refusal.NotOpenYet);
        var state = TakenOf(own, id);
        if (state[kind - 1] != 0)
            return Reply.Refuse(Refusal.Taken);
        state[kind - 1] = 1;
        own[Taken]![Key(id)] = JsonData.NewArray(state.Select(each => (JsonData)each));
        Rewards.GiveAndShow(request, kind == Free ? row.NormalReward : row.HighReward);
        Tell(request);
        return Reply.Ok();
    }

    private static Reply BuyVip(Request request)
    {
        var own = request.Player[Own];
        if (!own.Has(End) || own.Int(Vip) != 0)
            return Reply.Refuse(Refusal.Taken);
        var type = request
            .Server.Tables.battlePassType()
            .GetConfig()
            .Values.First(row => row.SeasonId == own.Int(Season) && row.BpLevel == own.Int(Tier));
        if (!Wallet.Pay(request, "ticket", type.Cost))
            return Reply.Refuse(Refusal.Resources);
        own[Vip] = 1;
        own[Buffs] = JsonData.NewArray(
            type.BuffReward.Elements().Select(id => new JsonData { ["buff_conf_id"] = id })
        );
        ShipSums.RefreshAll(request);
        Tell(request);
        return Reply.Ok();
    }

    public static void Tell(Request request) =>
        request.Changes.Tell(ProtocolEvent.ON_BATTLE_PASS_CHANGE, Info(request));

    private static JsonData Info(Request request)
    {
        var info = new JsonData();
        foreach (var (name, value) in request.Player[Own].Members)
            if (!hidden.Contains(name))
                info[name] = value;
        info["battle_pass_left_days"] = Math.Max(
            ServerDay.Of(EndOf(request.Player[Own])).DayNumber - ServerDay.Today.DayNumber,
            0
        );
        info["battle_pass_task_day_left_sec"] = ServerDay.Midnight - ServerTime.Now;
        info["battle_pass_task_week_left_sec"] =
            ServerDay.BeginOf(ServerDay.Monday.AddDays(7)) - ServerTime.Now;
        return info;
    }

    /// <summary>The row of a level in the player's season and tier.</summary>
    private static ConfigItembattlePassRewardList? RowOf(Request request, int level)
    {
        var own = request.Player[Own];
        return request
            .Server.Tables.battlePassRewardList()
            .GetItem((own.Int(Season) * 10 + own.Int(Tier)) * 1000 + level);
    }

    /// <summary>What the paid steps of a kind have used up of its count.</summary>
    private static int Used(Request request, int kind, bool isOfWeek) =>
        PointTasks
            .AllPaid(request.Player, isOfWeek)
            .Select(id => StepOf(request.Server.Tables, id, isOfWeek))
            .Where(step => step?.Counter.Kind == kind)
            .Sum(step => step!.Goal);

    private static TaskStep? StepOf(ConfigManager tables, int id, bool isOfWeek) =>
        isOfWeek
            ? tables.activeWeekTasks().GetItem(id) is { } week
                ? new((week.Sub_type, week.Param1, week.Param2), week.Num, week.Reward)
                : null
            : tables.activeDayTasks().GetItem(id) is { } day
                ? new((day.Sub_type, day.Param1, day.Param2), day.Num, day.Reward)
                : null;

    private static long EndOf(JsonData own) => TimeOf(own, own.Has(Limit) ? Limit : End);

    private static long TimeOf(JsonData own, string name) => JsonUtil.GetInt64(own, name, 0);

    private static string Key(int id) => id.ToString(CultureInfo.InvariantCulture);

    private sealed record TaskStep((int Kind, int One, int Two) Counter, int Goal, int Stars);
}
