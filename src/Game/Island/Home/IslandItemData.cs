using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Game.Island;

/// <summary>What the server says about an island, and what lists show of it.</summary>
public sealed class IslandItemData
{
    public int IslandId;
    public int Type;

    /// <summary>The map's cell in its lower left corner.</summary>
    public int Position;

    /// <summary>Quarter turns of all that is on it; the square itself never turns.</summary>
    public int Rotation;

    public string IslandName = "";
    public string CellInfo = "";
    public int UnlockLevel;
    public string IslandImageName = "";

    public void Init(JsonData jsonObject)
    {
        IslandId = JsonUtil.GetInt32(jsonObject, "island_id", 0);
        Type = JsonUtil.GetInt32(jsonObject, "type", 0);
        Position = JsonUtil.GetInt32(jsonObject, "position", 0);
        Rotation = JsonUtil.GetInt32(jsonObject, "rotation", 0);
    }

    /// <summary>Another player's island, of which there is one.</summary>
    public void Init(int id, int type, int poisition) =>
        (IslandId, Type, Position) = (1, type, poisition);

    public void InitData(int IslandID, IReadOnlyDictionary<int, ConfigItemIsland> rows)
    {
        var row = rows[IslandID];
        IslandName = row.IslandName;
        CellInfo = row.Number.ToString(CultureInfo.InvariantCulture);
        UnlockLevel = row.UnlockLevel;
        IslandImageName = row.IslandIcon;
    }
}
