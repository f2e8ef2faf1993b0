using Saltmere.Core.Json;
using static Saltmere.Core.Net.Protocol.enumLuaOpCodeGame;

namespace Saltmere.Core.Fights;

/// <summary>
/// Judges a fight for a port or an island: it ends when one side has nothing left, when the time is over or when the
/// attacker leaves. A raid counts stars, two of which the client tells.
/// </summary>
/// <param name="attacker">His number, by which the client knows that he won.</param>
/// <param name="tell">Sends a message to the client.</param>
/// <param name="finish">Told how it ended; answers what the result holds beside the winner.</param>
public sealed class DuelReferee(
    long attacker,
    IEnumerable<FightUnit> units,
    Action<FightMessage> tell,
    Func<DuelEnd, JsonData> finish
) : IReferee
{
    private const int ToldStars = 2;

    private readonly Verdict verdict = new(M2C_BATTLE_CARBON_FINISHED, tell);
    private readonly List<FightUnit> left = [.. units];
    private readonly HashSet<int> lost = [];
    private int stars;

    public FightMessage? Result => verdict.Message;

    public bool IsDecided => Result != null;

    /// <summary>A raid is won by stars alone, which its last building brings too.</summary>
    public bool IsRaid { get; init; }

    public void AddStar() => stars = Math.Min(stars + 1, ToldStars);

    public void Die(int uid, int kind)
    {
        if (IsDecided || left.RemoveAll(unit => unit.Uid == uid && unit.Kind == kind) == 0)
            return;
        lost.Add(uid);
        if (!left.Exists(unit => !unit.IsEnemy))
            Finish(isCleared: false);
        else if (!left.Exists(unit => unit.IsEnemy && (!IsRaid || unit.Kind == FightUnit.Building)))
            Finish(isCleared: true);
    }

    public void TimeOut() => Finish(isCleared: false);

    public void Exit() => Finish(isCleared: false);

    public void Arrive(int uid) { }

    public void Trigger(int id) { }

    public void GoOn() { }

    private void Finish(bool isCleared)
    {
        var sum = IsRaid ? stars + (isCleared ? 1 : 0) : 0;
        var won = IsRaid ? sum >= Data.Const.PVP_ISLAND_VICTORY_VALUE : isCleared;
        verdict.Give(() =>
        {
            var result = finish(new DuelEnd(won, sum, lost));
            result["winner_cid"] = won ? attacker : 0;
            return result;
        });
    }
}

/// <summary>How a fight for a port or an island ended.</summary>
/// <param name="Lost">The numbers of ships and buildings that didn't see the end; none comes twice.</param>
public readonly record struct DuelEnd(bool IsVictory, int Stars, IReadOnlySet<int> Lost);
