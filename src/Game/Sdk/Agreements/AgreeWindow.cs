/*
 * Shows the agreements that the player has to sign, and reports the consent. OnCreated finds the
 * parts and starts listening for the event; AgreementController then calls InitOrbekAgreeInfo for
 * the texts and the button, and emits the event that makes the window build its links. The links
 * carry numbers, and the agreements table turns a clicked number back into the page to open. The
 * parts must be found before either of the later steps runs.
 */
using System.Globalization;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Sdk;

/// <summary>Asks the player to agree: a link for each agreement, and a check before the button answers.</summary>
public sealed class AgreeWindow : Component
{
    /// <summary>A link by its number and the text that is shown.</summary>
    public string Httpformat = "<a href={0}><color=#E9B42EFF>{1}</color></a>";

    private static readonly System.Numerics.Vector2 LinksSize = new(530, 30);

    /// <summary>
    /// Keyed by position in the shown list, from 0. The same number is the href of the link, so the
    /// table and the text must be built together.
    /// </summary>
    private readonly Dictionary<int, OrbekAgreement> agreements = [];
    private UIComponentCollectorForCS parts = null!;
    private Button? Button_BtnConfirm;
    private Image? Image_Select;
    private Label? Text_DesValue;
    private Label? Text_Title;
    private LinkImageText? LinkImageText;
    private bool select;

    /// <param name="onAgree">Hears true when the player agrees.</param>
    public void InitOrbekAgreeInfo(string title, string caption, string ok, Action<bool>? onAgree)
    {
        Text_Title!.Text = title;
        Text_DesValue!.Text = caption;
        DebugHelp.LogApp("title:{0} content:{1} ok:{2}", title, caption, ok);
        Button_BtnConfirm.onClickAddListener(() =>
        {
            // Without a callback the button does nothing and the window stays open.
            if (onAgree == null)
                return;
            // The answer is given before the window closes, and closing does not wait for the
            // service.
            onAgree(true);
            select = !select;
            Image_Select!.Object.SetActive(select);
            UIManager.Instance.PopWindow();
        });
    }

    /// <summary>
    /// The data is not used, since the list is read from AgreementController. The event finds this
    /// method by its name and signature.
    /// </summary>
    public void AgreementLoadFinishAction(object? data) => InitAgreeMnetAction();

    protected override void OnCreated()
    {
        parts = UIComponentCollectorForCS.Of(Object);
        Button_BtnConfirm = Find<Button>(nameof(Button_BtnConfirm));
        Image_Select = Find<Image>(nameof(Image_Select));
        Text_Title = Find<Label>(nameof(Text_Title));
        Text_DesValue = Find<Label>(nameof(Text_DesValue));
        LinkImageText = Object.Find("Window/Bg/detail")?.Get<LinkImageText>();
        LinkImageText?.onHrefClick.Add(OnHrefClick);
        // The toggle sits on the parent of the check mark. Its present state is copied first, as
        // the handler only covers later changes. Where no toggle is found, the button keeps the
        // state it has.
        if (Image_Select?.Object.Parent?.Get<Toggle>() is { } toggle)
        {
            Button_BtnConfirm!.IsInteractable = toggle.IsOn;
            toggle.Changed.Add(isOn => Button_BtnConfirm.IsInteractable = isOn);
        }
        // Registered on creation, so that the window is already listening when the controller
        // emits the event after pushing it.
        EventEmitter.Instance.AddEventListener(
            UIEventType.ORBEKSDK_LOAD_AGREEMENT_FINISH,
            this,
            nameof(AgreementLoadFinishAction)
        );
    }

    private T? Find<T>(string name)
        where T : class => parts.GetTargetUIComponent<T>(name);

    /// <summary>Lists up to three agreements in a sentence.</summary>
    private void InitAgreeMnetAction()
    {
        agreements.Clear();
        // The count is read before the entry is added, so the first agreement gets 0, the second 1
        // and the third 2.
        foreach (var agreement in AgreementController.Instance.GetShowedOrbekAgreement())
            agreements[agreements.Count] = agreement;
        LinkImageText!.Rect.Size = LinksSize;
        // With no agreement, or with four or more, the text stays as it was.
        if (agreements.Count is 0 or > 3)
            return;
        var and = $" {Localization.Instance.GetString(Language.AND)} ";
        // Key 0 gives a link that opens with a href=0 around the agreement's localized name. The
        // invariant culture keeps the number in a form that OnHrefClick can parse.
        var links = agreements.Select(pair =>
            string.Format(
                CultureInfo.InvariantCulture,
                Httpformat,
                pair.Key,
                pair.Value.localizedName()
            )
        );
        // The word for "and" goes between all links, so three read as A and B and C after the
        // opening phrase.
        LinkImageText.Text =
            $"{Localization.Instance.GetString(Language.ORBEKAGREE_DETAIL)} {string.Join(and, links)}";
    }

    /// <summary>
    /// Gets the href as text: "1" opens the second agreement. Text that is no number, or a number
    /// outside the table, is ignored.
    /// </summary>
    private void OnHrefClick(string name)
    {
        DebugHelp.LogApp("onHrefClick:EventName:{0}", name);
        if (
            !int.TryParse(name, CultureInfo.InvariantCulture, out var number)
            || !agreements.TryGetValue(number, out var agreement)
        )
            return;
        DebugHelp.LogApp("[InitAgreeMnetAction] EventName: {0}  url:{1}", name, agreement.url());
        App.Instance!.OpenBrowser(agreement.url(), false);
    }
}
