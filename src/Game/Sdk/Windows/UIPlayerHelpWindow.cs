using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>What the help page offers beside its text: the agreements, and a way to report a problem.</summary>
public sealed class UIPlayerHelpWindow : Component
{
    public Button[] ListBtns = [];
    public Button? SubmitBtn;

    /// <summary>Shows an agreement's page.</summary>
    public static void OpenAgreementWebPage(int index)
    {
        if (AgreementController.Instance.GetOrbekAgreement().ElementAtOrDefault(index) is { } page)
            App.Instance!.OpenBrowser(page.url(), false);
    }

    /// <summary>Shows the page of the customer service, which finds the log in the storage.</summary>
    public static void OnSubmitProblem()
    {
        App.Instance!.OpenBrowser(OrbekURLBundle.shareInstance().serviceURL(), false);
        App.Instance.UploadLog("OnSubmitProblem", false);
    }

    protected override void OnStarted()
    {
        var agreements = AgreementController.Instance.GetOrbekAgreement();
        for (var i = 0; i < ListBtns.Length; i++)
        {
            var index = i;
            ListBtns[i].onClickAddListener(() => OpenAgreementWebPage(index));
            ListBtns[i].Object.SetActive(i < agreements.Count);
            if (i < agreements.Count)
                ListBtns[i].Object.GetInChildren<Label>(inactive: true)!.Text = agreements[i]
                    .localizedName();
        }
        SubmitBtn.onClickAddListener(OnSubmitProblem);
    }
}
