namespace Saltmere.Game.Crew;

/// <summary>One of the player's captains.</summary>
public sealed class CaptainItemData
{
    /// <summary>The Id of its row.</summary>
    public int CaptainType;

    public int CaptainLv;

    /// <summary>1 to 6.</summary>
    public int StarNum;
}
