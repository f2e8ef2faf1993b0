/*
 * Plans a file of texts for each language and a list that maps each language to its file's name.
 * The languages are read from the first file while planning, because the outputs depend on them;
 * the texts are read when each job runs. The results land where DataFileStep looks for made files
 * as it plans, so these jobs must have run by then.
 */
using System.Text;
using Saltmere.ContentBuilder.Building;
using Saltmere.ContentBuilder.Texts;

namespace Saltmere.ContentBuilder.Data;

/// <summary>Turns the texts, a column for each language, into plain data files, a file for each language.</summary>
public sealed class TextStep : IStep
{
    private const string Folder = TableStep.Plain + "data_other/";

    public IEnumerable<Job> Plan(Build build)
    {
        var files = TextTable.Files(build);
        if (files.Count == 0)
            yield break;
        // Each job takes all text files as inputs, so a change in one of them rewrites every
        // language.
        foreach (var language in TextTable.ReadLanguages(files[0]))
            yield return new Job(
                $"{Folder}localization/{FileOf(language)}.txt",
                files,
                making =>
                    making.Write(Encoding.UTF8.GetBytes(TextTable.Read(build).Write(language)))
            )
            {
                Key = TextTable.Ids,
            };
        yield return new Job(
            $"{Folder}language/language.txt",
            files,
            making =>
                making.Write(
                    Encoding.UTF8.GetBytes(
                        string.Concat(
                            // Complains about all that is wrong, once for all languages.
                            TextTable
                                .Read(build, making.Complain)
                                .Languages.Select(name => $"{name}={FileOf(name)}\n")
                        )
                    )
                )
        );
    }

    /// <summary>
    /// Used for both the file names and the list, which must agree: "De" gives
    /// "localization/de.txt" and the line "De=de".
    /// </summary>
    private static string FileOf(string language) => language.ToLowerInvariant();
}
