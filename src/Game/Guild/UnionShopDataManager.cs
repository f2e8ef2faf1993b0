namespace Saltmere.Game.Guild;

/// <summary>The offers of the guild's shop.</summary>
public sealed class UnionShopDataManager() : DataManager();
