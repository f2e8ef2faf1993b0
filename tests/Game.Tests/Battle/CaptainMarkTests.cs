/*
 * Starts abilities by TriggerBuff and then lets a weapon do the rest, because these take effect
 * only when a shell, a torpedo or a plane looks for them. Fill writes two abilities into the
 * shared table, the one under test as 1 and the guard against harm as 2, and Captained makes a
 * ship whose captain has one of them. Fire and Launch send a single shot, and Harm says in one
 * word what it left behind. Fill must come before Captained, and the trigger before the shot.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

/// <summary>Abilities that change nothing themselves: shells, torpedoes and planes ask for them.</summary>
public sealed class CaptainMarkTests : RangeTests
{
    /// <summary>An occasion that only these tests bring about.</summary>
    private const int Begins = TriggerType.EnemyShipSink;

    /// <summary>Surely more than any ship's agility and armour.</summary>
    private const int Sure = 1_000_000;

    public override void Dispose()
    {
        // The tables come first: FixBuffManager is set up from them, and would otherwise keep the
        // chances that a test has changed.
        ConfigManagerBase.Instance.LoadAllConfigJson();
        FixBuffManager.Instance.OnInit();
        base.Dispose();
    }

    /// <summary>Which harm the struck ship suffers, and whether her guard against it is used up.</summary>
    /// <summary>His next call waits until the last one has been read.</summary>
    [Fact]
    public void Each_captain_speaks_whenever_his_skill_works()
    {
        Restart(watched: true);
        var ships = Enumerable
            .Range(0, 2)
            .Select(place => Hulk(3, false, new(300 * place, 0, 0)))
            .ToList();
        foreach (var ship in ships)
            ship.BuffManager.CaptainID = 1001;
        Range.Play(0.1f);
        // The second round shows that a captain can speak again once his words have disappeared.
        for (var time = 0; time < 2; time++)
        {
            foreach (var ship in ships)
            {
                ship.ShowCaptainDialogue(11);
                var said = ship.Dialogue!.buffName!.Text;
                Assert.NotEqual("", said);
                // A call while the first words are still on show must neither replace nor end
                // them.
                ship.ShowCaptainDialogue(12);
                Assert.Equal((true, said), (ship.Dialogue.IsShow, ship.Dialogue.buffName.Text));
            }
            Game.Run(4);
            // After 4 s the words of both ships are gone.
            Assert.DoesNotContain(ships, ship => ship.Dialogue!.IsShow);
        }
    }

    /// <summary>
    /// Names the harm found on the struck ship, or says that her guard was spent. The last case is
    /// the counter-check: an ability that has nothing to do with harm must leave none.
    /// </summary>
    [Theory]
    [InlineData(CaptainBuffType.MustCatchFire, false, "fire")]
    [InlineData(CaptainBuffType.MustCatchFire, true, "used")]
    [InlineData(CaptainBuffType.MustLeakingWater, false, "leak")]
    [InlineData(CaptainBuffType.MustLeakingWater, true, "used")]
    [InlineData(CaptainBuffType.AddAgility, false, "")]
    public void Sure_harm_follows_a_hit_unless_a_captain_keeps_it_off(
        int kind,
        bool isGuarded,
        string expected
    )
    {
        // Both abilities last 200 s, longer than any test here plays, so none of them ends merely
        // because its time is up.
        Fill(kind);
        var ship = Captained(false, Vector3.Zero, 1);
        var foe = Captained(true, new Vector3(0, 0, 600), 2);
        ship.TriggerBuff(Begins, Range.Context);
        // The foe's captain has the guard in each case, but it works only once it is triggered.
        if (isGuarded)
            foe.TriggerBuff(Begins, Range.Context);
        // The torpedo brings no harm of its own, so a leak can come only from the ability.
        if (kind == CaptainBuffType.MustLeakingWater)
            Launch(ship, foe, []);
        else
            Fire(ship, foe, Sure);
        Range.Play(3);
        // Proves that the shot struck. After a miss there would be no harm either, and the empty
        // word would mean nothing.
        Assert.True(foe.ShipData.Hp < foe.ShipData.TotalHp);
        Assert.Equal(expected, Harm(foe, isGuarded));
    }

    /// <summary>A torpedo's own harm is kept off without using the guard up.</summary>
    [Fact]
    public void A_guard_outlasts_what_torpedoes_do_by_chance()
    {
        Fill(CaptainBuffType.AddAgility);
        // Raises the chance of each row and admits the ship types 1 to 4, so that the outcome
        // doesn't hang on luck.
        foreach (var row in ConfigManager.GetInstance().FixedBuff().GetConfig().Values)
            (row.Probability, row.ShipType) = (1000, JsonData.Parse("[1,2,3,4]"));
        // Needed after the rows are changed, so that the manager works with the new chances.
        FixBuffManager.Instance.OnInit();
        var ship = Captained(false, Vector3.Zero, 1);
        var foe = Captained(true, new Vector3(0, 0, 600), 2);
        foe.TriggerBuff(Begins, Range.Context);
        Launch(ship, foe, [DeBuffType.LeakingWater]);
        Range.Play(3);
        // Empty here means two things: there is no leak, and the guard is still there, or the word
        // would be "used".
        Assert.Equal("", Harm(foe, true));
        // With the guard ended, the same torpedo must cause a leak. This shows that it was the
        // guard that held the first one off.
        foe.EndCaptainBuffByType(CaptainBuffType.ClearDeBuff, Range.Context);
        Launch(ship, foe, [DeBuffType.LeakingWater]);
        Range.Play(3);
        Assert.Equal("leak", Harm(foe, false));
    }

    [Theory]
    [InlineData(Sure, true)]
    [InlineData(-Sure, false)]
    public void The_next_blow_waits_until_a_main_gun_fails(int piercing, bool lasts)
    {
        Fill(CaptainBuffType.NextAttackAddDamage);
        var ship = Captained(false, Vector3.Zero, 1);
        var foe = Captained(true, new Vector3(0, 0, 600), 2);
        ship.TriggerBuff(Begins, Range.Context);
        Fire(ship, foe, piercing);
        Range.Play(3);
        // The ability is still there after a shell that pierces surely and gone after one that
        // surely doesn't.
        Assert.Equal(lasts, ship.GetBuffByType(CaptainBuffType.NextAttackAddDamage) != null);
    }

    [Theory]
    [InlineData(PlaneType.Bombing)]
    [InlineData(PlaneType.Torpedo)]
    public void Squadrons_with_losses_dive_into_their_prey(int planes)
    {
        Fill(CaptainBuffType.KamikazeSpecialAttack, 500);
        var carrier = Captained(false, Vector3.Zero, 1, FightRange.Plane(planes));
        var foe = Hulk(ShipType.BattleShip, true, new Vector3(0, 0, 1900));
        carrier.TriggerBuff(Begins, Range.Context);
        var wing = carrier.PlaneCommand!;
        while (wing.CommandList.Count == 0)
            Range.Fight.Step();
        var squadron = (SquadronBase)wing.CommandList[0];
        // Takes half of the squadron's hit points, the losses that send it into a dive.
        squadron.ShowDamage(squadron.PlaneData.Hp / 2, 0);
        var before = foe.ShipData.Hp;
        // The limits, here and below, end the loops if no dive or crash comes, and the assertions
        // then fail.
        while (!squadron.IsBombardment && Range.Context.currentTime < 90_000)
        {
            Range.Fight.Step();
            // Read again after each step, so that harm done before the dive isn't counted as part
            // of the crash.
            before = foe.ShipData.Hp;
        }
        Assert.True(squadron.IsBombardment);
        while (!squadron.IsCrash && Range.Context.currentTime < 120_000)
            Range.Fight.Step();
        Assert.True(squadron.IsCrash);
        // 500 is the value given to Fill, and the crash must cost the foe at least that much.
        Assert.True(foe.ShipData.Hp <= before - 500);
        Assert.True(wing.IsAllPlaneCrash());
    }

    /// <summary>
    /// Fire and leak are looked for before the guard, so a harm that got through is reported even
    /// if the guard was spent as well. "used" needs a guard that was triggered and is gone.
    /// </summary>
    private static string Harm(ShipBase ship, bool wasGuarded) =>
        ship.DeBuffManager.GetDeBuff(DeBuffType.CatchFire) != null ? "fire"
        : ship.DeBuffManager.GetDeBuff(DeBuffType.LeakingWater) != null ? "leak"
        : wasGuarded && ship.GetBuffByType(CaptainBuffType.ClearDeBuff) == null ? "used"
        : "";

    private void Fire(ShipBase ship, ShipBase foe, int piercing)
    {
        // Hits is beyond any agility, so the shell can't be dodged. Piercing goes into
        // CriticalStrike: Sure gets through any armour, its negative through none.
        var data = new ArtilleryData
        {
            Atk = 10,
            Hits = Sure,
            CriticalStrike = piercing,
            Speed = 800,
        };
        var shell = new Missile(
            ship,
            ship.Position + new Vector3(0, 0, 200),
            foe.Position,
            true,
            data,
            Range.Context,
            0,
            0
        );
        Launcher.Launch(ship, shell);
    }

    /// <summary>
    /// The list holds the harms that the torpedo itself may cause. With an empty one only the
    /// captain's ability can add any.
    /// </summary>
    private void Launch(ShipBase ship, ShipBase foe, List<int> harm) =>
        Launcher.Launch(
            ship,
            new Torpedo(
                ship,
                new TorpedoSpread.Run(ship.Position, foe.Position),
                10,
                400,
                2000,
                true,
                Range.Context,
                isSkill: false
            )
            {
                FixBuffList = harm,
            }
        );

    /// <summary>A ship whose captain has one ability and whose guns are silent.</summary>
    private ShipBase Captained(bool isEnemy, Vector3 place, int buff, int? planes = null) =>
        Range.Add(
            FightRange.Type(planes == null ? ShipType.Cruiser : ShipType.AircraftCarrier),
            isEnemy,
            place,
            arm: _ => planes is { } type ? new() { Planes = [type] } : new(),
            change: json =>
            {
                // Ships stand still, so a shot aimed at the foe's position at the start finds her
                // there.
                json["speed"] = 0;
                // The captain has this one ability and no other. Both rows wait for the same
                // occasion, so it is the id given here that decides what a trigger starts.
                json["captain"] = new JsonData
                {
                    ["buff_list"] = JsonData.NewArray(new JsonData { ["buff_id"] = buff }),
                };
            }
        );

    /// <summary>1 is the ability in question, 2 the one that keeps harm off.</summary>
    private static void Fill(int kind, int value = 0) =>
        ConfigManager
            .GetInstance()
            .CaptainBuff()
            .Fill(
                "Id;BuffType;Trigger;TriggerParament;Probability;Time;Value",
                $$"""1;{{kind}};{{Begins}};[1,2,3,4];100;200;{"type":1,"value":{{value}}}""",
                $$"""2;{{CaptainBuffType.ClearDeBuff}};{{Begins}};[1,2,3,4];100;200;{}"""
            );
}
