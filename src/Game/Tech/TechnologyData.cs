using System.Globalization;
using Saltmere.Core.Json;

namespace Saltmere.Game.Tech;

/// <summary>One technology, or the one under research.</summary>
public sealed class TechnologyItemData
{
    public int ID;
    public int Lv;

    /// <summary>Server seconds; 0 when nothing is under research.</summary>
    public int UpEndTime;

    /// <summary>Its tree; known of the one under research only.</summary>
    public int iTechnologyType;

    public int UnionHelpTimes;
    public int NeedTime;

    public void Init(int id, int lv) => (ID, Lv) = (id, lv);

    public void Init(JsonData? data)
    {
        ID = JsonUtil.GetInt32(data, "technology_id", 0);
        Lv = JsonUtil.GetInt32(data, "lv", 0);
        UpEndTime = JsonUtil.GetInt32(data, "up_end_time", 0);
        iTechnologyType = JsonUtil.GetInt32(data, "technology_type", 0);
        UnionHelpTimes = JsonUtil.GetInt32(data, "union_help_times", 0);
        NeedTime = JsonUtil.GetInt32(data, "need_time", 0);
    }

    public void Init(int id, int lv, int endTime, int technologyType, int helpTimes)
    {
        Init(id, lv);
        (UpEndTime, iTechnologyType, UnionHelpTimes) = (endTime, technologyType, helpTimes);
    }
}

/// <summary>What one level of a technology brings, for lists of its levels.</summary>
public sealed class TechnologyDetailData
{
    public int Lv;

    /// <summary>Ready to be shown.</summary>
    public string Value = "";

    /// <summary>1 for an amount, anything else for a percentage.</summary>
    public int ValueType;

    public void Init(int lv, string value, int valueType) =>
        (Lv, Value, ValueType) = (lv, value, valueType);
}

/// <summary>The levels of one tree. Each message names only those that have changed.</summary>
public sealed class TechnologyData
{
    public Dictionary<int, TechnologyItemData> TechnologyDictionary { get; } = [];

    /// <summary>The technologies in the order in which they came.</summary>
    public List<int> Keys { get; } = [];

    public IEnumerable<(int Id, int Level)> Levels =>
        Keys.Select(id => (id, TechnologyDictionary[id].Lv));

    /// <summary>False when nothing came.</summary>
    public bool Init(IEnumeratorJsonObj? entries)
    {
        var any = false;
        while (entries?.MoveNext() == true)
        {
            any = true;
            var id = Convert.ToInt32(entries.GetCurrentKey(), CultureInfo.InvariantCulture);
            if (!TechnologyDictionary.TryGetValue(id, out var technology))
            {
                TechnologyDictionary[id] = technology = new TechnologyItemData();
                Keys.Add(id);
            }
            technology.Init(id, JsonUtil.GetInt32(entries.GetCurrentValue(), "lv", 0));
        }
        return any;
    }

    public TechnologyItemData? GetTechnologyData(int id) =>
        TechnologyDictionary.GetValueOrDefault(id);

    public int GetTechnologyLv(int id) => GetTechnologyData(id)?.Lv ?? 0;

    /// <summary>Whether a technology has come so far; one that nobody has begun has not, whatever the level.</summary>
    public bool IsUpgrade(int id, int level) => GetTechnologyData(id)?.Lv >= level;
}
