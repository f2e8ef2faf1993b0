/*
 * Puts one ship of a recorded guild fight on the map, with the guns and torpedo launchers mounted
 * on her, and shows what happens to her there. InitElementData enters the ship in the shared
 * UnionInitData and loads her model; when that has come, it numbers and mounts her weapons, and
 * each gun then loads a model of its own. UnionInitData counts these loads, and later passes hits
 * and the ship's end on to her. A gun turns to its target by itself but asks its ship before it
 * flashes, so that her guns share one limit.
 */
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Effects;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Guild;

/// <summary>A ship of a recorded fight.</summary>
public sealed class UnionShipDetailData : UnionFightElement
{
    /// <summary>
    /// Passed as attachKind to AttachToShip and Attach. UnionGunData tells main guns by a bare 0,
    /// so the value of MainGun has to stay in step with it.
    /// </summary>
    private const int MainGun = 0;
    private const int SecondaryGun = 1;
    private const int Torpedo = 2;

    /// <summary>Below this share of her hit points she trails smoke.</summary>
    private const float Smoking = 0.5f;

    public int ship_uid;

    /// <summary>Her row.</summary>
    public int type;

    /// <summary>Her cell on the map.</summary>
    public int position;
    public int kind;
    public int total_hp;
    public int remain_hp;
    public string name = "";
    public List<UnionGunData> main_gun_id_list = [];
    public List<UnionGunData> secondary_gun_id_list = [];
    public List<UnionTorpedoData> torpedo_list = [];
    public List<UnionPlaneData> plane_list = [];

    private SceneObject? attachPointRoot;
    /// <summary>
    /// Clock readings of the last muzzle flash and of the last hit shown on her. They are kept
    /// apart so that her own fire does not use up the effect of a hit.
    /// </summary>
    private double flashed;
    private double struck;

    public ConfigItemShip? Row => ConfigShipService.Instance.GetShipInfo(type);

    public override int GetElementId() => ship_uid;

    public override void InitElementData(
        int mapSize,
        SceneObject? rootTrans,
        UnionInitData unionInitData
    )
    {
        base.InitElementData(mapSize, rootTrans, unionInitData);
        if (Row is not { } row)
        {
            // Returning here counts no load, so IsInitOk does not wait for a ship that can't come.
            DebugHelp.LogError("union fight: no ship {0}", type);
            return;
        }
        AddLoadRequest();
        AssetLoader.Instance.LoadSceneObjectAsync(
            AssetFamilyName.SHIPS,
            row.Model,
            model =>
            {
                elementSceneObject = model;
                model.SetParent(rootTrans, keepWorld: false);
                model.LocalPosition = BuildPositionUtil.CellToLocalPos(position, mapSize, 0);
                model.Add<UnionShipSail>().Begin(unionInitData, ship_uid);
                unionInitData.Effects?.PutUnderWay(model, row.Splash);
                // She enters ShipsDic only with her model; a target event that comes earlier finds
                // no ship and is passed over.
                unionInitData.AddShip(this);
                foreach (var gun in main_gun_id_list)
                    Mount(gun, MainGun);
                foreach (var (at, gun) in secondary_gun_id_list.Index())
                {
                    // Secondary guns are numbered by their place in the list, and before mounting,
                    // since Attach builds the mount's name from the number. Main guns keep the
                    // number they came with.
                    gun.position = at + 1;
                    Mount(gun, SecondaryGun);
                }
                foreach (var (at, launcher) in torpedo_list.Index())
                {
                    launcher.Position = at + 1;
                    Mount(launcher, Torpedo);
                }
                unionInitData.ShipCame?.Invoke(this);
                // Her own load ends last: the guns mounted above have already counted theirs, so
                // the count can't touch zero while they are still to come.
                ResLoadFinish();
            }
        );

        void Mount<T>(T part, int attachKind)
            where T : UnionFightElement, IUnionShipElement
        {
            // This comes first, since it hands over the UnionInitData that AttachToShip needs to
            // count a load.
            part.InitElementData(mapSize, rootTrans, unionInitData);
            part.AttachToShip(this, attachKind);
        }
    }

    /// <summary>Hangs something on her, at the mount that its kind and number name.</summary>
    public void Attach(SceneObject part, out SceneObject? targetTrans, int attachKind, int position)
    {
        attachPointRoot ??= elementSceneObject!.Child(0);
        // A main gun with position 3 looks for "MainGun03" under the model's first child.
        // Launchers go on the ship itself, and so does a gun whose mount isn't found; targetTrans
        // is then null.
        targetTrans = attachKind switch
        {
            MainGun => attachPointRoot.Find(Name("MainGun0{0}")),
            SecondaryGun => attachPointRoot.Find(Name("SecondaryGun0{0}")),
            _ => elementSceneObject,
        };
        part.SetParent(targetTrans ?? elementSceneObject, keepWorld: false);
        part.LocalEuler = Vector3.Zero;

        string Name(string format) => string.Format(CultureInfo.InvariantCulture, format, position);
    }

    public void OnFindTargetEvent(UnionFightEvent_ShipFindTarget found) =>
        DebugHelp.LogDebugTemp("{0} target:{1}", ship_uid, found.target_uid);

    public override void OnDealBeAttackDamage(UnionFightEvent_Damage damage)
    {
        if (GetElementTransform() is not { } ship)
            return;
        // Only the effect is held back when hits come close together; the damage is told for each
        // of them. With a total_hp of 1000, a hit that leaves 499 passes true for the smoke, one
        // that leaves 500 false.
        if (MayShow(ref struck))
            unionInitData.Effects?.Strike(ship, damage.miss_type);
        unionInitData.Effects?.TellHurt(ship, damage.damage, damage.hp < total_hp * Smoking);
        unionInitData.ShipHurt?.Invoke(this, damage.hp);
    }

    /// <summary>Of guns that fire together only one flashes, or she would vanish in the light.</summary>
    public bool MayFlash() => MayShow(ref flashed);

    private static bool MayShow(ref double last)
    {
        // A refusal leaves the time as it was, so steady fire still shows now and then: shown at
        // 10.0, refused at 10.15, shown again at 10.25.
        if (Clock.Now - last < 0.2)
            return false;
        last = Clock.Now;
        return true;
    }

    /// <summary>She goes down.</summary>
    public override void OnDestroy()
    {
        if (GetElementTransform() is not { } ship)
            return;
        unionInitData.Effects?.Blast(ship);
        // The model is not removed here; only its sailing and splash end, and ShipSink is added to
        // it for the rest.
        ship.Get<UnionShipSail>()?.Destroy();
        ship.Get<SplashControl>()?.SetVisiable(false);
        ship.Add<ShipSink>();
    }
}

public sealed class UnionGunData : UnionFightElement, IUnionShipElement
{
    /// <summary>Guns are shown larger than they are, as in other fights.</summary>
    private const float Scale = 1.5f;

    public int gun_uid;
    public string model = "";

    /// <summary>The number of its mount.</summary>
    public int position;

    /// <summary>Its row.</summary>
    public int type;

    private SceneObject? targetTrans;
    private UnionShipDetailData? ship;

    public override int GetElementId() => gun_uid;

    /// <summary>Turns to its target and flashes.</summary>
    public void Fire(Vector3 target, int weapon)
    {
        if (GetElementTransform() is not { } gun)
            return;
        // The target is brought to the gun's own height so that the gun turns only sideways: at
        // height 3, a target at (10, 0, 20) becomes (10, 3, 20).
        gun.LookAt(target with { Y = gun.Position.Y });
        if (ship?.MayFlash() == true)
            unionInitData.Effects?.Flash(weapon, gun);
    }

    public void AttachToShip(UnionShipDetailData ship, int attachKind)
    {
        this.ship = ship;
        // A missing row is only logged, as the load goes by the model's name and doesn't need it.
        if (ConfigGunService.Instance.GetGunInfo(type) == null)
            DebugHelp.LogError("union fight: no gun {0}", type);
        AddLoadRequest();
        AssetLoader.Instance.LoadSceneObjectAsync(
            AssetFamilyName.GUNS,
            model,
            gun =>
            {
                elementSceneObject = gun;
                ship.Attach(gun, out targetTrans, attachKind, position);
                // With a GunScale of 2 the model grows threefold; without a row for the ship only
                // Scale counts.
                gun.LocalScale *= Scale * (ship.Row?.GunScale ?? 1);
                // A secondary gun is part of the ship's own model.
                if (attachKind != 0)
                    foreach (var part in gun.Children)
                        part.SetActive(false);
                // From here on the gun can be found in gunsDic, so one found there has had its
                // model loaded.
                unionInitData.AddGuns(this);
                ResLoadFinish();
            }
        );
    }
}

public sealed class UnionTorpedoData : UnionFightElement, IUnionShipElement
{
    public int gun_uid;

    private SceneObject? targetTrans;

    /// <summary>Its place in the ship's list, from 1.</summary>
    public int Position { get; set; }

    public override int GetElementId() => gun_uid;

    public void AttachToShip(UnionShipDetailData ship, int attachKind)
    {
        // An empty object marks the launcher: there is nothing to load or count, and its shots
        // still have a place to begin.
        elementSceneObject = new SceneObject("Torpedo");
        ship.Attach(elementSceneObject, out targetTrans, attachKind, Position);
    }
}
