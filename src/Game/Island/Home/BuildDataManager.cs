using System.Collections;
using System.Diagnostics;
using Saltmere.Core.App;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Lua;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// What the server says about the player's islands, buildings and ornaments. Only replies and pushes change it; each
/// names only what has changed.
/// </summary>
public sealed partial class BuildDataManager
{
    private readonly ListAhead build_list_arr = new("build_list");
    private readonly List<BuildItemData> buildBuffList = [];

    public List<BuildItemData> ListBuildItem { get; } = [];

    public List<IslandItemData> ListIslandItem { get; } = [];

    /// <summary>The buildings that the last message named; the home port empties it once it shows them.</summary>
    public List<int> ListUpdatedBuildItem { get; } = [];

    /// <summary>Places for ships that the player has bought.</summary>
    public int BuyDockStorage { get; set; }

    /// <summary>Takes the server's data over, a list a frame.</summary>
    public void Init(JsonData? jsonObject) =>
        OrbekCore.Instance.AppStartRoutineEx("BuildDataManager", Co_Init(jsonObject));

    /// <summary>Keeps one building of a long list for the next <see cref="Init"/>, in which the parts take the list's place.</summary>
    public void AddBuildListArr(JsonData data) => build_list_arr.Add(data);

    public void CallCB_BuildDataAnalysisData()
    {
        DebugHelp.LogApp("CallCB_BuildDataAnalysisData start");
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnBuild);
        HotLua_FunctionList.Instance.CB_OnBuildChange.Tell();
        DebugHelp.LogApp("CallCB_BuildDataAnalysisData end");
    }

    /// <summary>The ornaments that stand on the map.</summary>
    public List<BuildItemData> GetBuffBuildList() => buildBuffList;

    public void InitBuildList(IEnumerable<JsonData> buildings)
    {
        ListUpdatedBuildItem.Clear();
        foreach (var building in buildings)
            ListUpdatedBuildItem.Add(Merge(building).BuildId);
    }

    private IEnumerator Co_Init(JsonData? json)
    {
        var begin = Stopwatch.GetTimestamp();
        BuyDockStorage = JsonUtil.GetInt32(json, "buy_dock_storage", BuyDockStorage);
        yield return InitIslandList(JsonUtil.GetValues(json, "island_list"));
        if (json?["ornament_build"] is { IsNull: false })
            yield return InitBuffBuildList(JsonUtil.GetValues(json, "ornament_build"));
        // A message without a list leaves the names of the last one.
        if (build_list_arr.Take(json) is { Count: > 0 } buildings)
            InitBuildList(buildings);
        DebugHelp.LogSlowRead(begin, "BuildDataManager");
        CallCB_BuildDataAnalysisData();
        yield return null;
    }

    private IEnumerator InitIslandList(IReadOnlyList<JsonData> islands)
    {
        foreach (var json in islands)
        {
            var island = GetIslandItemById(JsonUtil.GetInt32(json, "island_id", 0));
            if (island == null)
                ListIslandItem.Add(island = new IslandItemData());
            island.Init(json);
        }
        if (islands.Count > 0)
            EventEmitter.Instance.Emit(UIEventType.RefaeshIslandSelectPanel, null);
        yield return null;
    }

    private IEnumerator InitBuffBuildList(IReadOnlyList<JsonData> ornaments)
    {
        buildBuffList.Clear();
        foreach (var json in ornaments)
        {
            var ornament = Merge(json);
            ornament.IsBuffList = true;
            if (ornament.Position != -1)
                buildBuffList.Add(ornament);
        }
        yield return null;
    }

    private BuildItemData Merge(JsonData json)
    {
        var building = GetBuildItemById(JsonUtil.GetInt32(json, "build_id", 0));
        if (building == null)
            ListBuildItem.Add(building = new BuildItemData());
        building.Init(json);
        return building;
    }
}
