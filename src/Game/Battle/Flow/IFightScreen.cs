using System.Numerics;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Flow;

/// <summary>What shows a fight to those who watch it. Fights without a window have none, and no rule asks it anything.</summary>
public interface IFightScreen
{
    /// <summary>A ship or building counts for its side's bar from now on.</summary>
    void AddHp(int hp, int totalHp, bool isEnemy);

    /// <summary>A side lost hit points, or got some back.</summary>
    void ChangeHp(int change, bool isEnemy);

    /// <summary>One of the player's ships gets her card.</summary>
    void AddShip(ShipBase ship);

    /// <summary>A ship joined the fight, and missions may count her.</summary>
    void RefreshCondition(bool isEnemy, int stage, int target);

    /// <summary>The view opens on a place.</summary>
    void LookAt(Vector3 place);
}
