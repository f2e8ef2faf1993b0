/*
 * Shares out the limited pictures of projectiles among several counters, chosen by who fires and
 * by the name of the picture. PlayFxObject asks the chosen counter for a picture, and Destroy
 * gives the share back once the picture has gone. Each picture obtained therefore needs one
 * Destroy with the same kind of launcher, name and side, or the counts drift. The single Instance
 * outlives a fight, so ResetAllInfo has to clear the counts between fights.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>The pictures that are limited, by the names that they have in the pool of projectiles.</summary>
public static class ShipTeamCommandFxEnum
{
    /// <summary>
    /// KindOf matches these strings and the pool is asked for them, so a name changed here must
    /// change in the pool as well.
    /// </summary>
    public const string FX_kaipao_zidan_big = "FX_kaipao_zidan_big";
    public const string FX_kaipao_zidan1 = "FX_kaipao_zidan1";
    public const string Fx_paojishuihua_small = "Fx_paojishuihua_small";
    public const string FX_yulei_zidan = "FX_yulei_zidan";
    public const string Fx_yulei = "Fx_yulei";
}

/// <summary>Gives shells and torpedoes their pictures, as long as a fight doesn't show too many.</summary>
public sealed class FightFxNumbernManager
{
    private readonly ShipTeamCommandMisslieFx shipTeamCommandMisslieFx = new();
    private readonly ShipTeamCommandDropSeaFx shipTeamCommandDropSeaFx = new();
    private readonly ShipTeamCommandSmallMisslieFx shipTeamCommandSmallMisslieFx = new();
    private readonly ShipTeamCommandTorpedaoFx shipTeamCommandTorpedaoFx = new();
    private readonly ShipTeamCommandTorpedaoExplodeFx shipTeamCommandTorpedaoExplodeFx = new();
    private readonly BuildingMissileFx buildingMissileFx = new();
    private readonly BuildMissileDropSeafx buildMissileDropSeafx = new();

    /// <summary>
    /// The limits are read from the settings here only; ResetAllInfo clears the counts but keeps
    /// the limits.
    /// </summary>
    private FightFxNumbernManager()
    {
        foreach (var kind in All)
            kind.SetFightTeamCommandFxBaseInfo();
    }

    /// <summary>
    /// Made at the first read, so the settings must be ready by then.
    /// </summary>
    public static FightFxNumbernManager Instance
    {
        get => field ??= new();
        private set;
    }

    /// <summary>
    /// Builds a new array on each read. A counter left out of it would keep its initial limits of
    /// 10 and carry its counts into the next fight.
    /// </summary>
    private FightCommandFxBase[] All =>
        [
            shipTeamCommandMisslieFx,
            shipTeamCommandDropSeaFx,
            shipTeamCommandSmallMisslieFx,
            shipTeamCommandTorpedaoFx,
            shipTeamCommandTorpedaoExplodeFx,
            buildingMissileFx,
            buildMissileDropSeafx,
        ];

    /// <summary>The picture of a projectile; nothing, which counts as empty, where none is to be shown.</summary>
    public SceneObject? PlayFxObject(
        CommandBase? launcher,
        CommandContext context,
        string loadFxName,
        bool targetIsEnemy,
        out bool isEmptyObject
    )
    {
        isEmptyObject = true;
        // Without a pool this ends quietly, before an unknown name could be logged.
        if (context.BulletPool == null)
            return null;
        // The cast holds because KindOf finds a counter only for a ship or a building, so the
        // launcher isn't null here.
        if (KindOf(launcher, loadFxName) is { } kind)
            return kind.PlayFxObject(
                context,
                ((CommandTransform)launcher!).GetSceneObjectInCameraSide(),
                targetIsEnemy,
                loadFxName,
                out isEmptyObject
            );
        // Reached for a name without a counter, but also for a known name when the launcher is
        // null or neither a ship nor a building.
        DebugHelp.LogError(
            "ShipTeamCommandFxNumbernManager [PlayFxObject]  no have this type :{0}",
            loadFxName
        );
        return null;
    }

    /// <summary>The same for torpedoes only, for scripts.</summary>
    public SceneObject? PlayTorpedaoCommandFx(
        CommandBase? launcher,
        CommandContext context,
        string loadFxName,
        bool targetIsEnemy,
        out bool isEmptyObject
    )
    {
        // Names that are turned away skip the call below, so the out value must be set first. They
        // log no error.
        isEmptyObject = true;
        return loadFxName is ShipTeamCommandFxEnum.FX_yulei_zidan or ShipTeamCommandFxEnum.Fx_yulei
            ? PlayFxObject(launcher, context, loadFxName, targetIsEnemy, out isEmptyObject)
            : null;
    }

    /// <summary>A picture that was given for a launcher and a side has gone.</summary>
    public void Destroy(CommandBase? launcher, string loadFxName, bool targetisEnemy) =>
        KindOf(launcher, loadFxName)?.DestroyHadFireFx(targetisEnemy);

    /// <summary>
    /// Counters go by the side that is flown at, so this is what ships have in flight toward the
    /// own side. Buildings count theirs apart.
    /// </summary>
    public int GetOwnerFxCount() => shipTeamCommandMisslieFx.GetOwnerShipGunFxNumber();

    public int GetEnemyFxCount() => shipTeamCommandMisslieFx.GetEnemyShipGunFxNumber();

    /// <summary>
    /// Ships and buildings share this counter, so the number covers both.
    /// </summary>
    public int GetOwnerSmallMissCount() => shipTeamCommandSmallMisslieFx.GetOwnerShipGunFxNumber();

    public int GetEnemySmallMissCount() => shipTeamCommandSmallMisslieFx.GetEnemyShipGunFxNumber();

    /// <summary>Called when a fight ends.</summary>
    public void ResetAllInfo()
    {
        foreach (var kind in All)
            kind.OnFightQuit();
    }

    /// <summary>
    /// The same name can lead to different counters: FX_kaipao_zidan_big goes to
    /// shipTeamCommandMisslieFx from a ship and to buildingMissileFx from a building, while
    /// FX_kaipao_zidan1 has one counter for both. A null launcher fits no typed arm and gets null.
    /// </summary>
    private FightCommandFxBase? KindOf(CommandBase? launcher, string name) =>
        (launcher, name) switch
        {
            (ShipBase, ShipTeamCommandFxEnum.FX_kaipao_zidan_big) => shipTeamCommandMisslieFx,
            (ShipBase, ShipTeamCommandFxEnum.Fx_paojishuihua_small) => shipTeamCommandDropSeaFx,
            (ShipBase, ShipTeamCommandFxEnum.FX_yulei_zidan) => shipTeamCommandTorpedaoFx,
            (ShipBase, ShipTeamCommandFxEnum.Fx_yulei) => shipTeamCommandTorpedaoExplodeFx,
            (BuildingBase, ShipTeamCommandFxEnum.FX_kaipao_zidan_big) => buildingMissileFx,
            (BuildingBase, ShipTeamCommandFxEnum.Fx_paojishuihua_small) => buildMissileDropSeafx,
            (ShipBase or BuildingBase, ShipTeamCommandFxEnum.FX_kaipao_zidan1) =>
                shipTeamCommandSmallMisslieFx,
            _ => null,
        };
}
