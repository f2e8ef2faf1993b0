/*
 * Fills a strip with one item for each possible find of an expedition row, turning the chance of a
 * single look into that of the whole trip, and hides itself when nothing can be found.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>What a fleet may find on its way, each with the chance that it brings home at least one.</summary>
public sealed class ExpeditionFindsStrip : Component
{
    public SceneObject? List;

    public void Show(ConfigItemExpedition row)
    {
        var looks = ExpeditionFinds.CountLooks(row);
        // A find with a chance of 0.2 a look misses all of 3 looks with 0.8^3 = 0.512, which
        // leaves 0.488, shown as 49%.
        var finds = ExpeditionFinds
            .Weigh(ConfigManager.GetInstance(), row)
            .Select(each => (each.Find, Chance: 1 - Math.Pow(1 - each.Chance, looks)))
            .Where(each => each.Chance > 0)
            .ToList();
        Object.SetActive(finds.Count > 0);
        foreach (var (find, chance) in finds)
        {
            var item = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIRESISLAND,
                "ExpeditionFind"
            );
            item?.SetParent(List, keepWorld: false);
            item?.Get<UIDropItem>()?.Init(find.Type, find.Amount, find.ItemId, 1);
            // A chance of 0.004 would round to 0%, so 1% is the least shown.
            item?.Find("Chance")
                ?.Get<Label>()
                ?.Text = Spelling.Percent(Math.Max(1, (int)Math.Round(100 * chance)));
        }
    }
}
