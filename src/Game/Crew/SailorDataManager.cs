using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Crew;

/// <summary>The player's sailors, and those of another player's ship that is looked at.</summary>
public sealed class SailorDataManager()
    : DataManager(ProtocolFeature.OnSailor, scripts => scripts.CB_OnSailorChange)
{
    private bool isFirst = true;

    public List<SailorItemData> ListSailorItem { get; } = [];

    public List<SailorItemData> ListEnemySailor { get; } = [];

    /// <summary>The ids of those who have come since the login.</summary>
    public List<int> ListNewGetSailor { get; } = [];

    /// <summary>These follow the dock: while it shows another player's ship, they answer for her sailors.</summary>
    public SailorItemData? GetSailorItemData(int sailorId) =>
        (DockSceneParams.Instance.isEnemy ? ListEnemySailor : ListSailorItem).Find(sailor =>
            sailor.SailorId == sailorId
        );

    public int GetSailotLv(int sailorId) => GetSailorItemData(sailorId)?.SailorLv ?? 0;

    public int GetSailorType(int sailorId) => GetSailorItemData(sailorId)?.SailorType ?? 0;

    public bool IsSailor(int id) => ListSailorItem.Exists(sailor => sailor.SailorId == id);

    public SailorItemData? GetSailorByIndex(int index) => ListSailorItem.ElementAtOrDefault(index);

    /// <summary>Those who serve on no ship.</summary>
    public List<int> ListSailorId() =>
        [
            .. ListSailorItem
                .Select(sailor => sailor.SailorId)
                .Where(id => SailorBeenUsedManager.Instance.IsSailorBeenUsed(id) == 0),
        ];

    /// <summary>Fills a list with those who serve on no ship.</summary>
    public void GetSailorData(List<EmployeeData> list)
    {
        list.Clear();
        list.AddRange(
            ListSailorItem
                .Where(sailor => !sailor.IsUsed)
                .Select(sailor => new EmployeeData
                {
                    ID = sailor.SailorId,
                    Lv = sailor.SailorLv,
                    Type = sailor.SailorType,
                    Quality = sailor.SailorQuality,
                    Name = sailor.SailorName,
                    FightCapacity = sailor.FightCapacity,
                })
        );
    }

    /// <param name="jsonObject">The ship.</param>
    public void InitEnemy(JsonData jsonObject)
    {
        ListEnemySailor.Clear();
        foreach (var sent in JsonUtil.GetValues(jsonObject, "sailor_list"))
        {
            var sailor = new SailorItemData();
            sailor.Init(sent);
            ListEnemySailor.Add(sailor);
        }
    }

    /// <summary>The sprite that marks a quality; "" for none.</summary>
    public string GetSailorQualityName(int qualityLevel) =>
        qualityLevel is >= 1 and <= 4 ? $"Quality_0{9 - qualityLevel}" : "";

    protected override void Read(JsonData jo)
    {
        Merge(jo, ("sailor_list", "sailor_id"));
        if (!jo.Has("sailor_list"))
            return;
        foreach (var sent in JsonUtil.GetValues(jo, "sailor_list"))
        {
            var id = JsonUtil.GetInt32(sent, "sailor_id", 0);
            var sailor = ListSailorItem.Find(each => each.SailorId == id);
            if (JsonUtil.GetBool(sent, "del", false))
            {
                ListSailorItem.Remove(sailor!);
                continue;
            }
            if (sailor == null)
            {
                ListSailorItem.Add(sailor = new SailorItemData());
                if (!isFirst)
                    ListNewGetSailor.Add(id);
            }
            sailor.Init(sent);
        }
        isFirst = false;
    }
}
