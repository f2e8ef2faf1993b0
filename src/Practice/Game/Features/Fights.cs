using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Practice.Game.Features;

/// <summary>Passes what clients tell of their fights to the referees.</summary>
internal sealed class Fights : IRouteGroup
{
    public void AddTo(Routes routes)
    {
        routes.Hear(
            C2M_FIGHT_DEATH,
            request =>
                Tell(
                    request,
                    fight => fight.Die(request.Int("target_id"), request.Int("target_type"))
                )
        );
        routes.Hear(
            C2M_BATTLE_CARBON_EVENT_TRIGGER,
            request => Tell(request, fight => fight.Trigger(request.Int("event_id")))
        );
        routes.Hear(
            C2M_BATTLE_CARBON_CREATOR_STATE,
            request => Tell(request, fight => fight.GoOn())
        );
        routes.Add(
            ProtocolRoute.BATTLE_CARBON_FINISH_ARRIVE,
            request =>
            {
                Tell(request, fight => fight.Arrive(request.Int("ship_uid")));
                return Reply.Ok();
            }
        );
        // A fleet that lacks a kind of ships goes without the bonus.
        routes.Add(
            ProtocolRoute.BATTLE_CAPTAINBUFF_PARTCOMBINATIONISTRIGGER,
            _ => Reply.Ok("is_trigger_partcombination", JsonData.NewArray())
        );
        routes.Add(ProtocolRoute.BATTLE_SKILL_CALL_REINFORCEMENT, CallReinforcement);
        routes.Add(ProtocolRoute.CARBON_FINISH, request => End(request, fight => fight.TimeOut()));
        routes.Add(ProtocolRoute.CARBON_EXIT, request => End(request, fight => fight.Exit()));
    }

    /// <summary>How often it may be called runs by the fight's clock, which the server doesn't know.</summary>
    private static Reply CallReinforcement(Request request)
    {
        if (
            request.Player.Fight is not { Referee.IsDecided: false } fight
            || fight.Skills?.Call(request.Data["skill_pos"]) is not { } answer
        )
            return Reply.Refuse("skill");
        fight.Tell(request, _ => fight.Send(answer));
        return Reply.Ok();
    }

    private static void Tell(Request request, Action<IReferee> tell) =>
        request.Player.Fight?.Tell(request, tell);

    /// <summary>The client waits for a result or the next stage, also when nobody here knows of its fight.</summary>
    public static Reply End(Request request, Action<IReferee> end)
    {
        if (request.Player.Fight is { Referee.IsDecided: false })
            Tell(request, end);
        // The line may have broken while the result was on its way.
        else if (request.Player.Fight?.Referee.Result is { } result)
            request.Connection.SendJson((int)result.Opcode, result.Body);
        else
            request.Connection.SendJson(
                (int)M2C_BATTLE_CARBON_FINISHED,
                new JsonData { ["result"] = new JsonData { ["winner_cid"] = 0 } }
            );
        return Reply.Ok();
    }
}
