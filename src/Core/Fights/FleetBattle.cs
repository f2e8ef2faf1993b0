using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Util;

namespace Saltmere.Core.Fights;

/// <summary>
/// A fight between fleets that nobody commands. The lines lie still; each gun, launcher and squadron strikes the nearest enemy
/// whenever it is ready. The same forces and seed give the same fight, for the server as for whoever watches it later.
/// </summary>
public sealed class FleetBattle
{
    /// <summary>Whoever still floats then on the defenders' side has held the place.</summary>
    internal const int Limit = 180;

    /// <summary>A second has so many steps, which are the frames of the record.</summary>
    internal const int Steps = 10;

    private readonly SARandom random = new();
    private readonly List<BattleShip> ships = [];
    private readonly List<BattleShip> shores = [];
    private readonly List<BattleWeapon> weapons = [];
    private readonly List<BattleWeapon> airborne = [];
    private readonly PriorityQueue<BattleShot, (int Step, int Order)> shots = new();
    private readonly BattleRecord? record;
    private readonly int[] afloat = [0, 0];
    private int lastId;

    /// <param name="forces">From <see cref="BattleForces"/>.</param>
    /// <param name="isRecorded">Keeps <see cref="Record"/>, too.</param>
    public FleetBattle(JsonData forces, int seed, bool isRecorded = false)
    {
        random.SetSeed(seed, ~seed);
        Tally.Init();
        var isEnemy = false;
        foreach (var group in JsonUtil.GetValues(forces, "start"))
        {
            Read(group, isEnemy);
            isEnemy = true;
        }
        // Those without walls can't fall, and nobody fires at them.
        List<BattleShip> targets = [.. ships, .. shores.Where(shore => shore.TotalHp > 0)];
        foreach (var fighter in ships.Concat(shores))
            fighter.FindRivals(targets);
        if (isRecorded)
            record = new BattleRecord(forces);
        Fight();
    }

    /// <summary>The attackers have taken the place.</summary>
    public bool IsVictory { get; private set; }

    public float Seconds { get; private set; }

    /// <summary>What each fleet did, and what both sides lost. The defenders are its enemies.</summary>
    public GuildFightResultData Tally { get; } = new();

    public IReadOnlyList<BattleShip> Ships => ships;

    /// <summary>The lines from which the fight can be shown: the forces, then a line for each step in which something happens.</summary>
    public IReadOnlyList<string> Record => record?.Lines ?? [];

    private void Read(JsonData group, bool isEnemy)
    {
        foreach (var fleet in JsonUtil.GetValues(group, "ship_list"))
        {
            var uid = JsonUtil.GetInt64(fleet, "uid", 0);
            var index = JsonUtil.GetInt32(fleet, "fleet_index", 0);
            Tally.AddPlayerData(uid, JsonUtil.GetString(fleet, "name", "")!, index, isEnemy);
            foreach (var data in JsonUtil.GetValues(fleet, "ships"))
            {
                var ship = new BattleShip(data, isEnemy, uid, index);
                ships.Add(ship);
                Tally.AddShip(ship.Kind, isEnemy);
                afloat[isEnemy ? 1 : 0]++;
                Arm(ship, data, "main_gun_id_list", WeaponType.MainGun);
                Arm(ship, data, "secondary_gun_id_list", WeaponType.SecondaryGun);
                Arm(ship, data, "torpedo_list", WeaponType.Torpedo);
                Arm(ship, data, "plane_list", WeaponType.Plane);
            }
        }
        var islands = JsonUtil.GetValues(group, "island_list");
        foreach (var build in JsonUtil.GetValues(group, "build_list"))
        {
            var id = JsonUtil.GetInt32(build, "island_id", 0);
            var island = islands.FirstOrDefault(each =>
                JsonUtil.GetInt32(each, "island_id", 0) == id
            );
            if (island == null)
                continue;
            var shore = BattleShip.Shore(island, isEnemy, JsonUtil.GetInt32(build, "hp", 0));
            shores.Add(shore);
            if (shore.TotalHp > 0)
                afloat[isEnemy ? 1 : 0]++;
            Tally.AddPlayerData(0, JsonUtil.GetString(build, "name", "")!, 0, isEnemy);
            Arm(shore, build, "gun_list", WeaponType.MainGun);
            Arm(shore, build, "plane_list", WeaponType.Plane);
            Note(JsonUtil.GetInt32(build, "build_id", 0));
        }
    }

    private void Arm(BattleShip ship, JsonData data, string list, int kind)
    {
        Note(ship.Id);
        foreach (var arm in JsonUtil.GetValues(data, list))
        {
            var weapon = new BattleWeapon(ship, arm, kind);
            Note(weapon.Id);
            if (!weapon.IsUseful)
                continue;
            weapon.Ready = random.Range(0, weapon.Pause + 1);
            weapons.Add(weapon);
        }
    }

    /// <summary>Shots go on counting where the forces end.</summary>
    private void Note(int id) => lastId = Math.Max(lastId, id);

    private void Fight()
    {
        var step = 0;
        for (; step < Limit * Steps && afloat[0] > 0 && afloat[1] > 0; step++)
        {
            while (shots.TryPeek(out var shot, out var due) && due.Step <= step)
            {
                shots.Dequeue();
                Strike(shot);
            }
            foreach (var weapon in weapons)
                if (weapon.Ready <= step && !weapon.Owner.IsSunk)
                    Fire(weapon, step);
            record?.End(step);
        }
        Seconds = (float)step / Steps;
        IsVictory = afloat[1] == 0 && afloat[0] > 0;
        Tally.SetResult(IsVictory ? 1 : 0);
    }

    private void Fire(BattleWeapon weapon, int step)
    {
        if (weapon.IsAgainstPlanes)
        {
            Defend(weapon, step);
            return;
        }
        if (weapon.Hp <= 0 || weapon.Owner.Nearest is not { } target)
            return;
        weapon.Ready = step + weapon.Pause;
        if (weapon.Owner.Target != target)
            record?.Aim(weapon.Owner, target);
        weapon.Owner.Target = target;
        var shot = new BattleShot(weapon, target, ++lastId);
        var time = (int)(weapon.Owner.DistanceTo(target) / weapon.Speed * Steps);
        // Those of one step strike in the order in which they were fired.
        shots.Enqueue(shot, (step + 1 + time, shot.Id));
        record?.Fire(shot);
        if (weapon.Kind != WeaponType.Plane)
            return;
        weapon.Prey = target;
        airborne.Add(weapon);
    }

    /// <summary>Guns strike at planes that come at their own ship, fighters at all.</summary>
    private void Defend(BattleWeapon weapon, int step)
    {
        var prey = airborne.Find(plane =>
            plane.Hp > 0
            && plane.Owner.IsEnemy != weapon.Owner.IsEnemy
            && (weapon.Kind == WeaponType.Plane || plane.Prey == weapon.Owner)
        );
        if (prey == null)
            return;
        weapon.Ready = step + weapon.Pause;
        for (var i = 0; i < weapon.Count; i++)
            if (DamageCalculation.IsHit(weapon.Hits, prey.Agility, random))
                prey.Hp -= weapon.Power;
    }

    private void Strike(BattleShot shot)
    {
        var (weapon, target) = (shot.Weapon, shot.Target);
        if (weapon.Kind == WeaponType.Plane)
        {
            airborne.Remove(weapon);
            if (weapon.Hp <= 0)
            {
                record?.Destroy(shot.Id);
                return;
            }
        }
        var (damage, miss) = (0, MissType.Miss);
        for (var i = 0; i < weapon.Count && !target.IsSunk; i++)
        {
            var (struck, end) = Judge(weapon, target);
            damage += struck;
            if (end == MissType.Hit || miss == MissType.Miss)
                miss = end;
        }
        damage = Math.Min(damage, target.Hp);
        target.Hp -= damage;
        record?.Damage(shot, miss, damage);
        var owner = weapon.Owner;
        Tally.AddHurtData(owner.Uid, owner.FleetIndex, weapon.Kind, damage);
        if (damage == 0 || !target.IsSunk)
            return;
        if (!target.IsShore)
        {
            Tally.AddSinkShip(target.Kind, target.IsEnemy);
            Tally.AddSinkData(owner.Uid, owner.FleetIndex);
        }
        afloat[target.IsEnemy ? 1 : 0]--;
        if (!target.IsShore)
            record?.Destroy(target.Id);
    }

    private (int Damage, int Miss) Judge(BattleWeapon weapon, BattleShip target)
    {
        if (weapon.IsTorpedo)
            return (
                DamageCalculation.TorpedoDamageReduction(weapon.Strength, target.TorpedoArmor),
                MissType.Hit
            );
        if (!DamageCalculation.IsHit(weapon.Hits, target.Agility, random))
            return (0, MissType.Miss);
        return
            weapon.Kind == WeaponType.Plane
            || DamageCalculation.IsArmorPenetration(weapon.Pierce, target.Armor, random)
            ? (weapon.Strength, MissType.Hit)
            : (0, MissType.NotBreakDown);
    }
}
