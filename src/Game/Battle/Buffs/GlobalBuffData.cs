namespace Saltmere.Game.Battle.Buffs;

/// <summary>A captain's buff for other ships than his own; it waits until all of them are there.</summary>
public sealed record GlobalBuffData(bool IsEnemy, int Add_Value, int Add_Type)
{
    /// <summary>By the condition for which they hold, of the player's side and of the enemy's.</summary>
    public static Dictionary<int, List<GlobalBuffData>> Mine { get; } = [];

    public static Dictionary<int, List<GlobalBuffData>> Enemies { get; } = [];

    public static void Add(int condition, GlobalBuffData buff)
    {
        var side = buff.IsEnemy ? Enemies : Mine;
        if (!side.TryGetValue(condition, out var list))
            side[condition] = list = [];
        list.Add(buff);
    }
}
