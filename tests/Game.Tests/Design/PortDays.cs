namespace Saltmere.Game.Tests.Design;

/// <summary>How somebody has lived in his port while his command post had a level.</summary>
/// <param name="Income">What a day brings of each resource.</param>
/// <param name="Buildings">The part of all income that went there; the next ones likewise.</param>
/// <param name="Used">The part that found any use.</param>
/// <param name="FullStores">How many stores were mostly full.</param>
/// <param name="ShipSteps">How many extra steps he pays for a ship.</param>
/// <param name="DearestShip">Hours of income that she costs with all steps.</param>
/// <param name="LostFleet">Hours of income that its repair costs.</param>
/// <param name="Victory">What another victory brings, as a part of that.</param>
/// <param name="Wait">The longest time that he had to save for a building, in hours.</param>
internal sealed record PortDays(
    int Post,
    double Hours,
    string Income,
    double Buildings,
    double Ships,
    double Arms,
    double Research,
    double Repairs,
    double Used,
    int FullStores,
    double ShipSteps,
    double ArmSteps,
    double DearestShip,
    double LostFleet,
    double Victory,
    double Wait,
    int Diamonds
)
{
    public const string Head =
        "post after h | buildings ships arms research repairs = used | full | steps for a ship, an arm | dearest ship, lost fleet, h | victory : lost fleet | waits h | diamonds | a day brings";

    public override string ToString() =>
        $"{Post, 2} {Hours, 7:F1} | {Buildings, 4:P0} {Ships, 4:P0} {Arms, 4:P0} {Research, 4:P0} {Repairs, 4:P0} = {Used, 5:P0} | {FullStores} | {ShipSteps:F1} {ArmSteps:F1} | {DearestShip, 4:F1} {LostFleet:F2} | {Victory:F1} | {Wait, 2:F0} | {Diamonds, 4} | {Income}";
}
