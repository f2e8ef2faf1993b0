using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.DevTools;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Each gun, torpedo and plane at work, one by one.</summary>
public sealed class KeptArmsTests : KeptFights
{
    private const int Seconds = 10;

    /// <summary>Long enough to strike and to land.</summary>
    private const int Sortie = 45;

    [Fact]
    public void Guns_and_torpedoes_do_what_they_did()
    {
        foreach (var gun in Tables.Gun().GetItems().DistinctBy(row => row.GunName))
            Show(gun.GunName, () => Fire(gun));
        Compare("Guns");
    }

    [Fact]
    public void Planes_do_what_they_did()
    {
        foreach (var plane in Tables.Plane().GetItems().DistinctBy(row => row.PlaneName))
            Show(plane.PlaneName, () => Fly(plane));
        Compare("Planes");
    }

    [Fact]
    public void Skills_of_players_do_what_they_did()
    {
        foreach (var (id, levels) in Tables.Technology().GetConfig())
            if (SkillFactory.CreateSkill(id).GetType() != typeof(SkillBase))
                foreach (var level in (int[])[1, levels.Keys.Max()])
                    Show($"{levels[level].Name}, level {level}", () => Release(id, level));
        Compare("Skills");
    }

    [Fact]
    public void Ships_go_down_as_they_did()
    {
        foreach (var (kind, name) in FightWitness.NamesOf(typeof(ShipType)))
            if (Tables.Ship().GetItems().Any(row => row.Kind == kind))
            {
                Show(name, () => Sink(kind));
                TakeAsUsual();
            }
        Compare("Sinking");
    }

    private IEnumerable<string> Fire(ConfigItemGun gun)
    {
        int[] arms = [gun.Id];
        var outfit = gun.GunPosition switch
        {
            BagType.GunPosition.Torpedo => new FightOutfit { Torpedoes = arms },
            BagType.GunPosition.SecondGun => new() { SecondaryGuns = arms },
            _ => new() { MainGuns = arms },
        };
        Add("she", ShipType.BattleShip, default, outfit);
        // A scout shows whether it fires at planes, too.
        var isForPlanes = FightItems.Ids(gun.AttackTarget).Contains(Targets.Squadrons);
        int[] planes = isForPlanes ? [FightRange.Plane(PlaneType.Scout)] : [];
        Add("other foe", ShipType.BattleShip, new(-900, 0, 100), isEnemy: true);
        Add("foe", ShipType.BattleShip, new(700, 0, 100), new() { Planes = planes }, isEnemy: true);
        Range.Play(Seconds);
        return [];
    }

    /// <summary>Two ships of each side lie within its reach and beyond it.</summary>
    private IEnumerable<string> Release(int id, int level)
    {
        var deployed = new DeployedSkills(Tables, LocalFight.Deploy([id], level), new(Tables));
        var skills = new FightSkills(deployed.List);
        Range.Context.Skills = skills;
        Range.Fight.Last.Add(skills);
        var skill = skills.SkillList.Single();
        var reach = skill.SkillBase.Radius;
        var she = Add("she", ShipType.Cruiser, new(0, 0, -0.7f * reach));
        var friend = Add("friend", ShipType.Cruiser, new(0, 0, -1.3f * reach - 300));
        Add("foe", ShipType.BattleShip, new(0.7f * reach, 0, 0), isEnemy: true);
        Add("other foe", ShipType.BattleShip, new(1.3f * reach + 300, 0, 0), isEnemy: true);
        she.ShipData.Hp = friend.ShipData.Hp = 1000;
        Range.Play(1);
        skill.Release(new SkillTarget(default, she));
        Range.Play(2 * Seconds);
        yield return $"ready again in {skill.Left:0} s; it goes on: {skills.SkillEffectCommand.CommandList.Count > 0}";
    }

    /// <summary>An enemy goes down in the middle of a salvo, with her planes out; later the last one does.</summary>
    private IEnumerable<string> Sink(int kind)
    {
        int[] planes = [FightRange.Plane(PlaneType.Torpedo)];
        Add("she", ShipType.Cruiser, default, Armed with { Planes = planes });
        var foe = Add("foe", kind, new(0, 0, 700), new() { Planes = planes }, isEnemy: true);
        var last = Add("last", ShipType.BattleShip, new(300, 0, 900), isEnemy: true);
        foe.ShipData.Hp = 2000;
        foreach (var each in (ShipBase[])[foe, last])
            each.ShipData.Agility = each.ShipData.Armor = 0;
        Range.Play(1.5f * Seconds);
        last.ShipData.Hp = 0;
        Range.Play(2 * Seconds);
        return [];
    }

    private IEnumerable<string> Fly(ConfigItemPlane plane)
    {
        Add("she", ShipType.AircraftCarrier, default, new() { Planes = [plane.Id] });
        int[] prey =
            plane.PlaneType == PlaneType.Fighter ? [FightRange.Plane(PlaneType.Scout)] : [];
        Add(
            "foe",
            ShipType.AircraftCarrier,
            new(300, 0, 1400),
            new() { Planes = prey },
            isEnemy: true,
            heading: 90
        );
        Range.Play(Sortie);
        return [];
    }
}
