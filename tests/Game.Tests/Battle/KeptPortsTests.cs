using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.DevTools;
using Saltmere.Game.DevTools.Gallery;
using Saltmere.Game.Island;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Tests.Battle;

/// <summary>What ashore fights a ship that comes near, and how it falls.</summary>
public sealed class KeptPortsTests : KeptFights
{
    private const int Seconds = 15;
    private const int IslandType = 2001;
    private const int MapSize = 160;

    public override void Dispose()
    {
        FightSceneParams.Instance.defendBuild_list.Clear();
        BuildPositionUtil.ResetMapSize();
        base.Dispose();
    }

    [Fact]
    public void Guards_of_ports_do_what_they_did()
    {
        foreach (var row in Tables.Build().GetItems().DistinctBy(row => row.BuildName))
            if (
                Tables.BuildLevel().GetListItem(row.Id)?.Values.Last() is { } level
                && (row.GunNum > 0 || level.PlaneNum > 0 || level.ShipNum > 0 || level.Power > 0)
            )
                Show(row.BuildName, () => Defend(row, level));
        Compare("Ports");
    }

    /// <summary>All that it can hold meets a ship, who fires back.</summary>
    private IEnumerable<string> Defend(ConfigItemBuild row, ConfigItemBuildLevel level)
    {
        var json = new FightShips(Tables).Building(
            row.Id,
            level.Level,
            Cell(73, 83),
            0,
            Enumerable.Repeat(Armed.MainGuns[0], row.GunNum),
            Enumerable.Repeat(FightRange.Plane(PlaneType.Bombing), Math.Min(1, level.PlaneNum))
        )!;
        if (level.ShipNum > 0)
        {
            var guard = new FightShips(Tables).Make(FightRange.Type(ShipType.Chaser), new())!;
            guard["speed"] = 60;
            json["ship_list"] = JsonData.NewArray(guard);
        }
        // She brings it down at the end.
        json["hp"] = json["remain_hp"] = 3500;
        var building = Build(json);
        var isMine = building is NavalMineBuilding;
        var place = building.Position with { Y = 0 } - new Vector3(0, 0, isMine ? 100 : 900);
        Add("she", ShipType.Cruiser, place, Armed with { Planes = [] });
        Range.Play(Seconds);
        return [];
    }

    private BuildingBase Build(JsonData json)
    {
        var fight = (FleetFight)Range.Fight.Command;
        var sources = Range.Context.dataSources;
        BuildPositionUtil.SetMapSize(MapSize);
        var loader = new SceneObject("Islands").Add<BuildLoader>();
        sources.AddIsland(loader.AddIsland(0, IslandType, Cell(70, 80), 0, 0));
        sources.SetBuildLoader(loader);
        fight.CutSea(MapSize);
        FightSceneParams.Instance.defendBuild_list.Clear();
        FightSceneParams.Instance.defendBuild_list.Add(json);
        fight.EnemyBuildCommand.Init(sources, new(), true, fight.EnemyTeam, Range.Context, 2);
        var building = sources.GetBuildings(true).Concat(sources.GetNavalMines(true)).Single();
        Witness.Name(building, "building");
        foreach (var ship in sources.GetShips(true))
            Witness.Name(ship, "guard");
        return building;
    }

    private static int Cell(int x, int y) => x + y * MapSize + 1;
}
