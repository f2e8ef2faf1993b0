/*
 * Lists guilds that can be joined, by page or by search, and lets the player apply to one.
 * GetGuildJoinList and OnSearch each send a GuildRequest and pass the list in its reply to
 * ReloadData, which rebuilds DataList and has the table draw its cells from it. A cell reports
 * only its guild's number, to OnApply or OnInfo. OnInfo opens the detail window, whose join button
 * leads to the same OnApply, and a player who is taken in at once ends in Welcome.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Guilds that a player without one can join, and the way to found his own.</summary>
public sealed class UIGuildSearchWindow : UIWindow, ITableViewDataSource
{
    private const float RowHeight = 72;

    public UIGuildTopControl? TopControl;
    public TableView? TableView;
    public Button? CreateBtn;
    public Button? GetGuildListBtn;
    public Button? SearchBtn;
    public UIGuildSearchCell? SearchCell;
    public InputField? TextField;
    public Label? SearchTitle;

    /// <summary>The page to ask for next.</summary>
    private int CurrentPage;

    private readonly List<GuildInfoData> DataList = [];

    /// <summary>Shows the next page; after the last one the first.</summary>
    public void GetGuildJoinList()
    {
        // The list that comes is not the result of a search, so the search text goes.
        TextField!.SetQuietly("");
        new GuildRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                // The page moves only with a successful reply, so after a failure the same page is
                // asked for again. With three pages the requests run 0, 1, 2 and, as the third
                // reply carries is_last_page, 0 again. A reply without the flag counts as not the
                // last.
                CurrentPage = JsonUtil.GetBool(reply.JsonObject, "is_last_page", false)
                    ? 0
                    : CurrentPage + 1;
                ReloadData(reply.JsonObject?["union_list"]);
            },
        }.QueryJoinGuildList(CurrentPage);
    }

    public void OnSearch()
    {
        // An empty text sends nothing and leaves the list as it is. A search doesn't touch
        // CurrentPage, so the list button goes on afterwards where it had stopped.
        if (TextField!.Text != "")
            new GuildRequest
            {
                Owner = this,
                OnSuccess = reply => ReloadData(reply.JsonObject?["union_list"]),
            }.QueryGuild(TextField.Text);
    }

    public void ReloadData(JsonData? list)
    {
        // Without a list in the reply the guilds shown before stay, while an empty list clears
        // them. The title goes by what DataList holds in the end, so it fits both cases.
        if (list != null)
        {
            DataList.Clear();
            foreach (var sent in JsonUtil.GetValues(list))
            {
                var guild = new GuildInfoData();
                guild.Init(sent);
                DataList.Add(guild);
            }
        }
        SearchTitle!.Text = GetTitle(DataList.Count == 0);
        TableView!.ReloadData();
    }

    public string GetTitle(bool isEmpty) =>
        Localization.Instance.GetString(
            isEmpty ? Language.UNION_SEARCH_EMPTY_TITLE : Language.UNION_SEARCH_RESULT_TITLE
        );

    public void OnGoToGuild() =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, "UIGuildCreate");

    public void OnClose() => UIManager.Instance.PopWindow();

    public void OnApply(int guildId) =>
        new GuildRequest
        {
            Always = reply =>
            {
                // With is_join the player is in the guild already, and Welcome follows as the
                // callback of the load. Otherwise he is told that his application has gone out.
                if (JsonUtil.GetBool(reply.JsonObject, "is_join", false))
                    GuildEntry.Load(Welcome);
                else
                    UITipUtil.ShowEx(Language.GUILD_APPLIED);
            },
        }.ApplyJoin(guildId);

    public void OnInfo(int guildId) =>
        new GuildRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                // The window is pushed only once the reply is here, and has to get its data before
                // it starts, as it shows them then. If no window comes back, the rest is passed
                // over.
                var window = UIManager
                    .Instance.PushWindow(AssetFamilyName.UIUNION, "UIGuildDetail")
                    ?.Get<UIGuildMemeberWindow>();
                window?.SetData(reply.JsonObject, guildId);
                window?.OnJoinAction = OnApply;
            },
        }.GetDetailInfo(guildId);

    public int GetNumberOfRowsForTableView(TableView tableView) => DataList.Count;

    public float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        // A cell hands its guild's number to the actions, so the same two methods serve each row.
        var cell = tableView.CellLike(SearchCell!);
        (cell.ApplyAction, cell.InfoAction) = (OnApply, OnInfo);
        cell.RefreshData(DataList[row]);
        return cell;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Set before OnStarted sends the first request, whose reply reloads the table.
        TableView!.dataSource = this;
    }

    /// <summary>
    /// Runs when GuildEntry.Load calls back, since the name in the tip is read from the player's
    /// own guild data.
    /// </summary>
    private void Welcome()
    {
        GuildEntry.Finish(this);
        UITipUtil.Show(
            Localization.Instance.GetStringFormat(
                Language.GUILD_JOINED,
                DataPool.Instance.guildDataMgr.Name
            )
        );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        GetGuildJoinList();
        TopControl!.OnPopEvent = OnClose;
        CreateBtn.onClickAddListener(OnGoToGuild);
        GetGuildListBtn.onClickAddListener(GetGuildJoinList);
        SearchBtn.onClickAddListener(OnSearch);
        TextField!.Submitted.Add(_ => OnSearch());
    }
}

/// <summary>A guild in the list.</summary>
public sealed class UIGuildSearchCell : TableViewCell
{
    public Image? UnionIcon;
    public Label? NameText;
    public Label? ConditionText;
    public Label? FightText;
    public Label? MemberText;
    public Label? LanguageText;
    public Button? InfoBtn;
    public Button? ApplyBtn;
    public Label? ApplyText;

    [Derived]
    public Action<int>? ApplyAction { get; set; }

    [Derived]
    public Action<int>? InfoAction { get; set; }

    public int GuildID { get; private set; }

    public void RefreshData(GuildInfoData info)
    {
        // Kept for the buttons: their listeners are added at the start and read it at the click,
        // so a cell refreshed for another guild acts on that one.
        GuildID = info.guildid;
        NameText!.Text = info.name;
        FightText!.SetValue(info.power);
        MemberText!.Text = $"{info.currentMember}/{info.maxMember}";
        ConditionText!.Text = ConfigGuildService.Instance.GetCondition(info.isCheck, info.cupLimit);
        ApplyText!.Text = GetApplyBtnTitle(info.isCheck);
        UnionIcon.SetSprite(UIGuildSelectIcon.Load(info.badge));
        LanguageText!.Text =
            ConfigManager.GetInstance().UnionLanguage().GetItem(info.language)?.Description ?? "";
    }

    /// <summary>
    /// A guild that checks its applicants offers to apply, any other to join.
    /// </summary>
    public string GetApplyBtnTitle(bool isCheck) =>
        Localization.Instance.GetString(
            isCheck ? Language.UNION_BTN_APPLY : Language.SHARE_BOTTON_JOIN
        );

    public void OnApply() => ApplyAction?.Invoke(GuildID);

    public void OnInfo() => InfoAction?.Invoke(GuildID);

    protected override void OnStarted()
    {
        base.OnStarted();
        ApplyBtn.onClickAddListener(OnApply);
        InfoBtn.onClickAddListener(OnInfo);
    }
}

public sealed class UIGuildTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.GOLD, RES_TYPE.DIAMOND];
}
