using System.Collections;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.UI;
using TesselNet;

namespace Saltmere.Game.HomePort;

/// <summary>A new building in the player's hand, and those of a changed island that need a place again.</summary>
public sealed partial class UIMainWindow
{
    /// <summary>Seconds for which a new mine has nothing to collect.</summary>
    private const int NothingToGain = 10000;

    /// <summary>A building was settled while another window lay on top.</summary>
    private bool IsClearSelectBuild;

    private bool isCreateBuildOk;

    private static int SeenCell =>
        SeenPlace() is { } place ? BuildPositionUtil.PositionToCell(place.X, place.Z) : 1;

    /// <summary>Whether the last building that was placed again may stand where it is.</summary>
    public bool IsCreateBuildOk() => isCreateBuildOk;

    /// <summary>Gives the player a building that he chose in the shop.</summary>
    public void OnShopBuild(int buildType)
    {
        if (GetCreateBuildActive())
        {
            UITipUtil.ShowEx(Language.BUILDING_REQUIRE_DEAL);
            return;
        }
        if (BuildLoader == null)
            return;
        LookDown(WorkingView);
        BuildSigns.Show(false);
        EnableCreateBuildGestures();
        var building = Make(0, buildType);
        building.FloatInTheAir();
        building.IsShowWave(false);
        CreateBuildGestures!.SetBuild(building);
        createBuildPanel!.Object.SetActive(true);
        createBuildPanel.SetTarget(building.BuildSceneObject);
        cmex?.IsDragAndPinchEnabled = true;
        cmex?.MoveTargetPosition(building.BuildSceneObject);
        input!.IsInteractable = false;
        ToggleCollapsedMenus((int)MenuStatus.Collapse);
    }

    public void OnBtnCreateBuildRotate() => CreateBuildGestures!.RotateSelectBuild();

    /// <summary>The player wants it here.</summary>
    public void OnBtnCreateBuildOk()
    {
        if (!IsLayoutRight())
        {
            OnBtnCreateBuildCancel(null);
            UITipUtil.ShowEx(Language.INVALID_POS);
            return;
        }
        if (CreateBuildGestures!.GetBuild() is not { } building)
        {
            UIMessageUtil.ShowErrorEx("Can not find Create BuildObject");
            OnBtnCreateBuildCancel(null);
            return;
        }
        BusyBuilder.FreeThen(
            this.WhileHere(() => PayFor(building)),
            () => OnBtnCreateBuildCancel(null)
        );
    }

    /// <summary>Takes the building away again, also when the server refuses it.</summary>
    public void OnBtnCreateBuildCancel(RequestData? data)
    {
        // What he is asked may be answered in another scene.
        if (this.IsLeaving())
            return;
        Drop();
        EndPlacing();
        if (Camera.Main is { } view && BuildLoader!.GetIslandByCameraCenter(view) is { } island)
            cmex?.BackOrigilPosition(island.IslandSceneObject);
    }

    /// <summary>Gives the player a building of a changed island, to place it by hand.</summary>
    public void OnReCreateBuild(int buildId)
    {
        if (GetCreateBuildActive())
        {
            UITipUtil.ShowEx(Language.BUILDING_REQUIRE_DEAL);
            return;
        }
        if (MakeAgain(buildId) is not { } building)
            return;
        reCreateBuildPanel!.Object.SetActive(true);
        reCreateBuildPanel.SetTarget(building.BuildSceneObject);
    }

    /// <summary>Finds a place for a building of a changed island; <see cref="IsCreateBuildOk"/> tells whether there was one.</summary>
    public void OnAutoCreateBuild(int buildId)
    {
        if (MakeAgain(buildId) is not { } building)
            return;
        building.StandOnTheGroudWithAnimation();
        OnBtnReCreateBuildOk();
    }

    public void OnBtnReCreateBuildOk()
    {
        isCreateBuildOk = IsLayoutRight();
        if (isCreateBuildOk)
        {
            CreateBuildGestures!.GetBuild()?.StandOnTheGroud();
            EndPlacingAgain();
            changeIslandWindow?.BuildComplete();
            return;
        }
        OnBtnReCreateBuildCancel(null);
        UITipUtil.ShowEx(Language.INVALID_POS);
    }

    public void OnBtnReCreateBuildCancel(RequestData? data)
    {
        Drop();
        EndPlacingAgain();
        changeIslandWindow?.BuildCancel();
    }

    public void OnBtnReCreateBuildRotate() => CreateBuildGestures!.RotateSelectBuild();

    private bool IsLayoutRight() =>
        BuildCheck.Instance.Check(BuildLoader!.GetBuildList(), BuildLoader.GetIslandList());

    private BuildObject Make(int id, int type)
    {
        var building = BuildLoader!.AddBuild(
            id,
            type,
            0,
            0,
            SeenCell,
            0,
            false,
            TimeSync.Instance.GetServerTime() + NothingToGain
        );
        building.StandOnTheGroud();
        return building;
    }

    private BuildObject? MakeAgain(int buildId)
    {
        if (DataPool.Instance.buildDataMgr.GetBuildItemById(buildId) is not { } record)
            return null;
        EnableCreateBuildGestures();
        var building = Make(buildId, record.Type);
        building.Lv = record.Lv;
        building.ReloadBlueprint();
        CreateBuildGestures!.SetBuild(building);
        return building;
    }

    private void PayFor(BuildObject building)
    {
        var price = ConfigBuildService.Instance.GetBuildLevel(building.BuildType, 1);
        IsClearSelectBuild = false;
        ResourceConversionManager.Instance.ShowResourceConversion(
            price?.UpGold ?? 0,
            price?.UpSteel ?? 0,
            price?.UpOil ?? 0,
            price?.UpAluminum ?? 0,
            _ =>
            {
                Build(building);
                IsClearSelectBuild = true;
            },
            _ =>
            {
                IsClearSelectBuild = true;
                OnBtnCreateBuildCancel(null);
            },
            false
        );
    }

    private void Build(BuildObject building)
    {
        // Until the answer it stays where the server is told that it stands.
        CreateBuildGestures!.IsOrdered = true;
        var request = new BuildingBuildRequest
        {
            Owner = this,
            Always = reply => OnBuilt(building, reply),
            OnError = OnBtnCreateBuildCancel,
            OnFail = () => OnBtnCreateBuildCancel(null),
        };
        if (building.isBuffBuild)
            request.BuffBuild(building.BuildType, building.Cell);
        else
            request.Build(building.BuildType, building.Cell, building.RotateType);
    }

    /// <summary>The object takes the server's id at once, or the next new building would be taken for it.</summary>
    private void OnBuilt(BuildObject building, RequestData reply)
    {
        var info = JsonUtil.GetJsonObject(reply.JsonObject, "build_info");
        building.BuildId = JsonUtil.GetInt32(info, "build_id", 0);
        if (Object.IsDoomed || !BuildLoader!.GetBuildList().Contains(building))
        {
            Record();
            // He may have left the port since, and be back already.
            if (Object.World.FindFirst<UIMainWindow>() is { } port)
                port.StartRoutine(port.PutBack(building.BuildId));
            return;
        }
        building.IslandIdBelong = BuildLoader.GetIslandByCell(building.Cell)?.IslandId ?? 0;
        building.UpEndTime = JsonUtil.GetInt32(info, "up_end_time", 0);
        building.StandOnTheGroud();
        building.IsShowWave(true);
        Record();
        EndPlacing();
        cmex?.BackOrigilPosition(building.BuildSceneObject);
        StartRoutine(ShouBuildTip(building));

        void Record()
        {
            if (info != null && !building.isBuffBuild)
                DataPool.Instance.buildDataMgr.Init(
                    new JsonData { ["build_list"] = JsonData.NewArray([info]) }
                );
        }
    }

    /// <summary>Shows a building that the player took back when its order was on the way already.</summary>
    private IEnumerator PutBack(int buildId)
    {
        // Of an ornament the records know before, and only later that it has left the store.
        yield return Wait.Until(() =>
            DataPool.Instance.buildDataMgr.GetBuildItemById(buildId) is { Position: not -1 }
        );
        BuildLoader?.ResetBuild(buildId);
    }

    private static IEnumerator ShouBuildTip(BuildObject building)
    {
        var gain = building.BuildSceneObject.GetOrAdd<BuildGain>();
        gain.BuildId = building.BuildId;
        gain.BuildType = building.BuildType;
        yield return Wait.Seconds(1);
        if (!gain.IsGone())
            gain.ShowCanEquipTip();
    }

    private void Drop()
    {
        if (CreateBuildGestures!.GetBuild() is { } building)
            BuildLoader!.GetBuildList().Remove(building);
        CreateBuildGestures.DestroyBuild();
    }

    private void EndPlacing()
    {
        createBuildPanel!.SetTarget(null);
        DisableGestures();
        input!.IsInteractable = true;
        ToggleCollapsedMenus((int)MenuStatus.Expand);
        LookDown(RestingView);
        BuildSigns.Show(true);
        GuideDataManager.Instance.ShowAgain();
    }

    private void EndPlacingAgain()
    {
        reCreateBuildPanel!.SetTarget(null);
        DisableGestures();
        Set(Mode.Islands);
    }
}
