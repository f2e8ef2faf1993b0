using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>
/// Cargo ships off the dock bring what the player's resource islands yield: one for each kind, always at the same berth.
/// </summary>
public sealed partial class BuildLoader
{
    private const string EmptyShip = "vosk_huochuan_empty";
    private const string FullShip = "vosk_huochuan_full";

    private int cargoDock;
    private List<int> cargo = [];

    /// <summary>Who holds the islands has changed. A ship that stays keeps her look until the port is shown anew.</summary>
    public void OnResIsland()
    {
        if (
            cargoDock == 0
            || cargo.SequenceEqual(DataPool.Instance.resIslandDataMgr.GetOwnerResislandListType())
        )
            return;
        LoadResislandShip(cargoDock);
        ShowFleetAtAnchor();
    }

    /// <summary>Shows the cargo ships at a dock.</summary>
    public void LoadResislandShip(int buildId)
    {
        ClearListShipByBuildID(buildId);
        (cargoDock, cargo) = (
            buildId,
            DataPool.Instance.resIslandDataMgr.GetOwnerResislandListType()
        );
        if (
            Records.GetBuildItemById(buildId) is not { } dock
            || GetIslandByCell(dock.Position) is not { } island
        )
            return;
        if (!listShip.TryGetValue(buildId, out var ships))
            listShip.Add(buildId, ships = []);
        foreach (var resource in cargo)
        {
            if (CargoBerth(island, resource) is not { } berth)
                continue;
            var emptied = DataPool
                .Instance.resIslandDataMgr.ListResIslandItem.First(each =>
                    each.IsMine && each.Row?.ResType == resource
                )
                .ResRefreshTime;
            var isFull = TimeSync.Instance.GetServerTime() - emptied >= Const.RES_OUTPUT_GET_TIME;
            var model = isFull ? FullShip : EmptyShip;
            if (AssetLoader.Instance.LoadSceneObject(AssetFamilyName.SHIPS, model) is not { } ship)
                continue;
            ships.AddRange(Anchor(ship, island, berth));
            var gain = ship.Add<ResIslandGain>();
            (gain.iRES_TYPE, gain.Emptied) = (resource, emptied);
        }
    }

    private bool IsCargoBerth(IslandObject island, JsonData berth) =>
        Records.GetBuildItemById(cargoDock) is { } dock
        && GetIslandByCell(dock.Position) == island
        && cargo.Exists(resource => CargoBerth(island, resource) == berth);

    private static JsonData? CargoBerth(IslandObject island, int resource) =>
        Berths(island).ElementAtOrDefault(resource - 1);
}
