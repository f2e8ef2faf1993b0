/*
 * Shows one member's details and lets a higher-ranking player change his title or expel him. Open
 * requests the data and pushes the window only when the reply arrives; Allow then decides which
 * buttons are offered, and Init fills the labels and keeps the id and name. The buttons later act
 * on that id. Title changes and expulsion go through Ask, which confirms first and on success sets
 * NeedUpdate, the flag that makes the member list reload when it resumes.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Tells of another member. Those who stand well above him can promote, demote or expel him.</summary>
public sealed class UIUnionMemberInfoWindow : UIWindow
{
    /// <summary>
    /// Titles count downwards in rank: a smaller number stands higher, and 5 can't be lowered
    /// further.
    /// </summary>
    private const int Lowest = 5;
    /// <summary>
    /// Titles 0 to 2 may decide on others; from 3 on the buttons are hidden.
    /// </summary>
    private const int FirstWithoutSay = 3;

    public Button? btn_close;
    public Label? text_name;
    public Label? text_power;
    public Label? text_cup;
    public Label? text_shipcount;
    public Image? image_head;
    public Button? btn_msg;
    public Button? btn_lower;
    public Button? btn_upper;
    public Button? btn_kick;
    public Label? text_ship_power1;
    public Label? text_ship_power2;
    public Label? text_ship_power3;
    public Label? text_ship_power4;

    /// <summary>
    /// Set by Init and read when a button is clicked or a question confirmed, so Init must have run
    /// before the player can act.
    /// </summary>
    private long id;
    private string name = "";

    /// <summary>Asks for a member and shows him.</summary>
    public static void Open(long cid, int ownTitle, int title) =>
        new GuildRequest
        {
            OnSuccess = reply =>
            {
                // Null if no window could be pushed; the calls below are then skipped.
                var window = UIManager
                    .Instance.PushWindow(
                        AssetFamilyName.UIUNION,
                        nameof(UIUnionMemberInfoWindow),
                        false
                    )
                    ?.GetOrAdd<UIUnionMemberInfoWindow>();
                window?.Allow(ownTitle, title);
                window?.Init(cid, reply.JsonObject);
            },
        }.GetMemberInfo(cid);

    public void Init(long cid, JsonData? obj)
    {
        id = cid;
        var detail = JsonUtil.GetJsonObject(obj, "member_detail");
        name = JsonUtil.GetString(detail, "nick", "")!;
        SetHead(
            AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_PLAYERHEAD,
                $"CaptainHead{JsonUtil.GetInt32(detail, "head", 0)}"
            )
        );
        SetName(name);
        SetCup(Number(detail, "prize"));
        SetPower(JsonUtil.GetInt32(detail, "fight_power", 0).ToCurrencyFormat());
        SetCount(Number(detail, "ship_num"));
        // The order in the reply decides which label a ship's power goes to. With fewer than four
        // ships the remaining labels keep their text.
        foreach (var (index, ship) in JsonUtil.GetValues(detail, "ship_info").Index())
            SetShipPower(index, JsonUtil.GetInt32(ship, "fight_power", 0).ToCurrencyFormat());
    }

    /// <summary>Offers what a title may do to another one.</summary>
    public void Allow(int own, int title)
    {
        // Equals and superiors are out of reach, as is everybody for a title without a say. Own 1
        // against 1 hides the buttons, and so does own 3 against 5.
        if (own >= title || own >= FirstWithoutSay)
        {
            HideButton();
            return;
        }
        // Comes before the limits below, which grey out single buttons but leave them visible.
        ShowButton();
        if (title == Lowest)
            DeactiveLower();
        // One step up would make him the player's equal: own 1 may promote a 3 to 2, but not a 2
        // to 1. Expelling has no such limit.
        if (title - own == 1)
            DeactiveUpper();
    }

    public void SetName(string text) => text_name!.Text = text;

    public void SetPower(string text) => text_power!.Text = text;

    public void SetCup(string text) => text_cup!.Text = text;

    public void SetCount(string text) => text_shipcount!.Text = text;

    public void SetHead(Sprite? sprite) => image_head.SetSprite(sprite);

    public void SetShipPower(int index, string power)
    {
        Label?[] places = [text_ship_power1, text_ship_power2, text_ship_power3, text_ship_power4];
        // A fifth ship finds no label and is dropped without an error.
        places.ElementAtOrDefault(index)?.Text = power;
    }

    public void HideButton() => SetButtons(false);

    /// <summary>
    /// Changes visibility only; a button that was greyed out stays so.
    /// </summary>
    public void ShowButton() => SetButtons(true);

    public void DeactiveUpper() => btn_upper!.IsInteractable = false;

    public void DeactiveLower() => btn_lower!.IsInteractable = false;

    /// <summary>
    /// Writing to a member needs no rank and no confirmation, so SetButtons leaves this button
    /// alone.
    /// </summary>
    public void OnMsgClick() => UIMailSendWindow.Open(id);

    public void OnLowerClick() =>
        Ask(
            Language.UNION_DETAL_CHANGE_TITLE,
            Language.UNION_DETAIL_SURE_LOWER,
            request => request.DownTitle(id)
        );

    public void OnUpperClick() =>
        Ask(
            Language.UNION_DETAL_CHANGE_TITLE,
            Language.UNION_DETAIL_SURE_UPPER,
            request => request.UpTitle(id)
        );

    public void OnKickClick() =>
        Ask(
            Language.UNION_DETAIL_KICK,
            Language.UNION_DETAIL_SURE_KICK,
            request => request.KickMember(id)
        );

    protected override void OnCreated()
    {
        base.OnCreated();
        btn_close.onClickAddListener(() => UIManager.Instance.PopWindow(), AudioType.UI_back);
        btn_msg.onClickAddListener(OnMsgClick);
        btn_lower.onClickAddListener(OnLowerClick);
        btn_upper.onClickAddListener(OnUpperClick);
        btn_kick.onClickAddListener(OnKickClick);
    }

    private static string Number(JsonData? detail, string name) =>
        $"{JsonUtil.GetInt32(detail, name, 0)}";

    private void SetButtons(bool areShown)
    {
        btn_lower!.Object.SetActive(areShown);
        btn_upper!.Object.SetActive(areShown);
        btn_kick!.Object.SetActive(areShown);
    }

    /// <summary>
    /// The request is created and sent only in the confirm callback, so dismissing the question
    /// sends nothing. The member's name is put into the text, not into the title.
    /// </summary>
    private void Ask(int title, int text, Action<GuildRequest> act) =>
        UIMessageUtil.ShowMsgBox(
            Localization.Instance.GetString(title),
            Localization.Instance.GetStringFormat(text, name),
            () =>
                act(
                    new GuildRequest
                    {
                        OnSuccess = _ => DataPool.Instance.guildDataMgr.NeedUpdate = true,
                    }
                )
        );
}
