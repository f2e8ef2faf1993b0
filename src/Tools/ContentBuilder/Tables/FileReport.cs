namespace Saltmere.ContentBuilder.Tables;

/// <summary>Passes complaints about a file on with the place: "tables/Ship.csv:5,12".</summary>
public sealed class FileReport(string file, Action<string, string> report)
{
    public void Complain(string text) => report(file, text);

    public void Complain(CsvCell cell, string text) => report(PlaceOf(cell), text);

    public string PlaceOf(CsvCell cell) => $"{cell.File ?? file}:{cell.Line},{cell.Column}";
}
