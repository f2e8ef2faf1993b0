/*
 * Holds a fight's data between the server's messages and the scene. AtkShipsAdd and DefShipsAdd
 * pile up ships by group, then InitAtkData and InitDefData keep a side's data and write the
 * waiting groups into its fleets. InitAddBattleData does the same for late arrivals, but leaves
 * the stored sides as they are. Messages about a single ship find it through
 * All_ShipTransform_List and go on to it for display.
 */
using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Battle;

/// <summary>A ship in the running fight, as the server's messages address it.</summary>
public interface IFightShip
{
    int Hp { get; }

    /// <summary>Shows how hit points come back, up to a sum.</summary>
    void ShowRepair(int added, int upTo);

    void ShowCaptainBuff(CAPTAIN_BUFF buff);
}

/// <summary>
/// What the server sent for a fight. Ships come first, in groups; the n-th fleet of the data that follow takes
/// group n.
/// </summary>
public sealed partial class FightSceneParams : Singleton<FightSceneParams>
{
    private readonly Dictionary<int, JsonData> atk_ships = [];
    private readonly Dictionary<int, JsonData> def_ships = [];

    private FightSceneParams() { }

    public JsonData? JsonAttacker { get; private set; }

    public JsonData? JsonDefener { get; private set; }

    public JsonData? JsonIsland { get; private set; }

    public List<JsonData> attackBuild_list { get; } = [];

    public List<JsonData> defendBuild_list { get; } = [];

    /// <summary>The fight's ships by their number.</summary>
    public Dictionary<int, IFightShip> All_ShipTransform_List { get; } = [];

    public void AtkShipsAdd(JsonData jo)
    {
        DebugHelp.LogApp("[FIGHT] InitAtkShipListData");
        Add(atk_ships, jo);
    }

    public void DefShipsAdd(JsonData jo) => Add(def_ships, jo);

    public void InitAtkData(JsonData? data)
    {
        JsonAttacker = data;
        attackBuild_list.Clear();
        GiveShips(data, atk_ships, "InitAtkData 3}");
        // Drops only the table; the arrays live on in the fleets. Left in place, the groups would
        // be handed out again to fleets that join later, whose count starts at 1 too.
        atk_ships.Clear();
    }

    public void InitDefData(JsonData? data)
    {
        JsonDefener = data;
        defendBuild_list.Clear();
        // Data without a ship list leave the waiting groups untouched.
        if (JsonUtil.GetJsonArray(data, "ship_list") == null)
            return;
        // With no ships waiting, the fleets stay as they came and nothing is logged, unlike on the
        // attacker's side.
        if (def_ships.Count > 0)
            GiveShips(data, def_ships, "InitDefData ship index is Error");
        def_ships.Clear();
    }

    public void InitIslandData(JsonData? data) => JsonIsland = data;

    /// <summary>Ships that join a running fight.</summary>
    public JsonData InitAddBattleData(JsonData data)
    {
        GiveShips(JsonUtil.GetJsonObject(data, "def"), def_ships, "InitAtkData ");
        GiveShips(JsonUtil.GetJsonObject(data, "atk"), atk_ships, "InitAtkData Error ");
        def_ships.Clear();
        atk_ships.Clear();
        return data;
    }

    public void ShowRepair(RECOVER_HP recover_hp)
    {
        // A ship that isn't in the fight is passed over. With 300 hit points and 50 added, the
        // ship is told to show 50 up to 350; its Hp isn't set here.
        if (All_ShipTransform_List.TryGetValue(recover_hp.ship_uid, out var ship))
            ship.ShowRepair(recover_hp.add_hp, ship.Hp + recover_hp.add_hp);
    }

    public void AddCaptainBuffDialog(CAPTAIN_BUFF captain_buff)
    {
        if (All_ShipTransform_List.TryGetValue(captain_buff.ship_uid, out var ship))
            ship.ShowCaptainBuff(captain_buff);
    }

    /// <summary>
    /// Several messages may fill one group, as later ships are added to the array that is already
    /// waiting. A message without a group number lands in group 0, which no fleet takes.
    /// </summary>
    private static void Add(Dictionary<int, JsonData> groups, JsonData jo)
    {
        var group = JsonUtil.GetInt32(jo, "group_id", 0);
        if (!groups.TryGetValue(group, out var waiting))
            groups[group] = waiting = JsonData.NewArray();
        for (var ships = JsonUtil.GetObjAsHash(jo, "ships"); ships?.MoveNext() == true; )
            waiting.Add(ships.Current);
    }

    private static void GiveShips(
        JsonData? side,
        Dictionary<int, JsonData> groups,
        string complaint
    )
    {
        // Raised before each lookup, so the first fleet takes group 1. With groups 1 and 3 waiting
        // for two fleets, the first gets its ships, the second logs the complaint, and group 3
        // goes to nobody.
        var group = 0;
        foreach (var fleet in JsonUtil.GetJsonList(side, "ship_list") ?? [])
            if (groups.TryGetValue(++group, out var ships))
                fleet["ships"] = ships;
            else
                DebugHelp.LogError(complaint);
    }
}
