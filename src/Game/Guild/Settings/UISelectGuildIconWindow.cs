/*
 * Lets the player pick a badge from a table and gives the confirmed one to OnSelectAction. The
 * window serves as the table's data source: it cuts the list of ids into rows, and a row hands its
 * ids to its items. A click travels back from item to row to window, which stores the id, moves
 * the mark and shows the large picture. Closing without confirming reports nothing.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>All badges, four in a row, and a large picture of the chosen one.</summary>
public sealed class UISelectGuildIconWindow : UIWindow, ITableViewDataSource
{
    private const int Column = 4;
    private const float RowHeight = 140;

    public Button? Exitbtn;
    public Button? Okbtn;
    public TableView? TableView;
    public UISelectGuildIconCell? TableCell;
    public Image? GuildIcon;

    private List<int> DataList = [];
    private UIGuildIconCellItem? SelectItem;

    /// <summary>Gets the badge that was confirmed.</summary>
    [Derived]
    public Action<int>? OnSelectAction { get; set; }

    /// <summary>0 takes the first one.</summary>
    public int SelectID { get; private set; }

    public void SetSelectID(int id) => SelectID = id;

    public void OnSelectIcon(int id) => SelectID = id;

    public void OnRefreshSelectItem(UIGuildIconCellItem item)
    {
        // The old mark goes first, so a second click on the same item ends with the mark on.
        SelectItem?.SetIsSelect(false);
        SelectItem = item;
        item.SetIsSelect(true);
        GuildIcon.SetSprite(item.GetIconSprite());
    }

    public void OnClose() => UIManager.Instance.PopWindow();

    public void OnConfirm()
    {
        // The window leaves the stack before the callback runs, so the receiver acts without it on
        // top.
        UIManager.Instance.PopWindow();
        OnSelectAction?.Invoke(SelectID);
    }

    /// <summary>
    /// Rounds up, so a last row may be partly filled: 9 badges give (9 + 3) / 4 = 3 rows, 8 give 2,
    /// and none give 0.
    /// </summary>
    public int GetNumberOfRowsForTableView(TableView tableView) =>
        (DataList.Count + Column - 1) / Column;

    public float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(TableCell!);
        // Must come before RefreshItem, which already calls the second action for the chosen
        // badge.
        cell.SetClickAction(OnSelectIcon, OnRefreshSelectItem);
        // With 9 badges, row 2 skips 8 and gets a list of one id; the row hides its other items.
        cell.RefreshItem([.. DataList.Skip(row * Column).Take(Column)], SelectID);
        return cell;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Exitbtn.onClickAddListener(OnClose, AudioType.UI_back);
        Okbtn.onClickAddListener(OnConfirm);
        DataList = ConfigGuildService.Instance.GetIconList();
        if (SelectID == 0)
            SelectID = DataList.FirstOrDefault();
        // Comes last because the rows are built from DataList and SelectID, which have to be ready
        // when the table asks.
        TableView!.dataSource = this;
    }
}

/// <summary>A row of badges.</summary>
public sealed class UISelectGuildIconCell : TableViewCell
{
    /// <summary>
    /// Should hold at least as many items as the window puts in a row, since ids beyond the last
    /// item are not shown.
    /// </summary>
    public List<UIGuildIconCellItem> IconBtns = [];

    private Action<int>? ClickAction;
    private Action<UIGuildIconCellItem>? SelectAction;

    public void SetClickAction(Action<int> click, Action<UIGuildIconCellItem> select) =>
        (ClickAction, SelectAction) = (click, select);

    public void RefreshItem(List<int> list, int selectID)
    {
        foreach (var (place, item) in IconBtns.Index())
        {
            item.SetIsShow(place < list.Count);
            if (place >= list.Count)
                continue;
            var id = list[place];
            item.SetID(id);
            item.SetIcon(UIGuildSelectIcon.Load(id), UIGuildSelectIcon.Load(id, isChosen: true));
            item.SetClickAction(OnClick);
            item.SetIsSelect(id == selectID);
            // Tells the window which item bears the mark, so that it can be unmarked later. The
            // sprite must be set by now, as the window copies it into the large picture.
            if (id == selectID)
                SelectAction?.Invoke(item);
        }
    }

    public void OnClick(int id, UIGuildIconCellItem item)
    {
        ClickAction?.Invoke(id);
        SelectAction?.Invoke(item);
    }
}

/// <summary>A badge to choose.</summary>
public sealed class UIGuildIconCellItem : Component
{
    public Button? IconBtn;
    public SceneObject? SelectObj;
    public Image? SelectIcon;

    private Action<int, UIGuildIconCellItem>? ClickAction;
    private int ID;

    private Image? Picture => IconBtn?.Object.Get<Image>();

    public void SetClickAction(Action<int, UIGuildIconCellItem> action) => ClickAction = action;

    public void SetID(int id) => ID = id;

    public void SetIcon(Sprite? sprite, Sprite? selectSprite)
    {
        Picture.SetSprite(sprite);
        SelectIcon.SetSprite(selectSprite);
    }

    public Sprite? GetIconSprite() => Picture?.Sprite;

    public void SetIsShow(bool isShow) => Object.SetActive(isShow);

    public void SetIsSelect(bool isSelect) => SelectObj!.SetActive(isSelect);

    /// <summary>
    /// Added once; id and action are read at the click, so an item that is filled anew reports its
    /// present badge.
    /// </summary>
    protected override void OnCreated() =>
        IconBtn.onClickAddListener(() => ClickAction?.Invoke(ID, this));
}
