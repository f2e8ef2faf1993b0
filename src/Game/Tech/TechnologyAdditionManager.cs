using Saltmere.Core.Json;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tech;

/// <summary>What the technologies of one side add to its ships, planes and shore guns in a fight.</summary>
public sealed class TechnologyAdditionManager
{
    public GovernmentAddition GovernmentAddition = new();
    public AircraftCarrierAddition AircraftCarrierAddition = new();
    public BattleShipAddition BattleShipAddition = new();
    public CruiserAddition CruiserAddition = new();
    public ChaserAddition ChaserAddition = new();

    /// <param name="technology">The trees of a fleet's fight data; a missing one adds nothing.</param>
    public void Init(JsonData? technology)
    {
        GovernmentAddition.Init(JsonUtil.GetObjAsHash(technology, "technology_government"));
        AircraftCarrierAddition.Init(JsonUtil.GetObjAsHash(technology, "technology_cv"));
        BattleShipAddition.Init(JsonUtil.GetObjAsHash(technology, "technology_bb"));
        CruiserAddition.Init(JsonUtil.GetObjAsHash(technology, "technology_ca"));
        ChaserAddition.Init(JsonUtil.GetObjAsHash(technology, "technology_dd"));
    }

    /// <summary>A value of a ship with what the tree of her kind adds.</summary>
    public float GetShipAddition(int iShipType, int technologyAdditionType, float value)
    {
        TechnologyAdditionBase? tree = iShipType switch
        {
            ShipType.AircraftCarrier => AircraftCarrierAddition,
            ShipType.BattleShip => BattleShipAddition,
            ShipType.Cruiser => CruiserAddition,
            ShipType.Chaser => ChaserAddition,
            _ => null,
        };
        return tree?.GetAdditionValueByType(technologyAdditionType, value) ?? value;
    }

    public float GetBuildingAddition(int technologyAdditionType, float value) =>
        GovernmentAddition.GetAdditionValueByType(technologyAdditionType, value);
}
