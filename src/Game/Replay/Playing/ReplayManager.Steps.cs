using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Crew;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Replay;

/// <summary>What a step of a recording brings, in the order in which it is played.</summary>
public sealed partial class ReplayManager
{
    private const float SkillSeconds = 5;

    private void Play(int frame)
    {
        (context.currentFrame, context.currentTime) = (frame, frame * Fight.StepMilliseconds);
        CreateSceneObject(frame);
        foreach (var hurt in replay.HurtTable[frame])
            GetItem(hurt.ID)?.Hurt(hurt, BloodControl);
        RunReplayItem(frame);
        foreach (var end in replay.DestroyTable[frame])
            if (GetItem(end.ID) is { } item)
                item.Destroy(end, HullOf(item, frame));
        foreach (var shot in replay.BulletTable[frame])
            if (ReplayBullet.Make(shot, context) is { } bullet)
                BulletList.Add(bullet);
            else
                DebugHelp.LogDebug("ReplayBulletType:{0}", shot.ReplayBulletType);
        foreach (var skill in replay.CommandTable[frame])
            if (ReplayCommandSkill.Make(skill) is { } made)
                CommandSkillList.Add(made);
        foreach (var effect in replay.EffectTable[frame])
            InstantiationEffect(effect);
        foreach (var effect in replay.SkillEffectTable[frame])
            InstantiationSkillEffect(effect);
        foreach (var effect in replay.CaptainBuffTable[frame])
            InstantiationBuffEffect(effect, frame);
        if (starFrames.Contains(frame))
            FightStar?.AddStar();
        RunMoving(frame);
    }

    private void CreateSceneObject(int frame)
    {
        foreach (var made in replay.CreateObjectDataTable[frame])
        {
            var item = new ReplayItem(made, context);
            if (made.iReplayItemType != ReplayItemType.Island)
                RepleyItemTable[made.ReplayID] = item;
        }
    }

    private void RunReplayItem(int frame)
    {
        foreach (var sample in replay.ReplayDataTable[frame])
            GetItem(sample.ID)?.Run(sample);
        // The steps between two samples lie on the way from one to the other.
        for (var steps = 2; steps <= FightReplayDetail.SampleGap; steps++)
            foreach (var next in replay.ReplayDataTable[frame + steps - 1])
                GetItem(next.ID)?.Approach(next, steps);
    }

    /// <summary>The ship below a gun, if both end in this step; recordings don't tell whose a gun is.</summary>
    private ReplayItem? HullOf(ReplayItem gun, int frame)
    {
        if (gun is not { iReplayItemType: ReplayItemType.ShipGun, Transform: { } place })
            return null;
        return replay
            .DestroyTable[frame]
            .Select(end => GetItem(end.ID))
            .Where(item => item is { iReplayItemType: ReplayItemType.Ship, Transform: not null })
            .MinBy(item => Vector3.DistanceSquared(item!.Transform!.Position, place.Position));
    }

    private void RunMoving(int frame)
    {
        foreach (var skill in CommandSkillList)
            skill.Run(Fight.StepMilliseconds);
        CommandSkillList.RemoveAll(skill => skill.IsExplode);
        foreach (var bullet in BulletList)
            bullet.Run(context);
        BulletList.RemoveAll(bullet => bullet.IsExplode);
        foreach (var effect in BuffEffectList)
            effect.Run(frame);
        BuffEffectList.RemoveAll(effect => effect.IsDestroy);
    }

    /// <summary>What was heard with an effect in the fight itself.</summary>
    private static string? SoundOf(int effect) =>
        effect switch
        {
            FightEffectType.Fire => "Main_cannon_attack",
            FightEffectType.HitShip => "Main_cannon_hit",
            FightEffectType.WaterFlowerSmall => "Water_hit",
            FightEffectType.WaterFlower => "AirBomHitBoom",
            FightEffectType.Torpedo => "TorpedaoBoom",
            _ => null,
        };

    private void InstantiationEffect(ReplayEffectData data)
    {
        if (ConfigManager.GetInstance().Effect().GetItem(data.ID) is not { } row)
            return;
        if (data.ID == FightEffectType.PlaneCrash)
        {
            PlaneCrash.Fall(data.Position, data.EulerAngles);
            return;
        }
        if (context.effectPool?.GetTransform(row.Effect) is not { } effect)
            return;
        effect.PlaceAt(data.Position, Angles.ToRotation(data.EulerAngles));
        if (SoundOf(data.ID) is { } sound)
            FightEffects.Sound(effect, sound);
        // One that belongs to nothing here any more stays where it is.
        if (row.Parent != "" && GetItem(data.ParentID)?.Transform?.Find(row.Parent) is { } parent)
            effect.SetParent(parent);
        if (!data.IsPermanent)
            context.effectPool.Despawn(effect, row.Time);
    }

    private void InstantiationSkillEffect(ReplayEffectData data)
    {
        if (
            GetItem(data.ParentID)?.Transform is not { } parent
            || parent.IsGone()
            || ConfigSkillService.Instance.GetInfo(data.ID) is not { } row
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, row.Effect)
                is not { } effect
        )
            return;
        effect.SetParent(parent, keepWorld: false);
        effect.LocalPosition = data.Position;
        effect.Destroy(SkillSeconds);
    }

    private void InstantiationBuffEffect(ReplayEffectData data, int frame)
    {
        var captains = ConfigCaptainService.Instance;
        if (
            captains.GetCaptainBuffInfo(data.ID) is not { } row
            || GetItem(data.ParentID) is not { Transform: { } ship, BuffEffect: { } anchor }
            || ship.IsGone()
        )
            return;
        BuffEffectList.Add(
            new ReplayBuffEffect(row.Effect, anchor, data.Position, row.Time, frame)
        );
        if (
            ship.Find("CaptainDialogue") != null
            || captains.GetCaptainInfo(data.CaptainID) is not { } captain
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFIGHT, "CaptainDialogue")
                is not { } bubble
        )
            return;
        bubble.SetParent(ship, keepWorld: false);
        var dialogue = bubble.Get<CaptainDialogue>();
        dialogue?.SetHead(captain.HeadIcon2, captain.CaptainName, data.IsEnemy);
        dialogue?.SetDialogue(row.ContrastingText);
        dialogue?.SetVisiable(true);
    }
}
