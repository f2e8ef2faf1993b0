using Saltmere.Core.Fights;

namespace Saltmere.Practice.Game.Fights;

/// <summary>A port that a player has chosen to raid, as he sees it before he lands.</summary>
/// <param name="Ships">Has made the port's ships, and makes the player's, so that no number comes twice.</param>
internal sealed record ClaimedRaid(
    GuardedPort Port,
    FightSide Side,
    FightShips Ships,
    bool IsRevenge
);
