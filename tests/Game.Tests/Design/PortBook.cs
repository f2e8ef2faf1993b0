using Saltmere.Core.Data;

namespace Saltmere.Game.Tests.Design;

/// <summary>What a port has in store, and a book of what came and where it went.</summary>
internal sealed class PortBook(double[] stock, Func<int, double> room)
{
    private readonly double[] inMines = new double[4];
    private readonly double[] earned = new double[4];
    private readonly Dictionary<string, double[]> spent = [];
    private readonly int[] full = new int[4];
    private int looks;

    /// <summary>Gold, steel, oil and aluminium.</summary>
    public IReadOnlyList<double> Stock => stock;

    /// <summary>At which part of his looks each store was full.</summary>
    public IEnumerable<double> Full => full.Select(times => (double)times / Math.Max(1, looks));

    /// <summary>All there is of a resource, also in the mines, as a part of what the stores hold.</summary>
    public double Filled(int kind) => (stock[kind] + inMines[kind]) / room(kind);

    /// <summary>Amounts of the four resources, counted in diamonds' worth.</summary>
    public static double Weigh(IEnumerable<double> amounts) =>
        amounts.Zip([1, 2, 3, 4], Weigh).Sum();

    /// <summary>Full stores take rewards, too.</summary>
    public void Gain(int kind, double amount)
    {
        earned[kind] += amount;
        stock[kind] += amount;
    }

    /// <summary>What the stores can't take stays in the mines until they can, but no more than they hold.</summary>
    public void Mine(int kind, double amount, double most)
    {
        earned[kind] += amount;
        inMines[kind] += amount;
        Collect(kind);
        inMines[kind] = Math.Min(inMines[kind], most);
    }

    public void Pay(string use, params IReadOnlyList<int> cost)
    {
        if (!spent.TryGetValue(use, out var amounts))
            amounts = spent[use] = new double[4];
        for (var kind = 0; kind < cost.Count; kind++)
        {
            var paid = Math.Min(cost[kind], stock[kind]);
            stock[kind] -= paid;
            amounts[kind] += paid;
            Collect(kind);
        }
    }

    /// <summary>Notes which stores are full.</summary>
    public void Look()
    {
        looks++;
        for (var kind = 0; kind < full.Length; kind++)
            full[kind] += stock[kind] >= room(kind) * 0.99 ? 1 : 0;
    }

    /// <summary>The part of what came in that went into some uses, or into all.</summary>
    public double PartOf(params string[] uses) =>
        spent.Where(use => uses.Length == 0 || uses.Contains(use.Key)).Sum(use => Weigh(use.Value))
        / Math.Max(1, Weigh(earned));

    /// <summary>What each day brought, in thousands.</summary>
    public string TellIncome(double days) =>
        string.Join(' ', earned.Select(amount => $"{amount / days / 1000:F0}K"));

    /// <summary>Begins a new page.</summary>
    public void Turn()
    {
        Array.Clear(earned);
        Array.Clear(full);
        spent.Clear();
        looks = 0;
    }

    private void Collect(int kind)
    {
        var taken = Math.Clamp(room(kind) - stock[kind], 0, inMines[kind]);
        stock[kind] += taken;
        inMines[kind] -= taken;
    }

    private static double Weigh(double amount, int reward) =>
        amount / ConfigManager.GetInstance().ResourceConversion().GetItem(reward)!.Base;
}
