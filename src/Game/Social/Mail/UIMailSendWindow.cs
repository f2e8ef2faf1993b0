using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>The form for a letter to another player, in the mail screen or as a window of its own.</summary>
public sealed class UIMailSendWindow : UIWindow
{
    private const int NobodyThere = 24;

    public InputField? title;
    public InputField? content;

    /// <summary>The number that the receiver's profile shows.</summary>
    public InputField? titleRecipients;

    public Button? btnSendOff;
    public Button? popBtn;

    /// <summary>The receiver; 0 when the player is to name him.</summary>
    [Derived]
    public long PickId { get; set; }

    /// <summary>Leads back from a form that lies in the mail screen.</summary>
    [Derived]
    public Action? OnPopEvent { get; set; }

    /// <summary>Opens it as a window of its own.</summary>
    public static void Open(long recipient) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMailSendWindow")
            ?.Get<UIMailSendWindow>()
            ?.InitMail(recipient);

    public void InitMail(long cid)
    {
        PickId = cid;
        titleRecipients!.Text = cid.ToString(CultureInfo.InvariantCulture);
    }

    public void OnBtnSendOffClick()
    {
        if (!int.TryParse(titleRecipients!.Text, CultureInfo.InvariantCulture, out var recipient))
        {
            UITipUtil.Show(CBShowRpcCodeTip.Find(NobodyThere) ?? "");
            return;
        }
        new MailRequest { OnSuccess = _ => PopEvent() }.Send(recipient, title!.Text, content!.Text);
    }

    public void PopEvent()
    {
        if (IsDestroyed)
            return;
        if (OnPopEvent != null)
            OnPopEvent();
        else
            UIManager.Instance.PopWindow();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnSendOff.onClickAddListener(OnBtnSendOffClick);
        popBtn.onClickAddListener(PopEvent);
        if (PickId != 0)
            InitMail(PickId);
        if (OnPopEvent != null)
            UIMailManage.Instance.OnBtnPopEvent = () => UIMailManage.Instance.OnInitEvent?.Invoke();
    }
}
