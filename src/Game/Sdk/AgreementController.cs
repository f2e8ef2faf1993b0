namespace Saltmere.Game.Sdk;

/// <summary>When the player is asked to agree to the terms.</summary>
public sealed class AgreementController;
