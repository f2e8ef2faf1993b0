namespace Saltmere.Core.Fights;

/// <summary>The ten strongholds of the guilds' war in their rows, from one capital to the other.</summary>
public static class WarMap
{
    /// <summary>The own capital; the enemy's is the last one.</summary>
    public const int Capital = 1;
    public const int EnemyCapital = 10;

    /// <summary>What each corps, the caller's fleet included, has room for.</summary>
    public const int FleetsInCorps = 5;

    private static readonly int[][] rows =
    [
        [1],
        [2, 3],
        [4, 5, 6, 7],
        [8, 9],
        [10],
    ];

    /// <summary>Ways lead along a row and to the next one.</summary>
    private static readonly (int One, int Other)[] ways =
    [
        (1, 2),
        (1, 3),
        (2, 3),
        (2, 4),
        (2, 5),
        (3, 6),
        (3, 7),
        (4, 5),
        (5, 6),
        (6, 7),
        (4, 8),
        (5, 8),
        (6, 9),
        (7, 9),
        (8, 9),
        (8, 10),
        (9, 10),
    ];

    public static IEnumerable<int> All => rows.SelectMany(row => row);

    public static IReadOnlyList<(int One, int Other)> Ways => ways;

    /// <summary>From 0, the own capital's.</summary>
    public static int RowOf(int stronghold) =>
        Array.FindIndex(rows, row => row.Contains(stronghold));

    /// <summary>Its place in its row, from 0, and how many lie there.</summary>
    public static (int Place, int Count) PlaceOf(int stronghold)
    {
        var row = rows[RowOf(stronghold)];
        return (Array.IndexOf(row, stronghold), row.Length);
    }

    public static bool AreBeside(int one, int other) =>
        ways.Contains((one, other)) || ways.Contains((other, one));

    /// <summary>Rows to sail through; at least one.</summary>
    public static int Distance(int from, int to) => Math.Max(1, Math.Abs(RowOf(from) - RowOf(to)));
}
