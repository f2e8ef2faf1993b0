/*
 * Turns a tap in the guild's port into what the player can do with the building under it.
 * OnStarted hooks up the tap gesture and the notice of guild works. From then on OnTap hides the
 * panel, offers the unlock window, or has Choose fill the one shared panel for that building. The
 * panel's buttons go through Leave to a window, and for entering, Enter picks it by building type.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Answers taps on the buildings of the guild's port.</summary>
public sealed class GuildPort : Component
{
    public GuildSelectBuildPanel? Panel;

    public void OnTap(TapGesture tap)
    {
        var building = tap.Selected?.Get<GuildBuilding>();
        // Switched before the cases below, so a tap beside the buildings, or on one not unlocked,
        // also hides a panel left from an earlier tap.
        Panel!.Object.SetActive(building?.Building != null);
        if (building == null)
            return;
        if (building.Building == null)
        {
            Open<UIGuildUnlockWindow>("UIGuildUnlock")?.SetUnlockInfo(building.BuildType);
            return;
        }
        Choose(building);
    }

    /// <summary>Others may begin or end a work while the player looks at its building.</summary>
    public void OnGuildBuild() => Panel!.ShowWork();

    protected override void OnStarted()
    {
        Object.GetOrAdd<TapGesture>().Recognised.Add(OnTap);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnGuildBuild, this);
    }

    private static TWindow? Open<TWindow>(string name)
        where TWindow : Component =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, name, false)?.Get<TWindow>();

    private void Choose(GuildBuilding building)
    {
        // The handlers capture this copy, and assigning them replaces those of the building chosen
        // before.
        var type = building.BuildType;
        Panel!.BuildId = Panel.BuildType = type;
        Panel.onBtnSelectBuildAccelerate = () =>
            Leave(() => UIGuildAccelerateWindow.OpenForBuilding(type));
        Panel.onBtnSelectBuildUpgrade = () =>
            Leave(() => Open<UIGuildUpgradeWindow>("UIGuildUpgrade")?.SetBuildID(type));
        Panel.onBtnSelectBuildEnter = () => Leave(() => Enter(type));
        Panel.SetTarget(building.Object);
        // A RESEARCH_CENTER can be entered at level 1 but not at level 0. The two types ruled out
        // here have no case in Enter and would land in its default, the artillery window.
        Panel.btnBuildEnter!.Object.SetActive(
            building.Building!.Lv > 0
                && type is not (GuildBuildType.MAIN_FORT or GuildBuildType.SUPER_WEAPON)
        );
    }

    private static void Enter(int type)
    {
        switch (type)
        {
            case GuildBuildType.RESEARCH_CENTER:
                UIUnionTechCenterWindow.Open();
                break;
            case GuildBuildType.MILITARY_PORT:
                Open<UIUnionMilitaryWindown>("UnionMilitaryWindown");
                break;
            case GuildBuildType.AIRPORT:
                Open<UIUnionPlaneWindown>("UnionPlaneWindown");
                break;
            default:
                Open<ShoreArtilleryWindown>("UnionShoreArtilleryWindownWindown")
                    ?.ChangeTypeSelect(type);
                break;
        }
    }

    private void Leave(Action open)
    {
        Panel!.Object.SetActive(false);
        open();
    }
}
