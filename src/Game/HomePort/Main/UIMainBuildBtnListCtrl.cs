using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The player's key buildings, a button each. Where he has several of a type, each tap shows the next.</summary>
public sealed class UIMainBuildBtnListCtrl : Component
{
    private const float FadeStep = 0.11f;

    public Button? BtnCommand;
    public Button? BtnWarehouseShip;
    public Button? BtnArmamentFactory;
    public Button? BtnGradute;
    public Button? BtnMilitary;
    public Button? BtnPlane;

    /// <summary>Copied for each building of a type that may stand several times.</summary>
    public SceneObject? SelecIndexCell;

    /// <summary>Makes room for the buttons and then wants them.</summary>
    public BuildRightLisiAnimation? opening;

    /// <summary>The buttons whose buildings stand, from the top.</summary>
    private List<Button> shown = [];

    private readonly List<PlaneAndMilitaryIndexCell> militaryInitCell_List = [];
    private readonly List<PlaneAndMilitaryIndexCell> planeInitCell_List = [];

    public int MilitaryIndex { get; private set; }

    public int PlaneIndex { get; private set; }

    private UIMainWindow Window => Object.GetInParents<UIMainWindow>()!;

    private IEnumerable<(Button Button, int Type)> Buttons =>
        [
            (BtnCommand!, BUILD_TYPE.COMMAND_POST),
            (BtnWarehouseShip!, BUILD_TYPE.DOCK),
            (BtnArmamentFactory!, BUILD_TYPE.ARSENAL),
            (BtnGradute!, BUILD_TYPE.TECHNOLOGY_CENTER),
            (BtnMilitary!, BUILD_TYPE.MILITARY_AIRPORT),
            (BtnPlane!, BUILD_TYPE.AIRPORT),
        ];

    public void OnBuild()
    {
        InitMilitaryIndex();
        InitPlaneIndex();
        if (!Standing.SequenceEqual(shown))
            DisplayAllBuildListBtnEnable();
    }

    public void InitMilitaryIndex() =>
        FillIndex(BtnMilitary!, BUILD_TYPE.MILITARY_AIRPORT, militaryInitCell_List);

    public void InitPlaneIndex() => FillIndex(BtnPlane!, BUILD_TYPE.AIRPORT, planeInitCell_List);

    /// <summary>Opens the list anew, with the buttons whose buildings stand.</summary>
    public void DisplayAllBuildListBtnEnable()
    {
        (MilitaryIndex, PlaneIndex) = (0, 0);
        shown = [.. Standing];
        foreach (var (button, _) in Buttons)
            button.Object.SetActive(false);
        opening!.SetCellNum(shown.Count);
    }

    public void DisplayAllBuildListFadeIn()
    {
        for (var i = 0; i < shown.Count; i++)
        {
            var group = shown[i].Object.GetOrAdd<Group>();
            group.Alpha = 0;
            shown[i].Object.SetActive(true);
            Tween.Value(group.Object, 0, 1, FadeStep * i, alpha => group.Alpha = alpha);
        }
    }

    protected override void OnCreated()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
        opening!.DisplaySingleFadeIn = DisplayAllBuildListFadeIn;
    }

    protected override void OnStarted()
    {
        foreach (var (button, type) in Buttons.Take(4))
            button.onClickAddListener(() =>
            {
                if (BuildingsOf(type).FirstOrDefault() is { } building)
                    Select(building);
            });
        BtnMilitary.onClickAddListener(() =>
            MilitaryIndex = Step(BUILD_TYPE.MILITARY_AIRPORT, MilitaryIndex, militaryInitCell_List)
        );
        BtnPlane.onClickAddListener(() =>
            PlaneIndex = Step(BUILD_TYPE.AIRPORT, PlaneIndex, planeInitCell_List)
        );
    }

    protected override void OnEnabled()
    {
        shown.Clear();
        OnBuild();
    }

    private IEnumerable<Button> Standing =>
        Buttons.Where(each => BuildingsOf(each.Type).Count > 0).Select(each => each.Button);

    private List<BuildObject> BuildingsOf(int type) =>
        Window.BuildLoader?.GetBuildByType(type) ?? [];

    /// <summary>Shows the building at a place in the list and answers the next place.</summary>
    private int Step(int type, int index, List<PlaneAndMilitaryIndexCell> cells)
    {
        var buildings = BuildingsOf(type);
        if (buildings.Count == 0)
            return index;
        if (index >= buildings.Count)
            index = 0;
        for (var i = 0; i < cells.Count; i++)
            if (i == index)
                cells[i].SetSelect();
            else
                cells[i].SetUnSelect();
        Select(buildings[index]);
        return index + 1;
    }

    private void Select(BuildObject building)
    {
        Window.SetSelectBuild(building, false);
        Window.SetButtonMenusInteractable(true);
    }

    private void FillIndex(Button button, int type, List<PlaneAndMilitaryIndexCell> cells)
    {
        cells.Clear();
        var parent = button.Object.Find("IndexParentTransform")!;
        foreach (var old in parent.Children.ToArray())
            old.DestroyNow();
        foreach (var _ in BuildingsOf(type))
        {
            var made = SelecIndexCell!.Clone(parent);
            made.SetActive(true);
            var cell = made.Get<PlaneAndMilitaryIndexCell>()!;
            cell.SetUnSelect();
            cells.Add(cell);
        }
    }
}

/// <summary>A dot for one of several buildings.</summary>
public sealed class PlaneAndMilitaryIndexCell : Component
{
    public Image? CellImage;
    public Color SelectColor;
    public Color UnSelectColor;

    public void SetSelect() => CellImage!.Color = SelectColor;

    public void SetUnSelect() => CellImage!.Color = UnSelectColor;
}
