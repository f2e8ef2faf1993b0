using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>One of the things that an order may bring.</summary>
internal readonly record struct FactoryDraw(ItemDetails Look, int Seconds, int Share)
{
    public static List<FactoryDraw> Read(IEnumerable<(int Kind, int Product, int Share)> group) =>
        [
            .. group
                .Where(drawn => drawn.Share > 0)
                .Select(drawn =>
                    (Found: FactoryProductControl.Find(drawn.Kind, drawn.Product), drawn.Share)
                )
                .Where(drawn => drawn.Found != null)
                .Select(drawn => new FactoryDraw(
                    drawn.Found!.Value.Look,
                    drawn.Found.Value.Seconds,
                    drawn.Share
                )),
        ];

    /// <summary>The chance of each quality in its colour, and that of the newest level.</summary>
    public static string TellOdds(List<FactoryDraw> draw)
    {
        var all = draw.Sum(each => each.Share);
        var parts = draw.GroupBy(each => each.Look.Quality)
            .OrderBy(quality => quality.Key)
            .Select(quality =>
                StringColor.GetStringColor(Part(quality), TextExtension.ColorOfQuality(quality.Key))
            )
            .ToList();
        if (draw.Count > 0)
        {
            var newest = draw.Max(each => each.Look.Level);
            parts.Add(
                Localization.Instance.GetStringFormat(
                    Language.FACTORY_ODDS_NEWEST,
                    Part(draw.Where(each => each.Look.Level == newest)),
                    newest
                )
            );
        }
        return string.Join("  ", parts);

        // What is hardly likely still isn't impossible.
        string Part(IEnumerable<FactoryDraw> some) =>
            Spelling.Percent(
                Math.Max(1, (int)Math.Round(100d * some.Sum(each => each.Share) / all))
            );
    }
}
