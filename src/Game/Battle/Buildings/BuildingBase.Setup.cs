/*
 * Equips a building for the fight and takes it out again. The constructor calls the Init methods
 * in turn, after it has set the SceneObject, BuildType and BuildCommand that they read. BreakDown
 * is the way out: it settles star, mission and recording, leaves ruins and removes the building
 * with its guns and bar. Bar, planes and recorder may be missing, so the code asks for them before
 * use.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Items;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>Its guns, planes and signs, and how it ends.</summary>
public partial class BuildingBase
{
    /// <summary>
    /// It starts idle; StateChange sends BuildingBreakDown when no hit points are left.
    /// </summary>
    public virtual void InitStateMachine()
    {
        StateMachineSystem = new StateMachine(new BuildingStateIdle(this));
        StateMachineSystem.RegState(new BuildingStateBreakDown(this));
    }

    /// <summary>Puts its guns on their emplacements; where one can't be made, the others stay away too.</summary>
    public virtual void InitGun(
        JsonData? gunList,
        float range,
        TechnologyAdditionManager manager,
        CommandContext context
    )
    {
        if (gunList is not { Count: > 0 })
            return;
        var platform = SceneObject!.Find("Build/GunParent");
        // Places count from 0 and emplacements from 1, so the first gun goes to EmplacementGun01.
        foreach (var (place, json) in gunList.Items.Index())
        {
            // The return ends the whole method: guns already placed stay in GunList, later ones
            // aren't made, and the camera check below is left out.
            if (
                platform?.Find($"EmplacementGun0{place + 1}") is not { } emplacement
                || GunFactory.CreateGun(this, json, IsEnemy, true, 0, 0, 0, 0) is not { } gun
                || ConfigGunService.Instance.GetGunInfo(JsonUtil.GetInt32(json, "type", 0))
                    is not { } row
            )
                return;
            gun.SetIsShore(true);
            gun.LauncherType = BuildType;
            // Without a model an empty scene object takes its place, so the gun still has a
            // position on its emplacement.
            var model =
                AssetLoader.Instance.LoadSceneObject(AssetFamilyName.GUNS, row.Model2)
                ?? new SceneObject("Gun");
            model.SetParent(emplacement, keepWorld: false);
            model.LocalPosition = Vector3.Zero;
            model.LocalEuler = Vector3.Zero;
            // Seen from a fight's camera a small gun would be lost on its platform.
            model.LocalScale *= row.Size switch
            {
                GunSize.S => 2.2f,
                GunSize.M => 1.6f,
                GunSize.L => 1.2f,
                _ => 1,
            };
            gun.SceneObject = model;
            gun.AddRadarData(range);
            // Follows AddRadarData, so technology works on the range as it stands then, cut to a
            // whole number: 812.7 goes in as 812.
            gun.ArtilleryData.AttackRange = manager.GetBuildingAddition(
                TechnologyAdditionType.ShoreGunRange,
                (int)gun.ArtilleryData.AttackRange
            );
            if (context.fightReplayDetail is { } recorder)
            {
                gun.SetReplayID(recorder.GetReplayID());
                recorder.CreateGunObject(ReplayItemType.BuildingGun, gun.ReplayID, row.Id, 1);
            }
            AddCommand(gun);
            // Held twice: isHaveFightGun counts the commands, while BreakDown goes through GunList
            // to remove the guns.
            GunList.Add(gun);
        }
        platform?.GetOrAdd<CheckFightObjectIsInsideCamera>();
        IsCheckGameObejectInCameraInside(true);
    }

    public virtual void InitPlane(JsonData? planeList, int type)
    {
        if (planeList is not { Count: > 0 })
            return;
        PlaneCommand = new PlaneCommand(this, 0, IsEnemy, type) { IsCanTakeOff = true };
        PlaneCommand.InitPlaneData(planeList, false);
        // The squadron hangs on the side's BuildCommand, not on the building, so BuildCommand runs
        // it.
        BuildCommand.AddSquadron(PlaneCommand);
    }

    /// <summary>Its bar shows from the first hit on.</summary>
    public void InitBlood(CommandContext context, int bloodType)
    {
        if (context.HurtValueParent == null)
            return;
        Blood = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIFIGHT, "BuildBlood")
            ?.Get<Blood>();
        Blood?.Init(context.HurtValueParent, bloodType);
        Blood?.SetTarget(SceneObject!);
        // Not seen even on a building that comes in damaged: the bar stays hidden until ShowBlood,
        // which sets the real share.
        Blood?.SetValue(1);
        Blood?.Object.SetActive(false);
    }

    /// <summary>Shows those who watch that a mission is about it: a ring around it, by the cells that it covers, and a sign over it.</summary>
    public void InitFightTarget(bool isEnemy, int sizeX, int sizeY)
    {
        var factory = FightTargetFactory.Instance;
        factory.GetBuildTarget(isEnemy, sizeX, sizeY)?.SetParent(SceneObject, keepWorld: false);
        factory.ShowTopIcon(SceneObject!, isEnemy);
    }

    /// <summary>Docks and naval bases close their booms.</summary>
    public void InitBarrier()
    {
        if (
            BuildType
            is BUILD_TYPE.DOCK
                or BUILD_TYPE.MILITARY_AIRPORT
                or BUILD_TYPE.CARBON_DOCK
                or BUILD_TYPE.CARBON_MILITARY_AIRPORT
        )
            SceneObject?.Find("Build/Barrier")?.SetActive(true);
    }

    /// <summary>Falls to ruins and leaves the fight.</summary>
    public virtual void BreakDown(CommandContext context)
    {
        // A fallen command post earns a star, and the recording keeps the frame in which it fell.
        if (BuildType == BUILD_TYPE.COMMAND_POST)
        {
            Core.Logging.DebugHelp.LogApp("[fight tag] pvp star COMMAND_POST  break down");
            context.dataSources.AddFightStar();
            context.fightReplayDetail?.GetPvpData().SetCommandFrame(context.currentFrame);
        }
        // Told before RemoveBuilding, so the conditions are checked while the building is still
        // listed.
        context.FightConditionManager?.RefreshCondition(
            CarbonStage,
            Target,
            IsEnemy,
            context.dataSources,
            hasArrived: false
        );
        FightEffects.Sound(SceneObject, "BuildBoom");
        // Must come before the scene object is hidden and destroyed, since the ruins take their
        // place from the building.
        AddRuins();
        // Keeps StateChange from sending the building back to idle.
        IsBreakDown = true;
        RemoveFromOwner();
        context.dataSources.RemoveBuilding(this, IsEnemy);
        FightVerificationManager.Instance.FightDeath(this, IsEnemy);
        foreach (var gun in GunList)
            gun.SetRemove();
        SceneObject?.SetActive(false);
        SceneObject?.Destroy(0.1f);
        Blood?.Object.Destroy();
        if (context.fightReplayDetail is { } recorder)
        {
            // Guns have replay numbers of their own, so the building's entry alone wouldn't end
            // theirs.
            foreach (var gun in GunList)
                recorder.DestroyObject(gun.ReplayID, false, true);
            recorder.DestroyObject(ReplayID, false, true);
        }
        FightMapSignManager.Instance.DestroyBuild(BuildingData.Stage, BuildingData.Group);
    }

    /// <summary>Leaves smoking remains behind.</summary>
    public virtual void AddRuins()
    {
        var row = ConfigManager.GetInstance().Build().GetItem(BuildingData.Type);
        // Ruins are only for show: without an effect pool, a RuinsFx name or an object to load,
        // nothing is left behind.
        if (
            FrameContext?.effectPool == null
            || row is not { RuinsFx.Length: > 0 }
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.FIGHTEFFECTS, row.RuinsFx)
                is not { } ruins
        )
            return;
        // Placed by itself, not as a child, so that it outlasts the building's scene object.
        ruins.PlaceAt(Position, Rotation);
    }
}
