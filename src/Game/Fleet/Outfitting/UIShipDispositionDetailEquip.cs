using System.Globalization;
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of what shows a ship's places of one kind: what is in them, with the way to take it off.</summary>
public abstract class UIShipDispositionDetailEquip : Component
{
    public int ShipID;

    public Label Title => Object.Find("TitleBg/Title")!.Get<Label>()!;

    /// <summary>How many places are filled.</summary>
    public Label Num => Object.Find("TitleBg/Num")!.Get<Label>()!;

    public SceneObject InfoObj => Object.Find("Info")!;

    internal abstract FittingKind Kind { get; }

    protected ShipItemData? Ship => DataPool.Instance.shipDataMgr.GetDockShipItemData(ShipID);

    public virtual string GetTitle() => Localization.Instance.GetString(Kind.Name);

    public virtual void InitInfo() => Title.Text = GetTitle();

    public virtual void RefreshData()
    {
        if (ShipRoom.Of(Ship) is { } room)
            Num.Text = string.Create(
                CultureInfo.InvariantCulture,
                $"{Kind.CountFitted(room.Ship)}/{Kind.Places(room)}"
            );
    }

    protected override void OnStarted()
    {
        InitInfo();
        RefreshData();
    }

    protected SceneObject? Load(string template)
    {
        var made = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UISHIPDISPOSITION,
            template
        );
        made?.SetParent(InfoObj, keepWorld: false);
        return made;
    }

    /// <summary>Tells all about what is in a place. Of the player's own ships it can be taken off there.</summary>
    protected void Tell(int id)
    {
        if (id != 0)
            Kind.Tell(
                id,
                DockSceneParams.Instance.isEnemy ? null : Localization.Instance.GetString(Kind.Off),
                () => Kind.Remove(ShipID, id)
            );
    }
}

/// <summary>Two places to a column: filled ones, free ones, and behind them those that the ship doesn't have.</summary>
public abstract class UIShipDispositionGridEquip : UIShipDispositionDetailEquip
{
    /// <summary>So many show at least.</summary>
    private const int Shown = 8;

    private SceneObject? grid;

    public override void InitInfo()
    {
        base.InitInfo();
        grid = Load("EquipGrid");
    }

    public override void RefreshData()
    {
        base.RefreshData();
        if (grid == null || ShipRoom.Of(Ship) is not { } room)
            return;
        var fitted = Kind.Fitted(room.Ship);
        var places = Kind.Places(room);
        var columns = (Math.Max(Shown, Math.Max(places, fitted.Count)) + 1) / 2;
        var content = grid.Find("Mask/Content")!;
        var model = grid.Find("Column")!;
        while (content.ChildCount < columns)
            model.Clone(content).SetActive(true);
        for (var i = 0; i < content.ChildCount; i++)
        {
            var column = content.Child(i);
            column.SetActive(i < columns);
            var cells = column.Get<UIShipDispositionTableViewCell>()!;
            cells.CellClickAction = index => Tell(Kind.Fitted(Ship!).ElementAtOrDefault(index));
            for (var row = 0; row < cells.CellList.Length; row++)
            {
                var place = i * cells.CellList.Length + row;
                var cell = cells.GetCell(place % cells.CellList.Length);
                cell.SetIndex(place);
                cell.Show(Kind, fitted.ElementAtOrDefault(place), place < places);
            }
        }
    }
}

/// <summary>Two places, one above the other.</summary>
public sealed class UIShipDispositionTableViewCell : Component
{
    public UIShipDispositionMainGunGridCell[] CellList = [];

    /// <summary>Gets the index of a tapped place.</summary>
    [Derived]
    public Action<int>? CellClickAction { get; set; }

    public UIShipDispositionMainGunGridCell GetCell(int index) => CellList[index];

    public void OnCellClick(int index) => CellClickAction?.Invoke(index);

    protected override void OnStarted()
    {
        foreach (var cell in CellList)
            cell.ClickAction = OnCellClick;
    }
}

/// <summary>One place of a ship. Only what is in it can be tapped.</summary>
public class UIShipDispositionMainGunGridCell : Component
{
    public Image? Bg;
    public Image? Icon;
    public Image? Type;
    public Image? Level;

    [Derived]
    public int Index { get; private set; }

    [Derived]
    public Action<int>? ClickAction { get; set; }

    /// <summary>The sign in a place without anything.</summary>
    private const float Faint = 0.5f;

    private static Sprite? Free => UIQualityIconManage.Instance.GetShipDispositionQuality(0);

    public void SetInfo(Sprite? bg, Sprite? icon, Sprite? type, Sprite? level) =>
        Show(bg, icon, type, level, true);

    public void SetEmpty(Sprite? bg) => Show(bg, null, null, null, false);

    public void SetSailorEmpty(Sprite? icon, Sprite? bg) => Show(bg, icon, null, null, false);

    /// <summary>A place that the ship doesn't have.</summary>
    public void SetClose() =>
        Show(
            Free,
            AssetLoader.Instance.LoadSprite(AssetFamilyName.UISHIPDISPOSITION, "CloseIcon"),
            null,
            null,
            false
        );

    public void SetIndex(int index) => Index = index;

    /// <param name="id">0 for nothing.</param>
    /// <param name="isThere">Whether the ship has the place.</param>
    internal void Show(FittingKind kind, int id, bool isThere)
    {
        if (id != 0 && kind.Describe(id) is { } thing)
            SetInfo(
                UIQualityIconManage.Instance.GetShipDispositionQuality(thing.Quality),
                thing.Icon,
                thing.Type,
                null
            );
        else if (isThere)
            SetEmpty(Free);
        else
            SetClose();
    }

    protected override void OnStarted() =>
        Object.Get<Button>().onClickAddListener(() => ClickAction?.Invoke(Index));

    private void Show(Sprite? bg, Sprite? icon, Sprite? type, Sprite? level, bool isFilled)
    {
        Bg.SetSprite(bg);
        Icon.SetSprite(icon);
        Type.SetSprite(type);
        Level.SetSprite(level);
        if (icon != null && !isFilled)
            Icon!.Color = Color.White.WithAlpha(Faint);
        Icon!.Object.LocalScale = Vector3.One * (isFilled ? 1 : 0.55f);
        Object.Get<Button>()!.IsInteractable = isFilled;
    }
}
