using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;

namespace Saltmere.Game.Island;

/// <summary>Reads where the islands of the world map stand, and which models they show.</summary>
public sealed class ConfigResIslandDataService
{
    private static ConfigResIslandDataService? s_configResIslandDataService;

    public static ConfigResIslandDataService Instance
    {
        get => s_configResIslandDataService ??= new();
        set { }
    }

    public OrderedDictionary<int, ConfigItemRESIslandConfigData> GetResIslandDataConfig() =>
        ConfigManager.GetInstance().RESIslandConfigData().GetConfig();

    /// <summary>The model and its place in the island's object.</summary>
    public RESIslandConfigData GetRESIslandConfigData(ConfigItemRESIslandConfigData data) =>
        new()
        {
            ISlandBlueprintName = data.IslandblueprintName,
            LocalPosition = data.LocalPosition.ToVector3(),
            LocalScale = data.LocalScale.ToVector3(),
            LocalEulerAngles = data.LocalRotation.ToVector3(),
        };

    /// <summary>The place of the island's object itself.</summary>
    public ResIslandItemInfo GetIslandInfo(ConfigItemRESIslandConfigData config)
    {
        var place = new ResIslandItemInfo();
        place.InitResIslandItemInfo(
            config.IslandLocalPosition.ToVector3(),
            config.IslandLocalRotation.ToVector3(),
            config.IslandLocalScale.ToVector3()
        );
        return place;
    }
}
