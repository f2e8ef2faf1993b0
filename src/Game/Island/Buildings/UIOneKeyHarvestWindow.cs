using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Lists what a harvest of all buildings at once brings in.</summary>
public sealed class UIOneKeyHarvestWindow : UIAnimationWindow, IOverlay
{
    public Label? goldTxt;
    public Label? oilTxt;
    public Label? steelTxt;
    public Label? alumTxt;
    public Label? gemTxt;
    public Label? titleTxt;
    public Label? govTxt;
    public Label? milTxt;
    public Label? TipText;
    public Button? btnCancel;
    public Button? btnPop;
    public Button? btnOk;

    [Derived]
    public Action? ConfirBtnAction { get; set; }

    [Derived]
    public Action? CancelBtnAction { get; set; }

    [Derived]
    public string Title
    {
        get => titleTxt!.Text;
        set => titleTxt!.Text = value;
    }

    /// <summary>Shows a line below the title; null hides it.</summary>
    public void SetTipValue(string? tipValue)
    {
        TipText!.Object.SetActive(tipValue != null);
        TipText.Text = tipValue ?? "";
        Fit();
    }

    /// <summary>Shows a row for each amount that isn't 0; the two last are seconds.</summary>
    public void AddResource(int gold, int oil, int steel, int alum, int gem, int gov, int mil)
    {
        Show(goldTxt!, gold, ShortNumber.Short(gold));
        Show(oilTxt!, oil, ShortNumber.Short(oil));
        Show(steelTxt!, steel, ShortNumber.Short(steel));
        Show(alumTxt!, alum, ShortNumber.Short(alum));
        Show(gemTxt!, gem, $"{gem}");
        Show(govTxt!, gov, Timestamp.AccelerateTimeToString(gov));
        Show(milTxt!, mil, Timestamp.AccelerateTimeToString(mil));
        Fit();
    }

    public void OnOkButtonClicked() => Close(ConfirBtnAction);

    public void OnCloseButtonClicked() => Close(CancelBtnAction);

    void IOverlay.OnBack() => OnCloseButtonClicked();

    protected override void OnStarted()
    {
        base.OnStarted();
        btnOk.onClickAddListener(OnOkButtonClicked);
        btnPop.onClickAddListener(OnCloseButtonClicked);
        btnCancel.onClickAddListener(OnCloseButtonClicked);
    }

    /// <summary>Makes the box as high as what it lists, two amounts in a line.</summary>
    private void Fit()
    {
        const int frame = 160;
        const int tip = 56;
        const int line = 64;
        var amounts = goldTxt!.Object.Parent!.Parent!.Parent!;
        var lines = (amounts.Children.Count(row => row.IsActive) + 1) / 2;
        titleTxt!.Object.Parent!.Rect!.Height =
            frame + (TipText!.Object.IsActive ? tip : 0) + lines * line;
    }

    private static void Show(Label label, int amount, string text)
    {
        // The text stands in its frame, and that in the row.
        label.Object.Parent!.Parent!.SetActive(amount != 0);
        label.Text = text;
    }

    private void Close(Action? then)
    {
        UIManager.Instance.HideWindow(asset_name);
        then?.Invoke();
    }
}
