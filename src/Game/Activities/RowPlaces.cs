namespace Saltmere.Game.Activities;

/// <summary>
/// Has the rows of a list keep their places while its page is open. Otherwise another row's button would come to lie under the
/// finger that has just collected a reward.
/// </summary>
internal sealed class RowPlaces
{
    private readonly List<int> ids = [];

    /// <summary>The page opens: its rows come as they are sorted.</summary>
    public void Forget() => ids.Clear();

    /// <summary>Brings sorted rows to their places; new ones follow behind.</summary>
    public void Keep<T>(List<T> rows, Func<T, int> idOf)
    {
        T[] kept =
        [
            .. rows.OrderBy(row => ids.IndexOf(idOf(row)) is >= 0 and var at ? at : int.MaxValue),
        ];
        rows.Clear();
        rows.AddRange(kept);
        ids.Clear();
        ids.AddRange(kept.Select(idOf));
    }
}
