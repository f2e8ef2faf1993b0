/*
 * Keeps one list entry per stage of a campaign fight and routes the fight's events to the entries
 * they concern. InitCondition must run first, because the stage rows are looked up by carbonId;
 * AddCondition then creates the entries. When a unit joins or leaves, Concerned picks the open
 * missions it counts for, and their items update the numbers. FinishCondition and ChangeCondition
 * close missions, and nothing here works out a victory from the counts.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Stages;

/// <summary>The list of a campaign fight's missions. It only shows them: the server knows what is won.</summary>
public sealed class FightConditionManager : Component
{
    /// <summary>
    /// The position is the mission's kind number as it comes from the data, so entries must not be
    /// reordered, and a new kind belongs at the index of its number.
    /// </summary>
    private static readonly Func<FightConditionProcess>[] Processes =
    [
        () => new FightDestroyProcess(),
        () => new FightLimitTimeToDestroy(),
        () => new FightLimitTimeToSurvive(),
        () => new FightLimitTimeToArrival(),
        () => new FightLimitTimeToDestroyBuilding(),
        () => new FightLimitTimeToSurviveNum(),
        () => new FightLimitTimeToPreventEscape(),
        () => new FightLimitTimeToProtectBuilding(),
    ];

    /// <summary>
    /// Keyed by stage, and holds finished missions too.
    /// </summary>
    private readonly Dictionary<int, FightConditionItem> DicCondition = [];

    /// <summary>Stages that count every loss of the enemy.</summary>
    private readonly List<int> DestroyList = [];

    private FightReplayManager? fight;
    private int carbonId;
    private bool isInit;

    public void InitCondition(int id, FightReplayManager manager)
    {
        // The first call wins; later ones cannot change the campaign or the fight.
        if (isInit)
            return;
        isInit = true;
        carbonId = id;
        fight = manager;
    }

    /// <summary>
    /// Returns null for a number outside the table; AddCondition then adds no entry.
    /// </summary>
    public static FightConditionProcess? GetConditionProcess(int fightConditionType) =>
        fightConditionType >= 0 && fightConditionType < Processes.Length
            ? Processes[fightConditionType]()
            : null;

    /// <summary>Adds the mission of a stage.</summary>
    /// <param name="isFinishCondition">It wins the fight.</param>
    public void AddCondition(
        int stage,
        string str,
        bool isFinishCondition,
        JsonData? conditionArray,
        DataSources dataSources
    )
    {
        // A stage announced twice keeps its first entry and its count.
        if (DicCondition.ContainsKey(stage))
            return;
        // Only the first element, the kind, is read. An empty array gives null, which means a
        // mission with text alone and is no reason to give up.
        var kind = conditionArray.Elements().FirstOrDefault()?.ToInt32();
        var process = kind == null ? null : GetConditionProcess(kind.Value);
        if (
            kind != null && process == null
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFIGHT, "ConditionItem")
                is not { } made
            || made.Get<FightConditionItem>() is not { } item
        )
            return;
        made.SetParent(Object, keepWorld: false);
        item.FightReplayManager = fight;
        // Registered before the text-only exit below, so FinishCondition and ChangeCondition can
        // find plain missions as well.
        DicCondition[stage] = item;
        if (process == null || Describe(kind!.Value) is not { } row)
        {
            item.SetDecp(str, isFinishCondition);
            return;
        }
        // Destroy missions count enemy losses from any stage, so their stages are listed for
        // Concerned.
        if (kind == FightConditionType.Destroy)
            DestroyList.Add(stage);
        item.OnClickConditionAction = OnSelectTarget;
        // The process goes in before SetInfo, which uses it at once to count.
        item.SetProcess(process);
        item.SetInfo(row, stage, dataSources, str, isFinishCondition);
    }

    public void FinishCondition(int stage)
    {
        if (!DicCondition.TryGetValue(stage, out var item))
            return;
        // The text comes from the stage row, so without a row the item stays as it is, but the
        // stage still leaves DestroyList.
        if (Stage(stage) is { } row)
            item.SetComplete(Apart(row));
        DestroyList.Remove(stage);
    }

    /// <summary>How it ended stands in brackets right behind the text.</summary>
    private static string Apart(ConfigItemCarbonStage row) => $"{row.VictoryDesc} ";

    /// <summary>The server changes how missions stand.</summary>
    public void ChangeCondition(JsonData? array)
    {
        foreach (var entry in array.Elements())
        {
            var stage = JsonUtil.GetInt32(entry, "stage", 0);
            var status = JsonUtil.GetInt32(entry, "status", 0);
            // Entries with a status outside the known range, or for a stage without an item or
            // row, are skipped one by one and do not stop the rest.
            if (
                status
                    is >= FightConditionStatusType.Unknown
                        and <= FightConditionStatusType.UnFinish
                && DicCondition.TryGetValue(stage, out var item)
                && Stage(stage) is { } row
            )
                item.ChangeState(status, Apart(row));
        }
    }

    public void SetEnable(bool enable)
    {
        // Before InitCondition the call does nothing, so a fight without missions does not bring
        // up the list.
        if (isInit)
            Object.SetActive(enable);
    }

    /// <summary>A ship or building leaves the fight; it is still registered.</summary>
    /// <param name="hasArrived">She reached the end of her way instead of going down.</param>
    public void RefreshCondition(
        int stage,
        int target,
        bool isEnemy,
        DataSources dataSources,
        bool hasArrived
    )
    {
        // The unit is still registered at this point, which is why a process that counts the ships
        // anew takes one off.
        foreach (var (item, str, row) in Concerned(stage, target, isEnemy))
            item.RefreshInfo(str, row, dataSources, hasArrived);
    }

    /// <summary>A ship joined the fight.</summary>
    public void RefreshConditionMaxValue(bool isEnemy, int stage, int target)
    {
        foreach (var (item, str, row) in Concerned(stage, target, isEnemy))
            item.RefreshMaxInfo(str, row);
    }

    public void OnSelectTarget(Vector3 pos)
    {
        // Zero is the processes' sign for no target, not a place on the map.
        if (pos != Vector3.Zero)
            fight?.StayAt(pos);
    }

    private static ConfigItemCarbonDescCondition? Describe(int kind) =>
        ConfigManager.GetInstance().CarbonDescCondition().GetItem(kind);

    private ConfigItemCarbonStage? Stage(int stage) =>
        ConfigCarbonService.Instance.GetCarbonStage(carbonId, stage);

    /// <summary>The open missions for which something of a stage and part counts.</summary>
    private IEnumerable<(FightConditionItem, string, ConfigItemCarbonDescCondition)> Concerned(
        int stage,
        int target,
        bool isEnemy
    )
    {
        // An enemy unit counts for each open destroy mission, whatever its stage. This runs lazily
        // inside the caller's loop, so that loop must not change DestroyList, or the enumeration
        // throws.
        if (isEnemy)
            foreach (var each in DestroyList)
                if (Open(each) is { } all)
                    yield return all;
        // A destroy stage was dealt with above and is left out here, so a unit of that stage is
        // not counted twice. With stage 1 in DestroyList, an enemy of stage 3 yields mission 1,
        // and also mission 3 if that is open and its VictoryTarget matches.
        if (
            !DestroyList.Contains(stage)
            && Open(stage) is { } own
            && own.Row.VictoryTarget == target
        )
            yield return own;
    }

    /// <summary>
    /// Null as soon as one link is missing: no item, already complete, no stage row, no kind or no
    /// description. Text-only missions drop out this way and are never counted.
    /// </summary>
    private (FightConditionItem Item, string Text, ConfigItemCarbonDescCondition Row)? Open(
        int stage
    ) =>
        DicCondition.TryGetValue(stage, out var item)
        && !item.IsComplete
        && Stage(stage) is { } row
        && row.DescCondition.Elements().FirstOrDefault() is { } kind
        && Describe(kind.ToInt32()) is { } described
            ? (item, row.VictoryDesc, described)
            : null;
}
