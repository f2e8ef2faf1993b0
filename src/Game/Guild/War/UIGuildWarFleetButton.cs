/*
 * Fills one fleet button of the war window. The window calls Show on each refresh with the fleet's
 * number from 1 up and its data, which is null for a fleet that isn't there. Describe supplies the
 * state text, and a sailing fleet also gets a countdown.
 */
using Saltmere.Core.Fights;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>One of the player's five fleets: where she is and what she does.</summary>
public sealed class UIGuildWarFleetButton : Component
{
    public Button? Button;
    public Label? Number;
    public Label? State;
    public Label? Time;
    public SceneObject? Mark;

    /// <summary>Where a fleet is, in a few words.</summary>
    public static string Describe(GuildFleetItemData? fleet)
    {
        var texts = Localization.Instance;
        // The first case that fits wins, so a fleet under way shows its target even while it
        // belongs to a corps. A StrongholdNow of 0 is raised to 1 and so named as stronghold 1.
        return fleet == null || fleet.ListFleetShip.Count == 0
                ? texts.GetString(Language.WAR_FLEET_NONE)
            : fleet.MoveEndTime != 0
                ? texts.GetStringFormat(
                    Language.WAR_FLEET_SAILS,
                    GuildWarMap.NameOf(fleet.MoveTargetPosition)
                )
            : fleet.FleetStatus == UnitStatus.IN_CORPS
                ? texts.GetString(Language.WAR_FLEET_IN_CORPS)
            : GuildWarMap.NameOf(Math.Max(fleet.StrongholdNow, 1));
    }

    public void Show(int number, GuildFleetItemData? fleet, bool isChosen)
    {
        Number!.SetValue(number);
        State!.Text = Describe(fleet);
        Mark!.SetActive(isChosen);
        var end = fleet?.MoveEndTime ?? 0;
        Time!.Object.SetActive(end != 0);
        // When the time is up, the server is asked to refresh this fleet's move, without a tip.
        if (end != 0)
            UITimeCountDownCommon.Count(
                Time,
                end,
                () => new GuildFleetRequest { IsShowTip = false }.RefreshMove(number)
            );
    }
}
