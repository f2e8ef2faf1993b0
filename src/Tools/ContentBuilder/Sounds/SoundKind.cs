using System.Xml;
using System.Xml.Linq;
using Saltmere.ContentBuilder.Building;
using Saltmere.Engine;

namespace Saltmere.ContentBuilder.Sounds;

/// <summary>
/// Plays the recipes below "sounds" into waves. Those directly in the folder go to the bundle "audios", those in a
/// folder to one of their own. A bank says which events play them.
/// </summary>
public sealed class SoundKind : IAssetKind
{
    public IEnumerable<Addition> Find(Build build)
    {
        foreach (var file in build.Files("sounds", ".xml"))
        {
            var folder = build.Relative(Path.GetDirectoryName(file)!);
            var name = Path.GetFileNameWithoutExtension(file);
            yield return new Addition(
                folder == "sounds"
                    ? "audios"
                    : AssetAddress
                        .Of(typeof(Sound), folder["sounds/".Length..] + "/" + name)
                        .Bundle,
                [file],
                (bundle, making) => Add(bundle, making, file)
            );
        }
    }

    private static void Add(BundleWriter bundle, Making making, string file)
    {
        var where = making.Build.Relative(file);
        try
        {
            var text = File.ReadAllText(file);
            var root = XElement.Parse(text, LoadOptions.SetLineInfo);
            if (root.Name == "bank")
            {
                AddBank(bundle, making, file, text, root);
                return;
            }
            var recipes = root.Name == "sounds" ? [.. root.Elements()] : new[] { root };
            var waves = new Sound?[recipes.Length];
            Parallel.For(0, recipes.Length, i => waves[i] = Play(recipes[i]));
            foreach (var wave in waves)
                bundle.Add(wave!);
        }
        catch (XmlException failure)
        {
            making.Complain($"{where}:{failure.LineNumber}", failure.Message);
        }
        catch (AggregateException failures)
        {
            foreach (var failure in failures.InnerExceptions)
                making.Complain(
                    failure is RecipeException fault ? $"{where}:{fault.Line}" : where,
                    failure.Message
                );
        }
    }

    private static void AddBank(
        BundleWriter bundle,
        Making making,
        string file,
        string text,
        XElement root
    )
    {
        bundle.Add(
            typeof(SoundBank),
            Path.GetFileNameWithoutExtension(file),
            data => data.Write(text)
        );
        foreach (var played in root.Elements("event"))
        foreach (
            var sound in new RecipeReader(played)
                .Text("sounds", "")
                .Split(' ', StringSplitOptions.RemoveEmptyEntries)
        )
            making.Asks.Add(
                new Ask(
                    nameof(Sound),
                    sound,
                    $"{making.Build.Relative(file)}:{((IXmlLineInfo)played).LineNumber}"
                )
            );
    }

    private static Sound Play(XElement recipe)
    {
        var read = new RecipeReader(recipe);
        var wave = recipe.Name.LocalName switch
        {
            "sound" => Effect.Play(read),
            "tune" => Tune.Play(read),
            _ => throw read.Fault($"there is no {recipe.Name}"),
        };
        return wave.ToSound(read.Text("name", ""));
    }
}
