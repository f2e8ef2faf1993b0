using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Island;

namespace Saltmere.Game.Battle.Flow;

/// <summary>
/// All that still fights, and what has left, by side: false is the attacker's, true the defender's. It only holds
/// references; a ship without hit points stays until her own next step lets her sink.
/// </summary>
public sealed partial class DataSources : IFightResult
{
    private readonly Side attacker = new();
    private readonly Side defender = new();
    private readonly List<IslandObject> islands = [];
    private BuildLoader? buildLoader;
    private Component? bloodControl;

    public int ShipCount => attacker.Ships.Count + defender.Ships.Count;

    public string MyName = "";
    public string EnemyName = "";
    public int MyLv;
    public int EnemyLv;

    /// <summary>Where the player chose to land in a raid.</summary>
    public int StartCell;

    public List<int> SinkShipIdList { get; } = [];

    IEnumerable<int> IFightResult.SinkShipIdList => SinkShipIdList;

    public IEnumerable<(int Id, int Hp)> OwnShips =>
        attacker.Ships.Select(ship => (ship.ShipData.ID, ship.ShipData.Hp));

    public void AddShip(ShipBase shipBase, bool isEnemy) => Of(isEnemy).Ships.Add(shipBase);

    public List<ShipBase> GetShips(bool isDefener) => Of(isDefener).Ships;

    /// <summary>She sank, or reached the place where she leaves the fight.</summary>
    public void RemoveShip(ShipBase shipBase, bool isEnemy)
    {
        Of(isEnemy).Ships.Remove(shipBase);
        Of(isEnemy).SunkShips.Add(shipBase.ShipData.ID);
    }

    /// <summary>In fights of guilds, what sank is kept by its owner.</summary>
    public void RemoveGuildShip(ShipBase shipBase, bool isEnemy)
    {
        Of(isEnemy).Ships.Remove(shipBase);
        var sunk = Of(isEnemy).GuildSunkShips;
        if (!sunk.TryGetValue(shipBase.Uid, out var ids))
            sunk[shipBase.Uid] = ids = [];
        ids.Add(shipBase.ShipData.ID);
    }

    public Dictionary<long, List<int>> GetGuildSinkShips(bool isEnemy) =>
        Of(isEnemy).GuildSunkShips;

    public List<int> GetSinkShips(bool isEnemy) => Of(isEnemy).SunkShips;

    public bool IsSinkShip(bool isEnemy, int id) => Of(isEnemy).SunkShips.Contains(id);

    /// <summary>A ship of the player's own, no ally, for the report to the server.</summary>
    public void AddSinkShip(int id) => SinkShipIdList.Add(id);

    public void AddSquadron(SquadronBase squadronBase, bool isEnemy) =>
        Of(isEnemy).Squadrons.Add(squadronBase);

    public void RemoveSquadron(SquadronBase squadronBase, bool isEnemy)
    {
        Of(isEnemy).Squadrons.Remove(squadronBase);
        Of(isEnemy).CrashedSquadrons.Add(squadronBase.PlaneData.ID);
    }

    public List<SquadronBase> GetSquadrons(bool isEnemy) => Of(isEnemy).Squadrons;

    public List<int> GetCrashSquadrons(bool isEnemy) => Of(isEnemy).CrashedSquadrons;

    public void AddBuilding(BuildingBase buildingBase, bool isEnemy)
    {
        ListOf(buildingBase, isEnemy).Add(buildingBase);
        if (isEnemy && buildingBase.BuildType != BuildingBase.NavalMine)
            NoteDefence(buildingBase.BuildingData.Hp);
    }

    public void RemoveBuilding(BuildingBase buildingBase, bool isEnemy) =>
        ListOf(buildingBase, isEnemy).Remove(buildingBase);

    public List<BuildingBase> GetBuildings(bool isEnemy) => Of(isEnemy).Buildings;

    public List<BuildingBase> GetNavalMines(bool isEnemy) => Of(isEnemy).NavalMines;

    public void SetBuildLoader(BuildLoader loader) => buildLoader = loader;

    public BuildLoader? GetBuildLoader() => buildLoader;

    /// <param name="control">The bars that compare the sides, where somebody watches.</param>
    public void SetBloodControl(Component? control) => bloodControl = control;

    public Component? GetBloodControl() => bloodControl;

    /// <summary>Whether a building stands on a cell.</summary>
    public bool IsIsland(int cell) => buildLoader?.IsIslandByCell(cell) ?? false;

    public void AddIsland(IslandObject island) => islands.Add(island);

    public List<IslandObject> GetIslands() => islands;

    public void SetName(string myName, string enemyName) =>
        (MyName, EnemyName) = (myName, enemyName);

    public void SetMyName(string name) => MyName = name;

    public void InitLv(int myLv, int enemyLv) => (MyLv, EnemyLv) = (myLv, enemyLv);

    private Side Of(bool isEnemy) => isEnemy ? defender : attacker;

    private List<BuildingBase> ListOf(BuildingBase building, bool isEnemy) =>
        building.BuildType == BuildingBase.NavalMine
            ? Of(isEnemy).NavalMines
            : Of(isEnemy).Buildings;

    private sealed class Side
    {
        public readonly List<ShipBase> Ships = [];
        public readonly List<int> SunkShips = [];
        public readonly Dictionary<long, List<int>> GuildSunkShips = [];
        public readonly List<SquadronBase> Squadrons = [];
        public readonly List<int> CrashedSquadrons = [];
        public readonly List<BuildingBase> Buildings = [];
        public readonly List<BuildingBase> NavalMines = [];
    }
}
