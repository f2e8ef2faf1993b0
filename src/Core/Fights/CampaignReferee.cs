/*
 * Keeps the units still fighting, the open stage goals and the event watches of one campaign
 * fight, and changes them with each report of a death, an arrival, a timeout or an event. Begin
 * comes first, since without an open goal a timeout loses the fight. Reports go through Judge,
 * which opens the following stages or ends the fight, and Trigger lets an event bring ships and
 * settle, close or open stages. Both can lead back into Open and Join, so the lists may change in
 * the middle of a report.
 */
using Saltmere.Core.Json;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Core.Fights;

/// <summary>
/// Hears what happens in a campaign fight and answers with messages: it opens stages, sends reinforcements and says
/// who has won, once. Server, gallery and tests share it.
/// </summary>
/// <param name="finish">Told who won; answers what the result holds beside the winner.</param>
public sealed class CampaignReferee(
    CampaignFight fight,
    Action<FightMessage> tell,
    Func<bool, JsonData> finish
) : IReferee
{
    private readonly Verdict verdict = new(M2C_BATTLE_CARBON_FINISHED, tell);
    /// <summary>
    /// A copy of its own: deaths and arrivals take units out and Join adds some, while the sides in
    /// the fight stay as they were.
    /// </summary>
    private readonly List<FightUnit> left = [.. fight.Units];
    private readonly HashSet<int> seenEvents = [];
    private readonly HashSet<int> seenCreators = [];
    /// <summary>
    /// In order of opening, because TimeOut takes the last one as the newest.
    /// </summary>
    private readonly List<StageGoal> open = [];
    private readonly List<EventWatch> watches = [];

    public FightMessage? Result => verdict.Message;

    public bool IsDecided => Result != null;

    public void Begin() => Open(1, finished: 0);

    public void Die(int uid, int kind)
    {
        if (Remove(uid, kind) is not { } gone)
            return;
        // Goes through a copy, since Judge removes goals and can open others; those opened by this
        // death aren't judged by it.
        foreach (var goal in open.ToArray())
            Judge(goal, goal.AfterDeath(gone, left));
        foreach (var watch in watches.ToArray())
            if (watch.ComesTrue(gone, left))
                Trigger(watch.EventId);
        // Comes after the events, so that own ships which this death has just brought keep the
        // fight going. Allies don't count.
        if (!left.Exists(IsOwnShip))
            Finish(won: false);
    }

    public void Arrive(int uid)
    {
        // The ship leaves the list as if lost, but no watch hears of it and the check for
        // remaining own ships isn't made.
        if (Remove(uid, FightUnit.Ship) is not { } gone)
            return;
        foreach (var goal in open.ToArray())
            Judge(goal, goal.AfterArrival(gone));
    }

    public void TimeOut()
    {
        // The clock always runs for the newest stage.
        if (open.Count == 0)
            Finish(won: false);
        else
            Judge(open[^1], open[^1].AfterTime());
    }

    public void Exit() => Finish(won: false);

    public void Trigger(int id)
    {
        // The order matters: an id is only remembered when the fight is undecided and the event
        // exists. A second call passes only with EventRepeat 1.
        if (
            IsDecided
            || fight.Event(id) is not { } row
            || !seenEvents.Add(id) && row.EventRepeat != 1
        )
            return;
        tell(
            new(
                M2C_BATTLE_CARBON_EVENT_CHANGE,
                new JsonData { ["event_id"] = id, ["is_tips"] = row.TipType != 0 }
            )
        );
        foreach (var creator in FightItems.Ids(row.Creator))
            Join(stage: 0, creator);
        foreach (var stage in FightItems.Ids(row.StageSuccess))
            if (open.Find(goal => goal.Stage.StageId == stage) is { } reached)
                Judge(reached, true);
        foreach (var stage in FightItems.Ids(row.StageClose))
            open.RemoveAll(goal => goal.Stage.StageId == stage);
        foreach (var stage in FightItems.Ids(row.StageOpen))
            if (!IsDecided)
                Open(stage, finished: 0);
    }

    public void GoOn()
    {
        foreach (var goal in open.ToArray())
        foreach (var creator in FightItems.Ids(goal.Stage.CreatorId))
            if (seenCreators.Add(creator))
                Join(stage: 0, creator);
    }

    internal static bool IsOwnShip(FightUnit unit) =>
        unit is { IsEnemy: false, IsAlly: false, Kind: FightUnit.Ship };

    private FightUnit? Remove(int uid, int kind)
    {
        var at = IsDecided ? -1 : left.FindIndex(unit => unit.Uid == uid && unit.Kind == kind);
        if (at < 0)
            return null;
        var gone = left[at];
        left.RemoveAt(at);
        return gone;
    }

    /// <param name="won">Null while it is undecided.</param>
    private void Judge(StageGoal goal, bool? won)
    {
        // A goal that is no longer open was settled or closed earlier in the same report, so it
        // can't open its followers twice.
        if (won == null || IsDecided || !open.Remove(goal))
            return;
        var next = FightItems.Ids(goal.Stage.StageOpen).ToList();
        if (won == false || next.Count == 0 || goal.Stage.FinishMission == 1)
            Finish(won.Value);
        else
            foreach (var stage in next)
                Open(stage, goal.Stage.StageId);
    }

    private void Open(int stage, int finished)
    {
        if (fight.Stage(stage) is not { } row)
            return;
        open.Add(new StageGoal(row));
        foreach (var id in FightItems.Ids(row.AddEvent))
            if (fight.Event(id) is { } watched)
                watches.AddRange(EventWatch.Of(watched));
        // The client begins with the first one by itself.
        if (stage == 1 && finished == 0)
            return;
        // When stage 1 succeeds and opens 2 and 3, the client gets two messages, both with
        // finish_stage 1; the clock then belongs to 3.
        tell(
            new(
                M2C_BATTLE_CARBON_STAGE_CHANGE,
                new JsonData { ["stage_id"] = stage, ["finish_stage"] = finished }
            )
        );
        // Stage 1 returns before this, as its ships are in the fight from the start and would come
        // twice.
        Join(stage, creator: 0);
    }

    private void Join(int stage, int creator)
    {
        var (messages, units) = fight.Join(stage, creator);
        left.AddRange(units);
        foreach (var message in messages)
            tell(message);
    }

    private void Finish(bool won) =>
        verdict.Give(() =>
        {
            var result = finish(won);
            result["winner_cid"] = won ? fight.PlayerId : fight.EnemyId;
            return result;
        });
}
