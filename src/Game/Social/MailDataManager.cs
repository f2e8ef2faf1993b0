namespace Saltmere.Game.Social;

/// <summary>Letters and battle reports.</summary>
public sealed class MailDataManager() : DataManager("OnMail");
