using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Guide;

/// <summary>
/// The way back into a fight that was broken off, as a lesson between two steps of another. The game doesn't begin it by
/// itself; who does sets its record and its place.
/// </summary>
public sealed partial class GuideDataManager
{
    private const int RepairStep = 5;
    private const int RepairSteps = 4;
    private const int LastDropLineStep = 9;

    private ConfigItemGuide fightDropItemData = new();

    /// <summary>How far the player has come on the way back.</summary>
    public GuideDataClass? fightDropGuideClassData { get; set; }

    public FightDropLineClass FightDropLineClass { get; set; } = new();

    public FightDropLineClass IsDropLineData => FightDropLineClass;

    private int DropLineStep => fightDropGuideClassData?.CurrentGuideSetp ?? 1;

    /// <summary>A step of the way back is done; after the last one the lesson goes on that it broke into.</summary>
    public void DropProcessAction()
    {
        if (!IsDropLineData.IsDropLine || fightDropGuideClassData is not { } place)
            return;
        place.CurrentGuideSetp++;
        if (place.CurrentGuideSetp == RepairStep && !IsContainDmgShip())
            place.CurrentGuideSetp += RepairSteps;
        if (place.CurrentGuideSetp <= LastDropLineStep)
            return;
        IsDropLineData.IsDropLine = false;
        GuideDataClass.GuideType = IsDropLineData.Record_OrigilGuideTypeValue;
        CurrentStep = IsDropLineData.Record_OrigilGuideSept;
        guideDataCtrl.RefreshGuideData();
        DebugHelp.LogDebug(
            "Recover Guide GuideType:{0} GuideSetpIndex:{1}",
            GuideDataClass.GuideType,
            CurrentStep
        );
    }

    /// <summary>Reads the row of the present step of the way back.</summary>
    public void RefreshDropLineData()
    {
        if (IsDropLineData.IsDropLine)
            CurrentData = guideDataCtrl.GetCurrentGrounpIndex(DropLineStep) ?? new();
    }

    /// <summary>Whether a ship of the first fleet is hurt.</summary>
    public static bool IsContainDmgShip() => FirstFleet().Any(ship => !ship.GetFullHp());

    /// <summary>Whether a ship of the first fleet is being repaired.</summary>
    public static bool isContainRepireShip() => FirstFleet().Any(ship => ship.RepairEndTime != 0);

    private static IEnumerable<ShipItemData> FirstFleet() =>
        (DataPool.Instance.fleetDataMgr.GetFleetShipItemList(0) ?? [])
            .Select(each => DataPool.Instance.shipDataMgr.GetShipItemData(each.FleetShipId))
            .OfType<ShipItemData>();

    private void FightDropLineProcess()
    {
        RefreshDropLineData();
        var origin = ConfigManager
            .GetInstance()
            .Guide()
            .GetListItem(IsDropLineData.Record_OrigilGuideTypeValue)
            ?.Values.FirstOrDefault(row => row.Order == 1);
        if (DropLineStep != 3 || origin == null || !origin.LeadsIntoListedFight())
            return;
        // The fight that was broken off is the first or the second of the list.
        var row = CurrentData.Clone();
        row.ObjValue = origin.Function_param;
        CurrentData = row;
    }
}

/// <summary>Where the way back into a fight began.</summary>
public sealed class FightDropLineClass
{
    public bool IsDropLine { get; set; }

    /// <summary>The lesson and the step that go on afterwards.</summary>
    public int Record_OrigilGuideTypeValue { get; set; }
    public int Record_OrigilGuideSept { get; set; } = 1;

    public int functionID { get; set; }
    public int BattleType { get; set; }
    public int Carbon_Number { get; set; }
}
