using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

/// <summary>What captains, sailors and equipment do for a ship, and what harm does to her, one by one.</summary>
public sealed class KeptCrewTests : KeptFights
{
    private const int Captain = 1001;

    /// <summary>Seconds in which she can use a skill before the enemy is out of reach: time for two salvos.</summary>
    private const int Duel = 9;

    /// <summary>Seconds after which all that she fired has come to its end.</summary>
    private const int Rest = 8;

    [Fact]
    public void Captains_do_what_they_did()
    {
        Show("Without a skill", () => Call(null));
        TakeAsUsual();
        foreach (var skill in Tables.CaptainBuff().GetItems().DistinctBy(row => row.Name))
            if (skill.Trigger != 0)
                Show(skill.Name, () => Call(skill));
        Compare("Captains");
    }

    [Fact]
    public void Harm_does_what_it_did()
    {
        Show("Without harm", () => Suffer(null));
        TakeAsUsual();
        foreach (var harm in Tables.FixedBuff().GetItems())
            Show(harm.Name, () => Suffer(harm));
        Show("One after the other", SufferAll);
        Compare("Harm");
    }

    [Fact]
    public void What_ships_take_along_changes_what_it_did()
    {
        Show(
            "Captains' lasting skills",
            () =>
                from skill in Tables.CaptainBuff().GetItems().DistinctBy(row => row.Name)
                where skill.Trigger == 0
                from kind in FightItems.Ids(skill.TriggerParament)
                select $"{skill.Name}: "
                    + Gain(
                        kind,
                        outfit => outfit with { Captain = (Captain, 1, 1), CaptainSkills = [] },
                        outfit => outfit with { CaptainSkills = [skill.Id] }
                    )
        );
        Show(
            "Sailors",
            () =>
                from skill in Tables.SailorBuff().GetItems().DistinctBy(row => row.Name)
                let type = Tables.Sailor().GetItems().First().Id
                select $"{skill.Name}: "
                    + Gain(
                        ShipType.Cruiser,
                        outfit => outfit with { Sailors = [(type, [])] },
                        outfit => outfit with { Sailors = [(type, [skill.Id])] }
                    )
        );
        Show(
            "Equipment",
            () =>
                from piece in Tables.Equip().GetItems().DistinctBy(row => row.EquipName)
                select $"{piece.EquipName}: "
                    + Gain(
                        ShipType.Cruiser,
                        outfit => outfit,
                        outfit => outfit with { Equipment = [piece.Id] }
                    )
        );
        Compare("Outfit");
    }

    /// <summary>What a ship has more by something than without it.</summary>
    private string Gain(
        int kind,
        Func<FightOutfit, FightOutfit> without,
        Func<FightOutfit, FightOutfit> with
    )
    {
        var usual = without(Armed);
        var plain = new ShipNumbers(Add("plain", kind, default, usual));
        return plain.Change(new(Add("better", kind, default, with(usual))));
    }

    /// <summary>She fights for a while, and her captain gets occasions until his skill begins.</summary>
    private IEnumerable<string> Call(ConfigItemCaptainBuff? skill)
    {
        var kinds = FightItems.Ids(skill?.TriggerParament).ToList();
        var kind = kinds is [] || kinds.Contains(ShipType.Cruiser) ? ShipType.Cruiser : kinds[0];
        var ship = Add("she", kind, default, Armed, skills: skill == null ? [] : [skill.Id]);
        var friend = Add("friend", ShipType.Chaser, new(0, 0, -400));
        int[] planes =
            skill?.Trigger == TriggerType.HitPlane ? [FightRange.Plane(PlaneType.Scout)] : [];
        // The nearest enemy is neither the first nor the second.
        var second = Add("second", ShipType.BattleShip, new(600, 0, 700), isEnemy: true);
        var third = Add("third", ShipType.BattleShip, new(900, 0, 700), isEnemy: true);
        var foe = Add(
            "foe",
            ShipType.AircraftCarrier,
            new(0, 0, 700),
            new() { Planes = planes },
            isEnemy: true,
            heading: 180
        );
        Hurry(ship, foe);
        ship.PlaneCommand!.SetIsStop(true);
        ship.BuffManager.CaptainID = Captain;
        ship.ShipData.Hp = ship.ShipData.TotalHp / 4;
        var (own, near) = (new ShipNumbers(ship), new ShipNumbers(friend));
        Range.Play(1);
        if (skill != null)
        {
            var buff = ship.CaptainBuffManager.GetCaptainBuff(skill.Trigger)![^1];
            for (var calls = 0; !buff.IsAlreadyTrigger && calls < 100; calls++)
                ship.TriggerBuff(skill.Trigger, Range.Context);
            yield return $"says \"{ship.Dialogue?.buffName?.Text}\"";
            foreach (var change in Changes("at once"))
                yield return change;
        }
        Range.Play(Duel);
        foreach (var each in (ShipBase[])[foe, second, third])
            each.Position += new Vector3(0, 0, 3000);
        Range.Play(Math.Max(Rest, (skill?.Time ?? 0) - Duel) + 0.1f);
        foreach (var change in Changes($"after {skill?.Time} s"))
            yield return change;

        IEnumerable<string> Changes(string when) =>
            [$"{when}: {own.Change(new(ship))}", $"{when} friend: {near.Change(new(friend))}"];
    }

    /// <summary>She closes in on an enemy and fires at him, as far as the harm lets her.</summary>
    private IEnumerable<string> Suffer(ConfigItemFixedBuff? harm)
    {
        var ship = Add("she", ShipType.Cruiser, default, Armed, change: json => json["speed"] = 60);
        Hurry(ship, Add("foe", ShipType.BattleShip, new(0, 0, 1100), isEnemy: true));
        Range.Play(2);
        var before = new ShipNumbers(ship);
        if (harm != null)
            LastingHarm.Force(ship, harm.Id, Range.Context);
        yield return $"at once: {before.Change(new(ship))}, icons {Icons(ship)}";
        Range.Play(Duel);
        yield return $"after {Duel} s: {before.Change(new(ship))}, icons {Icons(ship)}";
        Range.Play(Duel);
        yield return $"after {2 * Duel} s: {before.Change(new(ship))}, icons {Icons(ship)}";
    }

    private IEnumerable<string> SufferAll()
    {
        var ship = Add("she", ShipType.Cruiser, default, Armed);
        foreach (var harm in Tables.FixedBuff().GetItems())
        {
            Range.Play(1);
            LastingHarm.Force(ship, harm.Id, Range.Context);
            yield return $"icons: {Icons(ship)}";
        }
    }

    /// <summary>Has her fire often, and leaves nothing to chance.</summary>
    private static void Hurry(ShipBase ship, ShipBase foe)
    {
        foreach (var each in (ShipBase[])[ship, foe])
            HitSurely(each);
        foreach (var gun in ship.GunList.Concat(ship.TorpedoList))
            gun.ArtilleryData.AttackInterval = Duel / 2f;
    }

    private static string Icons(ShipBase ship) =>
        string.Join(
            ' ',
            ship.Blood!.DebuffParent!.Children.Select(icon => icon.Get<Image>()!.Sprite?.Name)
                .DefaultIfEmpty("none")
        );
}
