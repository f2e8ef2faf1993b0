using Saltmere.Core.Data;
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
        Saltmere.Core.Logging.DebugHelp.LogError(
            "TAPPED {0} {1}",
            $"{tap.HasHit} {tap.Selected}",
            tap.Position
        );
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

    protected override void OnStarted() => Object.GetOrAdd<TapGesture>().Recognised.Add(OnTap);

    private static TWindow? Open<TWindow>(string name)
        where TWindow : Component =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, name, false)?.Get<TWindow>();

    private void Choose(GuildBuilding building)
    {
        var type = building.BuildType;
        Panel!.BuildId = Panel.BuildType = type;
        Panel.onBtnSelectBuildAccelerate = () =>
            Leave(() => UIGuildAccelerateWindow.OpenForBuilding(type));
        Panel.onBtnSelectBuildUpgrade = () =>
            Leave(() => Open<UIGuildUpgradeWindow>("UIGuildUpgrade")?.SetBuildID(type));
        Panel.onBtnSelectBuildEnter = () => Leave(UIUnionTechCenterWindow.Open);
        Panel.SetTarget(building.Object);
        Panel.btnBuildEnter!.Object.SetActive(
            type == GuildBuildType.RESEARCH_CENTER && building.Building!.Lv > 0
        );
    }

    private void Leave(Action open)
    {
        Panel!.Object.SetActive(false);
        open();
    }
}
