namespace Saltmere.Game.HomePort;

/// <summary>The player's character: level, resources, cards.</summary>
public sealed class RoleDataManager() : DataManager("OnRole");
