using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using State = Saltmere.Game.HomePort.IslandInfoCell.IslandUnlockState;

namespace Saltmere.Game.HomePort;

/// <summary>The places for islands in a row, and what can be done with the chosen one.</summary>
public sealed class SelectIslandPanel : Component
{
    public Button? btnIslandCreate;
    public Button? btnIslandChange;
    public Button? buttonIslandMove;
    public Label? txtBuildCount;
    public SceneObject? IslandSelectPanel;

    /// <summary>The buttons that hang over the island.</summary>
    public SceneObject? actions;

    public Action? onBtnSelectIslandChange;
    public Action? onBtnSelectIslandCreate;
    public Action? OnBtnSelectIslandMove;
    public Action? onBtnSelectIslandRotate;

    public List<IslandInfoCell> infocells { get; } = [];

    [Derived]
    public bool ChangeButtonVisible
    {
        get => btnIslandChange!.Object.IsActive;
        set => btnIslandChange!.Object.SetActive(value);
    }

    [Derived]
    public bool MoveButtoVisible
    {
        get => buttonIslandMove!.Object.IsActive;
        set => buttonIslandMove!.Object.SetActive(value);
    }

    [Derived]
    public bool CreateButtonVisible
    {
        get => btnIslandCreate!.Object.IsActive;
        set => btnIslandCreate!.Object.SetActive(value);
    }

    [Derived]
    public int BuildCount
    {
        set => txtBuildCount!.SetValue(value);
    }

    /// <summary>Slides the row of places in or out.</summary>
    [Derived]
    public bool SelectIslandVisible
    {
        set
        {
            if (value)
                Object.SetActive(true);
            Object.Get<Animation>()?.Play(value ? "UIIslandSelectUp" : "UIIslandSelectDown");
        }
    }

    /// <summary>Shows for each place whether it has an island, may get one, or is closed.</summary>
    public void RefreshsIslandInfo()
    {
        var level = DataPool.Instance.roleDataMgr.Lv;
        int[] opensAt = [0, Const.ISLAND_LEVEL1, Const.ISLAND_LEVEL2, Const.ISLAND_LEVEL3];
        for (var i = 0; i < infocells.Count; i++)
            infocells[i].UnlockState =
                i < opensAt.Length && level >= opensAt[i] ? State.CanUnlock : State.Locked;
        foreach (var island in DataPool.Instance.buildDataMgr.ListIslandItem)
        {
            var place =
                ConfigIslandService.Instance.GetIslandInfo(island.Type)?.UnlockType - 1 ?? -1;
            if (infocells.ElementAtOrDefault(place) is not { } cell)
                continue;
            (cell.UnlockState, cell.IslandID, cell.IslandType) = (
                State.Unlocked,
                island.IslandId,
                island.Type
            );
            island.InitData(island.Type, ConfigManager.GetInstance().Island().GetConfig());
            cell.itemData = island;
        }
        foreach (var cell in infocells)
            cell.TogPanel();
    }

    public void SetTarget(SceneObject? target) => Follower.SetTarget(target);

    /// <summary>The same, seen from higher up.</summary>
    public void SetTargetHeigh(SceneObject? target) => Follower.SetTargetHigh(target);

    public void OnButtonIslandCreate() => onBtnSelectIslandCreate?.Invoke();

    public void OnButtonIslandChange() => onBtnSelectIslandChange?.Invoke();

    public void OnbuttonIslandMove() => OnBtnSelectIslandMove?.Invoke();

    public void OnButtonIslandRotate() => onBtnSelectIslandRotate?.Invoke();

    private UIFocus Follower => actions!.GetOrAdd<UIFocus>();

    protected override void OnCreated()
    {
        for (var i = 0; i < Const.ISLAND_TotalNumber; i++)
        {
            var made = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIMAIN,
                "UIIslandInfoCell"
            );
            made?.SetParent(IslandSelectPanel, keepWorld: false);
            if (made?.Get<IslandInfoCell>() is { } cell)
                infocells.Add(cell);
        }
        foreach (var row in ConfigManager.GetInstance().Island().GetConfig().Values)
            if (infocells.ElementAtOrDefault(row.UnlockType - 1) is { } place)
                place.IslandType = row.Id;
    }

    protected override void OnStarted()
    {
        btnIslandCreate.onClickAddListener(OnButtonIslandCreate);
        btnIslandChange.onClickAddListener(OnButtonIslandChange);
        buttonIslandMove.onClickAddListener(OnbuttonIslandMove);
        Write(btnIslandCreate, Language.MAIN_BTN_CREATE);
        Write(btnIslandChange, Language.MAIN_BTN_CHANGE);
        Write(buttonIslandMove, Language.MAIN_BTN_MOVE);
        RefreshsIslandInfo();
    }

    private static void Write(Button? button, int text) =>
        button!
            .Object.GetInChildren<Label>(inactive: true)
            ?.Text = Localization.Instance.GetString(text);
}
