using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Island;

/// <summary>
/// Ships at the islands' berths: those of the military ports, and at the berths that are left the player's fleet. They
/// belong to their island and go with it.
/// </summary>
public sealed partial class BuildLoader
{
    /// <summary>Of a ship at anchor; at sea she is bigger than the port's buildings.</summary>
    private const float ShipScale = 0.6f;

    /// <summary>From a ship's bow to the buoy that holds her.</summary>
    private const float ChainLength = 12;

    private readonly Dictionary<int, List<SceneObject>> listShip = [];
    private readonly List<SceneObject> fleet = [];

    /// <summary>The ships at a building.</summary>
    public List<SceneObject>? GetShipListByBuildId(int buildId) =>
        listShip.GetValueOrDefault(buildId);

    public void ClearListShipByBuildID(int buildId)
    {
        if (GetShipListByBuildId(buildId) is not { } ships)
            return;
        foreach (var ship in ships)
            ship.Destroy();
        ships.Clear();
    }

    /// <summary>Shows the ships that the player has stationed at a military port.</summary>
    public void LoadListShipForMilltaryAirPort(int buildId)
    {
        if (Records.GetBuildItemById(buildId) is { } record)
            Moor(record, id => Load(DataPool.Instance.shipDataMgr.GetShipItemData(id)));
    }

    /// <summary>The same in another player's port, whose list has types.</summary>
    public void LoadPrevireShip(BuildItemData record) =>
        Moor(
            record,
            type =>
                ConfigShipService.Instance.GetShipInfo(type) is { } row
                    ? AssetLoader.Instance.LoadSceneObject(AssetFamilyName.SHIPS, row.Model)
                    : null
        );

    /// <summary>One of the player's ships as she is, for whoever shows her.</summary>
    public static SceneObject? LoadShip(int shipId)
    {
        var model = Load(DataPool.Instance.shipDataMgr.GetShipItemData(shipId));
        model?.Get<Collider>()?.Enabled = false;
        model?.LocalEuler = new Vector3(0, 90, 0);
        return model;
    }

    private static SceneObject? Load(ShipItemData? ship) =>
        ship == null ? null : ShipModels.Load(ship);

    private void Moor(BuildItemData record, Func<int, SceneObject?> load)
    {
        ClearListShipByBuildID(record.BuildId);
        if (GetIslandByCell(record.Position) is not { } island)
            return;
        if (!listShip.TryGetValue(record.BuildId, out var ships))
            listShip.Add(record.BuildId, ships = []);
        foreach (var (id, berth) in record.ListShip.Zip(Berths(island)))
            if (load(id) is { } ship)
                ships.AddRange(Anchor(ship, island, berth));
    }

    /// <summary>Ships that are at home and that no port has lie at the berths that no port needs.</summary>
    private void ShowFleetAtAnchor()
    {
        foreach (var ship in fleet)
            ship.Destroy();
        fleet.Clear();
        var ports = Records.GetBuildItemLsit(BUILD_TYPE.MILITARY_AIRPORT);
        var stationed = ports.SelectMany(port => port.ListShip).ToHashSet();
        var free = listIsland.SelectMany(island =>
            Berths(island)
                .Where(berth => !IsCargoBerth(island, berth))
                .Skip(
                    ports
                        .Where(port => GetIslandByCell(port.Position) == island)
                        .Sum(port => port.ListShip.Count)
                )
                .Select(berth => (Island: island, Berth: berth))
        );
        var waiting = DataPool.Instance.shipDataMgr.ListShipItem.Where(ship =>
            ship.Expedition_BaseId == 0 && !stationed.Contains(ship.ShipId)
        );
        foreach (var (ship, place) in waiting.Zip(free))
            if (Load(ship) is { } model)
                fleet.AddRange(Anchor(model, place.Island, place.Berth));
    }

    private static IEnumerable<JsonData> Berths(IslandObject island) =>
        ConfigIslandService.Instance.GetIslandInfo(island.IslandType) is { } row
            ? new[] { row.ShipPos1, row.ShipPos2, row.ShipPos3, row.ShipPos4 }
                .OfType<JsonData>()
                .Where(berth => berth.Count >= 3)
            : [];

    /// <summary>A ship and her buoy. She lies along her berth's cells, at the third of them.</summary>
    private static IEnumerable<SceneObject> Anchor(
        SceneObject ship,
        IslandObject island,
        JsonData berth
    )
    {
        var cells = berth.Items.Select(cell => cell.ToInt32()).Order().ToList();
        var turn = new Vector3(0, cells[1] == cells[0] + 1 ? 90 : 0, 0);
        var cell = BuildPositionUtil.CellToLocalPos(cells[2], island.GetSize(), 0);
        var place = cell + new Vector3(0.5f, 0, 0.5f) * BuildPositionUtil.WidthOneCell;
        var bow = ship.GetInChildren<MeshRenderer>()?.Mesh?.Bounds.Max.Z ?? 0;
        Put(ship, place);
        ship.LocalScale = new Vector3(ShipScale);
        yield return ship;
        if (
            AssetLoader.Instance.LoadSceneObject(AssetFamilyName.BUILDING, "Mooring")
            is not { } buoy
        )
            yield break;
        Put(buoy, place);
        buoy.Translate(new Vector3(0, 0, bow * ShipScale + ChainLength));
        yield return buoy;

        void Put(SceneObject made, Vector3 at)
        {
            made.SetParent(island.IslandSceneObject, keepWorld: false);
            made.LocalPosition = at;
            made.LocalEuler = turn;
            made.Add<Afloat>();
        }
    }
}
