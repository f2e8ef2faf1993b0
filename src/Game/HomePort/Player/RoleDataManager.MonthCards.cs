using Saltmere.Core.Json;
using Saltmere.Core.Time;

namespace Saltmere.Game.HomePort;

/// <summary>The player's month cards.</summary>
public sealed partial class RoleDataManager
{
    public List<RoleMonthCardItemData> ListMonthCard { get; } = [];

    public void InitMonthCardJson(JsonData? body) =>
        InitMonthCard(JsonUtil.GetValues(body, "month_card_list"));

    public void InitMonthCard(IEnumerable<JsonData> cards)
    {
        ListMonthCard.Clear();
        foreach (var data in cards)
        {
            var card = new RoleMonthCardItemData();
            card.Init(data);
            ListMonthCard.Add(card);
        }
    }

    public RoleMonthCardItemData? GetMonthCardItemData(int cardId) =>
        ListMonthCard.Find(card => card.CardId == cardId);

    /// <summary>The first card in force.</summary>
    public RoleMonthCardItemData? GetInUseMonthCardItemData() =>
        ListMonthCard.Find(card => card.IsInUse);

    public bool IsInUseMonthCard(int cardId) => GetMonthCardItemData(cardId) is { IsInUse: true };
}

public sealed class RoleMonthCardItemData
{
    public int CardId { get; private set; }

    /// <summary>In server seconds.</summary>
    public int BuyTime { get; private set; }

    /// <summary>In server seconds.</summary>
    public int EndTime { get; private set; }

    /// <summary>When the daily reward was taken last; the first day of all when never.</summary>
    public DateTime last_receive_date { get; private set; }

    public bool IsInUse => EndTime > TimeSync.Instance.GetServerTime();

    public bool CanReceive => last_receive_date.Date < TimeSync.Instance.GetServerDay();

    public void Init(JsonData card)
    {
        CardId = JsonUtil.GetInt32(card, "card_id", CardId);
        BuyTime = JsonUtil.GetInt32(card, "buy_time", BuyTime);
        // Some have bought more of them than years fit in.
        EndTime = (int)Math.Min(JsonUtil.GetInt64(card, "end_time", EndTime), int.MaxValue);
        last_receive_date = Timestamp.ConvertToDateTime(
            JsonUtil.GetString(card, "receive_date", "")
        );
    }
}
