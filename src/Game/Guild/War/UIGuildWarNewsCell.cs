/*
 * Fills one line of the war news from a WarInfoItemData: what happens, who does it, where, and
 * until when. The caller decides whether the player can help and passes the action, and the cell
 * only shows or hides its button by that.
 */
using Saltmere.Core.Fights;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Something that goes on in the war, for how long, and a button for those who can take part.</summary>
public sealed class UIGuildWarNewsCell : Component
{
    private const string Danger = "F2917C";
    private const string Usual = "D5F3FB";

    public Label? Text;
    public Label? Time;
    public Button? BtnHelp;
    public Label? HelpText;

    /// <param name="help">Null when the player can't.</param>
    public void Show(WarInfoItemData info, Action? help)
    {
        var texts = Localization.Instance;
        var isCall = info is { NowDataStatus: UnitStatus.CALL };
        // The enemy case must come first: an entry for an enemy's corps has no CorpsInfo, which
        // both other cases read. An entry with neither an enemy nor an attack counts as a call and
        // names the stronghold where the corps lies.
        var (text, who, place) = info switch
        {
            { CorpsAtkInfo: { } enemy } => (
                Language.WAR_COMES,
                enemy.UserName,
                info.CorpsAtk?.EndPos
            ),
            { CorpsAtk: { } attack } => (
                Language.WAR_ATTACKS,
                info.CorpsInfo!.UserName,
                attack.EndPos
            ),
            _ => (Language.WAR_CALLS, info.CorpsInfo!.UserName, info.CorpsInfo.Stronghold),
        };
        Text!.Text = texts.GetStringFormat(text, who, GuildWarMap.NameOf(place ?? 1));
        Text.Color = GeneralUtils.HtmlStringToColor(info.CorpsAtkInfo != null ? Danger : Usual);
        var end = isCall ? info.CorpsCall!.CallEndTime : info.CorpsAtk?.EndTime ?? 0;
        UITimeCountDownCommon.Count(Time!, end);
        BtnHelp!.Object.SetActive(help != null);
        HelpText!.Text = texts.GetString(isCall ? Language.SHARE_BTN_JOIN : Language.WAR_HELP);
        // A cell can be filled again for another entry, so the earlier action has to go, or one
        // tap would run both.
        BtnHelp.Clicked.Clear();
        BtnHelp.onClickAddListener(help);
    }
}
