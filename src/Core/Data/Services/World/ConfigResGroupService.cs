namespace Saltmere.Core.Data.Services;

/// <summary>Finds the defence of a resource island at a level, and the icons of resources.</summary>
public sealed class ConfigResGroupService
{
    private static ConfigResGroupService? s_ConfigResGroupService;

    public static ConfigResGroupService Instance
    {
        get => s_ConfigResGroupService ??= new();
        set { }
    }

    public ConfigItemResGroup? GetResGroup(int id, int lv) =>
        ConfigManager.GetInstance().ResGroup().GetListItem(id).FirstWith(lv, row => row.ResLevel);

    /// <summary>The sprite, in the atlas atlas_buyres, of a kind of reward.</summary>
    public string GetResIconStr(int iRewardType) =>
        iRewardType switch
        {
            1 => "MainResourceIconGold",
            2 => "MainResourceIconSteel",
            3 => "MainResourceIconOil",
            4 => "MainResourceIconAluminum",
            5 => "MainResourceIconDiamond",
            7 => "Badge",
            14 => "Trophy",
            18 => "MilitaryTimeIcon",
            19 => "GovernmentTimeIcon",
            _ => "",
        };
}
