using System.Numerics;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Effects;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

public sealed class SkillTests : RangeTests
{
    private static readonly Vector3 Place = new(200, 0, -300);

    /// <summary>Both runs drop what they carry, no bomb more; ships of the own side are safe.</summary>
    [Theory]
    [InlineData(SkillType.StrategicBombing, 0)]
    [InlineData(SkillType.StrategicBombing, 1)]
    [InlineData(SkillType.StrategicBombing, 7)]
    [InlineData(SkillType.DiveBombing, 0)]
    [InlineData(SkillType.DiveBombing, 5)]
    public void Bombers_drop_all_their_bombs_on_the_enemy_only(int skill, int bombs)
    {
        var foe = Hulk(ShipType.BattleShip, true, Place + new Vector3(170, 0, 0));
        var far = Hulk(ShipType.BattleShip, true, Place + new Vector3(-190, 0, 0));
        var friend = Hulk(ShipType.BattleShip, false, Place + new Vector3(-130, 0, -90));
        var (foeHp, farHp, friendHp) = (foe.ShipData.Hp, far.ShipData.Hp, friend.ShipData.Hp);
        var skills = Bring(Entry(skill, cd: 30, bombs, 10));
        Assert.True(skills.SkillList[0].Release(new SkillTarget(Place)));
        Range.Play(9);
        Assert.Equal(foeHp - 10 * bombs, foe.ShipData.Hp);
        Assert.Equal(farHp, far.ShipData.Hp);
        Assert.Equal(friendHp, friend.ShipData.Hp);
        Assert.Empty(skills.SkillEffectCommand.CommandList);
        Assert.Empty(skills.ShellCommand.CommandList);
    }

    [Fact]
    public void A_used_skill_comes_back_after_its_time_by_the_clock_of_the_fight()
    {
        var skills = Bring(Entry(SkillType.StrategicBombing, cd: 10, 1, 1));
        var skill = skills.SkillList[0];
        Range.Play(1);
        Assert.True(skill.Release(new SkillTarget(Place)));
        Assert.False(skill.Release(new SkillTarget(Place)));
        Range.Fight.Step();
        Range.Play(2.5f);
        Assert.Equal(7.5f, skill.Left);
        Assert.False(skill.Release(new SkillTarget(Place)));
        Range.Fight.Pause(FightPause.Talk);
        Range.Play(20);
        Assert.Equal(7.5f, skill.Left);
        Range.Fight.Continue(FightPause.Talk);
        Range.Play(7.5f);
        Assert.True(skill.Release(new SkillTarget(Place)));
        Range.Fight.Step();
        Assert.Equal([50, 551], skills.SkillUsedTable[SkillType.StrategicBombing]);
        Assert.Equal(2, skills.SkillConsume.GetSkillConsume()[0]!["consume_num"]!.ToInt32());
    }

    [Fact]
    public void A_repair_zone_works_each_second_for_those_who_were_in_it_and_ends()
    {
        var near = Hurt(Place + new Vector3(398, 0, 0));
        var beyond = Hurt(Place + new Vector3(-402, 0, 0));
        var (before, other) = (near.ShipData.Hp, beyond.ShipData.Hp);
        var skills = Bring(Entry(SkillType.EmergencyRepair, cd: 30, 500, 3, radius: 400));
        skills.SkillList[0].Release(new SkillTarget(Place));
        var course = new List<int>();
        for (var second = 0; second < 5; second++)
        {
            Range.Play(0.1f);
            course.Add(near.ShipData.Hp - before);
            Range.Play(0.9f);
        }
        Assert.Equal([500, 1000, 1500, 1500, 1500], course);
        Assert.Equal(other, beyond.ShipData.Hp);
        Assert.Empty(skills.SkillEffectCommand.CommandList);
    }

    [Fact]
    public void A_repair_takes_an_own_ship_that_is_afloat()
    {
        var (own, foe) = (Hurt(Place), Hulk(ShipType.Cruiser, true, Vector3.Zero));
        var before = own.ShipData.Hp;
        var skill = Bring(Entry(SkillType.SingleShipRepair, cd: 30, 700, 0)).SkillList[0];
        Assert.False(skill.Release(new SkillTarget(Place)));
        Assert.False(skill.Release(new SkillTarget(default, foe)));
        Assert.True(skill.Release(new SkillTarget(default, own)));
        Range.Fight.Step();
        Assert.Equal(before + 700, own.ShipData.Hp);
    }

    [Theory]
    [InlineData(SkillType.StrategicBombing, 12100, 1, 4, "14 100 30")]
    [InlineData(SkillType.StrategicBombing, 12200, 2, 2000, "10 120 30")]
    [InlineData(SkillType.StrategicBombing, 12300, 1, 4, "10 100 30")]
    [InlineData(SkillType.DiveBombing, 12300, 1, 4, "14 100 30")]
    [InlineData(SkillType.DiveBombing, 12400, 1, 50, "10 150 30")]
    [InlineData(SkillType.SingleShipRepair, 12800, 1, 60, "70 100 30")]
    [InlineData(SkillType.SingleShipRepair, 12900, 1, -6, "10 100 24")]
    [InlineData(SkillType.EmergencyRepair, 13000, 0, 9, "10 100 30")]
    [InlineData(SkillType.EmergencyRepair, 13100, 1, 2, "10 102 30")]
    public void Research_improves_the_skill_that_it_is_for(
        int id,
        int research,
        int type,
        int amount,
        string values
    )
    {
        var entry = Entry(id, cd: 30, 10, 100);
        entry["sub_skill"] = JsonData.NewArray(
            new JsonData
            {
                ["id"] = research,
                ["value"] = new JsonData
                {
                    ["type1"] = type,
                    ["value1"] = amount,
                    ["type2"] = type,
                    ["value2"] = amount,
                },
            }
        );
        var skill = new FightSkill(entry).SkillBase;
        Assert.Equal(values, $"{skill.Value1} {skill.Value2} {skill.CD}");
    }

    /// <summary>Pictures, pools and sounds of skills change nothing that counts.</summary>
    [Fact]
    public void A_fight_with_skills_is_the_same_with_and_without_a_window()
    {
        Assert.Equal(Play(watched: false), Play(watched: true));

        List<int> Play(bool watched)
        {
            Restart(11, watched);
            var ships = new List<ShipBase>();
            for (var i = 0; i < 6; i++)
                ships.Add(
                    Range.Add(
                        FightRange.Type(i / 2 + ShipType.BattleShip),
                        i % 2 == 1,
                        new Vector3(i * 300, 0, i % 2 * 1500)
                    )
                );
            var skills = Bring(
                Entry(SkillType.StrategicBombing, cd: 12, 9, 60, radius: 260),
                Entry(SkillType.DiveBombing, cd: 9, 6, 90, radius: 160),
                Entry(SkillType.EmergencyRepair, cd: 10, 40, 5, radius: 900)
            );
            for (var second = 0; second < 40; second++)
            {
                foreach (var skill in skills.SkillList)
                    skill.Release(new SkillTarget(ships[second % 6].Position with { Y = 0 }));
                Range.Play(1);
            }
            return [.. ships.Select(ship => ship.ShipData.Hp), Range.Context.random.Range(0, 9999)];
        }
    }

    [Fact]
    public void A_marker_drops_its_design_and_fades_when_it_is_told_to()
    {
        var marker = new SceneObject("Marker");
        _ = new SceneObject("FX_command_Design", marker);
        var fading = marker.Add<TwinkleAction>();
        fading.Enabled = false;
        var cross = marker.Add<RedCorss>();
        cross.action = fading;
        Game.Core.Step();
        Assert.Null(marker.Find("FX_command_Design"));
        Assert.False(fading.Enabled);
        cross.FadeOut(2);
        Assert.True(fading.Enabled);
        Assert.Equal(2, fading.delay);
    }

    private static JsonData Entry(int id, int cd, int one, int two, int radius = 0) =>
        new()
        {
            ["skill_id"] = id,
            ["lv"] = 1,
            ["cd"] = cd,
            ["radius"] = radius,
            ["value"] = new JsonData { ["value1"] = one, ["value2"] = two },
        };

    private FightSkills Bring(params JsonData[] entries)
    {
        var skills = new FightSkills(new JsonData { ["skills"] = JsonData.NewArray(entries) });
        Range.Context.Skills = skills;
        Range.Fight.Last.Add(skills);
        return skills;
    }

    private ShipBase Hurt(Vector3 place)
    {
        var ship = Hulk(ShipType.BattleShip, false, place);
        ship.ShipData.Hp -= 3000;
        return ship;
    }
}
