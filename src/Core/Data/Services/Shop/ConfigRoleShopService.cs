using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Finds the shop's cards: types 1 to 4 are resources, 5 protection, 6 fleet cost.</summary>
public sealed class ConfigRoleShopService
{
    private static ConfigRoleShopService? s_configRoleShopService;

    public static ConfigRoleShopService Instance
    {
        get => s_configRoleShopService ??= new();
        set { }
    }

    private static ConfigRoleShop Table => ConfigManager.GetInstance().RoleShop();

    public ConfigItemRoleShop? GetInfo(int cardId) => Table.GetItem(cardId);

    public List<ConfigItemRoleShop> GetListInfo(int type) =>
        [.. Table.GetConfig().Values.Where(row => row.CardType == type)];

    /// <summary>How much of a resource a card gives.</summary>
    public int GetAddResNum(int cardId, string key) =>
        JsonUtil.GetInt32(GetInfo(cardId)?.ResAdd, key, 0);

    public int GetResCount() => Table.GetConfig().Values.Count(row => row.CardType < 5);
}
