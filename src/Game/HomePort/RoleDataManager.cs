using Saltmere.Core.Json;

namespace Saltmere.Game.HomePort;

/// <summary>The player's character: level, resources, cards.</summary>
public sealed class RoleDataManager() : DataManager("OnRole")
{
    public List<RoleMonthCardItemData> ListMonthCard { get; } = [];

    protected override void Read(JsonData jo)
    {
        base.Read(jo);
        ListMonthCard.Clear();
        foreach (var card in JsonUtil.GetJsonList(jo, "month_card_list") ?? [])
            ListMonthCard.Add(new RoleMonthCardItemData(card));
    }
}

/// <summary>A month card and when it runs out.</summary>
public sealed class RoleMonthCardItemData(JsonData card)
{
    public int CardId { get; } = JsonUtil.GetInt32(card, "card_id", 0);

    /// <summary>In server seconds.</summary>
    public int EndTime { get; } = JsonUtil.GetInt32(card, "end_time", 0);
}
