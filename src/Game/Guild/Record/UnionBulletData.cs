using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Guild;

/// <summary>A shot, a torpedo or the planes of a strike on their way.</summary>
public sealed class UnionBulletData : UnionFightElement
{
    public int bullet_id;
    public int gun_id;
    public int speed;
    public int target_id;
    public int bullet_type;

    public override int GetElementId() => bullet_id;

    public override void InitElementData(
        int mapSize,
        SceneObject? rootTrans,
        UnionInitData unionInitData
    )
    {
        base.InitElementData(mapSize, rootTrans, unionInitData);
        if (
            unionInitData.GetElementInfo(gun_id)?.GetElementTransform() is not { } owner
            || unionInitData.GetElementInfo(target_id)?.GetElementTransform() is not { } target
        )
            return;
        if (unionInitData.GetElementInfo(gun_id) is UnionGunData gun)
            gun.Fire(target.Position, bullet_type);
        elementSceneObject = unionInitData.Effects?.Launch(bullet_type);
        elementSceneObject
            ?.GetOrAdd<UnionFightBullet>()
            .SetBulletOwnerAndTarget(owner, target, speed, bullet_type);
    }

    public override void OnDestroy() => unionInitData.Effects?.TakeBack(elementSceneObject);
}

/// <summary>Flies from its gun to its target, where it ends.</summary>
public sealed class UnionFightBullet : Component
{
    private const float PlaneHeight = 170;

    public int speed;

    private Arc? arc;
    private Vector3 aim;

    /// <summary>Planes fly on over their target, shots wait there for what the record says of them.</summary>
    private bool fliesOn;

    public void SetBulletOwnerAndTarget(
        SceneObject owner,
        SceneObject target,
        int speed,
        int weapon = WeaponType.MainGun
    )
    {
        this.speed = speed;
        var height =
            weapon == WeaponType.Plane ? PlaneHeight
            : weapon == WeaponType.Torpedo ? 0
            : owner.Position.Y;
        Object.Position = owner.Position with { Y = height };
        aim = target.Position with { Y = height };
        Object.LookAt(aim);
        fliesOn = weapon == WeaponType.Plane;
        arc = weapon is WeaponType.Plane or WeaponType.Torpedo
            ? null
            : new Arc(Object.Position, target.Position with { Y = 8 });
    }

    protected override void OnFrame()
    {
        var step = speed * Clock.Delta;
        if (!fliesOn && Vector3.Distance(Object.Position with { Y = aim.Y }, aim) <= step)
            return;
        Object.Position =
            arc?.Next(Object.Position, step) ?? Object.Position + Object.Forward * step;
    }
}

/// <summary>What flashes, splashes and flies in a recorded fight, lent by the pools of all fights.</summary>
public sealed class UnionFightEffects
{
    private const string Plane = "Plane";

    private readonly CommandContext context = new();

    public UnionFightEffects(SceneObject parent) => FightPools.Fill(context, parent);

    /// <summary>Shows a shot as it leaves.</summary>
    public SceneObject? Launch(int weapon) =>
        weapon switch
        {
            WeaponType.Plane => Planes(),
            WeaponType.Torpedo => context.BulletPool?.GetTransform("FX_yulei_zidan"),
            WeaponType.MainGun => context.BulletPool?.GetTransform("FX_kaipao_zidan_big"),
            _ => context.BulletPool?.GetTransform("FX_kaipao_zidan1"),
        };

    private SceneObject? Planes()
    {
        var plane = context.PlanePool?.GetTransform(Plane);
        plane?.Find("Fighter01")?.SetActive(false);
        plane?.Find("Bomber01")?.SetActive(true);
        return plane;
    }

    /// <summary>A gun fires.</summary>
    public void Flash(int weapon, SceneObject gun) =>
        Play(
            weapon == WeaponType.MainGun ? "FX_kaipao_big" : "FX_kaipao",
            gun.Position + gun.Forward * 8,
            3,
            gun.Rotation
        );

    public void TakeBack(SceneObject? shot)
    {
        var isPlane = shot?.Name == Plane;
        // Planes are seen to fly off.
        (isPlane ? context.PlanePool : context.BulletPool)?.Despawn(shot, isPlane ? 4 : 0.05f);
    }

    /// <summary>Shows how a shot at a ship ended: on her, or in the water beside her.</summary>
    public void Strike(SceneObject ship, int end)
    {
        var along = ship.Forward * Dice.Shared.Next(-70, 70);
        if (end == UnionFightDamageType.Hit)
            Play("FX_baozha_small", ship.Position + along + new Vector3(0, 18, 0), 2);
        else
            Play(
                "Fx_paojishuihua_small",
                ship.Position
                    + along
                    + Vector3.Transform(Vector3.UnitX, ship.Rotation) * Dice.Shared.Next(-70, 70),
                3
            );
    }

    public void Blast(Vector3 at) => Play("FX_jianchuanbaozha", at, 3);

    private void Play(string name, Vector3 at, float seconds, Quaternion? turn = null) =>
        FightEffects.Play(context, name, at, turn ?? Quaternion.Identity, seconds);
}
