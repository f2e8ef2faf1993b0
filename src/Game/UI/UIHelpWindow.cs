namespace Saltmere.Game.UI;

/// <summary>The help page of the player's settings.</summary>
public sealed class UIHelpWindow : ClosableWindow;
