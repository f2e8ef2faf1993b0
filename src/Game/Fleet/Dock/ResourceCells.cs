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

    /// <summary>Those of which there is any: each one's sign, name and amount.</summary>
    public static IEnumerable<(string Sprite, int Name, int Amount)> Of(JsonData? amounts) =>
        resources
            .Select(each => (each.Sprite, each.Name, JsonUtil.GetInt32(amounts, each.Key, 0)))
            .Where(each => each.Item3 > 0);

    /// <summary>Fills a list with copies of a cell; answers the same in words.</summary>
    public static string Make(SceneObject cell, SceneObject list, JsonData? amounts)
    {
        var words = "";
        foreach (var (sprite, name, amount) in Of(amounts))
        {
            Add(cell, list, sprite, amount.ToCurrencyFormat());
            words += $"{Localization.Instance.GetString(name)} {amount.ToCurrencyFormat()} ";
        }
        return words;
    }

    public static void Add(SceneObject cell, SceneObject list, string sprite, string amount)
    {
        var made = cell.Clone(list);
        made.SetActive(true);
        made.Find("Icon")!.Get<Image>().SetSprite(AssetFamilyName.ATLAS_BUYRES, sprite);
        made.Find("Value")!.Get<Label>()!.SetValue(amount);
    }
}
