/*
 * Shows one guild in detail: its name, strength, terms of joining, slogan and members, two to a
 * table row. The opener hands over the server's reply through SetData before the window starts,
 * since OnStarted writes the labels from it. The table asks this window for the number of rows and
 * for each cell, and a cell spreads its members over its items. Joining is left to the opener,
 * which gets the guild's number through OnJoinAction.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Tells of a guild that the player may want to join, and who is in it.</summary>
public sealed class UIGuildMemeberWindow : UIWindow, ITableViewDataSource
{
    private const float RowHeight = 124;
    private const int InRow = 2;

    public TableView? TableView;
    public UIGuildMemberCell? GuildMemberCell;
    public Image? GuildIcon;
    public Label? GuildName;
    public Label? FightPower;
    public Label? LanguageText;
    public Label? MemberNum;
    public Label? ConditionText;
    public Label? DeclarationText;
    public Button? JoinBtn;

    private readonly List<GuildMemberInfoData> MemberList = [];
    private GuildDetailInfoData UnionData;
    private int ID;

    /// <summary>Gets the guild's number when the player wants to join.</summary>
    [Derived]
    public Action<int>? OnJoinAction { get; set; }

    /// <summary>
    /// Call it once for a window, as the members are added to MemberList without emptying it. The
    /// guild's number comes from the caller, not from the reply.
    /// </summary>
    public void SetData(JsonData? reply, int id)
    {
        ID = id;
        foreach (var sent in JsonUtil.GetValues(reply, "member_list"))
        {
            var member = new GuildMemberInfoData();
            member.Init(sent);
            MemberList.Add(member);
        }
        UnionData.Init(JsonUtil.GetJsonObject(reply, "union_info"));
    }

    public void ShowInfo()
    {
        GuildName!.Text = UnionData.Name;
        FightPower!.SetValue(UnionData.Power);
        MemberNum!.Text = $"{UnionData.CurrnetMember}/{UnionData.MaxMember}";
        ConditionText!.Text = ConfigGuildService.Instance.GetCondition(
            UnionData.IsCheck,
            UnionData.CupLimit
        );
        DeclarationText!.Text = UnionData.Slogan;
        LanguageText!.Text =
            ConfigManager.GetInstance().UnionLanguage().GetItem(UnionData.LanguageID)?.Description
            ?? "";
        GuildIcon.SetSprite(UIGuildSelectIcon.Load(UnionData.GuildIcon));
    }

    public void OnJoinClick()
    {
        // The window closes first, so that PopWindow can't take away something that the action has
        // opened.
        UIManager.Instance.PopWindow();
        OnJoinAction?.Invoke(ID);
    }

    /// <summary>
    /// Rounds up, so that an odd member still gets a row: 5 members make (5 + 1) / 2 = 3 rows, and
    /// none make 1 / 2 = 0.
    /// </summary>
    public int GetNumberOfRowsForTableView(TableView tableView) =>
        (MemberList.Count + InRow - 1) / InRow;

    public float GetHeightForRowInTableView(TableView tableView, int row) => RowHeight;

    public TableViewCell GetCellForRowInTableView(TableView tableView, int row)
    {
        var cell = tableView.CellLike(GuildMemberCell!);
        // With 5 members, row 2 skips 4 and takes the one that is left; the cell then hides its
        // second item.
        cell.Refresh([.. MemberList.Skip(row * InRow).Take(InRow)]);
        return cell;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        TableView!.dataSource = this;
        JoinBtn.onClickAddListener(OnJoinClick);
        ShowInfo();
    }
}

/// <summary>Two members of a guild.</summary>
public sealed class UIGuildMemberCell : TableViewCell
{
    public UIGuildMemberItem[] MemberItems = [];

    public void Refresh(List<GuildMemberInfoData> members)
    {
        // Goes through the items and not the members, so that places without a member are hidden.
        // MemberItems has to hold InRow items, or members beyond them would not show.
        foreach (var (place, item) in MemberItems.Index())
            if (place < members.Count)
                item.Refresh(members[place]);
            else
                item.Hide();
    }
}

public sealed class UIGuildMemberItem : Component
{
    public Image? Head;
    public Image? Position;
    public Label? Name;
    public Label? CupNum;
    public Label? PowerNum;

    public void Refresh(GuildMemberInfoData member)
    {
        // Needed because Hide may have switched the item off when the cell held fewer members.
        Object.SetActive(true);
        Name!.Text = member.name;
        CupNum!.SetValue(member.cup);
        PowerNum!.SetValue(member.power);
        Head.SetSprite(AssetFamilyName.ATLAS_PLAYERHEAD, $"CaptainHead{member.head}");
        if (ConfigManager.GetInstance().UnionProfessional().GetItem(member.position) is { } row)
            Position.SetSprite(AssetFamilyName.ATLAS_UNIONPROFESSIONAL, row.Icon);
    }

    public void Hide() => Object.SetActive(false);
}
