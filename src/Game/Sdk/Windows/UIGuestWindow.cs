/*
 * Lets the player type a guest name and hands it, trimmed, to the onGuestName callback. The field
 * starts with what Preferences holds under GetGuestNameTag, an entry this window only reads. The
 * login button and submitting the field take the same path; the close button pops the window
 * without calling back.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>Asks a guest for a name.</summary>
public sealed class UIGuestWindow : UIWindow
{
    public Button? btnLogin;
    public Button? btnClose;
    public InputField? inputFieldGuestName;

    /// <summary>Gets the name that the player chose.</summary>
    [Derived]
    public Action<string>? onGuestName { get; set; }

    /// <summary>Where the login keeps the last name.</summary>
    public static string GetGuestNameTag() => "GuestName";

    public void OnCloseButtonClicked() => UIManager.Instance.PopWindow();

    public void OnLoginButtonClicked()
    {
        var name = inputFieldGuestName!.Text.Trim();
        // The name is trimmed already, so one made of spaces only is refused too; the window stays
        // open for another try.
        if (name == "")
        {
            UITipUtil.Show(Localization.Instance.GetString(Language.UIGuestWindowNameNotNull));
            EditName();
            return;
        }
        // The handler runs before the pop, so this window is still up while it works.
        onGuestName?.Invoke(name);
        UIManager.Instance.PopWindow();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Object.Find("Window/ImgBg/TextTitle")!.Get<Label>()!.Text = Localization.Instance.GetString(
            Language.UIGuestWindowInputAccoutName
        );
        DebugHelp.DebugAssertNoException(btnLogin != null, "btnLogin");
        DebugHelp.DebugAssertNoException(btnClose != null, "btnClose");
        DebugHelp.DebugAssertNoException(inputFieldGuestName != null, "inputFieldGuestName");
        btnLogin.onClickAddListener(OnLoginButtonClicked);
        btnClose.onClickAddListener(OnCloseButtonClicked);
        inputFieldGuestName!.Text = Preferences.GetText(GetGuestNameTag());
        inputFieldGuestName.Submitted.Add(_ => OnLoginButtonClicked());
        EditName();
    }

    private void EditName() => inputFieldGuestName!.Begin();
}
