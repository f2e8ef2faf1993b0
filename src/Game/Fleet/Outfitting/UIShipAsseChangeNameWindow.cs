using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Another name for a ship.</summary>
public sealed class UIShipAsseChangeNameWindow : UIWindow
{
    /// <summary>Letters beyond ASCII count twice.</summary>
    private const int Longest = 10;

    private const int Shortest = 2;
    private const string specialSymbo = " !@#$%^&*`~！·……()<>?;''";

    public InputField? inputField;
    public Button? btnConfirm;

    /// <summary>How much more fits.</summary>
    public Label? Left;

    /// <summary>Which sign a name can't have.</summary>
    public Label? Wrong;

    /// <summary>Gets the new name.</summary>
    [Derived]
    public Action<string>? OnChangeShipNameEvent { get; set; }

    public static void Open(Action<string> rename) =>
        UIManager
            .Instance.PushWindow(
                AssetFamilyName.UISHIPDISPOSITION,
                "UIShipAssembleShipNameChange",
                false
            )
            ?.Get<UIShipAsseChangeNameWindow>()
            ?.OnChangeShipNameEvent = rename;

    public static bool IsSpecialSymbol(string value) => value.Any(specialSymbo.Contains);

    public void OnInputValueChangeClick(string value)
    {
        var isWrong = IsSpecialSymbol(value);
        btnConfirm!.IsInteractable = !isWrong;
        Left!.Object.SetActive(!isWrong);
        Wrong!.Object.SetActive(isWrong);
        if (isWrong)
            Wrong.Text = Localization.Instance.GetStringFormat(
                Language.NAME_WITHOUT_SIGN,
                value.First(specialSymbo.Contains)
            );
        else
            Left.Text = Localization.Instance.GetStringFormat(
                Language.PLAYRE_NAME_CHANGE_05,
                Longest - PlayerName.GetLength(value)
            );
        if (BlockWordManager.Instance.CheckNameBlock(value))
            UITipUtil.ShowEx(Language.NAME_ILLEGAL_MESSAGE);
    }

    public void OnBtnConfirmClick()
    {
        var name = inputField!.Text;
        if (name == "")
            UITipUtil.ShowEx(Language.PLEASE_INPUT_NAME);
        else if (name.Length < Shortest)
            UITipUtil.ShowEx(Language.NAME_AT_LEAST_TWO_CHAR);
        else if (BlockWordManager.Instance.CheckNameBlock(name))
            UITipUtil.ShowEx(Language.NAME_ILLEGAL_MESSAGE);
        else if (OnChangeShipNameEvent is { } rename)
        {
            rename(name);
            UIManager.Instance.PopWindow();
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirm.onClickAddListener(OnBtnConfirmClick);
        // What makes the name too long isn't taken at all.
        inputField!.Filter = (present, typed) =>
            PlayerName.GetLength(present + typed) <= Longest ? typed : "";
        inputField.Changed.Add(OnInputValueChangeClick);
        OnInputValueChangeClick("");
        inputField.Begin();
    }
}
