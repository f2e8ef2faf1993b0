using System.Collections;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The page with the calendar of the sign-ins.</summary>
public sealed class SignInWindow : Component
{
    /// <summary>The width of a day.</summary>
    private const float DayWidth = 122.2f;

    /// <summary>The calendar moves on by at most so many days.</summary>
    private const int LastStart = 24;

    public Button? signButton;
    public Button? supplySignButton;

    /// <summary>The calendar; it shows once the server has told the state.</summary>
    public SceneObject? AllDataGroup;
    public SceneObject? SignBg;
    public SignTableViewController? signViewTableController;

    /// <summary>The strip that moves to the present day.</summary>
    public SceneObject? scrollGroup;
    public Label? des;
    public Label? supplyDes;

    private Label? signBtnDes;

    private static SignDataManager Data => DataPool.Instance.signDataMgr;

    public int CurrentGroupIndex => Data.CurrentGroup_Index;

    public int Today_ischeckin => Data.Today_Ischeckin;

    /// <summary>A sign-in, or a new day.</summary>
    public void OnSignChange()
    {
        if (!AllDataGroup!.IsActive)
            return;
        signViewTableController!.HaveSignDays = Data.HaveSigned_Number;
        signViewTableController.CurrencDataChange();
        SignButtonInteractableChange();
        MoveStrip();
    }

    public void SignButtonInteractableChange()
    {
        var isOpen = Data.Today_Ischeckin == 0;
        Enable(signButton!, isOpen);
        signBtnDes!.SetValue(
            Localization.Instance.GetString(isOpen ? Language.SIGN_NORMAL : Language.SIGNED_TIP)
        );
        Enable(supplySignButton!, Data.Add_checkin_count > 0);
        supplyDes!.SetValue(
            Localization.Instance.GetStringFormat(Language.SIGN_UNNORMAL, Data.Add_checkin_count)
        );
        des!.SetValue(
            Localization.Instance.GetStringFormat(Language.DAILY_CHECK_DAYS, Data.HaveSigned_Number)
        );
    }

    public void SignClick() => SignRequest.Sign(() => CallLater(nameof(moveGroup), 1), this);

    public void moveGroup() => MoveStrip();

    public void CheckSigneDisplayer() => new SignRequest().GetInfoSend();

    public void PopWindown() => UIManager.Instance.PopWindow();

    protected override void OnCreated() => SignBg!.SetActive(false);

    protected override void OnStarted()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnSignChange, this);
        signBtnDes = signButton!.Object.Find("Text")!.Get<Label>();
        new SignRequest
        {
            Owner = this,
            Always = reply => Data.Init(reply.JsonObject),
            OnSuccess = _ => ShowInfo(),
        }.GetInfoSend();
        signButton.onClickAddListener(SignClick);
        supplySignButton.onClickAddListener(SignClick);
    }

    internal void ShowInfo()
    {
        AllDataGroup!.SetActive(true);
        SignBg!.SetActive(true);
        signViewTableController!.HaveSignDays = Data.HaveSigned_Number;
        signViewTableController.CurrencDataChange();
        SignButtonInteractableChange();
        StartRoutine(moveToCurrentDay());
    }

    /// <summary>The strip needs a moment until it has its days.</summary>
    private IEnumerator moveToCurrentDay()
    {
        scrollGroup!.SetActive(false);
        yield return Wait.Seconds(0.05f);
        scrollGroup.SetActive(true);
        yield return null;
        MoveStrip();
    }

    /// <summary>Brings the present day into view, with some of those before it.</summary>
    private void MoveStrip()
    {
        var past = Data.HaveSigned_Number - (Data.Today_Ischeckin == 0 ? 3 : 4);
        signViewTableController!.TableView!.ScrollX = Math.Clamp(past, 0, LastStart) * DayWidth;
    }

    private static void Enable(Button button, bool isEnabled)
    {
        button.IsInteractable = isEnabled;
        button.Object.Get<Image>()!.Material = isEnabled ? null : ImageExtension.GrayMaterial;
    }
}
