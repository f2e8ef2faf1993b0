using Saltmere.Engine;

namespace Saltmere.Game.Fleet;

/// <summary>Marks the tabs for the kinds of ships, which windows put below their lists; each is tagged with its kind.</summary>
public sealed class AllShipTypeTab : Component;
