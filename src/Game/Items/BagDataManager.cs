using Saltmere.Game.App;

namespace Saltmere.Game.Items;

/// <summary>What the player owns: items, equipment, planes.</summary>
public sealed class BagDataManager() : DataManager("OnBag");
