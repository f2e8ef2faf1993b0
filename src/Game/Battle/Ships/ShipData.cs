namespace Saltmere.Game.Battle.Ships;

/// <summary>What a ship is and how she stands in the running fight.</summary>
public partial class ShipData
{
    /// <summary>The ship's own number in her owner's fleet.</summary>
    public int ID;

    /// <summary>Her number in this fight, which both sides share.</summary>
    public int ShipUid;

    public int Hp;
}
