using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Crew;

/// <summary>The player's captains.</summary>
public sealed class CaptainDataManager()
    : DataManager(ProtocolFeature.OnCaptain, scripts => scripts.CB_OnCaptainChange)
{
    /// <summary>The captain of another player's ship that is being looked at.</summary>
    public JsonData? Viewed { get; private set; }

    public void SetEnemyListCaptain(JsonData data) => Viewed = data;

    /// <summary>The sprite that marks a quality; "" for none.</summary>
    public string GetCaptainQualityName(int qualityLevel) =>
        qualityLevel is >= 1 and <= 5 ? $"Quality_0{5 - qualityLevel}" : "";

    protected override void Read(JsonData jo) => Merge(jo, ("captain_list", "captain_id"));
}
