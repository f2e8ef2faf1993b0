using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Fleet;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Guide;

/// <summary>Finds what the rows of the table Guide name.</summary>
internal static class GuideTargets
{
    private static World World => World.Current;

    /// <summary>The button of a list's entry: by kind of entry, and a number that says which one.</summary>
    public static SceneObject? GetParentBtnWithCellName(string cell, int value) =>
        cell switch
        {
            "UIBuildCell" => World
                .FindAll<UIBuildCell>()
                .Find(each => each.BuildTypeId == value)
                ?.BuyBtn?.Object,
            "BuildGain" => Building(value),
            "carbon" => World
                .FindFirst<UICarbonItem>()
                ?.Object.Parent?.Children.ElementAtOrDefault(value - 1),
            "IslandInfoCell" => World
                .FindFirst<IslandInfoCell>()
                ?.Object.Parent?.Children.ElementAtOrDefault(value - 1)
                ?.GetInChildren<Button>()
                ?.Object,
            "UINewDockListCell" => World
                .FindAll<UINewDockListCell>()
                .Find(each => each.cellData?.Type == value)
                ?.cellBtn?.Object,
            "UIShipFleetListCell" => FleetCell(value)?.btnShipInfo?.Object,
            "UITechnologyCenterCell" => World
                .FindAll<UITechnologyCenterCell>()
                .Find(each => each.tech_type == value)
                ?.CellBtn?.Object,
            "UIAchievementCell" => Entry(cell, value + 1)?.Find("Layout/HLayout/RightLayout/BtnGo"),
            "UIFactoryArmsCell" => Entry(cell, value - 1)?.Find("Show/IdleBuilding/BtnBuilding"),
            "ShowShip" => World.FindAll<ShowShip>().ElementAtOrDefault(value)?.Object,
            _ => null,
        };

    /// <summary>
    /// The components of a class, for windows that are not in every build; their classes needn't be known here.
    /// </summary>
    public static List<Component> Named(string type) =>
        World.FindAll<Component>().FindAll(each => each.GetType().Name == type);

    /// <summary>What stands at a path whose first name is the canvas.</summary>
    public static SceneObject? InCanvas(string path)
    {
        var firstCanvasIndex = path.IndexOf('/', StringComparison.Ordinal);
        return firstCanvasIndex < 0
            ? null
            : World.Find("Canvas")?.Find(path[(firstCanvasIndex + 1)..]);
    }

    public static SceneObject? Building(int type) =>
        World.FindAll<BuildGain>().Find(each => each.BuildType == type)?.Object;

    public static SceneObject? Island(string name) =>
        World.FindAll<MyIslandName>().Find(each => each.Object.Name == name)?.Object;

    public static UIShipFleetListCell? FleetCell(int shipType) =>
        World.FindAll<UIShipFleetListCell>().Find(each => each.ShipTypeId == shipType);

    /// <summary>The player's first ship in a fight.</summary>
    public static SceneObject? OwnShip() =>
        Fight
            .Current?.DataSources.GetShips(false)
            .FirstOrDefault(ship => !ship.IsFriend && !ship.IsSink)
            ?.SceneObject;

    /// <summary>What stands in the list of such cells, counted from 0.</summary>
    private static SceneObject? Entry(string cell, int place) =>
        Named(cell).FirstOrDefault()?.Object.Parent?.Children.ElementAtOrDefault(place);
}
