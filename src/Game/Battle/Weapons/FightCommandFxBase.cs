using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>
/// Limits how many pictures of one kind a fight shows at once, by the side that they fly at. What gets no picture
/// flies all the same.
/// </summary>
public abstract class FightCommandFxBase(bool isTorpedo)
{
    public int iLimitOwnerShipTeam_FxNumberCtrl = 10;
    public int iLimitEnemyShipTeam_FxNumberCtrl = 10;
    private int currenDisplayOwnerShipGunFxNumber;
    private int currenDisplayEnemyShipGunFxNumber;

    public int GetOwnerShipGunFxNumber() => currenDisplayOwnerShipGunFxNumber;

    public int GetEnemyShipGunFxNumber() => currenDisplayEnemyShipGunFxNumber;

    /// <summary>Begins to count anew, with the limits of the settings.</summary>
    public virtual void SetFightTeamCommandFxBaseInfo()
    {
        DebugHelp.LogDebug("ShipTeamCommandFxBase construct init");
        OnFightQuit();
        var limits = ProfileSettingEx.Instance;
        (iLimitOwnerShipTeam_FxNumberCtrl, iLimitEnemyShipTeam_FxNumberCtrl) = isTorpedo
            ? (limits.iLimitOwnerShipTeamTorpedaoCtrl, limits.iLimitEnemyShipTeamTorpedaoCtrl)
            : (
                limits.iLimitOwnerShipTeamFireArtilleryCtrl,
                limits.iLimitEnemyShipTeamFireArtilleryCtrl
            );
    }

    /// <summary>The picture, or nothing when there are enough or nobody sees who launched it.</summary>
    public SceneObject? PlayFxObject(
        CommandContext context,
        bool isInsideCamera,
        bool targetIsEnemy,
        string loadFxName,
        out bool isEmptyObject
    )
    {
        ref var shown = ref CountOf(targetIsEnemy);
        var limit = targetIsEnemy
            ? iLimitEnemyShipTeam_FxNumberCtrl
            : iLimitOwnerShipTeam_FxNumberCtrl;
        var isAllowed =
            !ProfileSettingEx.Instance.GetEnableFightLimit() || (shown <= limit && isInsideCamera);
        var picture = isAllowed ? context.BulletPool?.GetTransform(loadFxName) : null;
        isEmptyObject = picture == null;
        if (picture != null)
            shown++;
        return picture;
    }

    public void DestroyHadFireFx(bool isEnemy)
    {
        ref var shown = ref CountOf(isEnemy);
        shown = Math.Max(0, shown - 1);
    }

    /// <summary>What still flew at the end of a fight never gives its share back.</summary>
    public void OnFightQuit() =>
        currenDisplayOwnerShipGunFxNumber = currenDisplayEnemyShipGunFxNumber = 0;

    private ref int CountOf(bool isEnemy)
    {
        if (isEnemy)
            return ref currenDisplayEnemyShipGunFxNumber;
        return ref currenDisplayOwnerShipGunFxNumber;
    }
}

public sealed class ShipTeamCommandMisslieFx() : FightCommandFxBase(isTorpedo: false);

public sealed class ShipTeamCommandDropSeaFx() : FightCommandFxBase(isTorpedo: false);

public sealed class ShipTeamCommandSmallMisslieFx() : FightCommandFxBase(isTorpedo: false);

public sealed class ShipTeamCommandTorpedaoFx() : FightCommandFxBase(isTorpedo: true);

public sealed class ShipTeamCommandTorpedaoExplodeFx() : FightCommandFxBase(isTorpedo: true);

public sealed class BuildingMissileFx() : FightCommandFxBase(isTorpedo: false);

public sealed class BuildMissileDropSeafx() : FightCommandFxBase(isTorpedo: false);
