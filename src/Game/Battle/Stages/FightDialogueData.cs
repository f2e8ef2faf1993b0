namespace Saltmere.Game.Battle.Stages;

/// <summary>A talk, a flight of the camera or both, that waits until nothing else shows.</summary>
/// <param name="CameraMovePoint">The cell to show, or 0.</param>
/// <param name="IsEvent">An event asked for it, not a stage.</param>
public sealed record FightDialogueData(int TalkId, int CameraMovePoint, int Stage, bool IsEvent);
