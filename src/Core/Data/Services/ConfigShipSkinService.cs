/*
 * Looks up a row of the ShipSkin table by its id and gives null when there is none.
 */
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
}
