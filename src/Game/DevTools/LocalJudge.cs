using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Net;

namespace Saltmere.Game.DevTools;

/// <summary>
/// Judges a fight in this process, with the referee that a server would use. What it answers arrives behind the step in
/// which the fight told it, so the fight is the same at any frame rate.
/// </summary>
public abstract class LocalJudge : IFightJudge
{
    private readonly Queue<FightMessage> answers = [];
    private Fight? fight;

    protected LocalJudge() => InitGame_Proto.InitGameProto();

    /// <summary>Called when the player leaves the result.</summary>
    public Action? Left { get; set; }

    /// <summary>Null until the fight is decided.</summary>
    public bool? HasWon { get; protected set; }

    protected abstract IReferee Referee { get; }

    protected abstract DeployedSkills Skills { get; }

    public void Hear(enumLuaOpCodeGame opcode, JsonData body)
    {
        if (opcode == enumLuaOpCodeGame.C2M_FIGHT_DEATH)
            Referee.Die(body.Int("target_id"), body.Int("target_type"));
        else if (opcode == enumLuaOpCodeGame.C2M_BATTLE_CARBON_EVENT_TRIGGER)
            Referee.Trigger(body.Int("event_id"));
        else if (opcode == enumLuaOpCodeGame.C2M_BATTLE_CARBON_CREATOR_STATE)
            Referee.GoOn();
        Answer();
    }

    public void Hear(string route, JsonData body)
    {
        if (route == ProtocolRoute.BATTLE_CARBON_FINISH_ARRIVE)
            Referee.Arrive(body.Int("ship_uid"));
        else if (route == ProtocolRoute.CARBON_FINISH || route == ProtocolRoute.USERHELLDOGFINNISH)
            Referee.TimeOut();
        else if (
            route == ProtocolRoute.CARBON_EXIT
            || route == ProtocolRoute.HELLDOG_EXIT
            || route == ProtocolRoute.RES_ISLAND_FINISH
            || route == ProtocolRoute.ARENA_BATTLE_FINISH
        )
            Referee.Exit();
        else if (
            route == ProtocolRoute.BATTLE_SKILL_CALL_REINFORCEMENT
            && Skills.Call(body["skill_pos"]) is { } ship
        )
            answers.Enqueue(ship);
        Answer();
    }

    public void LeadHome()
    {
        FightRoad.Judge = null;
        Left?.Invoke();
    }

    protected void Tell(FightMessage message) => answers.Enqueue(message);

    /// <summary>Enters the fight, whose sides must have come by now.</summary>
    protected void Enter(int sceneId, int fightType, JsonData reply)
    {
        FightRoad.Judge = this;
        reply["scene_id"] = sceneId;
        FightSceneParams.Instance.Init(reply, fightType);
    }

    protected static void Receive(FightMessage message)
    {
        var id = (int)message.Opcode;
        var body = ProtoMapping.Instance.unpackFrom(id, message.Body, [], out _);
        MessageHdlrMgr.Instance.GetHdlrById(id)?.processMessage(null!, body);
    }

    /// <summary>The land on which the buildings of both sides stand.</summary>
    protected static void ReceiveIslands(JsonData? islands) =>
        Receive(
            new(
                enumLuaOpCodeGame.M2C_BATTLE_ISLAND_DATA,
                new JsonData { ["island_data"] = new JsonData { ["island_list"] = islands } }
            )
        );

    /// <summary>Whatever tells something may be in the middle of a step.</summary>
    private void Answer()
    {
        if (Fight.Current != fight)
        {
            fight = Fight.Current;
            fight?.Stepped.Add(_ => Deliver());
        }
        // A fight that stands still makes no steps.
        if (fight is not { IsStepping: true })
            Deliver();
    }

    private void Deliver()
    {
        while (answers.TryDequeue(out var message))
            Receive(message);
    }
}
