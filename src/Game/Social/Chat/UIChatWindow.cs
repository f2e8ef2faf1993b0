/*
 * Shows the guild chat as a table and sends what the player types; with a GuildID of 0 it offers
 * the way to the guild search instead. OnStarted chooses between the two and wires the buttons,
 * the table, the input and the GUILD_CHAT event. Typed text goes through OnInput into ChatStr,
 * which SendChat checks and hands to UnionChatRequest. SendChat adds no row itself: rows come from
 * the shared ChatDataList when RefreshChat reloads the table.
 */
using System.Text;
using Saltmere.Core.Events;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>What the members of the guild write to each other. Who is in none finds the way to one here.</summary>
public sealed class UIChatWindow : UIWindow, ITableViewDataSource, ITabelViewValueChange
{
    /// <summary>Bytes of a message.</summary>
    private const int InputMaxLength = 153;

    private const char Blank = ' ';
    private const char WideBlank = '\u00a0';

    public Button? PopBtn;
    public Button? SendBtn;
    public Button? TurnToJoinBtn;
    public InputField? ChatContent;
    public TableView? ChatTableView;
    public SceneObject? TableViewObject;
    public SceneObject? SendObject;
    public SceneObject? JoinObject;
    public UIChatContentCell? ChatMyCell;
    public UIChatContentCell? ChatOtherCell;
    public UIChatContentCell? ChatTimeCell;

    /// <summary>
    /// The last position that the table reported; it starts at 1 so that the first RefreshChat goes
    /// to the end.
    /// </summary>
    private float RelativeScroll = 1;

    /// <summary>What was typed and fits.</summary>
    private string ChatStr = "";

    private static List<ChatItemData> ChatDataList => DataPool.Instance.ChatData.ChatDataList;

    public static string ChangeStr(string text) => text.Replace(Blank, WideBlank);

    /// <summary>New lines show at once, unless the player is reading older ones.</summary>
    public void RefreshChat(object? data)
    {
        // Must come before ScrollToEnd, which needs the scrollable height of the new rows.
        ChatTableView!.ReloadData();
        ScrollToEnd();
    }

    public void ScrollToEnd()
    {
        // 1 is the bottom; at 0.8, say, the player has scrolled up and the view stays there.
        if (RelativeScroll >= 1)
            ChatTableView!.scrollY = ChatTableView.scrollableHeight;
    }

    public void SendChat()
    {
        // Checks ChatStr and not the field, as ChatStr holds what passed the limit in OnInput.
        if (string.IsNullOrWhiteSpace(ChatStr))
        {
            UITipUtil.ShowEx(Language.CHAT_CONTENT_EMPTY);
            return;
        }
        if (IsContainBadLanguage())
            return;
        new UnionChatRequest
        {
            Owner = this,
            OnSuccess = _ =>
            {
                // Cleared on success, so that a failed send leaves the text for another try; field
                // and ChatStr must stay equal.
                ChatStr = "";
                ChatContent!.SetQuietly("");
            },
        }.SendChat(ChangeStr(ChatStr));
    }

    /// <summary>A place for scripts to refuse texts; ours are masked where they are read.</summary>
    public bool IsContainBadLanguage() => false;

    public void OnInput(string text)
    {
        if (text == ChatStr)
            return;
        // Counts bytes, not characters: 51 characters of three bytes make 153 and fit, while a
        // 52nd makes 156 and brings back the last text that fitted.
        if (Encoding.UTF8.GetByteCount(text) > InputMaxLength)
            ChatContent!.SetQuietly(ChatStr);
        else
            ChatStr = text;
    }

    public void OnJoin()
    {
        // Pops first, since a pop after the push would close the search window.
        UIManager.Instance.PopWindow();
        UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, "UIGuildSearch");
    }

    public void OnClose() => UIManager.Instance.PopWindow();

    public void OnTableViewValueChange(float relativeScroll) => RelativeScroll = relativeScroll;

    public int GetNumberOfRowsForTableView(TableView tableView) => ChatDataList.Count;

    /// <summary>
    /// Measures with the same prototype that GetCellForRowInTableView copies, so that row height
    /// and cell agree.
    /// </summary>
    public float GetHeightForRowInTableView(TableView tableView, int row) =>
        GetChatCellByShowType(ChatDataList[row].ChatType).GetHeight(ChatDataList[row]);

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var line = ChatDataList[row];
        var cell = tableView.CellLike(GetChatCellByShowType(line.ChatType));
        cell.ShowInfo(line);
        return cell;
    }

    /// <summary>An announcement looks like a time.</summary>
    public UIChatContentCell GetChatCellByShowType(int kind) =>
        kind switch
        {
            ChatShowType.MyContent => ChatMyCell!,
            ChatShowType.OtherContent => ChatOtherCell!,
            _ => ChatTimeCell!,
        };

    protected override void OnStarted()
    {
        base.OnStarted();
        PopBtn.onClickAddListener(OnClose, AudioType.UI_back);
        var isMember = DataPool.Instance.roleDataMgr.GuildID != 0;
        JoinObject!.SetActive(!isMember);
        TableViewObject!.SetActive(isMember);
        SendObject!.SetActive(isMember);
        if (!isMember)
        {
            TurnToJoinBtn.onClickAddListener(OnJoin);
            return;
        }
        SendBtn.onClickAddListener(SendChat);
        // Both sources have to be set before RefreshChat, whose reload asks this window for its
        // rows.
        ChatTableView!.dataSource = this;
        ChatTableView.TableViewValueChangeSource = this;
        RefreshChat(null);
        ChatContent!.Changed.Add(OnInput);
        ChatContent.Submitted.Add(_ => SendChat());
        EventEmitter.Instance.AddEventListener(UIEventType.GUILD_CHAT, this, nameof(RefreshChat));
    }
}
