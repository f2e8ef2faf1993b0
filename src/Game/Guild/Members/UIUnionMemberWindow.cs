/*
 * Shows the guild's members and its applicants as two lists behind two toggles. Open loads the
 * members before it pushes the window, while the applicants are requested in OnCreated. Both lists
 * build their rows from the same cell prefab through Fill, and the cells report back through
 * callbacks: Choose for a member, DealOneApplyInfo for a settled applicant. The shared NeedUpdate
 * flag, set by cells, by the info window and by accepting everybody, makes OnResume fetch the
 * members again.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The members of the player's guild and, for those who decide on them, who wants to join.</summary>
public sealed class UIUnionMemberWindow : UIWindow
{
    private const int RowWidth = 1074;
    private const int RowHeight = 111;
    private const int Gap = 3;

    /// <summary>From this title on nobody decides on others.</summary>
    private const int FirstWithoutSay = 3;

    public Toggle? toggle_member;
    public Toggle? toggle_apply;
    public SceneObject? member;
    public SceneObject? apply;
    public SceneObject? memberCell;
    public NormalList? memberList;
    public NormalList? applyList;
    public SceneObject? member_group;
    public Button? button_back;
    public Label? text_member;
    public Label? text_apply;
    public UIUnionMemberCell? self_cell;
    public Button? btn_all_pass;
    public Button? btn_all_defuse;
    public SceneObject? apply_deal;
    public SceneObject? noapply_deal;

    /// <summary>
    /// The highlighted member row, kept so that it can be switched off when another is chosen.
    /// </summary>
    private UIUnionMemberCell? currentCell;
    /// <summary>
    /// Counted down locally as applicants are settled, without asking the server for the list
    /// again.
    /// </summary>
    private int applyCount;

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    private static GuildDataManager Guild => DataPool.Instance.guildDataMgr;

    /// <summary>Asks for the members and shows them.</summary>
    public static void Open() =>
        new GuildRequest
        {
            OnSuccess = reply =>
                UIManager
                    .Instance.PushWindow(AssetFamilyName.UIUNION, nameof(UIUnionMemberWindow))
                    ?.GetOrAdd<UIUnionMemberWindow>()
                    .SetMemberInfo(reply.JsonObject),
        }.GetMemberList(Role.GuildID);

    public void SetMemberInfo(JsonData? dataObj)
    {
        var own = JsonUtil.GetJsonObject(dataObj, "my_info");
        var members = JsonUtil.GetValues(dataObj, "member_list");
        var title = TitleOf(own);
        SetMemberText(members.Count, JsonUtil.GetInt32(dataObj, "max_member_num", 0));
        self_cell!.Init(own);
        // Titles 0 to 2 see the applicants' toggle; for the others it is hidden.
        toggle_apply!.Object.SetActive(title < FirstWithoutSay);
        // Replaces the action of an earlier load, so the quit window gets the latest member count,
        // by which it tells whether the guild would be dissolved.
        self_cell.SetQuitAction(() =>
            UIManager
                .Instance.PushWindow(
                    AssetFamilyName.UIUNION,
                    nameof(UIUnionMemberQuitWindow),
                    false
                )
                ?.GetOrAdd<UIUnionMemberQuitWindow>()
                .ShowContent(Guild.Name, members.Count)
        );
        // The old selection belongs to the list about to be rebuilt, so Choose mustn't try to
        // switch it off later.
        currentCell = null;
        Fill(
            memberList!,
            members.Count,
            (cell, index) =>
            {
                cell.Init(members[index]);
                // The prefab serves applicants, too, so a member's row has to choose its group
                // explicitly.
                cell.ChangeGroupToMember(true);
                cell.SetAction(() => Choose(cell, members[index], title));
            }
        );
    }

    public void GetMemberInfo() =>
        new GuildRequest
        {
            Owner = this,
            OnSuccess = reply => SetMemberInfo(reply.JsonObject),
        }.GetMemberList(Role.GuildID);

    public void GetApplyInfo() =>
        new GuildRequest
        {
            Owner = this,
            OnSuccess = reply => ShowApplicants(JsonUtil.GetValues(reply.JsonObject, "apply_list")),
        }.GetApplyList(Role.GuildID);

    public void ShowApplicants(IReadOnlyList<JsonData> people)
    {
        Fill(
            applyList!,
            people.Count,
            (cell, index) => cell.InitApply(people[index], DealOneApplyInfo)
        );
        SetApplyCount(people.Count);
    }

    public void SetMemberText(int count, int max) =>
        text_member!.Text = Localization.Instance.GetStringFormat(
            Language.UNION_MEMBER_MANAGER,
            count,
            max
        );

    public void SetApplyCount(int count)
    {
        applyCount = count;
        text_apply!.Text = Localization.Instance.GetStringFormat(
            Language.UNION_APPLY_MANAGER,
            count
        );
        // Exactly one of these two is active: the buttons for everybody, or the notice that nobody
        // is waiting.
        apply_deal!.SetActive(count != 0);
        noapply_deal!.SetActive(count == 0);
    }

    /// <summary>
    /// Runs after a row has removed itself, so only the number is left to correct; going from 1 to
    /// 0 also swaps in the notice.
    /// </summary>
    public void DealOneApplyInfo() => SetApplyCount(applyCount - 1);

    /// <summary>What the player did to members in another window shows here, too.</summary>
    public override void OnResume()
    {
        base.OnResume();
        if (!Guild.NeedUpdate)
            return;
        GetMemberInfo();
        // Cleared as soon as the request is sent, not when it is answered, so a change made in
        // between can set it again and isn't lost.
        Guild.NeedUpdate = false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The window starts on the members; the applicants appear only when their toggle is
        // switched on.
        apply!.SetActive(false);
        button_back.onClickAddListener(() => UIManager.Instance.PopWindow(), AudioType.UI_back);
        toggle_member!.Changed.Add(isOn =>
        {
            member!.SetActive(isOn);
            member_group!.SetActive(isOn);
        });
        toggle_apply!.Changed.Add(apply.SetActive);
        btn_all_pass.onClickAddListener(() =>
            new GuildRequest
            {
                Owner = this,
                Always = _ => Guild.NeedUpdate = true,
                OnSuccess = _ => NobodyWaits(),
            }.PassAll()
        );
        btn_all_defuse.onClickAddListener(() =>
            new GuildRequest { Owner = this, OnSuccess = _ => NobodyWaits() }.RefuseAll()
        );
        GetApplyInfo();
    }

    private static int TitleOf(JsonData? entry) =>
        JsonUtil.GetInt32(entry, "union_professional_title", 0);

    /// <summary>
    /// Shares one row size and gap between both lists; the caller's action alone makes a row a
    /// member or an applicant. GetOrAdd reuses the cell component if the row already has one.
    /// </summary>
    private void Fill(NormalList list, int count, Action<UIUnionMemberCell, int> fill) =>
        list.Init(
            1,
            count,
            0,
            0,
            RowWidth,
            RowHeight,
            0,
            Gap,
            memberCell!,
            (row, index) => fill(row.GetOrAdd<UIUnionMemberCell>(), index)
        );

    private void NobodyWaits()
    {
        // The rows don't remove themselves here, as they do when settled singly, so the list is
        // emptied along with the count.
        applyList!.Clear();
        SetApplyCount(0);
    }

    private void Choose(UIUnionMemberCell cell, JsonData entry, int ownTitle)
    {
        // The clicked cell has already highlighted itself, so it must be left out here, or a
        // second click on it would remove its own highlight.
        if (currentCell != null && currentCell != cell)
            currentCell.OnUnSeleect();
        currentCell = cell;
        var cid = JsonUtil.GetInt64(entry, "cid", 0);
        // The player's own entry is highlighted but opens no window, since that one is for
        // deciding on others.
        if (cid != Role.Cid)
            UIUnionMemberInfoWindow.Open(cid, ownTitle, TitleOf(entry));
    }
}
