using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Which ships guard the guild's strongholds.</summary>
public sealed class UIUnionMilitaryWindown : UIWindow
{
    public UIUnionMilitaryTopCtrl? UIUnionTopControl;
    public UIUnionMilitaryBottomListCtrl? UIUnionMilitaryBottomListCtrl;

    public override bool IsHideMainCamera() => true;

    protected override void OnStarted()
    {
        base.OnStarted();
        UIUnionTopControl!.OnPopEvent = () => UIManager.Instance.PopWindow();
    }
}

/// <summary>Which planes do.</summary>
public sealed class UIUnionPlaneWindown : UIWindow
{
    public UIUnionMilitaryTopCtrl? UIUnionMilitaryTopCtrl;
    public UIUnionplanePlaneBottomListCtrl? UIUnionplanePlaneBottomListCtrl;

    public override bool IsHideMainCamera() => true;

    protected override void OnStarted()
    {
        base.OnStarted();
        UIUnionMilitaryTopCtrl!.OnPopEvent = () => UIManager.Instance.PopWindow();
    }
}

public sealed class UIUnionMilitaryTopCtrl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.GOLD, RES_TYPE.DIAMOND];
}

/// <summary>Base of the strips of teams, five to choose from at the level of their building.</summary>
public abstract class UnionTeamList : Component, IHorizontalTabelViewDataSource
{
    private const int Teams = 5;

    /// <summary>Between the ids of two teams, each of which has a row for every level.</summary>
    private const int Levels = 1000;

    private const float Width = 222;

    public HorizontalTabelView? tableview;

    /// <summary>The row of the chosen one; 0 for none.</summary>
    protected int Current { get; set; }

    /// <summary>The level of the guild's building, whose teams are shown.</summary>
    protected int Level { get; private set; } = 1;

    protected abstract int Building { get; }

    public int GetNumberOfRowsForTableView(HorizontalTabelView tableView) => Teams;

    public float GetWidthForRowInTableView(HorizontalTabelView tableView, int column) => Width;

    public HorizontalTabelViewCell? GetCellForColumnInTableView(
        HorizontalTabelView tableView,
        int column
    )
    {
        var team = (column + 1) * Levels + Level;
        DebugHelp.LogDebugHint("{0}", team);
        return Fill(tableView, team);
    }

    /// <summary>Marks a team, and has the guild take it.</summary>
    public void CurrentShipTeamConfigChange(int team)
    {
        var before = Current;
        Mark(team);
        // Not every member may choose.
        Choose(new GuildRequest { Owner = this, OnError = _ => Mark(before) }, team);
    }

    private void Mark(int team)
    {
        Current = team;
        tableview!.ReloadData();
    }

    protected override void OnStarted()
    {
        Level = Math.Max(1, DataPool.Instance.guildDataMgr.GetBuildItemById(Building)?.Lv ?? 1);
        if (Island.MapLoader.IsOnline)
            new GuildFleetRequest
            {
                Owner = this,
                OnSuccess = reply =>
                {
                    DebugHelp.LogDebug("获取公会军港数据成功");
                    Current = JsonUtil.GetInt32(reply.JsonObject, Chosen, 0);
                    tableview!.ReloadData();
                },
            }.GetMilitaryInfo();
        tableview!.DataSource = this;
    }

    /// <summary>The reply's member that names the chosen one.</summary>
    protected abstract string Chosen { get; }

    protected abstract void Choose(GuildRequest request, int team);

    protected abstract HorizontalTabelViewCell? Fill(HorizontalTabelView tableView, int team);
}

/// <summary>The ship teams.</summary>
public sealed class UIUnionMilitaryBottomListCtrl : UnionTeamList
{
    [Derived]
    public int currentShipTeamID
    {
        get => Current;
        set => Current = value;
    }

    [Derived]
    public int currentUnionMilitaryBuildLv => Level;

    protected override int Building => GuildBuildType.MILITARY_PORT;

    protected override string Chosen => "fleet_index";

    public static ConfigItemShip? GetShipDataByType(int shipType) =>
        ConfigShipService.Instance.GetShipInfo(shipType);

    protected override void Choose(GuildRequest request, int team) =>
        request.PortHandlerSetFleet(team);

    protected override HorizontalTabelViewCell? Fill(HorizontalTabelView tableView, int team)
    {
        if (ConfigManager.GetInstance().UnionShipTeam().GetItem(team) is not { } row)
            return null;
        var cell = tableView.CellLike(tableView.Object.Find("Cell")!.Get<UIUnionBottomListCell>()!);
        cell.changeConfigAction = CurrentShipTeamConfigChange;
        cell.SetCurrentConfigID(row.Id);
        cell.InitCell(row);
        foreach (
            var (slot, (type, count)) in new[]
            {
                (row.AircraftCarrier, row.AircraftCarrierNum),
                (row.BattleShip, row.BattleShipNum),
                (row.Cruiser, row.CruiserNum),
                (row.Destroyer, row.DestroyerNum),
            }.Index()
        )
            if (GetShipDataByType(type) is { } ship)
                cell.InitShipCellInfo(slot, ship.ShipName, ship.Level, count);
        cell.SetSelect(row.Id == Current);
        return cell;
    }
}

/// <summary>The plane teams.</summary>
public sealed class UIUnionplanePlaneBottomListCtrl : UnionTeamList
{
    [Derived]
    public int currentPlaneTeamID
    {
        get => Current;
        set => Current = value;
    }

    [Derived]
    public int currentUnionPlaneBuildLv => Level;

    protected override int Building => GuildBuildType.AIRPORT;

    protected override string Chosen => "formation_type";

    public static ConfigItemPlane? GetPlaneDataByType(int planeType) =>
        ConfigPlaneService.Instance.GetPlaneInfo(planeType);

    protected override void Choose(GuildRequest request, int team) =>
        request.AirportHandlerSetFormation(team);

    protected override HorizontalTabelViewCell? Fill(HorizontalTabelView tableView, int team)
    {
        if (ConfigManager.GetInstance().UnionPlaneTeam().GetItem(team) is not { } row)
            return null;
        var cell = tableView.CellLike(
            tableView.Object.Find("Cell")!.Get<UIUnionPlaneBottomListCell>()!
        );
        cell.changeConfigAction = CurrentShipTeamConfigChange;
        cell.SetCurrentConfigID(row.Id);
        foreach (
            var (slot, (type, count)) in new[]
            {
                (row.Fighter, row.FighterNum),
                (row.Torpedo, row.TorpedoNum),
                (row.Bomber, row.BomberNum),
            }.Index()
        )
            if (GetPlaneDataByType(type) is { } plane)
                cell.InitPlaneCellInfo(slot, plane.PlaneName, plane.PlaneType, count);
        cell.InitCell(row);
        cell.SetSelect(row.Id == Current);
        return cell;
    }
}
