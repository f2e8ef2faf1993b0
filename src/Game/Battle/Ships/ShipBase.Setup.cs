using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Ships;

/// <summary>How a ship is made from what the server sent.</summary>
public abstract partial class ShipBase
{
    /// <summary>Stands in for a model that is missing.</summary>
    private const string AnyModel = "Essex";

    /// <summary>A finger this near to a ship means her.</summary>
    private const float TapRadius = 125;

    /// <summary>Room that she keeps to others, from her middle.</summary>
    private const float OwnRoom = 125;

    /// <summary>The part of the hull's box that lies under water, where torpedoes run.</summary>
    private const float UnderWater = 0.1f;

    private static readonly Vector3 Across = new(0, 90, 0);

    /// <summary>Effects that go back to their pool when she is gone.</summary>
    private readonly List<SceneObject> lent = [];

    private readonly List<SceneObject> missionMarks = [];

    public virtual void Init(
        JsonData json,
        JsonData? fixBuff,
        bool isEnemy,
        CommandContext context,
        ShipTeamCommand team,
        SceneObject? teamTransform,
        int type
    )
    {
        var skin = InitHull(json, isEnemy, context);
        var name = isEnemy ? $"Enemy:{enemyIndex++}" : $"Player{playerIndex++}";
        SceneObject!.Name = $"{name} {SceneObject.Name}";
        PutInto(teamTransform);
        if (context.effectPool != null)
        {
            BuffEffect = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIFIGHT,
                "BuffEffect"
            );
            BuffEffect?.SetParent(SceneObject, keepWorld: false);
            BuffEffect?.LocalPosition = new Vector3(0, 50, 0);
        }
        InitOutfit(json, fixBuff, context, type, skin);
        InitMoveCommand(ShipData.Speed, 0);
        InitCrew(json, context, type);
        FightSceneParams.Instance.All_ShipTransform_List[ShipUid] = this;
        Appear(json, context, skin);
    }

    /// <summary>Her values and her model; answers her paint.</summary>
    protected int InitHull(JsonData json, bool isEnemy, CommandContext context)
    {
        IsEnemy = isEnemy;
        ShipData.Init(json);
        (GunList, TorpedoList) = ([], []);
        ConfigID = JsonUtil.GetInt32(json, "type", 0);
        ShipUid = JsonUtil.GetInt32(json, "ship_uid", 0);
        iRecordingLauncherType = 1;
        var skin = JsonUtil.GetInt32(json["skin_list"]?[0], "type", 0);
        InitShipModel(Row, skin);
        if (context.effectPool != null)
        {
            SceneObject!.Add<StepGlide>();
            SplashControl = SceneObject.Add<SplashControl>();
            SplashControl.SetSplashName(Row.Splash, 5);
        }
        return skin;
    }

    /// <summary>Puts her among her group, across.</summary>
    protected void PutInto(SceneObject? teamTransform)
    {
        SceneObject!.SetParent(teamTransform);
        SceneObject.Euler = Across;
    }

    /// <summary>Makes her object, with what a ship in a fight needs beside her looks: a hull that rays meet, and a helm.</summary>
    public void InitShipModel(ConfigItemShip row, int skinId)
    {
        var skin = ConfigManager.GetInstance().ShipSkin().GetItem(skinId);
        var hasOwnModel = skin is { Type: not 0 };
        var model = hasOwnModel ? skin!.Model : row.Model;
        var made =
            AssetLoader.Instance.LoadSceneObject(AssetFamilyName.SHIPS, model)
            ?? AssetLoader.Instance.LoadSceneObject(AssetFamilyName.SHIPS, AnyModel)!;
        ShipObject = made.Find("ShipObject");
        if (!hasOwnModel)
        {
            ShipSkinManager = UIShipMaterialsControl.Of(made);
            InitSkin(skin?.MaterialLow);
        }
        made.Layer = LayerIndexEnum.LAYER_SHIP;
        made.Add<SphereCollider>().Radius = TapRadius;
        RVO = made.Add<AvoidanceAgent>();
        (RVO.Radius, RVO.TimeHorizon) = (OwnRoom, 8);
        (RVO.NeighbourDistance, RVO.MostNeighbours) = (1000, 250);
        RVO.LeastPace = ShipAIPath.LeastPace;
        AIPath = made.Add<ShipAIPath>();
        InitHullBox();
        SceneObject = made;
        (ShipObject?.Find("Ship") ?? ShipObject)?.Add<CheckFightObjectIsInsideCamera>();
        IsCheckGameObejectInCameraInside(true);
    }

    /// <summary>Gives her hull the textures of a paint; an empty list changes nothing.</summary>
    public void InitSkin(JsonData? materials) => ShipSkinManager?.SetSkin(materials);

    /// <summary>Puts her hull where shots at her side look for it.</summary>
    public void InitShipLayer() =>
        HullBox?.Layer = IsEnemy
            ? LayerIndexEnum.LAYER_ENEMY_MISSILE_CHECK
            : LayerIndexEnum.LAYER_MISSILE_CHECK;

    /// <summary>Measures her while she lies across.</summary>
    public void InitRadius()
    {
        if (HullBox?.Get<BoxCollider>() is not { } box)
            return;
        var size = box.Bounds.Size;
        EffectRadius = size.X * 0.5f;
        EffectY = (int)EffectRadius;
        EffectX = (int)(size.Y * 0.5f);
    }

    /// <summary>Shows those who watch that a mission is about her, and where she wants to get.</summary>
    /// <param name="heading">Zero for ships without a goal.</param>
    public void InitFightTarget(CommandContext context, Vector3 heading)
    {
        if (context.effectPool == null)
            return;
        var type = ShipData.FightTargetType;
        if (
            Mark(FightTargetFactory.Instance.GetTarget(type))?.GetInChildren<FaceToPoint>() is
            { } way
        )
        {
            way.SetTarget(heading);
            way.Object.SetActive(heading != Vector3.Zero);
        }
        if (
            type
            is FightTargetType.DestoryShip
                or FightTargetType.ProtectShip
                or FightTargetType.EscapeShip
        )
            Mark(FightTargetFactory.Instance.GetTopEffect(IsEnemy));
    }

    public void InitSmoke(CommandContext context) =>
        lent.AddRange(Funnels.Smoke(ShipObject, context.effectPool));

    /// <summary>Hangs her bar over her, for those who watch.</summary>
    public void InitBlood(CommandContext context, int type)
    {
        if (context.HurtValueParent == null)
            return;
        Blood = AssetLoader
            .Instance.LoadSceneObject(AssetFamilyName.UIFIGHT, "ShipBlood")
            ?.Get<ShipBlood>();
        Blood?.Init(
            context.HurtValueParent,
            ShipData.ShipName,
            ShipData.Quality,
            ShipData.shipType,
            ShipData.Lv,
            type
        );
        Blood?.SetTarget(SceneObject);
    }

    public void SetIsFriend(bool isFriend) => IsFriend = isFriend;

    /// <summary>What both constructors end with.</summary>
    /// <param name="heading">Where the sign of a ship that wants to get somewhere points.</param>
    protected void FinishInit(JsonData json, CommandContext context, Vector3 heading)
    {
        InitShipLayer();
        InitRadius();
        ShipData.EffectiveRadius = EffectRadius;
        InitFightTarget(context, heading);
        InitShipAIType(JsonUtil.GetInt32(json, "ship_ai", 0));
        CarbonStage = JsonUtil.GetInt32(json, "carbon_stage", 0);
        Target = JsonUtil.GetInt32(json, "target", 0);
    }

    private SceneObject? HullBox => ShipObject?.Find("Collider/Collider");

    /// <summary>The same models lie in the home port, where no ray may meet their hulls.</summary>
    private void InitHullBox()
    {
        if (ShipObject is not { } model)
            return;
        var holder = model.Find("Collider") ?? new SceneObject("Collider", model);
        var box = (
            holder.Find("Collider") ?? new SceneObject("Collider", holder)
        ).Add<BoxCollider>();
        var bounds = (model.Find("Ship") ?? model).GetInChildren<MeshRenderer>()!.Mesh!.Bounds;
        var (broad, length) = (bounds.Size.X, bounds.Size.Z);
        box.Size = new Vector3(broad, broad, length);
        box.Center = new Vector3(bounds.Center.X, broad * (0.5f - UnderWater), bounds.Center.Z);
    }

    private SceneObject? Mark(SceneObject? mark)
    {
        if (mark == null)
            return null;
        mark.SetParent(SceneObject, keepWorld: false);
        missionMarks.Add(mark);
        return mark;
    }

    private static void Hang(SceneObject effect, SceneObject at)
    {
        effect.SetParent(at, keepWorld: false);
        effect.LocalPosition = Vector3.Zero;
        effect.LocalEuler = Vector3.Zero;
    }
}
