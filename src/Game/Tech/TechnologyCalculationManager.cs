using Saltmere.Core.App;
using Saltmere.Core.Data;
using Saltmere.Core.Ships;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tech;

/// <summary>
/// What technologies add to the values that windows show: the player's own, and while the dock shows a ship of another
/// player that one's.
/// </summary>
public sealed class TechnologyCalculationManager : Singleton<TechnologyCalculationManager>
{
    private readonly Dictionary<int, ShipCalculationData> ShipCalculationDic = Make();
    private readonly GovernmentCalculationData GovernmentData = new();
    private Dictionary<int, ShipCalculationData> EnemyShipCalculationDic = [];

    private TechnologyCalculationManager() { }

    /// <summary>Begins anew for the ship of another player.</summary>
    public void InitTechnologyCalculationManager() => EnemyShipCalculationDic = Make();

    public void CalculationShipData(int iShipType, TechnologyData data) =>
        ShipCalculationDic[iShipType].Calculation(ConfigManager.GetInstance(), data.Levels);

    public void CalculationEnmeyShipData(int iShipType, TechnologyData data)
    {
        if (EnemyShipCalculationDic.Count == 0)
            InitTechnologyCalculationManager();
        EnemyShipCalculationDic[iShipType].Calculation(ConfigManager.GetInstance(), data.Levels);
    }

    public void CalculationGovernmentData(TechnologyData data) =>
        GovernmentData.Calculation(ConfigManager.GetInstance(), data.Levels);

    public ShipAdditionData? GetShipAddition(ConfigItemShip? configData) =>
        configData == null
            ? null
            : GetShown(configData.Kind)?.GetShipAddition(configData) ?? new ShipAdditionData();

    public PlaneAdditionData? GetPlaneAddition(int iShipType, ConfigItemPlane? configData) =>
        configData == null
            ? null
            : GetShown(iShipType)?.GetPlaneAddition(configData) ?? new PlaneAdditionData();

    public ArtilleryAdditionData? GetArtilleryAddition(
        int iShipType,
        ConfigItemGun? configData,
        int gunPosition
    ) =>
        configData == null
            ? null
            : GetShown(iShipType)?.GetGunAddition(configData, gunPosition)
                ?? new ArtilleryAdditionData();

    /// <param name="buildID">The type of building; 0 for what concerns no single one.</param>
    public int GetGovernmentAddition(int technologyDefineType, int buildID, int value) =>
        GovernmentData.GetGovernmentAddition(technologyDefineType, buildID, value);

    /// <summary>The player's own for his port.</summary>
    internal GovernmentCalculationData OfPort => GovernmentData;

    /// <summary>Null for a kind that no tree is for.</summary>
    internal ShipCalculationData? GetShip(int kind, bool isEnemy) =>
        (isEnemy ? EnemyShipCalculationDic : ShipCalculationDic).GetValueOrDefault(kind);

    private ShipCalculationData? GetShown(int kind) =>
        GetShip(kind, DockSceneParams.Instance.isEnemy);

    private static Dictionary<int, ShipCalculationData> Make() =>
        new[]
        {
            ShipType.AircraftCarrier,
            ShipType.BattleShip,
            ShipType.Cruiser,
            ShipType.Chaser,
        }.ToDictionary(kind => kind, kind => new ShipCalculationData(kind));
}
