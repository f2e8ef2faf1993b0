using Saltmere.Game.App;

namespace Saltmere.Game.Ships;

/// <summary>The player's ships.</summary>
public sealed class ShipDataManager() : DataManager("OnShip");
