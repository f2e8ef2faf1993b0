using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Game.Island;

/// <summary>Reads the effects that belong to the islands of the world map.</summary>
public sealed class ConfigResIslandEffectService
{
    private static ConfigResIslandEffectService? s_configResIslandEffectService;

    public static ConfigResIslandEffectService Instance => s_configResIslandEffectService ??= new();

    public OrderedDictionary<int, ConfigItemResIslandEffect> GetResIslandEffectDic() =>
        ConfigManager.GetInstance().ResIslandEffect().GetConfig();

    /// <param name="id">The row's position in the table, not its Id.</param>
    public ConfigItemResIslandEffect? GetResIslandEffect(int id) =>
        ConfigManager.GetInstance().ResIslandEffect().GetItemByIndex(id);

    public List<ResIslandEffectData> GetEffects(ConfigItemResIslandEffect config) =>
        [
            .. config
                .Effects.Elements()
                .Select(effect => new ResIslandEffectData(
                    JsonUtil.GetString(effect, "effectName", ""),
                    ReadVector(effect, "pos"),
                    ReadVector(effect, "rot"),
                    ReadVector(effect, "scale"),
                    config.Name
                )),
        ];

    private static Vector3 ReadVector(JsonData effect, string key) =>
        new(
            JsonUtil.GetFloat(effect, key + "x", 0),
            JsonUtil.GetFloat(effect, key + "y", 0),
            JsonUtil.GetFloat(effect, key + "z", 0)
        );
}
