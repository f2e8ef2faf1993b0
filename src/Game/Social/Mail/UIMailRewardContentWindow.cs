/*
 * Shows a mail that holds rewards and lets the player claim them. OnStarted takes the claim state
 * from the list's entry and asks for the whole mail; Init then fills the labels from the reply and
 * splits the rewards into amounts and goods. ShowTaken sets the buttons, and runs at the start, on
 * the reply and on each OnMail push, so they follow a claim made elsewhere. MailId has to be set
 * before OnStarted.
 */
using System.Numerics;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>An opened mail with something in it.</summary>
public sealed class UIMailRewardContentWindow : UIMailContentWindow
{
    public Label? title;
    public Label? sender;
    public Label? reviceTime;
    public Label? content;

    /// <summary>Where goods are shown; it rises into the place of the amounts when there are none.</summary>
    public SceneObject? goodsCotrlTransform;

    /// <summary>Where mere amounts are shown.</summary>
    public SceneObject? mathRewardTransform;

    public UIMailPlunderContentControls? rewardsourceCtrl;
    public Button? reciveBtn;
    public Button? deleteBtn;

    private const float Rise = 30;

    private UIRewardGoodsController? goodsCotrl;

    /// <summary>Takes the rewards out, and goes back to the list.</summary>
    public void ReceiveWard()
    {
        // Set before the request goes out, so that it already holds when the server answers.
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
        // The form closes on success; after a failed claim it stays open for another try.
        new MailRequest { Owner = this, OnSuccess = _ => PopEvent() }.RecevieReward(MailId);
    }

    public void Init(JsonData info)
    {
        // The reply is read into a record of its own, not into the list's entry; OnMail goes back
        // to that entry for the claim state.
        var mail = new MailRewardItemData();
        mail.Init(info);
        title!.Text = mail.MailTitle;
        sender!.Text = mail.SenderName;
        reviceTime!.Text = UIMailManage.GetTimeStyle(mail.CreateTime);
        content!.Text = mail.MailContent;
        ShowTaken(mail);
        mathRewardTransform!.SetActive(mail.ListNumAward.Count > 0);
        MathReward(mail);
        goodsCotrlTransform!.SetActive(mail.ListRewardItem.Count > 0);
        // The move is relative: a panel at height 10 goes to 40. OnStarted sends one request for
        // the mail, so one opening moves it once.
        if (mail.ListNumAward.Count == 0)
            goodsCotrlTransform.Rect!.AnchoredPosition += new Vector2(0, Rise);
        if (mail.ListRewardItem.Count > 0)
            ChooseRewardType(mail);
    }

    /// <summary>Shows the goods in a strip.</summary>
    public void ChooseRewardType(MailRewardItemData record)
    {
        // The strip is loaded for the first mail with goods and kept; a later call just gives it
        // new rewards.
        if (goodsCotrl == null)
        {
            var strip = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIMAIL,
                "GoodsListData"
            );
            strip!.SetParent(goodsCotrlTransform, keepWorld: false);
            goodsCotrl = strip.Get<UIRewardGoodsController>()!;
        }
        goodsCotrl.SetRewardList(
            [
                .. record.ListRewardItem.Select(reward =>
                    GoodsDataManager.Instance.Make(
                        reward.rewardBagType,
                        reward.reward_id,
                        reward.rewardlevel,
                        reward.rewardNum
                    )
                ),
            ],
            isClickEnable: true
        );
        goodsCotrl.TableViewCellValueChange();
    }

    /// <summary>Shows the mere amounts.</summary>
    public void MathReward(MailRewardItemData record)
    {
        // Cleared first, so that amounts from an earlier call don't stay beside the new ones.
        rewardsourceCtrl!.ClearPlunderSourceInfo();
        foreach (var reward in record.ListNumAward)
            rewardsourceCtrl.SetPlunderSourceInfo(reward.rewardMathType, reward.rewardNumber);
    }

    /// <summary>The list's button for all mails takes out what is in this one, too.</summary>
    public void OnMail()
    {
        // If the mail can't be found any more, the buttons stay as they are.
        if (Mail.GetMailRewardByIndex(MailId) is { } mail)
            ShowTaken(mail);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnMail, this);
        reciveBtn.onClickAddListener(ReceiveWard);
        deleteBtn.onClickAddListener(DeleteMail);
        // Without the list's entry no request is sent, and the labels keep what the template has.
        if (Mail.GetMailRewardByIndex(MailId) is not { } data)
        {
            DebugHelp.LogError("this.data is null");
            return;
        }
        ShowTaken(data);
        Asking((info, _) => Init(info)).GetRewardContent(MailId);
    }

    private void ShowTaken(MailRewardItemData mail)
    {
        // 1 alone counts as taken. With 0 the claim button can be pressed and the delete button is
        // hidden; with 1 it is the reverse.
        var isTaken = mail.IsRecive == 1;
        reciveBtn!.IsInteractable = !isTaken;
        // The server keeps it until then.
        deleteBtn!.Object.SetActive(isTaken);
        reciveBtn
            .Object.GetInChildren<Label>()
            ?.Text = Localization.Instance.GetString(
                isTaken ? Language.ACTIVITY_GET_REWARD : Language.SHARE_BTN_GET
            );
    }
}
