namespace Saltmere.Game.UI;

/// <summary>The entries of a list that have cells at present.</summary>
public readonly record struct RowRange(int First, int Count);

/// <summary>What lists ask of a range.</summary>
public static class RangeExtensions
{
    public static int Last(this RowRange range) =>
        range.Count > 0
            ? range.First + range.Count - 1
            : throw new InvalidOperationException("Empty range has no to()");

    public static bool Contains(this RowRange range, int num) =>
        num >= range.First && num < range.First + range.Count;
}
