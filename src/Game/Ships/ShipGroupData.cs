using Saltmere.Engine;

namespace Saltmere.Game.Ships;

/// <summary>A ship at a place of a competition's group, from 1, as the server knows it.</summary>
public sealed class ServerShipFleetData
{
    public int position;
    public int ship_id;

    public ServerShipFleetData() { }

    public ServerShipFleetData(int pos, int id) => (position, ship_id) = (pos, id);
}

/// <summary>A group as the server knows it.</summary>
public sealed class ServerShipGroupData
{
    public List<ServerShipFleetData> ship_list = [];

    public int ShipCount => ship_list.Count;
}

/// <summary>A group of up to nine ships while the player changes it.</summary>
public sealed class ShipGroupData
{
    private const int Places = 9;

    public bool isGroupSelected;
    public int gourpid;
    public string gourpname = "";

    /// <summary>By place, from 0; null for a free one.</summary>
    public OrderedDictionary<int, ShipItemData?> shipdic = [];

    /// <summary>What shows the ships.</summary>
    public SceneObject? shipContainer;

    public ShipGroupData() => Clear();

    public ShipGroupData(ServerShipGroupData group)
        : this()
    {
        foreach (var entry in group.ship_list)
            Place(entry.position, entry.ship_id);
    }

    public int ValidCount => shipdic.Values.Count(ship => ship != null);

    /// <summary>The first free place; 9 when there is none.</summary>
    public int ValidPositionEmpty
    {
        get
        {
            foreach (var (place, ship) in shipdic)
                if (ship == null)
                    return place;
            return Places;
        }
    }

    public void UpdateGroupData(ShipGroupData data) => shipdic = new(data.shipdic);

    public void UpdateFleet(List<FleetShipItemData> fleetData)
    {
        Clear();
        foreach (var entry in fleetData)
            Place(entry.FleetPosition, entry.FleetShipId);
    }

    /// <summary>Frees the places of ships that the player has sold, or given for another one.</summary>
    public void ForgetLost()
    {
        foreach (var (place, ship) in shipdic.ToArray())
            Place(place + 1, ship?.ShipId ?? 0);
    }

    private void Clear()
    {
        for (var place = 0; place < Places; place++)
            shipdic[place] = null;
    }

    /// <summary>A ship that the player no longer has leaves her place free.</summary>
    private void Place(int position, int ship)
    {
        if (shipdic.ContainsKey(position - 1))
            shipdic[position - 1] = DataPool.Instance.shipDataMgr.GetShipItemData(ship);
    }
}
