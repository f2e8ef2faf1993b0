using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The island editor's work in the port: islands are chosen, added and changed.</summary>
public sealed partial class UIMainWindow
{
    private const float Glide = 0.8f;

    /// <summary>From where he who leaves the editor sees the port.</summary>
    private const float LeftDistance = 3000;

    private UIMainEnterMoveIslandWindow? islandWindow;
    private UIMainChangeIslandWindow? changeIslandWindow;

    /// <summary>Opens the island editor.</summary>
    public void OnBuildEnterMoveIsland()
    {
        SelectPanelUnSelect();
        if (BuildLoader == null)
            return;
        islandWindow = UIManager
            .Instance.PushWindow(AssetFamilyName.UIEDITISLAND, "UIMainEnterMoveIsland")
            ?.Get<UIMainEnterMoveIslandWindow>();
        if (islandWindow == null)
            return;
        islandWindow.OnCreateIsland = OnCreateIsland;
        islandWindow.OnChangeIsland = OnChangeIsland;
        islandWindow.OnCreateIslandBack = OnCreateIslandBack;
        islandWindow.IslandPanel = selectIslandPanel;
        islandWindow.Loader = BuildLoader;
        selectIslandPanel!.RefreshsIslandInfo();
        LookDown(WorkingView);
        cmex?.IsIslandEitorMode = true;
        if (MainIsland is { } island)
            LookAtIsland(island);
        Set(Mode.Islands);
    }

    /// <summary>An island was chosen in the editor.</summary>
    public void OnIslandSelect(IslandObject islandObject)
    {
        selectIslandPanel!.Object.SetActive(true);
        selectIslandPanel.SetTarget(islandObject.IslandSceneObject);
        Note(islandObject);
        if (!IsEditing)
            return;
        islandWindow!.ChangeButtonEnabled = islandWindow.MoveButtonEnabled = true;
    }

    /// <summary>An island was taken up by a finger.</summary>
    public void OnIslandGestureSelect(IslandObject islandObject)
    {
        selectIslandPanel!.SetTargetHeigh(islandObject.IslandSceneObject);
        Note(islandObject);
    }

    public void OnIslandUnSelect()
    {
        selectIslandPanel?.SetTarget(null);
        if (!IsEditing)
            return;
        islandWindow!.SelectedIslandID = islandWindow.SelectedIslandType = 0;
        islandWindow.ShowControls();
        islandWindow.ChangeButtonEnabled = islandWindow.MoveButtonEnabled = false;
    }

    public void OnBtnSelectIslandRotate() => MoveIslandGestures!.RotateSelectIsland();

    /// <summary>Puts a new island beside one of the player's own, at the first place that is free.</summary>
    public void OnCreateIsland(int islandType, int rotate)
    {
        if (IslandSites.Place(BuildLoader!, islandType, rotate) is not { } island)
        {
            UITipUtil.ShowEx(Language.ISLAND_Move_Failure);
            islandWindow!.ShowControls();
            Set(Mode.Islands);
            return;
        }
        Set(Mode.PlacingIsland);
        CreateIslandGestures!.SetIsland(island);
        createIslandPanel!.Object.SetActive(true);
        createIslandPanel.SetTarget(island.IslandSceneObject);
        BuildLoader!.ShowIslandGrid();
        islandWindow!.CreateButtonEnabled = false;
        islandWindow.ChangeButtonEnabled = islandWindow.MoveButtonEnabled = false;
        LookAtIsland(island);
    }

    public void OnCreateIslandRotate() => CreateIslandGestures!.RotateSelectIsland();

    public void OnCreateIslandOk()
    {
        if (CreateIslandGestures!.GetIsland() is not { } island)
            return;
        if (!IsLayoutRight())
        {
            UIMessageUtil.ShowMsgBoxEx(
                "",
                Localization.Instance.GetString(Language.UIMainWindowCreateIslandOkErrorPosition)
            );
            return;
        }
        var request = new BuildingIslandRequest
        {
            Owner = this,
            OnSuccess = reply =>
                island.IslandId = JsonUtil.GetInt32(
                    JsonUtil.GetJsonObject(reply.JsonObject, "island_info"),
                    "island_id",
                    0
                ),
            OnError = _ => Remove(island),
            OnFail = () => Remove(island),
        };
        request.Build(island.IslandType, island.Cell, island.RotateType);
        EndPlacingIsland();
    }

    public void OnCreateIslandCancel()
    {
        if (CreateIslandGestures!.GetIsland() is { } island)
            BuildLoader!.GetIslandList().Remove(island);
        CreateIslandGestures.DestroyIsland();
        EndPlacingIsland();
    }

    /// <summary>The island editor has closed.</summary>
    public void OnCreateIslandBack()
    {
        if (CreateIslandGestures!.GetIsland() != null)
            OnCreateIslandCancel();
        islandWindow = null;
        DisableGestures();
        cmex?.IsIslandEitorMode = false;
        LookDown(RestingView, LeftDistance, Glide);
    }

    /// <summary>Makes an island another kind; its buildings then need places again.</summary>
    public void OnChangeIsland(int islandID, int islandType, int rotate)
    {
        if (DataPool.Instance.roleDataMgr.Diamond < Const.ISLAND_CHANGE_DIAMOND)
        {
            UITipUtil.ShowEx(Language.DIAMOND_NO_ENOUGH_CAN_CHANGE_ISLAND);
            return;
        }
        if (BuildLoader!.GetIslandById(islandID) is not { } old)
            return;
        LookAtIsland(old);
        islandWindow!.ChangeButtonEnabled = islandWindow.MoveButtonEnabled = false;
        MoveIslandGestures!.UnSelectIsland();
        var buildings = BuildLoader
            .GetBuildList()
            .Where(building => building.IslandIdBelong == islandID)
            .Select(building => building.BuildId)
            .ToList();
        BuildLoader.RemoveIslandByID(islandID);
        BuildLoader.AddIsland(islandID, islandType, old.Cell, rotate, 0);
        foreach (var building in buildings)
            BuildLoader.RemoveBuildByID(building);
        var window = changeIslandWindow = UIManager
            .Instance.PushWindow(AssetFamilyName.UIEDITISLAND, "UIMainChangeIsland")
            ?.Get<UIMainChangeIslandWindow>();
        if (window == null)
        {
            OnResetIsland(islandID);
            return;
        }
        islandWindow.SelectButtonEnabled = false;
        window.AddReBuildList(buildings);
        window.ChangeIslandID = islandID;
        window.OnReCreateBuild = OnReCreateBuild;
        window.OnAutoCreateBuild = OnAutoCreateBuild;
        window.OnChangeIslandComplete = OnChangeIslandComplete;
        window.PopEvent = ChangeIslandWindowPop;
    }

    /// <summary>All buildings have their places: the server may know.</summary>
    public void OnChangeIslandComplete(int islandID, List<int> buildList)
    {
        if (BuildLoader!.GetIslandById(islandID) is not { } island)
            return;
        // Nobody pays for what he has.
        if (BuildLoader.IsAsKept(island, buildList))
        {
            ChangeIslandWindowPop(islandID);
            return;
        }
        var buildings = BuildLoader
            .GetBuildList()
            .Where(building => buildList.Contains(building.BuildId))
            .ToList();
        var post = buildings.Find(building => building.BuildType == BUILD_TYPE.COMMAND_POST);
        var request = new BuildingIslandRequest
        {
            Owner = this,
            OnSuccess = _ => BuildLoader.OnUnSelectBlueprintReload(),
            OnError = _ => OnResetIsland(islandID),
            OnFail = () => OnResetIsland(islandID),
        };
        request.ChangeIsland(
            islandID,
            island.IslandType,
            island.Cell,
            island.RotateType,
            JsonData.NewArray(
                buildings.Select(building =>
                    BuildingBuildRequest.Moved(
                        "build_id",
                        building.BuildId,
                        building.Cell,
                        building.RotateType
                    )
                )
            ),
            post == null ? 0 : BuildLoader.GetIslandByCell(post.Cell)?.IslandType ?? 0
        );
        BackToEditor();
    }

    /// <summary>Shows an island with its buildings as the server has them.</summary>
    public void OnResetIsland(int islandId)
    {
        CreateBuildGestures!.DisableFinger();
        BuildLoader!.ResetIsland(islandId, true);
        reCreateBuildPanel!.SetTarget(null);
        reCreateBuildPanel.Object.SetActive(false);
        BuildLoader.HideBuildVisibleGrid();
    }

    public void ChangeIslandWindowPop(int changIslandId)
    {
        OnResetIsland(changIslandId);
        BackToEditor();
    }

    private bool IsEditing => !islandWindow.IsGone();

    /// <summary>The island with the command post.</summary>
    private IslandObject? MainIsland =>
        BuildLoader?.GetBuildByType(BUILD_TYPE.COMMAND_POST).FirstOrDefault() is { } post
            ? BuildLoader.GetIslandById(post.IslandIdBelong)
            : BuildLoader?.GetIslandList().FirstOrDefault();

    private void Note(IslandObject island)
    {
        if (!IsEditing)
            return;
        islandWindow!.SelectedIslandID = island.IslandId;
        islandWindow.SelectedIslandType = island.IslandType;
    }

    private void LookAtIsland(IslandObject island) =>
        cmex?.SetTarget(
            island.IslandSceneObject.Position,
            Const.ISLANDEDITORHIGHT,
            Vector3.Zero,
            Glide
        );

    private void EndPlacingIsland()
    {
        createIslandPanel!.SetTarget(null);
        createIslandPanel.Object.SetActive(false);
        BuildLoader!.HideIslandGrid();
        BackToEditor();
    }

    private void BackToEditor()
    {
        Set(Mode.Islands);
        if (IsEditing)
            islandWindow!.ShowControls();
        if (!IsEditing)
            return;
        islandWindow!.ChangeButtonEnabled = islandWindow.MoveButtonEnabled = false;
        islandWindow.CreateButtonEnabled = true;
    }

    private void Remove(IslandObject island)
    {
        BuildLoader!.GetIslandList().Remove(island);
        if (!island.IslandSceneObject.IsGone())
            island.IslandSceneObject.Destroy();
    }
}
