using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Island;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Battle.Buildings;

/// <summary>A building in the fight: it fires, takes hits and falls to ruins.</summary>
public partial class BuildingBase : CommandTransform
{
    public const int NavalMine = BUILD_TYPE.WATER_MINE;

    public IslandObject? OwnerIsland;
    public BuildObject? BuildObject;
    public BuildingData BuildingData = new();
    public bool IsBreakDown;
    public BuildCommand BuildCommand = null!;
    public int BuildType;
    public PlaneCommand? PlaneCommand;
    public Blood? Blood;

    /// <summary>Nothing has hit it yet.</summary>
    public bool IsHideBlood = true;

    /// <summary>Its number in the recording; 0 when nobody records.</summary>
    public ushort ReplayID;
    public bool IsEnemy;
    public List<GunBase> GunList = [];

    /// <summary>The campaign stage and the part in its missions that it counts for.</summary>
    public int CarbonStage;
    public int Target;

    private const float TouchHeight = 200;

    /// <summary>One that nothing shows, for tests.</summary>
    public BuildingBase() { }

    /// <param name="range">By how much the side's radar lengthens the reach of its guns.</param>
    /// <param name="colorType">Whose colours it shows: 1 the player's, 2 the enemy's.</param>
    public BuildingBase(
        BuildCommand buildCommand,
        IslandObject ownerIsland,
        BuildObject buildObject,
        JsonData buildData,
        float range,
        TechnologyAdditionManager manager,
        CommandContext context,
        int colorType,
        bool isEnemy,
        ushort replayID
    )
    {
        ReplayID = replayID;
        (OwnerIsland, BuildObject) = (ownerIsland, buildObject);
        SceneObject = buildObject.BuildSceneObject;
        SceneObject!.Add<BoxCollider>().Size = new Vector3(
            buildObject.GetWidth() * BuildPositionUtil.WidthOneCell,
            TouchHeight,
            buildObject.GetHeight() * BuildPositionUtil.WidthOneCell
        );
        SceneObject.Layer = LayerIndexEnum.LAYER_BUILD;
        BuildingData.Init(buildData);
        (BuildCommand, IsEnemy, BuildType) = (buildCommand, isEnemy, buildObject.BuildType);
        iRecordingLauncherType = 2;
        InitStateMachine();
        InitGun(JsonUtil.GetJsonArray(buildData, "gun_list"), range, manager, context);
        InitPlane(JsonUtil.GetJsonArray(buildData, "plane_list"), colorType);
        InitBlood(context, colorType);
        InitBarrier();
        CarbonStage = JsonUtil.GetInt32(buildData, "carbon_stage", 0);
        Target = JsonUtil.GetInt32(buildData, "target", 0);
        // The event island is defended from here.
        if (
            BuildType == BUILD_TYPE.COMMAND_POST
            && FightSceneParams.Instance.iFightType == FightType.HellDog
        )
            context.screen?.LookAt(Position);
    }

    /// <summary>Where ships sail to attack it: around its island.</summary>
    public SceneObject? Anchorage => OwnerIsland?.IslandSceneObject ?? SceneObject;

    /// <summary>What is left of it, from 0 to 1.</summary>
    protected float HpShare => (float)BuildingData.Hp / BuildingData.TotalHp;

    public override void RefreshWithContext()
    {
        StateChange(FrameContext!);
        CkeckSceneObjectInCameraInsideLoopProcess(BuildCommand);
    }

    public virtual void StateChange(CommandContext context)
    {
        if (HpShare <= 0)
            StateMachineSystem!.OnEvent(StateEvent.BuildingBreakDown, context);
        else if (!IsBreakDown)
            StateMachineSystem!.OnEvent(StateEvent.BuildingIdle, null);
    }

    /// <summary>Takes a hit, as far as anything is left to hit.</summary>
    /// <param name="attacker">Who is to be named for it, if anybody.</param>
    public virtual void ShowDamage(
        int damage,
        int hp,
        int iWeaponType,
        CommandBase? attacker = null
    )
    {
        damage = Math.Min(damage, BuildingData.Hp);
        BuildingData.Hp -= damage;
        if (FrameContext is not { } context)
            return;
        context.damage.Note(attacker, damage);
        context.dataSources.HurtBuild(damage, context);
        context.screen?.ChangeHp(-damage, IsEnemy);
        FightEffects.Play(context, "SmallExplosion", Position, Quaternion.Identity, 3);
        ShowBlood();
        if (!SceneObject.IsGone())
            HurtValue.Show(
                context,
                SceneObject,
                (-damage).ToString(CultureInfo.InvariantCulture),
                HurtValueFrontType.Num,
                HurtValueFontManager.GetColorByWeaponType(iWeaponType),
                HurtValueFontManager.GetSizeByWeaponType(iWeaponType)
            );
        context.fightReplayDetail?.HurtObject(
            ReplayID,
            -damage,
            -damage,
            HpShare,
            iWeaponType,
            false,
            false
        );
    }

    /// <summary>For scripts; buildings know no buffs.</summary>
    public virtual void AddBuff(CommandBase launcher) { }

    public bool IsInEffectiveRadius(Vector3 pos) =>
        GetDistance(pos) <= BuildingData.EffectiveRadius;

    /// <summary>Whether any building of its side has planes.</summary>
    public bool IsHaveFightPlane() => BuildCommand.PlaneCommand.CommandList.Count > 0;

    public bool isHaveFightGun() => CommandList.Count > 0;

    public void SetReplayID(ushort replayID) => ReplayID = replayID;

    protected void ShowBlood()
    {
        if (IsHideBlood)
            Blood?.Object.SetActive(true);
        IsHideBlood = false;
        Blood?.SetValue(HpShare);
    }
}
