using System.Globalization;
using Saltmere.Core.Json;

namespace Saltmere.Game.Social;

/// <summary>What the parts of the mail screen share.</summary>
public sealed class UIMailManage
{
    public static UIMailManage Instance { get; } = new();

    /// <summary>The opened report hears that fleets and losses have come.</summary>
    public Action? OnReportContentDataRefresh;

    /// <summary>Mails that scripts have handed over, to be shown in lists of their own.</summary>
    public List<MailItemData> ListMailData { get; } = [];

    public void InitMailReport(JsonData? jsonArray) => Fill<MailRecordItemData>(jsonArray);

    public void InitMailAward(JsonData? jsonArray) => Fill<MailRewardItemData>(jsonArray);

    public void InitMailSystem(JsonData? jsonArray) => Fill<MailSystemItemData>(jsonArray);

    public void InitMailPrivate(JsonData? jsonArray) => Fill<MailPrivateItemData>(jsonArray);

    /// <summary>When a mail was sent, by the player's own clock.</summary>
    public static string GetTimeStyle(int time) =>
        ConfigMailService
            .Instance.ConverIntDataTime(time)
            .ToString("yy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);

    private void Fill<T>(JsonData? jsonArray)
        where T : MailItemData, new()
    {
        if (jsonArray == null)
            return;
        ListMailData.Clear();
        foreach (var entry in jsonArray.Items)
        {
            ListMailData.Add(new T());
            ListMailData[^1].Init(entry);
        }
    }
}
