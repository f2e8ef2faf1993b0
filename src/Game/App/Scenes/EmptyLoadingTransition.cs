namespace Saltmere.Game;

/// <summary>Shows nothing; the login comes straight out of the first screen.</summary>
public sealed class EmptyLoadingTransition : BaseTransition;
