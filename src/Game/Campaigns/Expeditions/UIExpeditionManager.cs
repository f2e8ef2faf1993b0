using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Core.Time;
using Saltmere.Engine;

namespace Saltmere.Game.Campaigns;

/// <summary>
/// What the windows about expeditions ask: which base the player is at, what it does and earns, and which fleet suits it. A
/// base is named by the Id of its row everywhere here.
/// </summary>
public sealed class UIExpeditionManager : Singleton<UIExpeditionManager>
{
    private static readonly Color[] colors =
    [
        new(21 / 255f, 156 / 255f, 91 / 255f),
        new(23 / 255f, 120 / 255f, 185 / 255f),
        new(111 / 255f, 86 / 255f, 212 / 255f),
        new(171 / 255f, 110 / 255f, 44 / 255f),
    ];

    private readonly ExpeditionConditionMgr expeditionConditionMgr = new();
    private int iNowClickExpeditionIslandId;
    private bool bNowOpenSceneing;

    private UIExpeditionManager() { }

    private static ExpeditionDataManager Bases => DataPool.Instance.expeditionDataMgr;

    public static UIExpeditionManager GetInstance() => Instance;

    /// <summary>Whether no island's tap is being answered.</summary>
    public bool IsOpenSceneOk() => !bNowOpenSceneing;

    /// <summary>The base that the player is at.</summary>
    public int GetNowOperationExpeditionBaseId() => iNowClickExpeditionIslandId;

    /// <summary>The ships that the player has chosen there; they wait while he fits one of them out.</summary>
    public List<int> Chosen { get; set; } = [];

    /// <summary>Whether the player has a base at all.</summary>
    public static bool IsExpeditionoOpen() => Bases.GetOpenedExpeditionBaseNum() > 0;

    /// <summary>Whether a fleet is back whose spoils nobody has received.</summary>
    public static bool IsAnyFleetBack() =>
        ConfigManager
            .GetInstance()
            .Expedition()
            .GetConfig()
            .Keys.Any(id => GetExpeditionStateByBaseId(id) == ExpeditionState.IN_COMPLETE);

    public void SetNowOpenExpeditionScene(bool bNowOpenSceneing) =>
        this.bNowOpenSceneing = bNowOpenSceneing;

    public void SetNowOperationExpeditionBaseId(int iExpeditionBaseId) =>
        (iNowClickExpeditionIslandId, Chosen) = (iExpeditionBaseId, []);

    /// <summary>Whether the stage is cleared that opens a base.</summary>
    public static bool IsExpeditionOpenByBaseId(int iExpeditionBaseId) =>
        Row(iExpeditionBaseId) is { } row
        && DataPool.Instance.carbonDataMgr.IsComplete(row.CarbonId);

    /// <summary>An <see cref="ExpeditionState"/>.</summary>
    public static int GetExpeditionStateByBaseId(int iExpeditionBaseId) =>
        IsExpeditionOpenByBaseId(iExpeditionBaseId)
            ? Bases.GetExpeditionStateByBaseId(iExpeditionBaseId)
            : ExpeditionState.NOT_OPEN;

    /// <summary>Whether there is something to do at a base.</summary>
    public static bool IsExpeditionUICanBeOpenByBaseId(int iExpeditionBaseId) =>
        GetExpeditionStateByBaseId(iExpeditionBaseId)
            is not (ExpeditionState.NOT_OPEN or ExpeditionState.IN_PREPARE);

    /// <summary>The fleet that the game recommends.</summary>
    public List<int> AutoConfigExpeditionShipByBaseId(int iExpeditionBaseId) =>
        ConfigUserShip(iExpeditionBaseId);

    /// <summary>Of the player's armed ships that aren't away or with the guild, those that suit a base best.</summary>
    public List<int> ConfigUserShip(int iExpeditionBaseId)
    {
        List<int> free =
        [
            .. DataPool
                .Instance.shipDataMgr.ListShipItem.Where(ship =>
                    !ship.IsNotWeapon() && ship.Elsewhere == 0
                )
                .Select(ship => ship.ShipId),
        ];
        return free.Count < ExpeditionConditionMgr.iCanGoExpeditionNum
            ? free
            :
            [
                .. expeditionConditionMgr
                    .CalculateRecommendedConfig(free, iExpeditionBaseId)
                    .Take(ExpeditionConditionMgr.iCanGoExpeditionNum),
            ];
    }

    /// <summary>The base of an island, by the island's name on the map; 0 for none.</summary>
    public static int GetExpeditionBaseIdBeyModelName(string strModelName) =>
        ConfigManager
            .GetInstance()
            .Expedition()
            .GetConfig()
            .Values.FirstOrDefault(row => row.Model == strModelName)
            ?.Id
        ?? 0;

    public static Color GetColorByQuality(int iQuality) =>
        colors.ElementAtOrDefault(iQuality - 1) is { A: > 0 } color ? color : colors[0];

    /// <param name="iTableConditionId">One without a row adds nothing.</param>
    public void AddExpeditionCondition(int iExpeditionBaseId, int iTableConditionId)
    {
        var rows = ConfigManager.GetInstance().expeditionConditio();
        if (rows.GetItem(iTableConditionId) is { } row)
            expeditionConditionMgr.AddExpeditionCondition(
                iExpeditionBaseId,
                row.Num,
                row.Level,
                row.Quality,
                row.Kind,
                row.ShipId
            );
    }

    public void ClearExpeditionConditionByBaseId(int iExpeditionBaseId) =>
        expeditionConditionMgr.ClearExpeditionCondition(iExpeditionBaseId);

    public List<ExpeditionConditionItem> GetExpeditionBaseConditionList(int iExpeditionBaseId) =>
        expeditionConditionMgr.GetExpeditionBaseConditionList(iExpeditionBaseId);

    public int GetConditionOkNum(List<int> listShipIds, int iExpeditionBaseId) =>
        expeditionConditionMgr.GetConditionOkNum(listShipIds, iExpeditionBaseId);

    public static int GetGoldHourIncomeByBaseId(int iExpeditionBaseId) =>
        Hourly(iExpeditionBaseId, "gold");

    public static int GeteOilHourIncomeByBaseId(int iExpeditionBaseId) =>
        Hourly(iExpeditionBaseId, "oil");

    public static int GetSteelHourIncomeByBaseId(int iExpeditionBaseId) =>
        Hourly(iExpeditionBaseId, "steel");

    public static int GetAluminumHourIncomeByBaseId(int iExpeditionBaseId) =>
        Hourly(iExpeditionBaseId, "aluminum");

    /// <summary>What a fleet that is away, or just back, has gathered at a rate, without its bonus.</summary>
    public static int GetNowIncomeNumByNumPreSecond(int iExpeditionBaseId, float fNum)
    {
        if (
            Row(iExpeditionBaseId) is not { } row
            || Bases.GetExpeditionStateByBaseId(iExpeditionBaseId)
                is not (ExpeditionState.IN_EXPEDITION or ExpeditionState.IN_COMPLETE)
        )
            return 0;
        var start = Bases.GetExpeditionFinishTime(iExpeditionBaseId) - row.Time;
        return start <= 0
            ? 0
            : ExpeditionIncome.Gather(row, fNum, TimeSync.Instance.GetServerTime() - start);
    }

    public static int GetNowGoldIncomeByBaseId(int iExpeditionBaseId) =>
        Now(iExpeditionBaseId, "gold");

    public static int GetNowOilIncomeByBaseId(int iExpeditionBaseId) =>
        Now(iExpeditionBaseId, "oil");

    public static int GetNowSteelIncomeByBaseId(int iExpeditionBaseId) =>
        Now(iExpeditionBaseId, "steel");

    public static int GetNowAluminumIncomeByBaseId(int iExpeditionBaseId) =>
        Now(iExpeditionBaseId, "aluminum");

    /// <summary>The next player is at no base, and his map answers.</summary>
    public override void OnPlayerLogout() =>
        (iNowClickExpeditionIslandId, bNowOpenSceneing, Chosen) = (0, false, []);

    private static ConfigItemExpedition? Row(int type) =>
        ConfigManager.GetInstance().Expedition().GetItem(type);

    private static int Hourly(int type, string resource) =>
        Row(type) is { } row ? (int)(ExpeditionIncome.RateOf(row, resource) * 60 * 60) : 0;

    private static int Now(int type, string resource) =>
        Row(type) is { } row
            ? GetNowIncomeNumByNumPreSecond(type, ExpeditionIncome.RateOf(row, resource))
            : 0;
}
