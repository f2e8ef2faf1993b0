/*
 * Begin sets one cruiser against three chasers and lets Choice decide what happens to them. With
 * "captains" it only triggers buffs and lays harm on the cruiser; otherwise Bring supplies the
 * skills and a SkillManager shows them in a bar. A chosen skill is then released again and again
 * from a handler on the fight's Stepped list.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class SkillsGallery : FightStage
{
    private const int Pause = 9;

    /// <summary>One wraps his ship in mist, the other patches his up.</summary>
    private const int FoggyCaptain = 1005;
    private const int PatchingCaptain = 1002;

    public override string Summary =>
        "Skills over a small fight, to try by hand; skills/bombing, /dive and /repair release one again and again, "
        + "/bar has one armed and one used; /captains lets two captains speak, one of them on a burning ship.";

    protected override void Begin(World world, FightRange range)
    {
        // 0 stands for no chosen skill. It leaves the guns on, except for "captains", and the
        // search further down then normally finds nothing to repeat.
        var shown = Choice switch
        {
            "bombing" => SkillType.StrategicBombing,
            "dive" => SkillType.DiveBombing,
            "repair" => SkillType.EmergencyRepair,
            _ => 0,
        };
        var hasGuns = shown == 0 && Choice != "captains";
        var camera = SeaStage.Build(new Vector3(-560, 420, -640), new Vector3(90, 40, 20), 45);
        camera.Lighting = new Lighting { FogStart = 1800, FogEnd = 7000 };
        var own = Add(ShipType.Cruiser, false, new Vector3(-260, 0, -120));
        // The chasers stand in a zigzag: x is 120, 250, 120 and z is -150, 30, 210.
        for (var i = 0; i < 3; i++)
            Add(ShipType.Chaser, true, new Vector3(120 + 130 * (i % 2), 0, 180 * i - 150));
        if (Choice == "captains")
        {
            // The handler is added before the first step so that it takes part in it. The harm is
            // laid on the cruiser only after that step.
            LetSpeak(range);
            range.Fight.Step();
            foreach (
                var harm in (int[])
                    [DeBuffType.CatchFire, DeBuffType.LeakingWater, DeBuffType.TurbineDamage]
            )
                LastingHarm.Force(own, harm, range.Context);
            return;
        }
        var skills = Bring(range);
        var bar = Template.Load("uifight/skills")!.Create(world.Find("Canvas")!);
        var manager = bar.Get<SkillManager>()!;
        manager.Init(skills, () => { }, []);
        if (Choice == "bar")
        {
            manager.SkillList[0].ReleaseAt(Vector3.Zero);
            manager.SkillList[1].OnClick();
        }
        var again = manager.SkillList.Find(item => item.Skill.SkillBase.iSkillType == shown);
        if (again == null)
            return;
        // The shorter or longer cooldown of the tables is replaced, so the pace of the repeats is
        // set by Pause alone.
        again.Skill.SkillBase.CD = Pause;
        // The place is read once, before the fight runs. A repair goes to where the cruiser
        // starts, other skills to a point among the chasers, and Y is set to 0 on release.
        var place = shown == SkillType.EmergencyRepair ? own.Position : new Vector3(170, 0, 20);
        range.Fight.Stepped.Add(_ =>
        {
            if (again.Skill.IsEndOfCD)
                again.ReleaseAt(place with { Y = 0 });
        });

        // Guns would hide what a skill does.
        ShipBase Add(int kind, bool isEnemy, Vector3 place) =>
            range.Add(
                FightRange.Type(kind),
                isEnemy,
                place,
                arm: outfit =>
                    (hasGuns ? outfit : new()) with
                    {
                        Captain = (isEnemy ? FoggyCaptain : PatchingCaptain, 1, 3),
                    },
                change: Lasting
            );
    }

    /// <summary>Offers all captains occasions until each has taken one.</summary>
    private static void LetSpeak(FightRange range) =>
        range.Fight.Stepped.Add(context =>
        {
            // Only the first ship of each side is told that it was hit, in every step. A side
            // without ships does not match the pattern and is passed over.
            foreach (var isEnemy in new[] { false, true })
                if (context.dataSources.GetShips(isEnemy) is [var ship, ..])
                    ship.TriggerBuff(TriggerType.ShipBeingHit, context);
        });

    /// <summary>
    /// The player's skills go into DataPool and into the fight from the same deployed data, so the
    /// bar and the fight agree. The new FightSkills must be in the context and in the fight's Last
    /// list to take part.
    /// </summary>
    private static FightSkills Bring(FightRange range)
    {
        var tables = ConfigManager.GetInstance();
        var player = LocalFight.Deploy(LocalFight.AllSkills);
        DataPool.Instance.skillDataMgr.Init(player["skill_list"]);
        var list = new DeployedSkills(tables, player, new FightShips(tables)).List;
        range.Context.Skills = new FightSkills(list);
        range.Fight.Last.Add(range.Context.Skills);
        return range.Context.Skills;
    }
}
