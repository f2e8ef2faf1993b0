using System.Collections;
using System.Diagnostics;
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Items;
using Saltmere.Game.Lua;

namespace Saltmere.Game.Ships;

/// <summary>The player's ships, those under construction, and the one ship of another player that is looked at.</summary>
public sealed partial class ShipDataManager
{
    private readonly List<JsonData> ship_list_arr = [];
    private readonly List<BagUnfinishProductItemData> UnfinishProduct = [];
    private int isInit;
    private bool isReadingParts;

    /// <summary>The list itself, in the order in which the ships came.</summary>
    public List<ShipItemData> ListShipItem { get; } = [];

    public List<ShipProductItemData> ListShipProductItem { get; } = [];

    public IReadOnlyList<BagUnfinishProductItemData> ListUnfinishShipProduct => UnfinishProduct;

    /// <summary>The ship of another player, at most one.</summary>
    public List<ShipItemData> ListEnemyShipIten { get; } = [];

    /// <summary>The ship of a chosen player.</summary>
    public ShipItemData? AppointUserShipItemData { get; private set; }

    /// <summary>The unfinished production that was added last; the factory shows it and sets 0.</summary>
    public int NewShipId { get; set; }

    /// <summary>Productions were waiting for a decision already when the player logged in.</summary>
    public bool ishaveUnfinisShiphEvent { get; set; }

    /// <summary>The tab that the ships' window had open last; 0 for none.</summary>
    public int CurrentIndex { get; set; }

    public void SetCurrentIndex(int index) => CurrentIndex = index;

    /// <summary>Takes the server's data over, a few frames long.</summary>
    public void Init(JsonData? jsonShip) =>
        DataPool.Instance.ReadLater("ShipDataManager", Co_Init(jsonShip));

    /// <summary>Keeps a part of a long list for the next <see cref="Init"/>, in which the parts take the list's place.</summary>
    public void AddShipListToArr(JsonData jo) => ship_list_arr.Add(jo);

    public void Logout()
    {
        ishaveUnfinisShiphEvent = false;
        isInit = 0;
    }

    public void CallCB_ShipDataAnalysis()
    {
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnShip);
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnFleet);
        HotLua_FunctionList.Instance.CB_OnShipChange.Tell();
    }

    /// <summary>The ship leaves the player, and gives back what was fitted to it.</summary>
    public void RemoveShipData(int shipId)
    {
        if (GetShipItemData(shipId) is not { } ship)
            return;
        ship.ShipDelEquipClear();
        ListShipItem.Remove(ship);
        DataPool.Instance.bagDataMgr.RemoveAll(shipId, BagType.Type.Ship);
    }

    public void RemoveShipProductData(int shipId) =>
        ListShipProductItem.RemoveAll(product => product.ShipId == shipId);

    public void RefreshShipScheduleData(ShipProductItemData itemData, JsonData jsonData)
    {
        RemoveShipProductData(itemData.ShipId);
        AddProduct(jsonData);
    }

    public void RemoveUnfinishShipProduct(int schedule_id) =>
        UnfinishProduct.RemoveAll(product => product.ProductId == schedule_id);

    private IEnumerator Co_Init(JsonData? jsonShip)
    {
        // What has changed since must not get lost among the parts, nor be overwritten by them.
        while (isReadingParts)
            yield return null;
        isInit++;
        var begin = Stopwatch.GetTimestamp();
        if (ship_list_arr.Count == 0)
            yield return InitShipList(jsonShip, true);
        else
        {
            isReadingParts = true;
            // More parts may come in while the first ones are read.
            for (var i = 0; i < ship_list_arr.Count; i++)
                yield return InitShipList(ship_list_arr[i], i == ship_list_arr.Count - 1);
            ship_list_arr.Clear();
            isReadingParts = false;
        }
        InitShipScheduleList(jsonShip);
        InitUnfinishScheduleList(jsonShip);
        DebugHelp.LogSlowRead(begin, "ShipDataManager");
        CallCB_ShipDataAnalysis();
    }

    private IEnumerator? InitShipList(JsonData? json, bool bWantRefreshCountDown)
    {
        if (json?["ship_list"] is null or { IsNull: true })
            yield break;
        var repairs = BattleshipRepairCounDownCenter.Instance;
        var paints = BattleshipSkinCounDownCenter.Instance;
        foreach (var sent in JsonUtil.GetValues(json, "ship_list"))
        {
            var ship = GetShipItemData(JsonUtil.GetInt32(sent, "ship_id", 0));
            if (JsonUtil.GetBool(sent, "del", false))
            {
                if (ship == null)
                    continue;
                RemoveShipData(ship.ShipId);
            }
            else
            {
                if (ship == null)
                    ListShipItem.Add(ship = new ShipItemData { IsOwn = true });
                ship.Init(sent);
            }
            repairs.Registration(ship.ShipId, ship.RepairEndTime);
            // She may wear another paint than before.
            paints.Registration(ship.ShipId, 0);
            paints.Registration(ship.ShipId, ship.GetSkinData().EndTime);
        }
        if (bWantRefreshCountDown)
        {
            repairs.RefreshCountDown();
            paints.RefreshCountDown();
        }
        yield return null;
    }

    private void InitShipScheduleList(JsonData? json)
    {
        foreach (var sent in JsonUtil.GetValues(json, "ship_schedule_list"))
        {
            RemoveShipProductData(JsonUtil.GetInt32(sent, "ship_id", 0));
            if (!JsonUtil.GetBool(sent, "del", false))
                AddProduct(sent);
        }
    }

    private void AddProduct(JsonData json)
    {
        var product = new ShipProductItemData();
        product.Init(json);
        ListShipProductItem.Add(product);
    }

    private void InitUnfinishScheduleList(JsonData? json)
    {
        foreach (var sent in JsonUtil.GetValues(json, "prepare_to_create_ship_shedule"))
        {
            var known = GetUnfinishShipProductItemData(JsonUtil.GetInt32(sent, "product_index", 0));
            if (JsonUtil.GetBool(sent, "del", false))
            {
                RemoveUnfinishShipProduct(JsonUtil.GetInt32(sent, "schedule_id", 0));
                ishaveUnfinisShiphEvent = false;
            }
            else if (known != null)
                known.Init(sent);
            else
            {
                var added = new BagUnfinishProductItemData();
                added.Init(sent);
                UnfinishProduct.Add(added);
                NewShipId = added.ProductIndex;
                ishaveUnfinisShiphEvent |= isInit == 1;
            }
        }
    }
}
