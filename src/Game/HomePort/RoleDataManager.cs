using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The player's character: level, resources, cards.</summary>
public sealed class RoleDataManager()
    : DataManager(ProtocolFeature.OnRole, scripts => scripts.CB_OnRoleChange)
{
    public List<RoleMonthCardItemData> ListMonthCard { get; } = [];

    /// <summary>Whether the reward for downloading all resources was given.</summary>
    public int DownloadFinish { get; private set; }

    public JsonData? BattlePass { get; private set; }

    public void UpadteDowload(int downloadFinish) => DownloadFinish = downloadFinish;

    public void InitMonthCardJson(JsonData? jo)
    {
        ListMonthCard.Clear();
        foreach (var card in JsonUtil.GetJsonList(jo, "month_card_list") ?? [])
            ListMonthCard.Add(new RoleMonthCardItemData(card));
    }

    public void InitBattlePassInfo(JsonData? jo) => BattlePass = jo ?? BattlePass;

    protected override void Read(JsonData jo)
    {
        Merge(jo);
        UICommonManager.Instance.SetNowLevel(JsonUtil.GetInt32(Data, "level", 0));
        if (jo.Has("month_card_list"))
            InitMonthCardJson(jo);
        DownloadFinish = JsonUtil.GetInt32(jo, "download_finish", DownloadFinish);
    }
}

/// <summary>A month card and when it runs out.</summary>
public sealed class RoleMonthCardItemData(JsonData card)
{
    public int CardId { get; } = JsonUtil.GetInt32(card, "card_id", 0);

    /// <summary>In server seconds.</summary>
    public int EndTime { get; } = JsonUtil.GetInt32(card, "end_time", 0);
}
