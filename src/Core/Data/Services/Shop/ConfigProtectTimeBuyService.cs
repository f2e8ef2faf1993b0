/*
 * Reads the protection offers straight from their table, by id or by place. GetBuyNumber gives the
 * number of rows, so a caller can walk the places with GetByIndex without knowing the ids.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Finds the protection times that the shop sells.</summary>
public sealed class ConfigProtectTimeBuyService
{
    private static ConfigProtectTimeBuyService? s_ConfigProtectTimeBuyService;

    public static ConfigProtectTimeBuyService Instance
    {
        get => s_ConfigProtectTimeBuyService ??= new();
        set { }
    }

    private static ConfigProtectTimeBuy Table => ConfigManager.GetInstance().ProtectTimeBuy();

    public ConfigItemProtectTimeBuy? GetInfo(int id) => Table.GetItem(id);

    public ConfigItemProtectTimeBuy? GetByIndex(int index) => Table.GetItemByIndex(index);

    public int GetBuyNumber() => Table.GetConfig().Count;
}
