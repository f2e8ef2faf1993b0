using Saltmere.Core.Data;
using Saltmere.Game.Island;

namespace Saltmere.Game.Guide;

/// <summary>
/// Steps that the game itself treats apart from all others. Most of them belong to lessons that the shipped table hasn't got, but
/// tables from elsewhere may bring.
/// </summary>
internal static class KnownSteps
{
    /// <summary>The lesson that leads to the first stage's fight.</summary>
    public static bool IsOfFirstStage(this ConfigItemGuide step) =>
        step.IsOfFirstIsland() && step.Function_param == 1;

    /// <summary>A chosen campaign is to open its window before the step shows.</summary>
    public static bool WaitsForCampaignWindow(this ConfigItemGuide step) =>
        step.IsOfFirstIsland() && step is { Function_param: 1 or 2, Order: 10 or 13 };

    /// <summary>A skill must hit the building that the step names.</summary>
    public static bool WantsBuildingHit(this ConfigItemGuide step) =>
        step.IsOfFirstIsland() && step is { Function_param: 1 or 2, Order: 9 or 12 };

    /// <summary>The lesson that begins in the port and waits for a fight.</summary>
    public static bool WaitsForFight(this ConfigItemGuide step) =>
        step is { Chapter_param: 1, Function_param: 3 };

    /// <summary>Shows as soon as the fight has begun, or an order was given.</summary>
    public static bool ShowsAfterOrder(this ConfigItemGuide step, int number) =>
        step.Chapter_param == 1 && (number, step.Function_param) is (11, 2) or (10, 1);

    /// <summary>An order does what the step asks for.</summary>
    public static bool EndsWithOrder(this ConfigItemGuide step, int number) =>
        (number, step.Chapter_param, step.Function_param) == (14, 1, 1);

    /// <summary>May stop the fight and let it go on.</summary>
    public static bool StopsFight(this ConfigItemGuide step) =>
        step is { Chapter_param: 0 or 1, Function_param: 0 or 1 or 2 };

    /// <summary>The fight into which the way back leads is the first or the second of the list.</summary>
    public static bool LeadsIntoListedFight(this ConfigItemGuide step) =>
        step is { Model_type: FunctionID.PVE_Battle_FunctionID, Function_param: 1 or 2 };

    /// <summary>Points at the lower panel of a fight, and comes and goes with it.</summary>
    public static bool PointsAtFightPanel(this ConfigItemGuide step) =>
        step is { Type: 0, Model_type: FunctionID.PVE_Battle_FunctionID, Order: 2 or 4 };

    /// <summary>The prologue stops until a skill is pressed.</summary>
    public static bool WantsSkill(this ConfigItemGuide step) =>
        step is { Model_type: FunctionID.Prologue_FunctionID, Order: 6 };

    /// <summary>Skills are out of use while the last lesson that everybody goes through is about a fight.</summary>
    public static bool ForbidsSkills(this ConfigItemGuide step) =>
        step is { Id: GuideTypeNew.ForceGuideENdID, Model_type: FunctionID.PVE_Battle_FunctionID };

    private static bool IsOfFirstIsland(this ConfigItemGuide step) =>
        step is { Model_type: FunctionID.PVE_Battle_FunctionID, Chapter_param: 1 };
}
