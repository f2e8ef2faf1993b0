namespace Saltmere.Game.Guild;

/// <summary>The guild's technologies.</summary>
public sealed class UnionTechManager() : DataManager();
