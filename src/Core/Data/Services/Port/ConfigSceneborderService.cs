using System.Numerics;
using Saltmere.Core.Json;

namespace Saltmere.Core.Data.Services;

/// <summary>Keeps the camera inside a scene's borders, which are wider or narrower while the island is edited.</summary>
public sealed class ConfigSceneborderService
{
    private static ConfigSceneborderService? s_ConfigSceneborderService;

    public static ConfigSceneborderService Instance
    {
        get => s_ConfigSceneborderService ??= new();
        set { }
    }

    private static ConfigSceneborder Table => ConfigManager.GetInstance().Sceneborder();

    public ConfigItemSceneborder? GetInfo(int sceneId) => Table.GetItem(sceneId);

    /// <summary>Whether a place is inside; a scene without borders has no outside.</summary>
    public bool CheckBorder(string sceneName, Vector3 pos) =>
        Find(sceneName) is not { } row || new Border(row.Corners).Contains(pos);

    public bool CheckBorderEditor(string sceneName, Vector3 pos) =>
        Find(sceneName) is not { } row || new Border(row.Corners_IslandEditor).Contains(pos);

    /// <summary>Whether a move leads away from the nearer border in both directions.</summary>
    public bool CheckDelata(string sceneName, Vector3 currentPos, Vector3 delta) =>
        Find(sceneName) is { } row && new Border(row.Corners).LeadsBack(currentPos, delta);

    public bool CheckDelataEditor(string sceneName, Vector3 currentPos, Vector3 delta) =>
        Find(sceneName) is { } row
        && new Border(row.Corners_IslandEditor).LeadsBack(currentPos, delta);

    /// <summary>The last row of the name counts.</summary>
    private static ConfigItemSceneborder? Find(string sceneName)
    {
        var rows = Table.GetConfig();
        for (var i = rows.Count - 1; i >= 0; i--)
            if (rows.GetAt(i).Value is var row && row.Name == sceneName)
                return row;
        return null;
    }

    /// <summary>The rectangle between four corners; of two that differ, the smaller one counts.</summary>
    private readonly struct Border(JsonData? corners)
    {
        private readonly float left = Smaller(corners, "left_up", "left_down", "x");
        private readonly float right = Smaller(corners, "right_up", "right_down", "x");
        private readonly float lower = Smaller(corners, "left_down", "right_down", "z");
        private readonly float upper = Smaller(corners, "left_up", "right_up", "z");

        public bool Contains(Vector3 pos) =>
            left <= pos.X && pos.X <= right && lower <= pos.Z && pos.Z <= upper;

        public bool LeadsBack(Vector3 pos, Vector3 delta) =>
            IsNearer(pos.X, right, left) == delta.X < 0
            && IsNearer(pos.Z, upper, lower) == delta.Z < 0;

        private static bool IsNearer(float at, float one, float other) =>
            Math.Abs(at - other) > Math.Abs(at - one);

        private static float Smaller(JsonData? corners, string one, string other, string axis) =>
            Math.Min(
                JsonUtil.GetFloat(JsonUtil.GetJsonObject(corners, one), axis, 0),
                JsonUtil.GetFloat(JsonUtil.GetJsonObject(corners, other), axis, 0)
            );
    }
}
