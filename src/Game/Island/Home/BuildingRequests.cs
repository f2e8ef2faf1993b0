using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Island;

/// <summary>Adds islands and changes their kind.</summary>
public sealed class BuildingIslandRequest : BaseRequest
{
    public void Build(int islandType, int position, int rotate) =>
        Request(
            ProtocolRoute.BUILDING_ISLAND_BUILD,
            new JsonData
            {
                ["island_type"] = islandType,
                ["position"] = position,
                ["rotation"] = rotate,
            }
        );

    /// <param name="buildList">Where the island's buildings stand then; see <see cref="BuildingBuildRequest.Moved"/>.</param>
    /// <param name="command_post_island">The type of the island that gets the command post; 0 when that stays.</param>
    public void ChangeIsland(
        int islandId,
        int islandType,
        int position,
        int rotate,
        JsonData buildList,
        int command_post_island
    )
    {
        var body = new JsonData
        {
            ["island_id"] = islandId,
            ["island_type"] = islandType,
            ["position"] = position,
            ["rotation"] = rotate,
            ["build_list"] = buildList,
        };
        if (command_post_island != 0)
            body["command_post_island"] = command_post_island;
        Request(ProtocolRoute.BUILDING_CHANGE_ISLAND_BUILD, body);
    }
}

/// <summary>Adds and moves buildings and ornaments, and collects what all of them have made.</summary>
public sealed class BuildingBuildRequest : BaseRequest
{
    /// <summary>An entry of a list of what has moved.</summary>
    /// <param name="idName">"build_id" or "island_id".</param>
    public static JsonData Moved(string idName, int id, int position, int rotation) =>
        new()
        {
            [idName] = id,
            ["position"] = position,
            ["rotation"] = rotation,
        };

    public void Build(int buildType, int position, int rotate) =>
        Request(
            ProtocolRoute.BUILDING_BUILD_BUILD,
            new JsonData
            {
                ["build_type"] = buildType,
                ["position"] = position,
                ["rotation"] = rotate,
            }
        );

    /// <param name="id">The type of the island that gets the command post; 0 when that stays.</param>
    public void Move(JsonData jsonArrayIsland, JsonData jsonArrayBuild, int id)
    {
        var body = new JsonData
        {
            ["island_list"] = jsonArrayIsland,
            ["build_list"] = jsonArrayBuild,
        };
        if (id != 0)
            body["enemy_island_type"] = id;
        Request(ProtocolRoute.BUILDING_MOVE, body);
    }

    public void OneKeyHarvest() => Claim(ProtocolRoute.BUILDING_ONE_KEY_HARVEST, empty_JO);

    public void BuffBuild(int build_type, int position) =>
        Request(
            ProtocolRoute.BUILDING_ORNAMENT_PLACE,
            new JsonData { ["build_type"] = build_type, ["position"] = position }
        );

    /// <summary>Puts an ornament back into the store.</summary>
    public void BuffBuildRecycling(int build_type) =>
        Request(
            ProtocolRoute.BUILDING_ORNAMENT_UNPLACE,
            new JsonData { ["build_type"] = build_type }
        );
}

/// <summary>Begins an upgrade, or ends one at once.</summary>
public sealed class BuildingUpgradeRequest : BaseRequest
{
    public void Upgrade(int buildId) =>
        Pay(ProtocolRoute.BUILDING_UPGRADE, new JsonData { ["build_id"] = buildId });

    public void DirectUpgrade(int buildId) =>
        Pay(ProtocolRoute.BUILDING_DIRECT_UPGRADE, new JsonData { ["build_id"] = buildId });
}

/// <summary>Asks the server to end a work whose time has come.</summary>
public sealed class BuildingRefreshUpBuildRequest : BaseRequest
{
    public void Refresh(int buildId) =>
        Request(ProtocolRoute.BUILDING_REFRESH, new JsonData { ["build_id"] = buildId });
}

/// <summary>Buys room for ships and arms.</summary>
public sealed class BuildingDockAddStorageRequest : BaseRequest
{
    private const int DockSpace = 1;
    private const int EquipSpace = 2;

    public void AddStorage(int buyId, int buyType) =>
        Request(
            ProtocolRoute.BUILDING_ADDSTORAGE,
            new JsonData { ["buy_id"] = buyId, ["buy_type"] = buyType }
        );

    public void AddDockSpace(int num) =>
        Request(
            ProtocolRoute.BUILDING_ADDSTORAGE,
            new JsonData { ["buy_type"] = DockSpace, ["buy_num"] = num }
        );

    public void AddEquipSpace() =>
        Request(ProtocolRoute.BUILDING_ADDSTORAGE, new JsonData { ["buy_type"] = EquipSpace });
}

/// <summary>Mounts guns on a platform and takes them off.</summary>
public sealed class BuildingSetGunRequest : BaseRequest
{
    public void SetGun(int buildId, int GunId) =>
        DoOnce(
            ProtocolRoute.BUILDING_SET_GUN,
            new JsonData { ["build_id"] = buildId, ["gun_id"] = GunId }
        );

    public void RemoveGun(int buildId, int gunId) =>
        DoOnce(
            ProtocolRoute.BUILDING_REMOVE_GUN,
            new JsonData { ["build_id"] = buildId, ["gun_id"] = gunId }
        );
}

/// <summary>Bases planes at an airport.</summary>
public sealed class BuildingSetPlaneRequest : BaseRequest
{
    public void SetPlane(int buildId, JsonData jsonArrayPlane) =>
        DoOnce(
            ProtocolRoute.BUILDING_SET_PLANE,
            new JsonData { ["build_id"] = buildId, ["plane_list"] = jsonArrayPlane }
        );

    public void PlaneLoad(int buildId, int plane_id, bool isUse) =>
        DoOnce(
            ProtocolRoute.BUILDING_SET_PLANE,
            new JsonData
            {
                ["build_id"] = buildId,
                ["plane_id"] = plane_id,
                ["is_Use"] = isUse,
            }
        );
}

/// <summary>Stations ships at a military port.</summary>
public sealed class BuildingSetShipRequest : BaseRequest
{
    public void SetShip(int isIndtall, int buildId, int shipId) =>
        DoOnce(
            ProtocolRoute.BUILDING_SET_SHIP,
            new JsonData
            {
                ["is_install"] = isIndtall,
                ["build_id"] = buildId,
                ["ship_id"] = shipId,
            }
        );
}
