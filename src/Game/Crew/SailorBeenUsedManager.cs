using Saltmere.Core.App;

namespace Saltmere.Game.Crew;

/// <summary>Knows which ship each sailor serves on; a sailor stays with the first one until that is cleared.</summary>
public sealed class SailorBeenUsedManager : Singleton<SailorBeenUsedManager>
{
    private readonly Dictionary<int, int> ships = [];

    private SailorBeenUsedManager() { }

    public void OnInit() => ships.Clear();

    public void AddSailorBeenUsedShip(int sailorId, int shipId)
    {
        if (IsSailorBeenUsed(sailorId) == 0)
            ships[sailorId] = shipId;
    }

    public int GetSailorBeUsedOfShipId(int sailorId) => IsSailorBeenUsed(sailorId);

    /// <summary>0 for a free sailor.</summary>
    public int IsSailorBeenUsed(int sailorId) => ships.GetValueOrDefault(sailorId);

    public void ClearSailorBeenUsedData(int sailorId) => ships.Remove(sailorId);
}
