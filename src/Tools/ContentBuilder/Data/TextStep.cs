using System.Text;
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Texts;

namespace Saltmere.ContentBuilder.Data;

/// <summary>Turns the texts, a column for each language, into plain data files, a file for each language.</summary>
public sealed class TextStep : IStep
{
    private const string Source = "texts";
    private const string Folder = TableStep.Plain + "data_other/";

    public IEnumerable<Job> Plan(Build build)
    {
        var files = build.Files(Source, ".csv");
        if (files.Count == 0)
            yield break;
        foreach (var language in TextTable.ReadLanguages(files[0]))
            yield return new Job(
                $"{Folder}localization/{FileOf(language)}.txt",
                files,
                making => making.Write(Encoding.UTF8.GetBytes(Read(making, null).Write(language)))
            );
        // The list of languages is made last, and with it go all the checks.
        var windows = build.Files("ui", ".xml");
        yield return new Job(
            $"{Folder}language/language.txt",
            [.. files, .. windows],
            making =>
            {
                var texts = Read(making, making.Complain);
                foreach (var window in windows)
                    texts.CheckWindow(build.Relative(window), making.ReadText(window));
                making.Write(
                    Encoding.UTF8.GetBytes(
                        string.Concat(texts.Languages.Select(name => $"{name}={FileOf(name)}\n"))
                    )
                );
            }
        );

        TextTable Read(Making making, Action<string, string>? report)
        {
            var texts = new TextTable(report ?? ((_, _) => { }));
            foreach (var file in files)
                texts.Add(build.Relative(file), making.ReadText(file));
            return texts;
        }
    }

    private static string FileOf(string language) => language.ToLowerInvariant();
}
