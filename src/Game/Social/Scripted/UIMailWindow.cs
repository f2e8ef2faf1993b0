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

    public override bool IsHideMainCamera() => true;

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
