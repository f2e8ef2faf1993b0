using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Game.Tech;

/// <summary>What one tree of technologies adds in fights. Of several technologies for one value the last counts.</summary>
public class TechnologyAdditionBase
{
    public List<int> AdditionTypeList = [];
    public Dictionary<int, AdditionData> AdditionDictionary = [];

    public TechnologyAdditionBase() => InitTypeList();

    /// <summary>One of <see cref="TechnologyType"/>.</summary>
    protected virtual int Tree => 0;

    /// <summary>Fills in what the tree may add.</summary>
    public virtual void InitTypeList() { }

    public bool IsNeedAddition(int technologyAdditionType) =>
        AdditionTypeList.Contains(technologyAdditionType);

    public float GetAdditionValueByType(int technologyAdditionType, float value) =>
        AdditionDictionary.TryGetValue(technologyAdditionType, out var addition)
            ? addition.GetValue(value)
            : value;

    /// <param name="tree">The levels by technology.</param>
    public void Init(IEnumeratorJsonObj? tree)
    {
        while (tree?.MoveNext() == true)
        {
            var id = Convert.ToInt32(tree.GetCurrentKey(), CultureInfo.InvariantCulture);
            var level = JsonUtil.GetInt32(tree.GetCurrentValue(), "lv", 0);
            if (
                TechnologyTrees.Find(ConfigManager.GetInstance(), Tree, id, level)
                    is not { AdditionType: var type } effect
                || !IsNeedAddition(type)
            )
                continue;
            if (!AdditionDictionary.TryGetValue(type, out var addition))
                AdditionDictionary[type] = addition = new AdditionData();
            addition.Init(effect.Value);
        }
    }
}
