using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Island;

/// <summary>The buildings of the home island.</summary>
public sealed class BuildDataManager()
    : DataManager(ProtocolFeature.OnBuild, scripts => scripts.CB_OnBuildChange)
{
    private readonly ListAhead build_list_arr = new("build_list");

    /// <summary>Keeps one building of a long list for the next <see cref="DataManager.Init"/>.</summary>
    public void AddBuildListArr(JsonData building) => build_list_arr.Add(building);

    protected override void Read(JsonData jo)
    {
        build_list_arr.PutInto(jo);
        Merge(jo, ("island_list", "island_id"), ("build_list", "build_id"));
    }
}
