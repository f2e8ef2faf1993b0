using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>The mail screen for scripts, which also deletes what they have chosen. Its lists are those of the usual one.</summary>
public sealed class UIMailWindow : UIWindow
{
    public UIMailTabControl? Screen;
    public UIMailCheckBoxContorl? typeControl;

    /// <summary>The <see cref="MailType"/> in view.</summary>
    [Derived]
    public int NowType
    {
        get => UIMailManage.Instance.NowType;
        set => UIMailManage.Instance.NowType = value;
    }

    public UIMailWindowEventControl WindowEvent => Screen!.WindowEvent;

    /// <summary>All mails in view are chosen.</summary>
    public bool IsSelecte => Screen!.IsSelecte;

    public override bool IsHideMainCamera() => true;

    /// <inheritdoc cref="UIMailTabControl.Init"/>
    public void Init() => Screen!.Init();

    /// <inheritdoc cref="UIMailTabControl.GetMailTypeSceneObject"/>
    public void GetMailTypeSceneObject() => Screen!.GetMailTypeSceneObject();

    /// <inheritdoc cref="UIMailTabControl.GetWindowObj"/>
    public SceneObject? GetWindowObj(string path) => Screen!.GetWindowObj(path);

    /// <inheritdoc cref="UIMailTabControl.AddChild"/>
    public void AddChild(SceneObject? window) => Screen!.AddChild(window);

    /// <inheritdoc cref="UIMailTabControl.IsBtnShow"/>
    public void IsBtnShow(bool isShow) => Screen!.IsBtnShow(isShow);

    public void OnReadPrivateClick(int mailId) => Screen!.OnReadPrivateClick(mailId);

    public void OnReportContentWindow(int mailId) => Screen!.OnReportContentWindow(mailId);

    public void OnRewardContentWindow(int mailId) => Screen!.OnRewardContentWindow(mailId);

    public void OnSystemMailReplyClick(int mailId) => Screen!.OnSystemMailReplyClick(mailId);

    public void OnBtnPopClick() => Screen!.OnBtnPopClick();

    public void OnBtnWarteClick() => Screen!.OnBtnWarteClick();

    public void OnPopWindow() => Screen!.OnPopWindow();

    public void OnMailTypeChangeClick(int typeId)
    {
        UIMailManage.Instance.ListMailData.Clear();
        NowType = typeId;
        Screen!.MailTypeChange(typeId);
        UIMailManage.Instance.ClearDeleteList();
    }

    public void OnBtnAllClick()
    {
        Screen!.IsSelecte = !Screen.IsSelecte;
        UIMailManage.Instance.OnMailCellChangeEvent?.Invoke();
    }

    /// <summary>Deletes what was chosen in <see cref="UIMailManage.ListMailDelete"/>.</summary>
    public void OnBtnDeleteClick() => Screen!.WindowEvent.OnMailDele(0);

    public void OnMail() => OnReadMailNumChange();

    public void OnReadMailNumChange() => typeControl!.InitMailNum();

    public override void OnResume()
    {
        base.OnResume();
        Screen!.topControl!.InitUpdate();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        typeControl!.OnDataTypeChangeEvent = OnMailTypeChangeClick;
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnMail, this);
    }
}

/// <summary>Its kinds of mail, which stand in the template.</summary>
public sealed class UIMailCheckBoxContorl : UICheckBoxControl
{
    public void InitMailNum()
    {
        foreach (var box in listData)
            SetMailNum(box, DataPool.Instance.mailDataMgr.UnreadOf(box.TagIndex));
    }

    public static void SetMailNum(UICheckBox box, int num)
    {
        box.Object.Find("MailNum")?.SetActive(num != 0);
        box.Object.Find("MailNum/Value")?.Get<Label>()?.SetValue(num);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        InitMailNum();
    }
}
