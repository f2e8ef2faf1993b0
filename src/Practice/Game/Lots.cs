namespace Saltmere.Practice.Game;

/// <summary>Draws one of several things.</summary>
internal static class Lots
{
    /// <summary>Each comes as often as its share of all shares says.</summary>
    public static T Draw<T>(IReadOnlyCollection<T> from, Func<T, int> share)
    {
        var left = ServerDice.Shared.Next(from.Sum(share));
        return from.First(each => (left -= share(each)) < 0);
    }
}
