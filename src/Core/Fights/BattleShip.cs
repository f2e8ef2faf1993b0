using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;

namespace Saltmere.Core.Fights;

/// <summary>A ship in a fight between fleets, or the shore from which batteries and planes fight.</summary>
public sealed class BattleShip
{
    private readonly float x;
    private readonly float z;

    /// <summary>The other side, the nearest first.</summary>
    private BattleShip[] rivals = [];
    private int nearest;

    internal BattleShip(JsonData data, bool isEnemy, long uid, int fleetIndex)
    {
        (IsEnemy, Uid, FleetIndex) = (isEnemy, uid, fleetIndex);
        Id = Int("ship_uid");
        ShipId = Int("ship_id");
        Kind = Int("kind");
        Hp = Int("remain_hp");
        TotalHp = Int("total_hp");
        Armor = Int("armor");
        Agility = Int("agility");
        TorpedoArmor = Int("torpedo_armor");
        (x, z) = BattleForces.PlaceOf(Int("position"));

        int Int(string name) => JsonUtil.GetInt32(data, name, 0);
    }

    /// <summary>Her number in the fight.</summary>
    public int Id { get; private init; }

    /// <summary>Her number among her owner's ships.</summary>
    public int ShipId { get; }

    public long Uid { get; }

    public int FleetIndex { get; }

    /// <summary>She defends the place.</summary>
    public bool IsEnemy { get; }

    public int Kind { get; }

    internal bool IsShore { get; private init; }

    public int Hp { get; internal set; }

    public int TotalHp { get; }

    public bool IsSunk => Hp <= 0;

    internal int Armor { get; }
    internal int Agility { get; }
    internal int TorpedoArmor { get; }

    /// <summary>Whom she fires at.</summary>
    internal BattleShip? Target { get; set; }

    /// <summary>Null once all are sunk.</summary>
    internal BattleShip? Nearest
    {
        get
        {
            while (nearest < rivals.Length && rivals[nearest].IsSunk)
                nearest++;
            return nearest < rivals.Length ? rivals[nearest] : null;
        }
    }

    /// <param name="walls">Its hit points; without any it can't fall.</param>
    internal static BattleShip Shore(JsonData island, bool isEnemy, int walls) =>
        new(
            new JsonData
            {
                ["position"] = island["position"],
                ["remain_hp"] = Math.Max(1, walls),
                ["total_hp"] = walls,
            },
            isEnemy,
            0,
            0
        )
        {
            Id = JsonUtil.GetInt32(island, "island_id", 0),
            IsShore = true,
        };

    /// <summary>A shore is fired at when no ship floats before it any more.</summary>
    internal void FindRivals(IEnumerable<BattleShip> all) =>
        rivals = [
            .. all.Where(ship => ship.IsEnemy != IsEnemy)
                .OrderBy(ship => ship.IsShore)
                .ThenBy(DistanceTo),
        ];

    internal float DistanceTo(BattleShip other) =>
        MathF.Sqrt((x - other.x) * (x - other.x) + (z - other.z) * (z - other.z));
}

/// <summary>A gun, a torpedo launcher or a squadron.</summary>
internal sealed class BattleWeapon
{
    /// <summary>Steps of a second.</summary>
    private const int Steps = 10;

    private readonly int planeType;
    private readonly int totalHp;

    public BattleWeapon(BattleShip owner, JsonData data, int kind)
    {
        (Owner, Kind) = (owner, kind);
        var isPlane = kind == WeaponType.Plane;
        planeType = isPlane ? Int("plane_type") : 0;
        Id = Int(isPlane ? "plane_id" : "gun_uid");
        Hp = totalHp = isPlane ? Int("hp") : 1;
        Power = Int("power");
        Hits = Int("hits");
        Pierce = Int("critical_strike");
        Agility = Int("agility");
        Count = isPlane ? 1 : Math.Max(1, Int("shooting_number"));
        Speed = Math.Max(1, Int("speed"));
        IsAgainstPlanes =
            planeType == PlaneType.Fighter
            || !isPlane && Int("attack_type") == GunType.AntiAircraft;
        var gap = JsonUtil.GetFloat(data, "gap", 0);
        // A squadron flies back and takes on new bombs before it strikes again.
        if (isPlane && !IsAgainstPlanes)
            gap = (gap + JsonUtil.GetFloat(data, "supply", 0)) * Const.UNION_WAR_PLANE_RATIO;
        Pause = Math.Max(1, (int)(gap * Steps));

        int Int(string name) => JsonUtil.GetInt32(data, name, 0);
    }

    public BattleShip Owner { get; }
    public int Id { get; }

    /// <summary>One of <see cref="WeaponType"/>.</summary>
    public int Kind { get; }

    public int Power { get; }
    public int Hits { get; }
    public int Pierce { get; }
    public int Agility { get; }

    /// <summary>Shots at a time.</summary>
    public int Count { get; }

    public int Speed { get; }
    public bool IsAgainstPlanes { get; }

    /// <summary>Steps between two strikes.</summary>
    public int Pause { get; }

    /// <summary>The step from which it can strike.</summary>
    public int Ready { get; set; }

    /// <summary>Of all planes together.</summary>
    public int Hp { get; set; }

    /// <summary>The ship at which its planes fly.</summary>
    public BattleShip? Prey { get; set; }

    public bool IsTorpedo => Kind == WeaponType.Torpedo || planeType == PlaneType.Torpedo;

    /// <summary>Scouts see a lot and strike nobody.</summary>
    public bool IsUseful => Power > 0 && planeType != PlaneType.Scout;

    /// <summary>What a strike does, with the planes that are left.</summary>
    public int Strength => (int)((long)Power * Hp / totalHp);
}

internal sealed record BattleShot(BattleWeapon Weapon, BattleShip Target, int Id);
