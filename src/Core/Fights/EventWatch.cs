using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>
/// Waits for losses that bring an event of a campaign stage about. Places and times are watched by the client.
/// </summary>
internal sealed class EventWatch
{
    private const int Enemies = 1;
    private const int Targets = 2;
    private const int Survivors = 3;
    private const int Buildings = 4;
    private const int Friends = 8;

    private readonly int kind;
    private readonly int value;
    private int losses;

    private EventWatch(int eventId, int kind, int value) =>
        (EventId, this.kind, this.value) = (eventId, kind, value);

    public int EventId { get; }

    /// <summary>One for each condition of an event that this side watches.</summary>
    public static IEnumerable<EventWatch> Of(ConfigItemCarbonEvent row)
    {
        foreach (var condition in row.Condition is { IsArray: true } all ? all.Items : [])
            if (
                JsonUtil.GetInt32(condition, "condition", 0)
                is (Enemies or Targets or Survivors or Buildings or Friends)
                    and var kind
            )
                yield return new(row.EventId, kind, JsonUtil.GetInt32(condition, "value", 0));
    }

    /// <summary>Whether it comes true with this loss.</summary>
    /// <param name="left">All that still fights.</param>
    public bool ComesTrue(FightUnit gone, List<FightUnit> left) =>
        kind switch
        {
            Enemies => gone is { IsEnemy: true, Kind: FightUnit.Ship } && Reaches(),
            Buildings => gone is { IsEnemy: true, Kind: FightUnit.Building } && Reaches(),
            Friends => gone.IsAlly && Reaches(),
            Targets => IsTarget(gone) && !left.Exists(IsTarget),
            Survivors => CampaignReferee.IsOwnShip(gone)
                && left.Count(CampaignReferee.IsOwnShip) == value,
            _ => false,
        };

    private bool Reaches() => ++losses == Math.Max(value, 1);

    private bool IsTarget(FightUnit unit) => unit.IsEnemy && unit.Target == value;
}
