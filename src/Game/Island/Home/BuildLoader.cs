using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.HomePort;

namespace Saltmere.Game.Island;

/// <summary>
/// Keeps the islands and buildings of a scene: the home port's, those of a port that is looked at, and those of a fight.
/// The records say what there is; gestures change only the objects here, until <see cref="SaveBuild"/>.
/// </summary>
public sealed partial class BuildLoader : Component
{
    private const float ArrivalSeconds = 3;
    private const float ArrivalDistance = 3000;
    private const float PreviewDistance = 2000;

    /// <summary>Its islands belong to a campaign.</summary>
    public bool isCarbon;

    private readonly List<IslandObject> listIsland = [];
    private readonly List<BuildObject> listBuild = [];
    private bool pathNeedReload;
    private bool isClassifying;
    private int initFinishBuildCount;

    /// <summary>Whether all of the home port stands.</summary>
    public bool IsFilled { get; private set; }

    private static BuildDataManager Records => DataPool.Instance.buildDataMgr;

    /// <summary>Fills the home port: islands, then buildings, whose models arrive one after another, then roads.</summary>
    public IEnumerator InitMain(
        IReadOnlyList<IslandItemData> islands,
        IReadOnlyList<BuildItemData> buildings
    )
    {
        yield return Co_AddIsland(islands);
        initFinishBuildCount = 0;
        Begin_InitAllBuildList();
        var placed = buildings.Where(IsPlaced).ToList();
        foreach (var record in placed)
            AddBuildSync(
                record.BuildId,
                record.Type,
                record.Lv,
                IslandIdAt(record.Position),
                record.Position,
                record.Rotation,
                false,
                build => OnModelLoaded(build, record, placed.Count),
                record.GainTime
            );
        SetAirShipPath();
        IsFilled |= placed.Count == 0;
    }

    /// <summary>For scripts: the home port's buildings come next.</summary>
    public void Begin_InitAllBuildList() { }

    /// <summary>For scripts: all buildings of the home port have their models.</summary>
    public void CallCB_InitAllBuildList() { }

    public IEnumerator Co_AddIsland(IReadOnlyList<IslandItemData> islands)
    {
        foreach (var island in islands)
            AddIsland(island.IslandId, island.Type, island.Position, island.Rotation, 0);
        yield return null;
    }

    /// <summary>Shows another player's port at once.</summary>
    public void Init(IReadOnlyList<IslandItemData> islands, IReadOnlyList<BuildItemData> buildings)
    {
        foreach (var island in islands)
            AddIsland(island.IslandId, island.Type, island.Position, island.Rotation, 0);
        foreach (var record in buildings.Where(IsPlaced))
        {
            var build = AddBuild(record, IslandIdAt(record.Position));
            build.StandOnTheGroud();
            InitGun(build, record.GunList, isPreview: true);
            if (record.Type == BUILD_TYPE.MILITARY_AIRPORT)
                LoadPrevireShip(record);
        }
        var seen =
            listBuild.FindLast(build => build.BuildType == BUILD_TYPE.COMMAND_POST)
            ?? listBuild.FirstOrDefault();
        if (seen != null && Camera.Main?.Object.Get<CameraManagerEx>() is { } view)
            view.SetPosition(seen.BuildSceneObject.Position, PreviewDistance);
        StartClassifyBuild();
    }

    /// <param name="rotateType">Quarter turns.</param>
    public IslandObject AddIsland(
        int islandId,
        int islandType,
        int cell,
        int rotateType,
        float radius
    )
    {
        if (islandId != 0 && CheckIslandIsContain(islandId))
            DebugHelp.LogWarning(" CheckIslandIsContain  Exist islandId:{0}", islandId);
        var island = IslandObjectCreator.Create(
            islandId,
            islandType,
            cell,
            rotateType,
            radius,
            Object,
            isCarbon
        );
        listIsland.Add(island);
        return island;
    }

    /// <summary>Adds a building with its model. One whose id is there already isn't listed, but moves that one.</summary>
    /// <param name="gainTime">When the player last collected here, in server seconds.</param>
    public BuildObject AddBuild(
        int buildId,
        int buildType,
        int buildLv,
        int islandId,
        int cell,
        int rotateType,
        bool isFight,
        int gainTime
    ) =>
        Register(
            BuildObjectCreator.Create(
                buildId,
                buildType,
                buildLv,
                islandId,
                cell,
                rotateType,
                Object,
                ConfigBuildService.Instance.IsBuffBuild(buildType),
                isFight
            ),
            gainTime
        );

    public BuildObject AddBuild(BuildItemData record, int islandId)
    {
        var build = AddBuild(
            record.BuildId,
            record.Type,
            record.Lv,
            islandId,
            record.Position,
            record.Rotation,
            false,
            record.GainTime
        );
        build.UpEndTime = record.UpEndTime;
        return build;
    }

    /// <summary>The same with a model that comes later, when the action is called.</summary>
    public BuildObject AddBuildSync(
        int buildId,
        int buildType,
        int buildLv,
        int islandId,
        int cell,
        int rotateType,
        bool isFight,
        Action<BuildObject>? complete,
        int gainTime
    )
    {
        BuildObject build = null!;
        build = BuildObjectCreator.CreateSync(
            buildId,
            buildType,
            buildLv,
            islandId,
            cell,
            rotateType,
            Object,
            ConfigBuildService.Instance.IsBuffBuild(buildType),
            () => complete?.Invoke(build),
            isFight
        );
        return Register(build, gainTime);
    }

    public void RemoveIslandByID(int islandId)
    {
        if (GetIslandById(islandId) is not { } island)
            return;
        island.IslandSceneObject.Destroy();
        listIsland.Remove(island);
    }

    public void RemoveBuildByID(int buildId)
    {
        if (GetBuildById(buildId) is not { } build)
            return;
        ClearListShipByBuildID(buildId);
        build.Destroy();
        listBuild.Remove(build);
    }

    protected override void OnStarted()
    {
        GetAirShipEgeList();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnPathNeedReload, this);
        news.AddNotification(ProtocolFeature.OnBuild, this);
        news.AddNotification(ProtocolFeature.OnResIsland, this);
    }

    /// <summary>Ornaments in the store have no place.</summary>
    private static bool IsPlaced(BuildItemData record) => record.Position != -1;

    private void OnModelLoaded(BuildObject build, BuildItemData record, int count)
    {
        build.StandOnTheGroud();
        ShowRecord(build, record, isNew: true);
        if (
            record.Type == BUILD_TYPE.COMMAND_POST
            && Object.World.FindFirst<CameraManagerEx>() is { } view
        )
        {
            var post = build.BuildSceneObject.Position;
            view.SetPosition(post, ArrivalDistance);
            view.SetTarget(post, Const.CMAERADEFAULTDISTANCE, Vector3.Zero, ArrivalSeconds);
        }
        if (++initFinishBuildCount < count)
            return;
        CallCB_InitAllBuildList();
        ShowFleetAtAnchor();
        StartClassifyBuild();
        IsFilled = true;
    }

    private BuildObject Register(BuildObject build, int gainTime)
    {
        if (build.BuildId != 0 && GetBuildById(build.BuildId) is { } listed)
            listed.Cell = build.Cell;
        else
            listBuild.Add(build);
        var gain = build.BuildSceneObject.Add<BuildGain>();
        gain.BuildType = build.BuildType;
        gain.BuildId = build.BuildId;
        gain.BuildGainTime = gainTime;
        gain.OnBuildGain = build.OnBuildGainClick;
        build.OnBuildGain = OnBuildGain;
        build.OnBuildDirectUpgrade = OnBuildDirectUpgrade;
        return build;
    }

    /// <summary>The sign over a building site tells no price, so the main window asks.</summary>
    private void OnBuildDirectUpgrade(BuildObject build) =>
        Object.World.FindFirst<UIMainWindow>()?.OfferToFinish(build.BuildId);

    private void OnBuildGain(BuildObject build, Label? num)
    {
        if (GainRequest.For(build.BuildType) is not { } request)
            return;
        request.OnSuccess = reply =>
            num?.Text = "+" + JsonUtil.GetInt32(reply.JsonObject, "add_num", 0);
        // The bubble flew away with the tap.
        request.OnError = _ => build.BuildSceneObject.Get<BuildGain>()?.Show();
        request.OnFail = () => build.BuildSceneObject.Get<BuildGain>()?.Show();
        request.Gain(build.BuildId);
    }
}
