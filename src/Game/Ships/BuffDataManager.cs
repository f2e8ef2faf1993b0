using Saltmere.Core.App;

namespace Saltmere.Game.Ships;

/// <summary>Collects what raises the values of ships, buildings and arms outside of fights.</summary>
public sealed class BuffDataManager : Singleton<BuffDataManager>
{
    private BuffDataManager() { }

    /// <summary>Begins anew with the player's data; so far nothing asks for what they add up to.</summary>
    public void InitBuffData() { }
}
