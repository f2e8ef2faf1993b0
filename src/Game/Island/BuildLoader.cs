using System.Collections;
using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Island;

/// <summary>Puts the player's islands and buildings into the home port, a few a frame.</summary>
public sealed class BuildLoader : Component
{
    private const int QuarterTurn = 90;

    /// <summary>Of a ship at anchor; at sea she is bigger than the port's buildings.</summary>
    private const float ShipScale = 0.6f;

    /// <summary>From a ship's bow to the buoy that holds her.</summary>
    private const float ChainLength = 12;

    /// <summary>Where ships can lie, as places seen from an island's middle.</summary>
    private readonly Queue<(SceneObject Island, Vector3 Place)> berths = [];

    public IEnumerator InitMain(JsonData? building)
    {
        foreach (var island in JsonUtil.GetJsonList(building, "island_list") ?? [])
        {
            yield return null;
            AddIsland(island);
        }
        foreach (var build in JsonUtil.GetJsonList(building, "build_list") ?? [])
        {
            yield return null;
            AddBuild(build);
        }
        foreach (var ship in DataPool.Instance.shipDataMgr.ListShipItem.Take(berths.Count))
        {
            yield return null;
            AddShip(ship, berths.Dequeue());
        }
    }

    private void AddIsland(JsonData json)
    {
        if (ConfigIslandService.Instance.GetIslandInfo(Int(json, "type")) is not { } row)
            return;
        var island = Place(json, AssetFamilyName.ISLAND, row.IslandBlueprint, row.Size, row.Size);
        if (island == null)
            return;
        island.Add<Coast>();
        foreach (var cells in new[] { row.ShipPos1, row.ShipPos2, row.ShipPos3, row.ShipPos4 })
            if (cells?.Count > 0)
                berths.Enqueue((island, Middle(cells, row.Size)));
    }

    private void AddBuild(JsonData json)
    {
        var type = Int(json, "type");
        if (
            ConfigBuildService.Instance.GetBuildInfo(type) is not { } row
            || ConfigBuildService.Instance.GetBuildLevel(type, Int(json, "lv")) is not { } level
        )
            return;
        Place(json, AssetFamilyName.BUILDING, level.Blueprint, row.CellX, row.CellY);
    }

    private static void AddShip(ShipItemData ship, (SceneObject Island, Vector3 Place) berth)
    {
        if (
            ship.ShipConfig is not { } row
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.SHIPS, row.Model)
                is not { } made
        )
            return;
        made.SetParent(berth.Island, keepWorld: false);
        made.LocalPosition = berth.Place;
        made.LocalScale = new Vector3(ShipScale);
        var bow = made.GetInChildren<MeshRenderer>()?.Mesh?.Bounds.Max.Z ?? 0;
        made.Add<Afloat>();
        var mooring = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.BUILDING, "Mooring");
        mooring?.SetParent(berth.Island, keepWorld: false);
        mooring?.LocalPosition = berth.Place + new Vector3(0, 0, bow * ShipScale + ChainLength);
        mooring?.Add<Afloat>();
    }

    /// <summary>The middle of some cells of an island's own square, which goes on below it into the sea.</summary>
    private static Vector3 Middle(JsonData cells, int size)
    {
        var sum = Vector2.Zero;
        foreach (var cell in cells.Items)
            sum += BuildPositionUtil.CellToCoordinate(cell.ToInt32(), size);
        var place = sum / cells.Count + new Vector2(0.5f - size / 2f);
        return new Vector3(place.X, 0, place.Y) * BuildPositionUtil.WidthOneCell;
    }

    private SceneObject? Place(JsonData json, string family, string model, int wide, int high)
    {
        var turns = Int(json, "rotation");
        var place = BuildPositionUtil.CellToPosition(Int(json, "position"), wide, high, turns);
        var made = AssetLoader.Instance.LoadSceneObject(family, model);
        made?.SetParent(Object, keepWorld: false);
        made?.Position = BuildPositionUtil.OnGround(place);
        made?.Euler = new Vector3(0, turns * QuarterTurn, 0);
        return made;
    }

    private static int Int(JsonData json, string key) => JsonUtil.GetInt32(json, key, 0);
}
