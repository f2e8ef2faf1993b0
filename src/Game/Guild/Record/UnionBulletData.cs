using System.Globalization;
using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Effects;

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
        var flight = elementSceneObject?.GetOrAdd<UnionFightBullet>();
        flight?.SetBulletOwnerAndTarget(owner, target, speed, bullet_type);
        flight?.GoWith(unionInitData);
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

    /// <summary>Both fleets are under way, and what flies between them goes with them.</summary>
    private UnionInitData? fight;
    private Vector3 begun;
    private Vector3 carried;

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

    public void GoWith(UnionInitData fleets)
    {
        (fight, carried) = (fleets, Vector3.Zero);
        begun = UnionFightCourse.At(fleets.Seconds).Way;
    }

    protected override void OnFrame()
    {
        var step = speed * Clock.Delta;
        var place = Object.Position - carried;
        if (fight != null)
            carried = UnionFightCourse.At(fight.Seconds).Way - begun;
        if (fliesOn || Vector3.Distance(place with { Y = aim.Y }, aim) > step)
            place = arc?.Next(place, step) ?? place + Object.Forward * step;
        Object.Position = place + carried;
    }
}

/// <summary>What flashes, splashes and flies in a recorded fight, lent by the pools of all fights.</summary>
public sealed class UnionFightEffects
{
    private const string Plane = "Plane";

    /// <summary>Seconds in which the hits on a ship are told as one.</summary>
    private const float Salvo = 0.7f;

    private readonly CommandContext context = new();
    private readonly Dictionary<SceneObject, (int Damage, double Told)> hurts = [];
    private readonly HashSet<SceneObject> smoking = [];

    /// <param name="overhead">Holds the numbers that rise over ships.</param>
    public UnionFightEffects(SceneObject parent, SceneObject? overhead = null)
    {
        FightPools.Fill(context, parent);
        context.HurtValueParent = overhead;
    }

    /// <summary>Gives a ship her bow wave and wake, and smoke over her funnels.</summary>
    public void PutUnderWay(SceneObject ship, string splash)
    {
        Funnels.Smoke(ship.Find("ShipObject"), context.effectPool);
        var water = ship.Add<SplashControl>();
        water.SetSplashName(splash, 5);
        water.PlaySplash(false);
    }

    /// <summary>Has the damage rise over a ship; a badly hurt one begins to trail smoke.</summary>
    public void TellHurt(SceneObject ship, int damage, bool isBadlyHurt)
    {
        var (sum, told) = hurts.GetValueOrDefault(ship, (0, double.MinValue));
        sum += damage;
        if (sum > 0 && Clock.Now - told > Salvo)
        {
            HurtValue.Show(
                context,
                ship,
                (-sum).ToString(CultureInfo.InvariantCulture),
                HurtValueFrontType.Num,
                HurtValueColorType.Red,
                HurtValueSizeType.Size16
            );
            (sum, told) = (0, Clock.Now);
        }
        hurts[ship] = (sum, told);
        if (
            isBadlyHurt
            && smoking.Add(ship)
            && ship.Find("ShipObject/SmallFire01") is { } place
            && context.effectPool?.GetTransform("Fx_wounds") is { } smoke
        )
        {
            smoke.SetParent(place, keepWorld: false);
            (smoke.LocalPosition, smoke.LocalEuler) = (Vector3.Zero, Vector3.Zero);
        }
    }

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
    public void Flash(int weapon, SceneObject gun)
    {
        var isMain = weapon == WeaponType.MainGun;
        Play(
            isMain ? "FX_kaipao_big" : "FX_kaipao",
            gun.Position + gun.Forward * 8,
            3,
            gun.Rotation
        );
        FightEffects.Sound(gun, isMain ? "Main_cannon_attack" : "Deputy_cannon_attack");
    }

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
        {
            Play("FX_baozha_small", ship.Position + along + new Vector3(0, 18, 0), 2);
            FightEffects.Sound(ship, "Deputy_cannon_hit");
        }
        else
            Play(
                "Fx_paojishuihua_small",
                ship.Position
                    + along
                    + Vector3.Transform(Vector3.UnitX, ship.Rotation) * Dice.Shared.Next(-70, 70),
                3
            );
    }

    /// <summary>A ship is lost.</summary>
    public void Blast(SceneObject ship)
    {
        Play("FX_jianchuanbaozha", ship.Position, 3);
        FightEffects.Sound(ship, "Ship_boom");
    }

    private void Play(string name, Vector3 at, float seconds, Quaternion? turn = null) =>
        FightEffects.Play(context, name, at, turn ?? Quaternion.Identity, seconds);
}
