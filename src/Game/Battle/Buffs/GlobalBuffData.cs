namespace Saltmere.Game.Battle.Buffs;

/// <summary>A captain's buff for other ships than his own; it waits until all of them are there.</summary>
public sealed record GlobalBuffData(bool IsEnemy, int Add_Value, int Add_Type);
