namespace Saltmere.Game.Items;

/// <summary>What the player has bought in the shop.</summary>
public sealed class RoleShopDataManager() : DataManager();
