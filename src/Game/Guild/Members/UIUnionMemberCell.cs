/*
 * Fills one row with a person's data, either as a guild member through Init or as an applicant
 * through InitApply. A member's row becomes clickable once SetAction has given it a callback; it
 * then highlights itself and tells its window. An applicant's row instead sends the accept or
 * refuse request itself, and on success removes itself and runs the callback it was given.
 * ShowPerson fills what both kinds have in common.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>A member in the list, or somebody who wants to be one.</summary>
public sealed class UIUnionMemberCell : Component, IPointerClick
{
    /// <summary>Titles from here on have no sign of their own.</summary>
    private const int FirstPlainTitle = 4;

    /// <summary>
    /// The least lead of login over logout that counts as being online.
    /// </summary>
    private static readonly TimeSpan moment = TimeSpan.FromSeconds(1);

    public Image? image_select;
    public Image? image_head;
    public Image? image_title;
    public Label? text_name;
    public Label? text_fight;
    public Label? text_cup;
    public Label? text_contribution_week;
    public Label? text_contribution_all;
    public Label? text_state;
    public Button? button_quit;
    public Button? button_refuse;
    public Button? button_pass;
    public SceneObject? group_apply;
    public SceneObject? group_member;

    /// <summary>
    /// Null for applicants and for the player's own row, which makes clicks on them do nothing.
    /// </summary>
    private Action? callback;
    private Action? quitAction;

    public void Init(JsonData? entry)
    {
        var texts = Localization.Instance;
        var title = JsonUtil.GetInt32(entry, "union_professional_title", 0);
        var name = JsonUtil.GetString(entry, "nick", "")!;
        // The player's own row gets a second line under the name that marks it as his.
        SetTextName(
            JsonUtil.GetInt64(entry, "cid", 0) == DataPool.Instance.roleDataMgr.Cid
                ? $"{name}\n{texts.GetString(Language.UNION_MEMBERINFO_MYSELF)}"
                : name
        );
        ShowPerson(entry);
        SetImageTitle(
            title < FirstPlainTitle
                ? AssetLoader.Instance.LoadSprite(
                    AssetFamilyName.ATLAS_UNIONPROFESSIONAL,
                    $"com_guild_icon_0{title}"
                )
                : null
        );
        SetTextConWeek(Number(entry, "contribution_weekly"));
        SetTextConAll(Number(entry, "contribution_total"));
        SetTextState(
            texts.GetString(
                IsHere(entry) ? Language.UNION_MEMBER_INLINE : Language.UNION_MEMBER_OFFLINE
            )
        );
    }

    /// <param name="callback">Runs once the player has decided.</param>
    public void InitApply(JsonData? entry, Action callback)
    {
        var cid = JsonUtil.GetInt64(entry, "cid", 0);
        // Applicants carry their name under "name", members under "nick", which is why ShowPerson
        // leaves it to its callers.
        SetTextName(JsonUtil.GetString(entry, "name", "")!);
        ShowPerson(entry);
        SetImageTitle(null);
        ChangeGroupToMember(false);
        // This callback goes to the buttons only and isn't stored in the field, so clicking the
        // row itself stays without effect.
        button_refuse.onClickAddListener(() =>
            new GuildRequest { Owner = this, OnSuccess = _ => Leave(callback) }.Refuse(cid)
        );
        button_pass.onClickAddListener(() =>
            new GuildRequest
            {
                Owner = this,
                Always = _ => DataPool.Instance.guildDataMgr.NeedUpdate = true,
                OnSuccess = _ => Leave(callback),
            }.AcceptEntry(cid)
        );
    }

    public void ChangeGroupToMember(bool ismember)
    {
        group_member!.SetActive(ismember);
        group_apply!.SetActive(!ismember);
        // Hidden for members and applicants alike. The player's own row is filled without this
        // call and so keeps its button as laid out.
        button_quit!.Object.SetActive(false);
    }

    public void SetQuitAction(Action action) => quitAction = action;

    public void SetAction(Action action) => callback = action;

    public void OnSellect()
    {
        if (callback == null)
            return;
        // The highlight stays until OnUnSeleect; the window calls that when another row is chosen.
        image_select!.Object.SetActive(true);
        callback();
    }

    public void OnUnSeleect() => image_select!.Object.SetActive(false);

    public void OnPointerClick(PointerEvent pointer)
    {
        // Only a row that reacts makes a sound; OnSellect checks the callback again for itself.
        if (callback != null)
            ButtonExtend.PlaySound(AudioType.UI_general, Object);
        OnSellect();
    }

    public void SetTextName(string text) => text_name!.Text = text;

    public void SetTextFight(string text) => text_fight!.Text = text;

    public void SetTextCup(string text) => text_cup!.Text = text;

    public void SetTextConWeek(string text) => text_contribution_week!.Text = text;

    public void SetTextConAll(string text) => text_contribution_all!.Text = text;

    public void SetTextState(string text) => text_state!.Text = text;

    public void SetImageHead(Sprite? sprite) => image_head.SetSprite(sprite);

    /// <summary>Null for a title without a sign.</summary>
    public void SetImageTitle(Sprite? sprite)
    {
        // Without a sprite the image is switched off, not emptied, so a later call with one turns
        // it on again.
        image_title!.Enabled = sprite != null;
        if (sprite != null)
            image_title.SetSprite(sprite);
    }

    protected override void OnCreated() =>
        button_quit.onClickAddListener(() => quitAction?.Invoke());

    private static string Number(JsonData? entry, string name) =>
        $"{JsonUtil.GetInt32(entry, name, 0)}";

    /// <summary>He came and hasn't left since.</summary>
    private static bool IsHere(JsonData? entry) =>
        Time(entry, "now_login_time") - Time(entry, "last_logout_time") >= moment;

    private static DateTime Time(JsonData? entry, string name) =>
        JsonUtil.GetString(entry, name, "") is { Length: > 0 } text
            ? Timestamp.ConvertToDateTime(text)
            : DateTime.UnixEpoch;

    private void ShowPerson(JsonData? entry)
    {
        SetImageHead(
            AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_PLAYERHEAD,
                $"CaptainHead{JsonUtil.GetInt32(entry, "head", 0)}"
            )
        );
        SetTextFight(JsonUtil.GetInt32(entry, "fight_power", 0).ToCurrencyFormat());
        SetTextCup(Number(entry, "prize"));
    }

    private void Leave(Action then)
    {
        // The row goes first, so the list no longer holds it when the callback lowers the count.
        Object.DestroyNow();
        then();
    }
}
