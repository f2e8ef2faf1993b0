using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>
/// The mail screen's list of the kind that its tabs have chosen. An opened mail, or the form to write one, lies over it;
/// the way back leads from there to the list, and from the list out of the screen.
/// </summary>
public sealed class UIMailTabControl : UIWarehouseTableControlBase
{
    /// <summary>Holds what lies over the list.</summary>
    public SceneObject? contentPanel;

    /// <summary>Holds the list.</summary>
    public SceneObject? DataListPanel;

    /// <summary>The list with all that belongs to it, which goes while the player writes.</summary>
    public SceneObject? listPanel;

    public Button? btnWarte;
    public Button? oneKeyReadBtn;
    public Button? oneKeyReceiveBtn;
    public Button? oneKeyDeleteAllBtn;
    public UIMailTopControl? topControl;

    /// <summary>The <see cref="MailType"/> in view.</summary>
    [Derived]
    public int type { get; private set; } = MailType.SYSTEM;

    /// <summary>All mails in view are chosen; only the scripts' mail window offers that.</summary>
    [Derived]
    public bool IsSelecte { get; set; }

    public UIMailWindowEventControl WindowEvent => Object.Get<UIMailWindowEventControl>()!;

    private static MailDataManager Mail => DataPool.Instance.mailDataMgr;

    private static UIMailManage Manage => UIMailManage.Instance;

    private static bool HasPresents => Mail.ListMailRewardData.Any(mail => mail.IsRecive != 1);

    /// <summary>Presents stay until they are opened.</summary>
    private bool KeepsAll =>
        type == MailType.SYSTEM_REWARD && Mail.ListMailRewardData.All(mail => mail.IsRecive != 1);

    public override void MailTypeChange(int iMailType)
    {
        DebugHelp.LogDebug("type:{0}", type);
        type = iMailType;
        GetMailTypeSceneObject();
    }

    /// <summary>Shows the list of the kind in view, from its beginning.</summary>
    public void GetMailTypeSceneObject()
    {
        DataListPanel!.DestroyChildrenByTrans();
        ShowOrders(false, false, false);
        var (template, open) = type switch
        {
            MailType.PRIVATE => ("UIMailPrivateWindow", OnReadPrivateClick),
            MailType.PVP_REPORT => ("UIMailReportWindow", OnReportContentWindow),
            MailType.SYSTEM_REWARD => ("UIMailRewardWindow", OnRewardContentWindow),
            MailType.SYSTEM => ("UIMailSystemWindow", OnSystemMailReplyClick),
            _ => ("", (Action<int>?)null),
        };
        Manage.OnMailCellEvent = open;
        if (GetWindowObj(template)?.Get<UIMailListBase>() is not { } list)
            return;
        Manage.OnMailCellChangeEvent = list.TableViewCellValueChange;
        Manage.OnMailDataChangeEvent = list.CurrenctMailDataChange;
        list.Object.SetParent(DataListPanel, keepWorld: false);
        if (type == MailType.PVP_REPORT)
            OnBtnReadEvent(type);
    }

    /// <summary>A note that leads back to the list of a kind of mail.</summary>
    public static ChangeSceneData WayTo(int type) =>
        WayBack.Here(() =>
            UIManager
                .Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail")
                ?.GetInChildren<UIMailTypeControl>()
                ?.Former = type
        );

    /// <summary>Back to the list, which is where it was.</summary>
    public void Init()
    {
        IsBtnShow(true);
        Manage.OnBtnPopEvent = OnPopWindow;
        contentPanel!.DestroyChildrenByTrans();
        Manage.OnMailCellChangeEvent?.Invoke();
    }

    public void OnReadPrivateClick(int mailId)
    {
        var letter = Open<UIMailPrivateContentWindow>(mailId);
        letter?.OnRaplyEvent = WindowEvent.OnPrivateMailReplyClick;
    }

    public void OnReportContentWindow(int mailId) => Open<UIMailReportContentWindow>(mailId);

    public void OnRewardContentWindow(int mailId) => Open<UIMailRewardContentWindow>(mailId);

    public void OnSystemMailReplyClick(int mailId) => Open<UIMailSystemContentWindow>(mailId);

    /// <summary>Something to lie in the screen, by the name of its template.</summary>
    public SceneObject? GetWindowObj(string path)
    {
        if (path == "")
            return null;
        var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIL, path);
        if (made == null)
            DebugHelp.LogError("obj is null");
        return made;
    }

    /// <summary>Puts something over the list, in place of what lay there.</summary>
    public void AddChild(SceneObject? window)
    {
        if (window == null)
            return;
        contentPanel!.DestroyChildrenByTrans();
        window.SetParent(contentPanel, keepWorld: false);
    }

    /// <summary>Shows the list and its buttons, or makes room for the form in their place.</summary>
    public void IsBtnShow(bool isShow) => listPanel!.SetActive(isShow);

    /// <summary>Says which of the orders for all mails in view there are.</summary>
    public void ShowOrders(bool delete, bool receive, bool read)
    {
        oneKeyDeleteAllBtn!.Object.SetActive(delete);
        oneKeyReceiveBtn!.Object.SetActive(receive);
        oneKeyReadBtn!.Object.SetActive(read);
    }

    /// <summary>Opens the form for a letter.</summary>
    /// <param name="recipient">0 leaves the player to name him.</param>
    public void Write(long recipient)
    {
        if (GetWindowObj("UIMailSendWindow")?.Get<UIMailSendWindow>() is not { } form)
            return;
        form.PickId = recipient;
        form.OnPopEvent = Init;
        IsBtnShow(false);
        AddChild(form.Object);
    }

    public void OnBtnAllClick()
    {
        OnBtnOneKeyDeleteEvent();
        World.Current.FindFirst<UIMailTypeControl>()?.CheckUItip();
    }

    /// <summary>Deletes all mail in view; the server keeps what still holds something.</summary>
    public void OnBtnOneKeyDeleteEvent()
    {
        if (GetMailTypeList(type) is not { Count: > 0 } all)
            return;
        if (KeepsAll)
        {
            UITipUtil.ShowEx(Language.MAIL_PRESENTS_STAY);
            return;
        }
        Manage.ListMailDelete.Clear();
        Manage.ListMailDelete.AddRange(all);
        WindowEvent.OnMailDele(1);
    }

    /// <summary>Marks all mail of a kind as read; letters of players can't be, they are opened one by one.</summary>
    public void OnBtnReadEvent(int iMailType)
    {
        var code = iMailType switch
        {
            MailType.SYSTEM => 1,
            MailType.SYSTEM_REWARD => 2,
            MailType.PVP_REPORT => 3,
            _ => 0,
        };
        if (code != 0 && GetMailTypeList(iMailType) is { Count: > 0 } all)
            new MailRequest().SetOneKeyReadMail(code, BaseRequest.ToJsonArray(all));
    }

    /// <summary>Takes what all mails hold.</summary>
    public void OneKeyReciveBtnEvent()
    {
        if (!HasPresents)
        {
            UITipUtil.ShowEx(Language.NO_RES_TO_RECEIVE);
            return;
        }
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
        new MailRequest().GetOneKeyRecive();
    }

    /// <summary>The mails of a kind.</summary>
    public static List<int> GetMailTypeList(int iMailType) =>
        iMailType switch
        {
            MailType.SYSTEM => Mail.ListMailSystemId,
            MailType.PRIVATE => Mail.ListMailPrivateId,
            MailType.SYSTEM_REWARD => Mail.ListRewardId,
            MailType.PVP_REPORT => Mail.ListRecordId,
            _ => [],
        };

    public void OnBtnPopClick() => Manage.OnBtnPopEvent?.Invoke();

    public void OnBtnWarteClick() => Manage.OnBtnWarteEvent?.Invoke();

    public void OnPopWindow() => UIManager.Instance.PopWindow();

    protected override void OnCreated()
    {
        btnWarte.onClickAddListener(OnBtnWarteClick);
        oneKeyReadBtn.onClickAddListener(() => OnBtnReadEvent(type));
        oneKeyReceiveBtn.onClickAddListener(OneKeyReciveBtnEvent);
        oneKeyDeleteAllBtn.onClickAddListener(OnBtnAllClick);
        topControl!.OnPopEvent = OnBtnPopClick;
        Manage.OnInitEvent = Init;
        Manage.OnBtnPopEvent = OnPopWindow;
        Manage.OnBtnWarteEvent = () => Write(0);
        Manage.ClearDeleteListEvent = () => IsSelecte = false;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Rewards from elsewhere show as they did before.
        GoodsDataManager.Instance.iDisPlayRewardType = DisPlayRewardType.List;
        if (World.Current.FindFirst<UIMailManage>() is not { } manage || manage.OnInitEvent != Init)
            return; // The next screen has set its own already.
        manage.OnInitEvent = manage.OnBtnPopEvent = manage.OnBtnWarteEvent = null;
        manage.OnMailCellChangeEvent = manage.OnMailDataChangeEvent = null;
        manage.ClearDeleteListEvent = null;
        manage.OnMailCellEvent = null;
    }

    /// <summary>Opens a mail over the list, by the template that its class names.</summary>
    private T? Open<T>(int mailId)
        where T : UIMailContentWindow
    {
        if (GetWindowObj(typeof(T).Name)?.Get<T>() is not { } opened)
            return null;
        opened.MailId = mailId;
        opened.OnPopEvent = Init;
        opened.OnDeleteEvent = WindowEvent.OnMailDele;
        Manage.OnBtnPopEvent = Init;
        AddChild(opened.Object);
        return opened;
    }
}

/// <summary>What opened mails ask of the screen.</summary>
public sealed class UIMailWindowEventControl : Component
{
    public UIMailTabControl Base => Object.Get<UIMailTabControl>()!;

    /// <summary>Deletes the mails of <see cref="UIMailManage.ListMailDelete"/>, and shows the list without them.</summary>
    /// <param name="isOneKeyDel">1 when it is all mail of a tab.</param>
    public void OnMailDele(int isOneKeyDel) =>
        new MailRequest
        {
            OnSuccess = _ =>
            {
                UIMailManage.Instance.OnInitEvent?.Invoke();
                UIMailManage.Instance.ClearDeleteList();
            },
        }.Delete(BaseRequest.ToJsonArray(UIMailManage.Instance.ListMailDelete), isOneKeyDel);

    public void OnPrivateMailReplyClick(int sendId) => Base.Write(sendId);
}

/// <summary>The mail screen's top bar.</summary>
public sealed class UIMailTopControl : UITopPanelTempBase;
