using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The island editor: the player chooses one of his islands to move or change, or adds another.</summary>
public sealed class UIMainEnterMoveIslandWindow : UIWindow, IIslandEditor
{
    private const float Glide = 0.8f;

    public UIMainEnterMoveIslandTopControl? topControl;

    private MoveIslandGestures? MoveIslandGestures;

    /// <summary>Set before the first frame, as the loader is.</summary>
    [Derived]
    public SelectIslandPanel? IslandPanel { get; set; }

    [Derived]
    public BuildLoader? Loader { get; set; }

    /// <summary>The island that the player chose here; 0 for none.</summary>
    public int currentSelectId { get; private set; }

    /// <summary>The island that the port shows as chosen.</summary>
    [Derived]
    public int SelectedIslandID { get; set; }

    [Derived]
    public int SelectedIslandType { get; set; }

    [Derived]
    public Action<int, int>? OnCreateIsland { get; set; }

    [Derived]
    public Action<int, int, int>? OnChangeIsland { get; set; }

    [Derived]
    public Action? OnCreateIslandBack { get; set; }

    [Derived]
    public bool ChangeButtonEnabled
    {
        get => Panel.ChangeButtonVisible;
        set => Panel.ChangeButtonVisible = value;
    }

    [Derived]
    public bool MoveButtonEnabled
    {
        get => Panel.MoveButtoVisible;
        set => Panel.MoveButtoVisible = value;
    }

    [Derived]
    public bool CreateButtonEnabled
    {
        get => Panel.CreateButtonVisible;
        set => Panel.CreateButtonVisible = value && IslandsLeft > 0;
    }

    [Derived]
    public bool SelectButtonEnabled
    {
        set => Panel.SelectIslandVisible = value;
    }

    [Derived]
    public bool TopButtonEnabled
    {
        get => topControl!.Object.IsActive;
        set => topControl!.Object.SetActive(value);
    }

    /// <summary>How many islands the player may still add.</summary>
    private static int IslandsLeft =>
        ConfigIslandService.Instance.GetMayCreateIslandSumNum((int)DataPool.Instance.roleDataMgr.Lv)
        - DataPool.Instance.buildDataMgr.GetIslandNum();

    private SelectIslandPanel Panel
    {
        get
        {
            IslandPanel!.Object.SetActive(true);
            return IslandPanel;
        }
    }

    public override bool IsCollide() => false;

    public override bool GetUIContainBackFunction() => false;

    /// <summary>Takes back the new island, or lets go of the one that moves: their buttons may lie beyond the screen.</summary>
    public override bool StepBack()
    {
        if (TopButtonEnabled)
            return false;
        if (Object.World.FindFirst<CreateIslandGestures>()?.GetIsland() != null)
            Object.World.FindFirst<UIMainWindow>()!.OnCreateIslandCancel();
        else
        {
            MoveIslandGestures!.IsMoveStaue = false;
            MoveIslandGestures.UnSelectIsland();
            Loader?.HideIslandGrid();
            ShowControls();
            OnOwnerIsland(currentSelectId);
        }
        return true;
    }

    public void InitCanCreateIslandNum()
    {
        IslandPanel!.BuildCount = Math.Max(IslandsLeft, 0);
        CreateButtonEnabled = true;
    }

    public void OnBuild() => InitCanCreateIslandNum();

    /// <summary>Chooses an island; a second time it gives it up.</summary>
    public void OnOwnerIsland(int islandId)
    {
        foreach (var cell in IslandPanel!.infocells)
            cell.SelectBgEnabled = cell.IslandID == islandId && !cell.SelectBgEnabled;
        if (Loader?.GetIslandById(islandId) is not { } island)
            return;
        if (islandId != currentSelectId)
        {
            currentSelectId = islandId;
            Object.World.FindFirst<UIMainWindow>()!.OnIslandSelect(island);
            return;
        }
        LookAt(island);
        ChangeButtonEnabled = MoveButtonEnabled = false;
        currentSelectId = 0;
    }

    /// <summary>The island lies where it shall.</summary>
    public void ShowControls()
    {
        TopButtonEnabled = true;
        SelectButtonEnabled = true;
        ChangeButtonEnabled = MoveButtonEnabled = true;
    }

    /// <summary>Lets the player drag the chosen island.</summary>
    public void OnMoveIsland()
    {
        if (Loader?.GetIslandById(currentSelectId) is not { } island)
            return;
        MoveIslandGestures!.IsMoveStaue = true;
        TopButtonEnabled = false;
        LookAt(island);
        MoveIslandGestures.GetSeleIslandByPosition(island.IslandSceneObject.Position);
        Loader.ShowIslandGrid();
        SelectButtonEnabled = false;
        ChangeButtonEnabled = MoveButtonEnabled = false;
    }

    public void OnButtonChangeIsland()
    {
        var type = DataPool.Instance.buildDataMgr.GetIslandItemById(currentSelectId)?.Type ?? 0;
        if (type == 0)
            DebugHelp.LogError("GetCurrentIslandType error.");
        OnChangeIslandConfirm(type);
    }

    public void OnChangeIslandConfirm(int islandType)
    {
        if (OpenPicker("UISelectCreateIsland", OnChangedIsland) is not { } picker)
            return;
        picker.OrigialIslandName =
            ConfigIslandService.Instance.GetIslandInfo(SelectedIslandType)?.IslandName ?? "";
        picker.IslandType = islandType;
        picker.SetIslanType();
        picker.BuildRequireGridCount = Loader!.GetBuildRequireGridCountForIsland(SelectedIslandID);
        picker.TargetIslandType = SelectedIslandType;
    }

    public void OnChangedIsland(int islandType, int rotate)
    {
        SelectButtonEnabled = true;
        OnChangeIsland?.Invoke(SelectedIslandID, islandType, rotate);
    }

    /// <summary>The player takes a place that is open and free.</summary>
    public void OnUnlockIsland(int islandType)
    {
        MoveIslandGestures!.DisableFinger();
        TopButtonEnabled = false;
        if (OpenPicker("UISelectUnlockIsland", OnSelectIsland) is { } picker)
        {
            picker.IslandType = islandType;
            picker.SetIslanType();
            picker.HideCostPanel();
        }
        SelectButtonEnabled = false;
    }

    public void OnButtonCreateIsland()
    {
        if (
            IslandPanel!.infocells.Find(place =>
                place.UnlockState == IslandInfoCell.IslandUnlockState.CanUnlock
            ) is
            { } free
        )
            OnUnlockIsland(free.IslandType);
    }

    public void OnSelectIsland(int islandType, int rotate) =>
        OnCreateIsland?.Invoke(islandType, rotate);

    protected override void OnStarted()
    {
        base.OnStarted();
        topControl!.OnCloseCallback = OnButtonBack;
        IslandPanel!.onBtnSelectIslandChange = OnButtonChangeIsland;
        IslandPanel.onBtnSelectIslandCreate = OnButtonCreateIsland;
        IslandPanel.OnBtnSelectIslandMove = OnMoveIsland;
        SelectButtonEnabled = true;
        ChangeButtonEnabled = MoveButtonEnabled = false;
        InitCanCreateIslandNum();
        foreach (var cell in IslandPanel.infocells)
        {
            cell.onBtnSelecttislandUnlocked = OnUnlockIsland;
            cell.onButtonSelectOwnerIsland = OnOwnerIsland;
        }
        MoveIslandGestures = Object.World.FindFirst<MoveIslandGestures>();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        BuildSigns.Show(false);
    }

    protected override void OnDisabled() => BuildSigns.Show(true);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (IslandPanel.IsGone())
            return;
        IslandPanel.SetTarget(null);
        IslandPanel.Object.SetActive(false);
    }

    private void OnButtonBack()
    {
        var sea = Object.World.Find("Build_ocean");
        sea?.Find("water")?.SetActive(true);
        sea?.Find("NoSprayWatwer")?.SetActive(false);
        OnCreateIslandBack?.Invoke();
    }

    private UISelectIslandWindow? OpenPicker(string window, Action<int, int> picked)
    {
        var picker = UIManager
            .Instance.PushWindow(AssetFamilyName.UIEDITISLAND, window)
            ?.Get<UISelectIslandWindow>();
        picker?.OnSelectIsland = picked;
        picker?.OnClose = ShowAgain;
        return picker;
    }

    /// <summary>The player chose nothing.</summary>
    private void ShowAgain()
    {
        MoveIslandGestures!.EnableFinger();
        TopButtonEnabled = true;
        SelectButtonEnabled = true;
    }

    private static void LookAt(IslandObject island) =>
        Camera
            .Main?.Object.Get<CameraManagerEx>()
            ?.SetTarget(
                island.IslandSceneObject.Position,
                Const.ISLANDEDITORHIGHT,
                Vector3.Zero,
                Glide
            );
}

/// <summary>The editor's top bar; its way back also ends the mode.</summary>
public sealed class UIMainEnterMoveIslandTopControl : UITopPanelTempBase
{
    [Derived]
    public Action? OnCloseCallback { get; set; }

    protected override int[] Counters => [RES_TYPE.DIAMOND];

    protected override void OnStarted()
    {
        base.OnStarted();
        OnPopEvent = () =>
        {
            UIManager.Instance.PopWindow();
            OnCloseCallback?.Invoke();
        };
    }
}
