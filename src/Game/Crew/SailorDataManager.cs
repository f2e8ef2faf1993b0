using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Crew;

/// <summary>The player's sailors.</summary>
public sealed class SailorDataManager()
    : DataManager(ProtocolFeature.OnSailor, scripts => scripts.CB_OnSailorChange)
{
    /// <summary>Those of another player's ship that is being looked at.</summary>
    public IReadOnlyList<JsonData> Viewed { get; private set; } = [];

    /// <param name="jsonObject">The ship.</param>
    public void InitEnemy(JsonData jsonObject) =>
        Viewed = JsonUtil.GetValues(jsonObject, "sailor_list");

    /// <summary>The sprite that marks a quality; "" for none.</summary>
    public string GetSailorQualityName(int qualityLevel) =>
        qualityLevel is >= 1 and <= 4 ? $"Quality_0{9 - qualityLevel}" : "";

    protected override void Read(JsonData jo) => Merge(jo, ("sailor_list", "sailor_id"));
}
