using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Practice.Game.Features.Port;
using Saltmere.Practice.Game.Fights;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features;

/// <summary>From Friday to Sunday, waves of enemies attack the player's own port, one after another.</summary>
internal sealed class EventIsland : IRouteGroup
{
    private const string Wave = "hell_dog_cur_wave";
    private const string Taken = "hell_dog_reward_get_state";
    private const string Weekend = "weekend";
    private const int OpenDays = 3;
    private const int DaysOfWeek = 7;
    private const int Rewards = 7;

    /// <summary>The Friday from which weekends are counted.</summary>
    private static readonly DateOnly first = new(1970, 1, 2);

    public void AddTo(Routes routes)
    {
        routes.Add(C2M_HELL_DOG_STATE_GET, M2C_HELL_DOG_STATE_GET, State);
        routes.Add(ProtocolRoute.HELLDOGINFO, request => Reply.Ok(State(request)));
        routes.AddChange(ProtocolRoute.HELLDOGGETREWARD, TakeReward);
        routes.AddChange(ProtocolRoute.USERHELLDOGATTACK, Attack);
        routes.Add(
            ProtocolRoute.USERHELLDOGFINNISH,
            request => End(request, fight => fight.TimeOut())
        );
        routes.Add(ProtocolRoute.HELLDOG_EXIT, request => End(request, fight => fight.Exit()));
        routes.Dues.AddDay(BeginDay);
    }

    /// <summary>Which weekend it is or was last, and when it ends.</summary>
    public static (int Number, long End, bool IsOpen) At(long time)
    {
        var days = ServerDay.Of(time).DayNumber - first.DayNumber;
        var end = ServerDay.BeginOf(first.AddDays(days - days % DaysOfWeek + OpenDays));
        return (days / DaysOfWeek, end, time < end);
    }

    private static JsonData Own(Player player) => player["helldog"];

    /// <summary>Each weekend begins anew. The window that pays opens only while the enemies come.</summary>
    private static void BeginDay(Request request)
    {
        var (own, (weekend, _, isOpen)) = (Own(request.Player), At(ServerTime.Now));
        var isNew = isOpen && Dues.IsFirst(own, Weekend, weekend);
        if (isNew || !isOpen)
            SendLeft(request);
        if (isNew || !own.Has(Taken))
        {
            own[Wave] = 0;
            own[Taken] = JsonData.NewArray(Enumerable.Repeat((JsonData)0, Rewards));
        }
        request.Changes.Tell(ProtocolEvent.ON_HELLDOG_CHANGE, State(request));
    }

    private static JsonData State(Request request)
    {
        var (own, (_, end, isOpen)) = (Own(request.Player), At(ServerTime.Now));
        return new JsonData
        {
            ["isOpen"] = isOpen ? 1 : 0,
            ["end_time"] = end,
            [Wave] = own[Wave],
            [Taken] = own[Taken],
        };
    }

    private static void SendLeft(Request request)
    {
        var own = Own(request.Player);
        foreach (var (at, state) in own[Taken].Elements().Index().ToArray())
            if (
                state.ToInt32() == 0
                && RewardOf(request, at + 1) is { } reward
                && own.Int(Wave) >= reward.Int("score")
            )
            {
                SetTaken(own, at + 1);
                Leftovers.Send(request, nameof(Language.HELLDOG_TIPDES), [reward["reward"]![0]!]);
            }
    }

    private static JsonData? RewardOf(Request request, int number)
    {
        var row = request.Server.Tables.WaveStageReward().GetItem(1);
        return number switch
        {
            1 => row?.WaveAward1,
            2 => row?.WaveAward2,
            3 => row?.WaveAward3,
            4 => row?.WaveAward4,
            5 => row?.WaveAward5,
            6 => row?.WaveAward6,
            7 => row?.WaveAward7,
            _ => null,
        };
    }

    private static void SetTaken(JsonData own, int number) =>
        own[Taken] = JsonData.NewArray(
            own[Taken]!.Items.Select((state, at) => at == number - 1 ? 1 : state)
        );

    private static Reply TakeReward(Request request)
    {
        var number = request.Int("reward_index");
        var reward = RewardOf(request, number);
        var own = Own(request.Player);
        if (reward == null || own[Taken]![number - 1]!.ToInt32() != 0)
            return Reply.Refuse("reward");
        if (own.Int(Wave) < reward.Int("score"))
            return Reply.Refuse(Refusal.NotOpenYet);
        SetTaken(own, number);
        Game.Rewards.GiveAndShow(request, JsonData.NewArray(reward["reward"]![0]));
        request.Changes.Tell(ProtocolEvent.ON_HELLDOG_CHANGE, State(request));
        return Reply.Ok();
    }

    private static Reply Attack(Request request)
    {
        var (player, tables) = (request.Player, request.Server.Tables);
        var number = request.Int("helldog_id");
        if (
            !At(ServerTime.Now).IsOpen
            || number != Own(player).Int(Wave) + 1
            || tables.MonsterSiege().GetItem(number) is not { } row
        )
            return Reply.Refuse(Refusal.NotOpenYet);
        var level = JsonUtil.GetInt32(player["role"], "level", 1);
        if (level < row.NeedRoleLv)
            return Reply.Refuse(Refusal.Level, row.NeedRoleLv, level);
        var ships = new FightShips(tables);
        var port = new GuardedPort(request.Server, player).Defend(ships);
        var armed = port.Units.Where(IsArmed).ToList();
        if (armed.Count == 0)
            return Reply.Refuse(Refusal.NoWeapons);
        var skills = new DeployedSkills(tables, player.State, ships);
        port.Extra["skill_list"] = skills.List;
        port.Extra["technology"] = player["technology_info"];
        var wave = SiegeWave.Make(tables, ships, row, player["building"]["island_list"].Elements());
        PlayedFight played = null!;
        player.Fight = played = new PlayedFight(request)
        {
            Referee = new SiegeReferee(
                player.Id,
                wave.Units,
                armed,
                message => played.Send(message),
                won => Finish(played.Request, number, won)
            ),
            Skills = skills,
        };
        foreach (var message in wave.Messages().Concat(port.Messages()))
            played.Send(message);
        played.Send(
            new(
                M2C_BATTLE_ISLAND_DATA,
                new JsonData
                {
                    ["island_data"] = new JsonData
                    {
                        ["island_list"] = player["building"]["island_list"],
                    },
                }
            )
        );
        var scene = player.NextId();
        return Reply.Ok(new JsonData { ["record_id"] = scene, ["scene_id"] = scene });

        bool IsArmed(FightUnit unit) =>
            unit.Kind == FightUnit.Ship
            || port.Buildings.Exists(building =>
                building.Int("build_uid") == unit.Uid
                && building["gun_list"]!.Count + building["plane_list"]!.Count > 0
            );
    }

    private static JsonData Finish(Request request, int wave, bool won)
    {
        if (won)
            request.Change(() =>
            {
                Own(request.Player)[Wave] = wave;
                Achievements.Count(request, ACHIEVEMENT_SUBTYPE.FIGHT_WON);
                Achievements.Update(request);
                request.Changes.Tell(ProtocolEvent.ON_HELLDOG_CHANGE, State(request));
                return Reply.Ok();
            });
        return new JsonData { ["reward_list"] = JsonData.NewArray() };
    }

    /// <summary>The client waits for a result, also when nobody here knows of its fight.</summary>
    private static Reply End(Request request, Action<IReferee> end)
    {
        if (request.Player.Fight is { Referee: SiegeReferee { IsDecided: false } } fight)
            fight.Tell(request, end);
        // The line may have broken while the result was on its way.
        else if (request.Player.Fight?.Referee is SiegeReferee { Result: { } result })
            request.Connection.SendJson((int)result.Opcode, result.Body);
        else
            request.Connection.SendJson(
                (int)M2C_BATTLE_HELLDOG_FINISHED,
                new JsonData { ["result"] = new JsonData { ["winner_cid"] = 0 } }
            );
        return Reply.Ok();
    }
}
