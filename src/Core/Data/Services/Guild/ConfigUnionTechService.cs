namespace Saltmere.Core.Data.Services;

/// <summary>Finds the technologies of a guild, whose levels count from 1.</summary>
public sealed class ConfigUnionTechService
{
    private static ConfigUnionTechService? s_ConfigUnionTechService;

    public static ConfigUnionTechService Instance
    {
        get => s_ConfigUnionTechService ??= new();
        set { }
    }

    private static ConfigTechnologyUnion Table => ConfigManager.GetInstance().TechnologyUnion();

    /// <summary>The technologies of each tree.</summary>
    public OrderedDictionary<int, List<int>> GetTechDic()
    {
        var trees = new OrderedDictionary<int, List<int>>();
        foreach (var (id, levels) in Table.GetConfig())
        {
            if (levels.GetValueOrDefault(0) is not { } first)
                continue;
            if (!trees.TryGetValue(first.Type, out var tree))
                trees.Add(first.Type, tree = []);
            tree.Add(id);
        }
        return trees;
    }

    /// <summary>The row of a level; null above the highest.</summary>
    public ConfigItemTechnologyUnion? GetConfig(int id, int lev) =>
        Table.GetListItem(id)?.GetValueOrDefault(lev - 1);
}
