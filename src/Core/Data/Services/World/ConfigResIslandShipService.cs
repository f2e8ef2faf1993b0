/*
 * Looks up the ships under one id in the manager's table and returns them as a keyed list, which
 * the caller must check for null.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Finds the ships that defend a resource island.</summary>
public sealed class ConfigResIslandShipService
{
    private static ConfigResIslandShipService? s_configResIslandShipService;

    public static ConfigResIslandShipService Instance
    {
        get => s_configResIslandShipService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemResIslandShip>? GetResShip(int id) =>
        ConfigManager.GetInstance().ResIslandShip().GetListItem(id);
}
