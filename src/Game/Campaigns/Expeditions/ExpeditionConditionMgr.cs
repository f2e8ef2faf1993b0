using Saltmere.Core.Data;
using Saltmere.Core.Ships;

namespace Saltmere.Game.Campaigns;

/// <summary>What each base asks of its fleet, and which of the player's ships meet that.</summary>
public sealed class ExpeditionConditionMgr
{
    public const int iCanGoExpeditionNum = ExpeditionIncome.FleetSize;

    /// <summary>The window shows so many, and the recommended fleet minds no others.</summary>
    private const int Minded = 3;

    private readonly Dictionary<int, List<ExpeditionConditionItem>> mapExpeditionCondition = [];

    public void AddExpeditionCondition(
        int iExpeditionBaseId,
        int iNum,
        int iLevel,
        int iQuality,
        int iKind,
        int iShipId
    )
    {
        if (!mapExpeditionCondition.TryGetValue(iExpeditionBaseId, out var conditions))
            mapExpeditionCondition[iExpeditionBaseId] = conditions = [];
        conditions.Add(
            ExpeditionConditionItem.Of(
                ConfigManager.GetInstance(),
                iNum,
                iLevel,
                iQuality,
                iKind,
                iShipId
            )
        );
    }

    public void ClearExpeditionCondition(int iExpeditionBaseId) =>
        mapExpeditionCondition.Remove(iExpeditionBaseId);

    public List<ExpeditionConditionItem> GetExpeditionBaseConditionList(int iExpeditionBaseId) =>
        mapExpeditionCondition.GetValueOrDefault(iExpeditionBaseId) ?? [];

    /// <summary>How many of a base's conditions some ships meet; fewer than a whole fleet meet none.</summary>
    public int GetConditionOkNum(List<int> listShipIds, int iExpeditionBaseId) =>
        ExpeditionIncome.CountMet(
            GetExpeditionBaseConditionList(iExpeditionBaseId),
            [.. listShipIds.Select(ClassOf).OfType<ConfigItemShip>()]
        );

    /// <summary>The ships that meet a condition; none when they are too few.</summary>
    public static List<int> FetchConditionOk(
        List<int> listShipIds,
        ExpeditionConditionItem conditionItem
    ) =>
        FetchNumOk(
            FetchLevelOk(
                FetchQualityOk(
                    FetchKindOk(FetchShipIdOk(listShipIds, conditionItem), conditionItem),
                    conditionItem
                ),
                conditionItem
            ),
            conditionItem
        );

    public static List<int> FetchShipIdOk(List<int> ships, ExpeditionConditionItem condition) =>
        Keep(ships, condition.FitsShip);

    public static List<int> FetchKindOk(List<int> ships, ExpeditionConditionItem condition) =>
        Keep(ships, condition.FitsKind);

    public static List<int> FetchQualityOk(List<int> ships, ExpeditionConditionItem condition) =>
        Keep(ships, condition.FitsQuality);

    public static List<int> FetchLevelOk(List<int> ships, ExpeditionConditionItem condition) =>
        Keep(ships, condition.FitsLevel);

    public static List<int> FetchNumOk(List<int> ships, ExpeditionConditionItem condition) =>
        ships.Count >= condition.iNum ? ships : [];

    /// <summary>
    /// Puts the ships in front that some conditions need together, of each only those that the ones before it haven't
    /// brought, and first those that serve several. Empty when a condition can't be met, or when all together need more ships
    /// than a fleet has.
    /// </summary>
    public static List<int> Fetch3ConditionOk(
        List<int> listShipIds,
        ExpeditionConditionItem? conditionItem1,
        ExpeditionConditionItem? conditionItem2,
        ExpeditionConditionItem? conditionItem3
    )
    {
        List<int> chosen = [];
        ExpeditionConditionItem[] wanted =
        [
            .. new[]
            {
                conditionItem1,
                conditionItem2,
                conditionItem3,
            }.OfType<ExpeditionConditionItem>(),
        ];
        foreach (var condition in wanted)
        {
            var fit = FetchConditionOk(listShipIds, condition);
            if (fit.Count == 0)
                return [];
            var missing = condition.iNum - fit.Count(chosen.Contains);
            chosen = AddListNotRepeat(
                chosen,
                [
                    .. fit.Except(chosen)
                        .OrderByDescending(ship => wanted.Count(each => each.Fits(ClassOf(ship)!)))
                        .Take(Math.Max(0, missing)),
                ]
            );
        }
        return chosen.Count > iCanGoExpeditionNum ? [] : AddListNotRepeat(chosen, listShipIds);
    }

    public static List<int> AddListNotRepeat(List<int> listOld, List<int> listAdd) =>
        [.. listOld, .. listAdd.Except(listOld)];

    /// <summary>Orders ships so that the first of them meet as many of a base's conditions as they can.</summary>
    public List<int> CalculateRecommendedConfig(List<int> listShipIds, int iExpeditionBaseId)
    {
        ExpeditionConditionItem?[] conditions =
        [
            .. GetExpeditionBaseConditionList(iExpeditionBaseId).Take(Minded),
        ];
        Array.Resize(ref conditions, Minded);
        var (first, second, third) = (conditions[0], conditions[1], conditions[2]);
        (ExpeditionConditionItem?, ExpeditionConditionItem?, ExpeditionConditionItem?)[] tries =
        [
            (first, second, third),
            (first, second, null),
            (first, null, third),
            (null, second, third),
            (first, null, null),
            (null, second, null),
            (null, null, third),
        ];
        return tries
                .Select(each => Fetch3ConditionOk(listShipIds, each.Item1, each.Item2, each.Item3))
                .FirstOrDefault(found => found.Count >= iCanGoExpeditionNum)
            ?? listShipIds;
    }

    private static List<int> Keep(List<int> ships, Func<ConfigItemShip, bool> fits) =>
        ships.FindAll(ship => ClassOf(ship) is { } row && fits(row));

    private static ConfigItemShip? ClassOf(int ship) =>
        DataPool.Instance.shipDataMgr.GetShipItemData(ship)?.ShipConfig;
}
