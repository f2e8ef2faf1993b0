namespace Saltmere.Game.UI;

/// <summary>What must hold before something opens.</summary>
public sealed class ConditionManager;
