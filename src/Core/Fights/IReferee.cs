namespace Saltmere.Core.Fights;

/// <summary>Judges a fight by what its client tells.</summary>
public interface IReferee
{
    /// <summary>Who won, as the client was told; null until then, and what comes later changes nothing.</summary>
    FightMessage? Result { get; }

    bool IsDecided { get; }

    /// <summary>A ship sank or a building fell.</summary>
    void Die(int uid, int kind);

    /// <summary>A ship reached the end of her way and leaves the fight.</summary>
    void Arrive(int uid);

    /// <summary>The time limit is over.</summary>
    void TimeOut();

    void Exit();

    /// <summary>The client saw an event come true.</summary>
    void Trigger(int id);

    /// <summary>The fight goes on after its opening or a talk: who waited for that may come.</summary>
    void GoOn();
}
