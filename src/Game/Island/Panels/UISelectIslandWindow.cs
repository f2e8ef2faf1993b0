using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>
/// Shows one kind of island after another, with the cells that can be built on, until the player takes one. The
/// picture comes from a camera of the home port that looks at a far corner of its map.
/// </summary>
public sealed class UISelectIslandWindow : UIWindow
{
    /// <summary>The markers need the island to stand.</summary>
    private const float MarkersDelay = 0.01f;

    public Button? btnRandom;
    public Button? btnSelect;
    public Button? btnRotateLeft;
    public Button? btnRotateRight;
    public Picture? imageIsland;
    public Label? txtAllBuildGridCount;
    public Label? txtBuildRequireGridCount;
    public Label? txtName;
    public UITopControl? topControl;
    public Label? RefreshIslandCost;

    /// <summary>Takes the kind and its quarter turns.</summary>
    public Action<int, int>? OnSelectIsland;

    public Action? OnClose;

    /// <summary>The name of the present kind, which chance leaves out.</summary>
    public string OrigialIslandName = "";

    private SceneObject? islandProjector;
    private IslandObject? targetIslandObject;
    private TargetTexture? targetTexture;
    private List<ConfigItemIsland> listConfigItemIsland = [];
    private int currentIndex = -1;

    /// <summary>One of <see cref="SelectIslandType"/>.</summary>
    [Derived]
    public int OpType { get; set; }

    /// <summary>The kind of the island that is to change.</summary>
    [Derived]
    public int TargetIslandType { get; set; }

    /// <summary>The kind whose group is offered to a new island.</summary>
    [Derived]
    public int IslandType { get; set; }

    /// <summary>The cells that the island's buildings need.</summary>
    [Derived]
    public int BuildRequireGridCount { get; set; }

    public override bool GetUIContainBackFunction() => false;

    public void SetIslanType() => listConfigItemIsland = GetGroupIsland();

    /// <summary>The kinds to choose from.</summary>
    public List<ConfigItemIsland> GetGroupIsland()
    {
        var islands = ConfigIslandService.Instance;
        var present = OpType == SelectIslandType.Change ? TargetIslandType : IslandType;
        var group = islands.GetGroupsById(islands.GetIslandGroupID(present));
        if (OpType == SelectIslandType.Change)
            group.RemoveAll(row => row.Id == TargetIslandType);
        return group;
    }

    public void RandomIsland()
    {
        if (listConfigItemIsland.Count == 0)
            return;
        currentIndex = RandomIslandIndex(currentIndex);
        InitIsland();
    }

    /// <summary>Another kind than the one that is shown, and none like the present one, as far as there are such.</summary>
    public int RandomIslandIndex(int excludeIndex)
    {
        var count = listConfigItemIsland.Count;
        int[] fit =
        [
            .. Enumerable
                .Range(0, count)
                .Where(index =>
                    (count == 2 || index != excludeIndex)
                    && listConfigItemIsland[index].IslandName != OrigialIslandName
                ),
        ];
        return fit.Length == 0 || count < 2 ? 0 : fit[Dice.Shared.Next(fit.Length)];
    }

    public void InitIsland()
    {
        if (listConfigItemIsland.Count == 0)
            return;
        var row = listConfigItemIsland[currentIndex];
        txtName?.Text = row.IslandName;
        targetIslandObject?.IslandSceneObject.Destroy();
        targetIslandObject = null;
        if (islandProjector?.Find("IslandList") is not { } holder)
            return;
        targetIslandObject = IslandObjectCreator.Create(0, row.Id, 1, 0, 0, holder, false);
        CallLater(nameof(ShowVisibleGrid), MarkersDelay);
    }

    /// <summary>Marks the cells that can be built on, and counts them.</summary>
    public void ShowVisibleGrid()
    {
        if (targetIslandObject is not { } island)
            return;
        var cells = GetCanBuildPosList(island);
        islandProjector!.GetOrAdd<BuildVisibleGrid>().Show(cells);
        txtAllBuildGridCount?.Text = Localization.Instance.GetStringFormat(
            Language.ISLAND_BUILDING_NUMBER,
            cells.Count
        );
    }

    /// <summary>The map's cells for buildings and docks.</summary>
    public HashSet<int> GetCanBuildPosList(IslandObject islandObject)
    {
        var check = BuildCheck.Instance;
        return
        [
            .. check.GetCanBuildPosList([islandObject], false, []).Keys,
            .. check.GetDockCanBuildPosList([islandObject]).Keys,
        ];
    }

    public void IsCreate(bool isCreate) =>
        btnSelect?.Object.SetActive(
            OpType == SelectIslandType.Change ? listConfigItemIsland.Count > 0 : isCreate
        );

    /// <summary>Nothing is to pay for a new island.</summary>
    public void HideCostPanel() => RefreshIslandCost?.Object.Parent!.SetActive(false);

    public void OnRotateLeftButtonClicked() => Turn(island => island.RotateLeft());

    public void OnRotateRightButtonClicked() => Turn(island => island.Rotate());

    public void OnButtonSelectLeftClick()
    {
        if (listConfigItemIsland.Count == 0)
            return;
        currentIndex = (currentIndex <= 0 ? listConfigItemIsland.Count : currentIndex) - 1;
        InitIsland();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        islandProjector = Object.World.Find("IslandProjector");
        SetProjector(true);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        topControl?.OnCloseCallback = () => OnClose?.Invoke();
        btnRandom.onClickAddListener(RandomIsland);
        btnRandom?.Object.SetActive(listConfigItemIsland.Count > 1);
        btnSelect.onClickAddListener(OnButtonSelectClick);
        btnRotateLeft.onClickAddListener(OnRotateLeftButtonClicked);
        btnRotateRight.onClickAddListener(OnRotateRightButtonClicked);
        RandomIsland();
        txtBuildRequireGridCount?.Text = Localization.Instance.GetStringFormat(
            Language.BUILDING_NUM,
            BuildRequireGridCount
        );
        txtBuildRequireGridCount?.Object.SetActive(BuildRequireGridCount > 0);
        RefreshIslandCost?.Text = Const.ISLAND_CHANGE_DIAMOND.ToString(
            CultureInfo.InvariantCulture
        );
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        targetIslandObject?.IslandSceneObject.Destroy();
        SetProjector(false);
        targetTexture?.Unload();
    }

    private void Turn(Action<IslandObject> turn)
    {
        if (targetIslandObject == null)
            return;
        turn(targetIslandObject);
        CallLater(nameof(ShowVisibleGrid), MarkersDelay);
    }

    private void OnButtonSelectClick()
    {
        var turns = targetIslandObject?.RotateType ?? 0;
        UIManager.Instance.PopWindow();
        if (listConfigItemIsland.Count > 0)
            OnSelectIsland?.Invoke(listConfigItemIsland[currentIndex].Id, turns);
    }

    private void SetProjector(bool isOn)
    {
        if (
            islandProjector.IsGone() || islandProjector.Find("Camera")?.Get<Camera>() is not { } eye
        )
            return;
        islandProjector.Get<BuildVisibleGrid>()?.Hide();
        if (isOn)
        {
            var screen = Object.World.Drawing.ScreenSize;
            targetTexture = new TargetTexture("Island", (int)screen.X, (int)screen.Y)
            {
                IsSmooth = true,
            };
            imageIsland?.Texture = targetTexture;
        }
        eye.Target = isOn ? targetTexture : null;
        eye.Object.SetActive(isOn);
    }

    public static class SelectIslandType
    {
        public const int Create = 0;
        public const int Change = 1;
    }
}
