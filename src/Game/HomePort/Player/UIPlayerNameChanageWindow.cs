using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Gives the player another name. The server is asked whether it is free when he leaves the field, and again for the change.</summary>
public sealed class UIPlayerNameChanageWindow : ClosableWindow
{
    public InputField? inputField;

    /// <summary>Shows its text while a change is free, else the price.</summary>
    public Button? btnChange;

    /// <summary>How much more fits.</summary>
    public Label? residueNum;

    /// <summary>What is wrong with the name.</summary>
    public Label? checkTitleObj;

    /// <summary>Seen beside a name that is free.</summary>
    public SceneObject? canCheck;

    private UserRequest? lastCheck;

    /// <summary>Sends the change; null for the usual way.</summary>
    [Derived]
    public Action<string>? OnChangeReqEvent { get; set; }

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    /// <summary>How much of the room for a name it takes.</summary>
    public static int GetLength(string text) => PlayerName.GetLength(text);

    /// <summary>What fits of a text that is typed: no marks that would style texts, and no more than a name holds.</summary>
    public static string OnValidateInput(string present, string typed)
    {
        var taken = "";
        foreach (var letter in typed.EnumerateRunes())
            if (
                letter.Value is not ('<' or '>')
                && GetLength($"{present}{taken}{letter}") <= Const.PLAYER_NAME_MAX
            )
                taken += letter;
        return taken;
    }

    public void OnInputValueChangeClick(string text)
    {
        Show(null);
        canCheck!.SetActive(false);
        residueNum!.Text = Localization.Instance.GetStringFormat(
            Language.PLAYRE_NAME_CHANGE_05,
            Const.PLAYER_NAME_MAX - GetLength(text)
        );
    }

    public void OnEndEditClick(string text)
    {
        if (text != "")
            Check(text.Trim(), null);
    }

    public void OnChangeNameClick() => Check(inputField!.Text.Trim(), ChangeNickName);

    protected override void OnStarted()
    {
        base.OnStarted();
        btnChange.onClickAddListener(OnChangeNameClick);
        inputField!.Filter = Take;
        inputField.Changed.Add(OnInputValueChangeClick);
        inputField.Ended.Add(OnEndEditClick);
        OnInputValueChangeClick("");
        inputField.Begin();
        btnChange!.Object.Find("Text")!.SetActive(Role.IsFreeChangeName);
        var cost = btnChange.Object.Find("Cost")!;
        cost.SetActive(!Role.IsFreeChangeName);
        cost.GetInChildren<Label>(inactive: true)!.SetValue(Const.CHANGE_PLAYER_NAME_COST);
    }

    /// <summary>Names the sign that the field leaves out.</summary>
    private string Take(string present, string typed)
    {
        if (typed is "<" or ">")
            Complain(Localization.Instance.GetStringFormat(Language.NAME_WITHOUT_SIGN, typed));
        return OnValidateInput(present, typed);
    }

    private void Rename(string name)
    {
        var request = new UserRoleRequest
        {
            Always = _ =>
            {
                Role.ChangeName(name);
                EventEmitter.Instance.Emit(UIEventType.CHANGE_NAME_OVER, null);
                UIManager.Instance.PopWindowIfTop(Object);
                UITipUtil.ShowEx(Language.PLAYRE_NAME_CHANGE_OK);
            },
        };
        request.ChangeName(name);
    }

    /// <summary>Goes on with a name that the player may have.</summary>
    private void Check(string name, Action<string>? then)
    {
        if (GetLength(name) < PlayerName.Shortest)
            Show(Language.USERNAME_TOOLESS);
        else if (BlockWordManager.Instance.CheckNameBlock(name))
            Show(Language.NAME_ILLEGAL_MESSAGE);
        else
        {
            var request = lastCheck = new UserRequest { Owner = this };
            request.OnSuccess = reply =>
            {
                // Another answer may be awaited by now.
                if (request != lastCheck)
                    return;
                var isValid = JsonUtil.GetBool(reply.JsonObject, "valid", false);
                Show(isValid ? null : Language.UIPlayerNameChanageSameName);
                canCheck!.SetActive(isValid);
                if (isValid)
                    then?.Invoke(name);
            };
            request.NameCheck(name);
        }
    }

    private void ChangeNickName(string name)
    {
        var change = OnChangeReqEvent ?? Rename;
        if (Role.IsFreeChangeName)
            change(name);
        else if (Role.Diamond < Const.CHANGE_PLAYER_NAME_COST)
            UITipUtil.ShowEx(Language.code_114);
        else
            UIMessageUtil.ShowHarvestDlg(
                Localization.Instance.GetString(Language.STORE_BUFF_CHECK_TITLE),
                Localization.Instance.GetString(Language.PLAYER_NAME_CHANGE_COST),
                () => change(name),
                new HarvestWindowContentData { Gem = Const.CHANGE_PLAYER_NAME_COST }
            );
    }

    /// <summary>Shows a complaint in place of the room that is left, or takes it back.</summary>
    private void Show(int? complaint) =>
        Complain(complaint is { } text ? Localization.Instance.GetString(text) : null);

    private void Complain(string? complaint)
    {
        residueNum!.Object.SetActive(complaint == null);
        checkTitleObj!.Object.SetActive(complaint != null);
        if (complaint == null)
            return;
        canCheck!.SetActive(false);
        checkTitleObj.Text = complaint;
    }
}

/// <summary>Tells what another name costs.</summary>
public sealed class UIPlayerNameChanagePopUpWindow : UIAnimationWindow
{
    public Label? costValue;
    public Button? btnConfirm;

    [Derived]
    public Action? OnChangeEvent { get; set; }

    public void OnChangeClick() => OnChangeEvent?.Invoke();

    protected override void OnStarted()
    {
        base.OnStarted();
        costValue!.SetValue(Const.CHANGE_PLAYER_NAME_COST);
        btnConfirm.onClickAddListener(OnChangeClick);
    }
}
