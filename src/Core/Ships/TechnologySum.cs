using Saltmere.Core.Data;
using Saltmere.Core.Json;

namespace Saltmere.Core.Ships;

/// <summary>What all technologies of a tree add to each value. The first one for a value says whether amounts or per cent.</summary>
public sealed class TechnologySum
{
    private readonly Dictionary<(int DefineType, int Of), AdditionData> raises = [];

    public void Clear() => raises.Clear();

    /// <param name="of">Which plane, gun or building it is for; 0 for the ship.</param>
    public void Add(int defineType, int of, JsonData? effect)
    {
        if (raises.TryGetValue((defineType, of), out var raise))
        {
            raise.AddValue(effect);
            return;
        }
        raise = raises[(defineType, of)] = new AdditionData();
        raise.Init(effect);
    }

    /// <summary>The raise alone.</summary>
    public float Get(int defineType, int of, float value) =>
        raises.GetValueOrDefault((defineType, of))?.GetAdditionValue(value) ?? 0;
}

/// <summary>What the technologies of one kind of ship add to her, her guns and her planes outside of fights.</summary>
public sealed class ShipCalculationData(int shipKind)
{
    private readonly TechnologySum ship = new();
    private readonly TechnologySum guns = new();
    private readonly TechnologySum planes = new();

    /// <summary>Of what is for guns, that which fights don't add by themselves.</summary>
    private readonly TechnologySum armed = new();

    /// <param name="levels">Those of the tree for this kind of ship.</param>
    public void Calculation(ConfigManager tables, IEnumerable<(int Id, int Level)> levels)
    {
        ship.Clear();
        guns.Clear();
        planes.Clear();
        armed.Clear();
        foreach (var (id, level) in levels)
        {
            var effect = TechnologyTrees.Find(tables, TechnologyType.OfShip(shipKind), id, level);
            switch (effect?.Kind)
            {
                case TechnologyObejctKindType.Ship:
                    ship.Add(effect.DefineType, 0, effect.Value);
                    break;
                case TechnologyObejctKindType.Plane:
                    planes.Add(effect.DefineType, effect.PlaneType, effect.Value);
                    break;
                case TechnologyObejctKindType.Gun:
                    guns.Add(effect.DefineType, effect.GunPosition, effect.Value);
                    if (effect.AdditionType == 0)
                        armed.Add(effect.DefineType, effect.GunPosition, effect.Value);
                    break;
            }
        }
    }

    public ShipAdditionData? GetShipAddition(ConfigItemShip? configData) =>
        configData == null
            ? null
            : new()
            {
                Armor = GetShipValue(TechnologyDefineType.ShipArmor, configData.Armor),
                Hp = GetShipValue(TechnologyDefineType.ShipHp, configData.Hp),
                TorpedoArmor = GetShipValue(TechnologyDefineType.ShipTorpedoArmor, 0),
                ShipTonnage = GetShipValue(TechnologyDefineType.ShipTonnage, configData.Cost),
                SecondGunNum = GetShipValue(
                    TechnologyDefineType.ShipSecondGunNum,
                    configData.SecondaryGunNum
                ),
                PlaneNum = GetShipValue(TechnologyDefineType.ShipPlaneNum, configData.PlaneNum),
                TorpedoNum = GetShipValue(
                    TechnologyDefineType.ShipTorpedoNum,
                    configData.TorpedoNum
                ),
                ShipSpeed = GetShipValue(TechnologyDefineType.ShipSpeed, configData.Speed),
                ShipAvoid = GetShipValue(TechnologyDefineType.ShipAvoid, configData.Agility),
            };

    public int GetShipValue(int technologyDefineType, int value) =>
        (int)ship.Get(technologyDefineType, 0, value);

    /// <param name="iGunPosition">The place that the gun stands at or is for.</param>
    public ArtilleryAdditionData? GetGunAddition(ConfigItemGun? configData, int iGunPosition) =>
        configData == null
            ? null
            : new()
            {
                GunDamage = (int)GetGunValue(
                    TechnologyDefineType.ArtilleryAtk,
                    iGunPosition,
                    configData.Power
                ),
                GunSpeed = (int)GetGunValue(
                    TechnologyDefineType.ArtillerySpeed,
                    iGunPosition,
                    configData.Speed
                ),
                TorpodoCD = GetGunValue(
                    TechnologyDefineType.ArtilleryCD,
                    BagType.GunPosition.Torpedo,
                    configData.Gap
                ),
                GunRange = (int)GetGunValue(
                    TechnologyDefineType.ArtilleryRange,
                    iGunPosition,
                    configData.Range
                ),
            };

    /// <summary>Gives a gun that goes into a fight the reach, the speed and the pace that the fight won't add.</summary>
    public void Arm(ConfigItemGun gun, int position, ConfigItemGun plain)
    {
        gun.Range += (int)armed.Get(TechnologyDefineType.ArtilleryRange, position, plain.Range);
        gun.Speed += (int)armed.Get(TechnologyDefineType.ArtillerySpeed, position, plain.Speed);
        gun.Gap += armed.Get(TechnologyDefineType.ArtilleryCD, position, plain.Gap);
    }

    public float GetGunValue(int technologyDefineType, int gunPosition, float value) =>
        guns.Get(technologyDefineType, gunPosition, value);

    public PlaneAdditionData? GetPlaneAddition(ConfigItemPlane? configData) =>
        configData == null
            ? null
            : new()
            {
                PlaneDamage = GetPlaneValue(
                    TechnologyDefineType.PlaneAtk,
                    configData.PlaneType,
                    configData.Power
                ),
                PlaneHp = GetPlaneValue(
                    TechnologyDefineType.PlaneHp,
                    configData.PlaneType,
                    configData.Hp
                ),
                PlaneNum = GetPlaneValue(TechnologyDefineType.PlaneNum, configData.PlaneType, 0),
            };

    public int GetPlaneValue(int technologyDefineType, int planeType, float value) =>
        (int)planes.Get(technologyDefineType, planeType, value);
}

/// <summary>What the technologies of the port add to its buildings, its dock and its islands.</summary>
public sealed class GovernmentCalculationData
{
    private readonly TechnologySum sum = new();

    public void Calculation(ConfigManager tables, IEnumerable<(int Id, int Level)> levels)
    {
        sum.Clear();
        foreach (var (id, level) in levels)
            if (TechnologyTrees.Find(tables, TechnologyType.Government, id, level) is { } effect)
                sum.Add(effect.DefineType, effect.BuildID, effect.Value);
    }

    /// <param name="buildID">The type of building that it is for; 0 where there is only one.</param>
    public int GetGovernmentAddition(int technologyDefineType, int buildID, int value) =>
        (int)sum.Get(technologyDefineType, buildID, value);
}
