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

    protected abstract int Kind { get; }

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
        new MailRequest
        {
            OnSuccess = reply =>
            {
                if (!IsDestroyed && reply.JsonObject?["mail_info"] is { } info)
                    Init(info, reply.JsonObject);
            },
        }.GetContent(Kind, MailId);
    }
}

public sealed class UIMailSystemContentWindow : UIMailContentWindow
{
    protected override int Kind => MailType.SYSTEM;

    protected override void OnStarted()
    {
        base.OnStarted();
        if (Mail.System.Find(MailId) is { } known)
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

    protected override int Kind => MailType.PRIVATE;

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

    protected override int Kind => MailType.SYSTEM_REWARD;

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
        goodsCotrl!.SetRewardList(GoodsOf(mail.RewardList), isClickEnable: true);
        goodsCotrl.TableViewCellValueChange();
    }

    private static List<GoodsItemBase> GoodsOf(JsonData rewards)
    {
        var goods = new List<GoodsItemBase>();
        foreach (var reward in rewards.Items)
        {
            var type = JsonUtil.GetInt32(reward, "reward_type", 0);
            if (
                type == RewardType.EXP
                || GoodsDataManager.Instance.GetGoodType(type) is not { } item
            )
                continue;
            item.InitGoodsData(
                JsonUtil.GetInt32(reward, "reward_id", 0),
                1,
                JsonUtil.GetInt32(reward, "reward_num", 0)
            );
            goods.Add(item);
        }
        return goods;
    }
}
