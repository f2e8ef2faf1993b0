namespace Saltmere.Game.Activities;

/// <summary>The daily check-ins.</summary>
public sealed class SignDataManager() : DataManager();
