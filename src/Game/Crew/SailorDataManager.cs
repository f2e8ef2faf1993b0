using Saltmere.Core.Data.Services;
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

    /// <summary>Has windows and scripts read the sailors anew.</summary>
    public void CallCB_SailorDataAnalysis() => base.Tell();

    protected override void Tell() => CallCB_SailorDataAnalysis();

    public int GetSailotLv(int sailorId) => GetSailorItemData(sailorId)?.SailorLv ?? 0;

    public int GetSailorType(int sailorId) => GetSailorItemData(sailorId)?.SailorType ?? 0;

    public bool IsSailor(int id) => ListSailorItem.Exists(sailor => sailor.SailorId == id);

    public void RemoveSailor(int sailorId) =>
        ListSailorItem.RemoveAll(sailor => sailor.SailorId == sailorId);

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
        list.AddRange(ListSailorItem.Where(sailor => !sailor.IsUsed).Select(EmployeeData.Of));
    }

    /// <param name="iSailorGroupType">Only those of this group; see <see cref="SailorGroupType"/>.</param>
    public void GetSailorData(List<EmployeeData> list, int iSailorGroupType)
    {
        GetSailorData(list);
        list.RemoveAll(data =>
            ConfigSailorService.Instance.GetSailorInfo(data.Type)?.SailorType != iSailorGroupType
        );
    }

    /// <summary>Brings what a list shows of a sailor up to date.</summary>
    public void UpdateEmployeeData(EmployeeData data)
    {
        if (GetSailorItemData(data.ID) is { } sailor)
            data.Read(sailor);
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
        var added = ListSailorItem.Take(
            JsonUtil.GetValues(jo, "sailor_list"),
            "sailor_id",
            sailor => sailor.SailorId,
            (sailor, sent) => sailor.Init(sent)
        );
        if (!isFirst)
            ListNewGetSailor.AddRange(added.Select(sailor => sailor.SailorId));
        isFirst = false;
    }
}
