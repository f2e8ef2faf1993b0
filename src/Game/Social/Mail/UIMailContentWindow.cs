using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>Base of the four forms of an opened mail. It fetches the whole of it, which counts as reading.</summary>
public abstract class UIMailContentWindow : Component, INeedsRect
{
    public Label? title;
    public Label? sender;
    public Label? createTime;
    public Label? content;
    public Button? deleteBtn;
    public Button? popBtn;

    [Derived]
    public int MailId { get; set; }

    /// <summary>The screen that it lies in.</summary>
    [Derived]
    public UIMailTabControl? Control { get; set; }

    /// <summary>Asks for the whole mail.</summary>
    protected abstract void GetContent(MailRequest request);

    protected static MailDataManager Mail => DataPool.Instance.mailDataMgr;

    /// <summary>Shows what came with the mail.</summary>
    public abstract void Init(JsonData info, JsonData reply);

    protected void Show(MailItemData mail)
    {
        title!.Text = mail.MailTitle;
        sender!.Text = mail.SenderName;
        createTime!.Text = UIMailManage.GetTimeStyle(mail.CreateTime);
        content!.Text = mail.MailContent;
    }

    protected override void OnStarted()
    {
        popBtn.onClickAddListener(() => Control?.Init());
        deleteBtn.onClickAddListener(() => Control?.Delete(MailId));
        GetContent(
            new MailRequest
            {
                OnSuccess = reply =>
                {
                    if (!IsDestroyed && reply.JsonObject?["mail_info"] is { } info)
                        Init(info, reply.JsonObject);
                },
            }
        );
    }
}

public sealed class UIMailSystemContentWindow : UIMailContentWindow
{
    protected override void GetContent(MailRequest request) => request.GetSystemContent(MailId);

    protected override void OnStarted()
    {
        base.OnStarted();
        if (Mail.GetMailSystemItemData(MailId) is { } known)
            Show(known);
    }

    public override void Init(JsonData info, JsonData reply)
    {
        var mail = new MailSystemItemData();
        mail.Init(info);
        Show(mail);
    }
}

public sealed class UIMailPrivateContentWindow : UIMailContentWindow
{
    public Button? btnRaply;

    private int writer;

    protected override void GetContent(MailRequest request) => request.GetPrivateContent(MailId);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnRaply.onClickAddListener(() => Control?.Write(writer));
    }

    public override void Init(JsonData info, JsonData reply)
    {
        var mail = new MailPrivateItemData();
        mail.Init(info);
        writer = mail.SendId;
        Show(mail);
    }
}

public sealed class UIMailRewardContentWindow : UIMailContentWindow
{
    /// <summary>The strip of what is in it.</summary>
    public UIRewardGoodsController? goodsCotrl;

    public Button? reciveBtn;

    protected override void GetContent(MailRequest request) => request.GetRewardContent(MailId);

    public void ReceiveWard()
    {
        GoodsDataManager.Instance.iDisPlayRewardType = 1;
        new MailRequest { OnSuccess = _ => Control?.Init() }.RecevieReward(MailId);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        reciveBtn.onClickAddListener(ReceiveWard);
    }

    public override void Init(JsonData info, JsonData reply)
    {
        var mail = new MailRewardItemData();
        mail.Init(info);
        Show(mail);
        var isTaken = mail.IsRecive == 1;
        reciveBtn!.IsInteractable = !isTaken;
        reciveBtn
            .Object.GetInChildren<Label>()
            ?.Text = Localization.Instance.GetString(
                isTaken ? Language.ACTIVITY_GET_REWARD : Language.SHARE_BTN_GET
            );
        goodsCotrl!.SetRewardList(
            [
                .. mail.ListRewardItem.Select(reward =>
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
}
