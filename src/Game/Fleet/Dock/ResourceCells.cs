using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>What something costs or brings, a cell for each resource.</summary>
internal static class ResourceCells
{
    private static readonly (string Key, string Sprite, int Name)[] resources =
    [
        ("gold", "MainResourceIconGold", Language.GOLD),
        ("oil", "MainResourceIconOil", Language.OIL),
        ("steel", "MainResourceIconSteel", Language.STEEL),
        ("aluminum", "MainResourceIconAluminum", Language.ALUMINUN),
        ("material", "MainUnionCoin", Language.MODIFYSHIP_MATERIAL),
    ];

    /// <summary>Fills a list with copies of a cell; answers the same in words.</summary>
    public static string Make(
        SceneObject cell,
        SceneObject list,
        JsonData? amounts,
        bool isGrouped = false
    )
    {
        var words = "";
        foreach (var (key, sprite, name) in resources)
        {
            var amount = JsonUtil.GetInt32(amounts, key, 0);
            if (amount <= 0)
                continue;
            var made = cell.Clone(list);
            made.SetActive(true);
            made.Find("Icon")!.Get<Image>().SetSprite(AssetFamilyName.ATLAS_BUYRES, sprite);
            made.Find("Value")!
                .Get<Label>()!
                .SetValue(isGrouped ? amount.ToCurrencyFormat() : $"{amount}");
            words += $"{Localization.Instance.GetString(name)} {amount} ";
        }
        return words;
    }
}
