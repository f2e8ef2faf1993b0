using Saltmere.Core.Json;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Core.Fights;

/// <summary>
/// Judges how a player defends his port: he wins once the attackers are sunk or have to leave with their time, and loses
/// with his last gun, plane and ship, or when he leaves.
/// </summary>
/// <param name="player">His number, by which the client knows that he won.</param>
/// <param name="attackers">All ships of the wave.</param>
/// <param name="defenders">What can shoot back.</param>
/// <param name="tell">Sends a message to the client.</param>
/// <param name="finish">Told whether he won; answers what the result holds beside the winner.</param>
public sealed class SiegeReferee(
    long player,
    IEnumerable<FightUnit> attackers,
    IEnumerable<FightUnit> defenders,
    Action<FightMessage> tell,
    Func<bool, JsonData> finish
) : IReferee
{
    private readonly Verdict verdict = new(M2C_BATTLE_HELLDOG_FINISHED, tell);
    private readonly List<FightUnit> wave = [.. attackers];
    private readonly List<FightUnit> port = [.. defenders];

    public FightMessage? Result => verdict.Message;

    public bool IsDecided => Result != null;

    public void Die(int uid, int kind)
    {
        wave.RemoveAll(IsGone);
        port.RemoveAll(IsGone);
        if (wave.Count == 0)
            Finish(won: true);
        else if (port.Count == 0)
            Finish(won: false);

        bool IsGone(FightUnit unit) => unit.Uid == uid && unit.Kind == kind;
    }

    public void TimeOut() => Finish(won: true);

    public void Exit() => Finish(won: false);

    public void Arrive(int uid) { }

    public void Trigger(int id) { }

    public void GoOn() { }

    private void Finish(bool won) =>
        verdict.Give(() =>
        {
            var result = finish(won);
            result["winner_cid"] = won ? player : 0;
            return result;
        });
}
