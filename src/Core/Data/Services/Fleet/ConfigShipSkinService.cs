using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Finds the skins of ships.</summary>
public sealed class ConfigShipSkinService
{
    private static ConfigShipSkinService? s_ConfigShipSkinService;

    public static ConfigShipSkinService Instance
    {
        get => s_ConfigShipSkinService ??= new();
        set { }
    }

    public ConfigItemShipSkin? GetShipSkin(int id) =>
        ConfigManager.GetInstance().ShipSkin().GetItem(id);

    /// <summary>The names of the classes that can wear it: each of them has a paint of its own, some of the same name.</summary>
    public static string TellShips(ConfigItemShipSkin paint) =>
        string.Join(
            ", ",
            ConfigManager
                .GetInstance()
                .Ship()
                .GetItems()
                .Where(ship => ship.ShipSkin.Elements().Any(id => id.ToInt32() == paint.Id))
                .Select(ship => ship.ShipName)
                .Distinct()
        );
}
