using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Ships;
using TesselNet;

namespace Saltmere.Game.Crew;

/// <summary>The player's captains, the best first, and the one of another player's ship that is looked at.</summary>
public sealed class CaptainDataManager()
    : DataManager(ProtocolFeature.OnCaptain, scripts => scripts.CB_OnCaptainChange)
{
    private static readonly string[] Shields = ["green", "blue", "purple", "yellow", "red"];

    private bool isFirst = true;
    private int boarding_captainType;

    public List<CaptainItemData> ListCaptainItem { get; } = [];

    /// <summary>The same list: it is always in order.</summary>
    public List<CaptainItemData> ListOrderCaptainItem => ListCaptainItem;

    public List<CaptainItemData> ListEnemyCaptain { get; } = [];

    /// <summary>The types of those who have come since the login.</summary>
    public List<int> ListNewGetCaptain { get; } = [];

    /// <summary>The types in the last draw that the player had before.</summary>
    public List<int> ListOldCaptain { get; } = [];

    /// <summary>When the next free draws are due, in server seconds.</summary>
    public int silver_refresh_time { get; private set; }

    public int golden_refresh_time { get; private set; }

    private List<CaptainItemData> Shown =>
        DockSceneParams.Instance.isEnemy ? ListEnemyCaptain : ListCaptainItem;

    /// <summary>These follow the dock: while it shows another player's ship, they answer for her captain.</summary>
    public CaptainItemData? GetCaptainItemData(int captainId) =>
        Shown.Find(captain => captain.CaptainId == captainId);

    public int GetCaptainType(int captainId) => GetCaptainItemData(captainId)?.CaptainType ?? 0;

    public int GetCaptainLv(int captainId) => GetCaptainItemData(captainId)?.CaptainLv ?? 0;

    /// <summary>How many skills of a captain the player has locked.</summary>
    public int GetLikedBuffNum(int captainId) =>
        GetCaptainItemData(captainId)?.ListLikedBuff.Count ?? 0;

    /// <param name="buffTypeId">The id of a skill.</param>
    public bool IsBuffLock(int captainId, int buffTypeId) =>
        GetCaptainItemData(captainId)?.ListLikedBuff.Contains(buffTypeId) == true;

    /// <summary>Has windows and scripts read the captains anew.</summary>
    public void CallCB_CaptainDataAnalysis() => base.Tell();

    protected override void Tell() => CallCB_CaptainDataAnalysis();

    public bool GetCaptainByType(int captainType) =>
        Shown.Exists(captain => captain.CaptainType == captainType);

    public bool IsCaptain(int id) => ListCaptainItem.Exists(captain => captain.CaptainId == id);

    public int GetSilverRefreshTime() => silver_refresh_time;

    public int GetGoldenRefreshTime() => golden_refresh_time;

    public void RemoveCaptain(int captainId) =>
        ListCaptainItem.RemoveAll(captain => captain.CaptainId == captainId);

    /// <summary>Puts a record in the place of a captain's, or adds him.</summary>
    public void RefreshCaptain(int captainId, CaptainItemData data)
    {
        RemoveCaptain(captainId);
        ListCaptainItem.Add(data);
        ListCaptainItem.Sort(CaptainSort);
    }

    public CaptainItemData? GetCaptainByIndex(int index) =>
        ListCaptainItem.ElementAtOrDefault(index);

    public void SetRefreshTime(RequestData reply)
    {
        silver_refresh_time = JsonUtil.GetInt32(reply.JsonObject, "silver_refresh_time", 0);
        golden_refresh_time = JsonUtil.GetInt32(reply.JsonObject, "golden_refresh_time", 0);
    }

    public void ClearOldCaptainList() => ListOldCaptain.Clear();

    /// <summary>Notes a drawn type if the player has it.</summary>
    public void AddOldCaptainList(int captainTypeID)
    {
        if (GetCaptainByType(captainTypeID))
            ListOldCaptain.Add(captainTypeID);
    }

    /// <summary>Those who command no ship.</summary>
    public List<int> ListCaptainId() =>
        [.. ListCaptainItem.Where(captain => !captain.IsUsed).Select(captain => captain.CaptainId)];

    /// <summary>Fills a list with those who command no ship.</summary>
    public void GetCaptainData(List<EmployeeData> list)
    {
        list.Clear();
        list.AddRange(ListCaptainItem.Where(captain => !captain.IsUsed).Select(EmployeeData.Of));
    }

    /// <summary>Brings what a list shows of a captain up to date.</summary>
    public void UpdateEmployeeData(EmployeeData data)
    {
        if (GetCaptainItemData(data.ID) is { } captain)
            data.Read(captain);
    }

    /// <summary>Shows the captain of another player's ship.</summary>
    public void SetEnemyListCaptain(JsonData data)
    {
        var captain = new CaptainItemData();
        captain.Init(data);
        ListEnemyCaptain.Clear();
        ListEnemyCaptain.Add(captain);
    }

    /// <summary>The type of captain that outfitting with one key shall take aboard.</summary>
    public void SetBoardingCaptionType(int captionType) => boarding_captainType = captionType;

    public int GetBoardingCaptainID() => boarding_captainType;

    public static int CaptainSort(CaptainItemData a, CaptainItemData b) =>
        (b.CaptainQuality, b.StarNum, b.CaptainLv, b.CaptainCurrentExp).CompareTo(
            (a.CaptainQuality, a.StarNum, a.CaptainLv, a.CaptainCurrentExp)
        );

    /// <summary>Orders the types that the player has not got.</summary>
    public static int UnGetCaptainSort(ConfigItemCaptain a, ConfigItemCaptain b) =>
        b.Quality.CompareTo(a.Quality);

    /// <summary>The sprite that marks a quality; "" for none.</summary>
    public string GetCaptainQualityName(int qualityLevel) =>
        qualityLevel is >= 1 and <= 5 ? $"Quality_0{5 - qualityLevel}" : "";

    /// <summary>The shield behind a level, in the colour of a quality; "" for none.</summary>
    public string GetCaptainShieldName(int qualityLevel) =>
        qualityLevel is >= 1 and <= 5 ? $"Shield_{Shields[qualityLevel - 1]}" : "";

    protected override void Read(JsonData jo)
    {
        Merge(jo, ("captain_list", "captain_id"));
        if (!jo.Has("captain_list"))
            return;
        var added = ListCaptainItem.Take(
            JsonUtil.GetValues(jo, "captain_list"),
            "captain_id",
            captain => captain.CaptainId,
            (captain, sent) => captain.Init(sent)
        );
        if (!isFirst)
            ListNewGetCaptain.AddRange(added.Select(captain => captain.CaptainType));
        ListCaptainItem.Sort(CaptainSort);
        isFirst = false;
    }
}
