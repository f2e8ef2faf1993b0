namespace Saltmere.ContentBuilder.Models;

/// <summary>The elements that describe solids. Beside their own attributes all have those of <see cref="SolidPlace"/>.</summary>
public static class Solids
{
    private static readonly Dictionary<string, Func<SolidReader, Shape>> Known = new()
    {
        ["group"] = _ => new Shape(),
        ["box"] = BasicSolids.Box,
        ["cylinder"] = BasicSolids.Cylinder,
        ["sphere"] = BasicSolids.Sphere,
        ["beam"] = BasicSolids.Beam,
        ["prism"] = BasicSolids.Prism,
        ["roof"] = HouseSolids.Roof,
        ["windows"] = HouseSolids.Windows,
        ["hull"] = HullSolid.Make,
        ["body"] = BodySolid.Make,
        ["rock"] = LandSolids.Rock,
        ["island"] = IslandSolid.Make,
        ["woods"] = IslandSolid.Woods,
        ["surf"] = IslandSolid.Surf,
    };

    public static IReadOnlyCollection<string> Names => Known.Keys;

    public static Func<SolidReader, Shape>? Find(string tag) => Known.GetValueOrDefault(tag);
}
