using Saltmere.Core.Data;

namespace Saltmere.ContentBuilder.Tables;

/// <summary>Finds what players pay for and what would do nothing.</summary>
internal static class ValueCheck
{
    public static void Check(IReadOnlyDictionary<string, SourceTable> tables) =>
        CheckMines(tables["BuildLevel"]);

    /// <summary>A mine goes off when a ship comes within its radar.</summary>
    private static void CheckMines(SourceTable levels)
    {
        foreach (var row in levels.Rows)
            if (
                levels.GetNumber(row, "Id") == BUILD_TYPE.WATER_MINE
                && levels.GetNumber(row, "Level") > 0
                && levels.GetNumber(row, "Radar") <= 0
            )
                levels.Report.Complain(
                    row[levels.Column("Radar")],
                    "a mine without a radius never goes off"
                );
    }
}
