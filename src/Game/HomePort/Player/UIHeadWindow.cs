/*
 * Lets the player pick the picture that stands for him. The table asks HeadTableViewController for
 * rows, each row fills its cells with pictures, and a tapped cell reports its id back to the
 * controller. That only moves the local choice and redraws the table; the server hears of it when
 * the change button is pressed, and the window closes once the request succeeds.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The pictures that can stand for the player. Whoever opens it calls <see cref="OnEnterWindow"/>.</summary>
public sealed class UIHeadWindow : UIComponentCollectWindow
{
    public void OnEnterWindow()
    {
        var texts = Localization.Instance;
        GetTargetUIComponent<Label>("Text_HeadTitle")!.Text = texts.GetString(
            Language.HEAD_SELECT_TITLE
        );
        GetTargetUIComponent<Label>("Text_ChangeButton")!.Text = texts.GetString(
            Language.HEAD_SELECT_CHANGE
        );
        GetTargetUIComponent<Button>("Button_Close")
            .onClickAddListener(OnCloseClick, AudioType.UI_back);
    }

    /// <summary>Back to the port, past the profile.</summary>
    public static void OnCloseClick() => UIManager.Instance.PopToTopWindow();
}

/// <summary>Lists the pictures, five in a row, and sends the player's choice.</summary>
public sealed class HeadTableViewController : Component, ITableViewDataSource
{
    /// <summary>
    /// Must equal the number of cells in the row's blueprint: this one sets how many rows there
    /// are, while a row numbers its pictures by itemCell.Length.
    /// </summary>
    private const int InRow = 5;

    public TableView? m_tableView;
    public HeadTableViewCell? m_cellBlueprint;
    public Button? Button_Change;

    /// <summary>
    /// The picture marked in the table, which may differ from the player's own until the change is
    /// sent.
    /// </summary>
    private int idNow;

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    private static ConfigPlayerHeadIcon Heads => ConfigManager.GetInstance().PlayerHeadIcon();

    /// <summary>
    /// Rounds up so that a part-filled last row counts: 12 pictures give (12 + 4) / 5 = 3 rows, and
    /// 10 give 2.
    /// </summary>
    public int GetNumberOfRowsForTableView(TableView tableView) =>
        (Heads.GetConfig().Count + InRow - 1) / InRow;

    public float GetHeightForRowInTableView(TableView tableView, int row) =>
        m_cellBlueprint!.Object.Get<Rect>()!.Height;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(m_cellBlueprint!);
        cell.InitInfo(idNow, row, Heads, OnItemClicked);
        return cell;
    }

    public void OnItemClicked(int id)
    {
        idNow = id;
        ShowChange();
        // The mark is set only while a row is filled, so the rows must be filled again to move it.
        m_tableView!.ReloadData();
    }

    public void OnChangeClick()
    {
        // Found at the click and kept for the answer, which may come when another window is
        // already on top.
        var window = Object.GetInParents<UIWindow>()?.Object;
        var request = new UserRequest
        {
            OnSuccess = _ => UIManager.Instance.PopWindowIfTop(window),
        };
        request.SetPlayerIcon(idNow);
    }

    protected override void OnStarted()
    {
        // Comes first, since both the button's look and the rows depend on it.
        idNow = Role.HeadId;
        Button_Change.onClickAddListener(OnChangeClick);
        ShowChange();
        m_tableView!.dataSource = this;
    }

    /// <summary>
    /// Greys the button while the choice is the picture that the player already has; a null
    /// material gives it back its usual look.
    /// </summary>
    private void ShowChange()
    {
        var image = Button_Change!.Target as Image ?? Button_Change.Object.Get<Image>()!;
        if (idNow == Role.HeadId)
            image.SetGrayMaterial();
        else
            image.Material = null;
    }
}

/// <summary>A row of pictures; they are numbered from 1, so a row knows its own.</summary>
public sealed class HeadTableViewCell : TableViewCell
{
    public HeadItemCell[] itemCell = [];

    public void InitInfo(int idNow, int row, ConfigPlayerHeadIcon heads, Action<int> action)
    {
        for (var i = 0; i < itemCell.Length; i++)
        {
            // With 5 cells, row 2 and i = 3 give 2 * 5 + 3 + 1 = 14.
            var id = row * itemCell.Length + i + 1;
            var head = heads.GetItem(id);
            // Hides cells past the last picture, and shows them again when the row is filled anew
            // with pictures that exist.
            itemCell[i].Object.SetActive(head != null);
            if (head != null)
                itemCell[i].SetInfo(idNow, id, head.Icon, action);
        }
    }
}

/// <summary>A picture to choose.</summary>
public sealed class HeadItemCell : Component
{
    public Button? Image_Icon;
    public SceneObject? Image_Select;

    private int cellId;
    private Action<int>? OnSelectClick;

    public void SetInfo(int selectId, int id, string iconName, Action<int> action)
    {
        (cellId, OnSelectClick) = (id, action);
        Image_Select!.SetActive(selectId == id);
        Image_Icon!.Object.Get<Image>().SetSprite(AssetFamilyName.ATLAS_PLAYERHEAD, iconName);
    }

    public void OnButtonSelectClicked() => OnSelectClick?.Invoke(cellId);

    /// <summary>
    /// Attached once, while SetInfo may run many times; the click uses the id and action that
    /// SetInfo stored last.
    /// </summary>
    protected override void OnCreated() => Image_Icon.onClickAddListener(OnButtonSelectClicked);
}
