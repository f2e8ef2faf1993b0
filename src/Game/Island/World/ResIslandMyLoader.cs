using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The player's own port on the world map; a tap leads home.</summary>
public sealed class ResIslandMyLoader : MapLoader
{
    public const string Slot = "1_playerisland";

    /// <summary>The port of one who has no command post yet.</summary>
    internal const string FirstPort = "Playerisland";

    public void AddMyIsland()
    {
        var island = ConfigIslandService.Instance.GetIslandInfo(
            DataPool.Instance.buildDataMgr.GetMainIslandType()
        );
        Object
            .Find(Slot)
            ?.Get<MapSlot>()
            ?.Show(
                Localization.Instance.GetString(Language.MAIN_ISLAND),
                island?.PvpIslandModel ?? FirstPort,
                DataPool.Instance.roleDataMgr.ProtectEndTime > TimeSync.Instance.GetServerTime()
            );
    }

    public override void Enter(SceneObject island)
    {
        if (island.Name != Slot)
            return;
        ResIslandScene.BtnBackMainWindow = null;
        WayBack.Go(AssetFamilyName.SCENE_MAIN, null);
    }

    protected override void OnCreated() => iResLoaderType = 13;

    protected override void OnStarted()
    {
        // The view opens on it.
        AddMyIsland();
        EnableFinger();
    }
}
