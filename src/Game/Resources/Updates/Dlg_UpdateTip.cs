/*
 * Shows the start of the localized loading tip and types six dots in a second label, over and
 * over. OnStarted fills both labels, which must be set by then, and Replayer names itself as the
 * finish action, so each run starts the next.
 */
using Saltmere.Core.App;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Resources;

/// <summary>A tip on a loading panel, with dots behind it that are typed out again and again.</summary>
public sealed class Dlg_UpdateTip : Component
{
    private const string loadingStr = "......";

    public Label? tipText;
    public Label? tip_text;

    private TypeWriterText typeWriterText = null!;

    public void Replayer()
    {
        typeWriterText.SetData(loadingStr);
        typeWriterText.SetFinishAction(Replayer);
        typeWriterText.Play();
    }

    protected override void OnStarted()
    {
        var tip = OrbekCore.Instance.GetLocalization()?.GetString(Language.LOADING_TIP) ?? "";
        // Keeps what stands before the first full stop: "Please wait. Loading" gives "Please
        // wait".
        tip = tip.Split('.')[0];
        DebugHelp.LogApp("loadtip_array:{0}", tip);
        tipText!.Text = tip;
        tip_text!.Text = loadingStr;
        typeWriterText =
            tip_text.Object.Get<TypeWriterText>() ?? tip_text.Object.Add<TypeWriterText>();
        Replayer();
    }
}
