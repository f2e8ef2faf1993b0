namespace Saltmere.Game.Island;

/// <summary>The buildings of the home island.</summary>
public sealed class BuildDataManager() : DataManager("OnBuild");
