using Saltmere.Core.App;

namespace Saltmere.Game.Ships;

/// <summary>Collects what raises the values of ships, buildings and arms outside of fights.</summary>
public sealed class BuffDataManager : Singleton<BuffDataManager>
{
    private BuffDataManager() { }

    /// <summary>Works everything out anew from the player's data.</summary>
    public void InitBuffData() { }
}
