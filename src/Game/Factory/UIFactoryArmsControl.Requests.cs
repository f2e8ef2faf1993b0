/*
 * Sends the requests of the arms factory, from ordering a draw to taking or selling the product.
 * Methods that get a kind pass the call on to the one for equipment, guns or planes, and the
 * request they use carries the callbacks for its purpose. An order shuts the buttons; having the
 * draw made or giving it up opens them again through Answer. Decide meanwhile notes the schedule
 * in UIFactoryManager's Decided, which is shared beyond this class.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.HomePort;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <content>What it asks the server for. Each kind has requests of its own.</content>
public sealed partial class UIFactoryArmsControl
{
    /// <summary>The buttons stay shut until the player has decided about what is drawn, or the server refuses.</summary>
    private BagRequest Order =>
        new()
        {
            Owner = this,
            OnError = _ => SetBtnsEable(true),
            OnFail = () => SetBtnsEable(true),
        };

    /// <summary>
    /// Each read builds a new request, so callbacks aren't shared between two calls; the same holds
    /// for Order and Take.
    /// </summary>
    private static BagRequest Hurry =>
        new() { OnSuccess = reply => BusyBuilder.TellUsedTime(reply, Language.USE_MILITARY_TIME) };

    private static BagRequest Take =>
        new() { OnSuccess = _ => UITipUtil.ShowEx(Language.FACTORY_ARMS_TAKEN) };

    /// <summary>
    /// Kinds other than equipment and gun are handled as planes, here and in the other methods that
    /// choose by kind, so a new kind needs a branch in each of them.
    /// </summary>
    public void OnArmsProduceClick(int kind, int slot, JsonData body)
    {
        // Writes into the caller's own body, which comes from the idle panel without a slot
        // number.
        body["product_index"] = slot;
        // Shut before the request goes out, so that the buttons can't start a second order while
        // this one is pending.
        SetBtnsEable(false);
        CurrentType = kind;
        if (kind == BagType.Type.Equip)
            OnEquipProduceClick(slot, body);
        else if (kind == BagType.Type.Gun)
            OnGunProduceClick(slot, body);
        else
            OnPlaneProduceClick(slot, body);
    }

    public void OnFastArmsProduceClick(int kind, int id)
    {
        if (kind == BagType.Type.Equip)
            OnEquipFastProduceClick(id);
        else if (kind == BagType.Type.Gun)
            OnGunFastProduceClick(id);
        else
            OnPlaenFastProduceClick(id);
    }

    public void OnEquipProduceClick(int slot, JsonData body) => Order.EquipProduct(slot, body);

    public void OnGunProduceClick(int slot, JsonData body) => Order.GunProduct(slot, body);

    public void OnPlaneProduceClick(int slot, JsonData body) => Order.PlaneProduct(slot, body);

    /// <summary>
    /// Decide runs before Answer, as C# evaluates the receiver before the arguments. The schedule
    /// is thus noted first, then the buttons open, and only then is the request sent. The five
    /// methods below work in the same order.
    /// </summary>
    public void OnBeginEquipProductClick(int slot, int schedule, int type) =>
        Decide(schedule).BeginEquipProduct(slot, Answer("equip", slot, schedule, type));

    public void OnBeginProductClick(int slot, int schedule, int type) =>
        Decide(schedule).GunBeginProduct(slot, Answer("gun", slot, schedule, type));

    public void OnPlaneBeginProductClick(int slot, int schedule, int type) =>
        Decide(schedule).PlaneBeginProduct(slot, Answer("plane", slot, schedule, type));

    public void OnRemoveEquipProductClick(int slot, int schedule, int type) =>
        Decide(schedule).RemoveEquipProduct(slot, Answer("equip", slot, schedule, type));

    public void OnRemoveGunProductClick(int slot, int schedule, int type) =>
        Decide(schedule).GunRemoveProduct(slot, Answer("gun", slot, schedule, type));

    public void OnRemovePlaneProductClick(int slot, int schedule, int type) =>
        Decide(schedule).PlaneRemoveProduct(slot, Answer("plane", slot, schedule, type));

    public void OnEquipFastProduceClick(int id) => Hurry.EquipDirectProduct(id);

    public void OnGunFastProduceClick(int id) => Hurry.GunDirectReceive(id);

    public void OnPlaenFastProduceClick(int id) => Hurry.PlaneDirectProduct(id);

    public void OnEquipReceiveClick(int id) => Take.EquipReceive(id);

    public void OnGunReceiveClick(int id) => Take.GunReceive(id);

    public void OnPlaneReceiveClick(int id) => Take.PlaneReceive(id);

    /// <summary>
    /// Selling uses a bare request without callbacks, so neither success nor failure is handled
    /// here.
    /// </summary>
    public void OnEquipSellNoReceiveClick(int id) => new BagRequest().EquipNotReceiveSell(id);

    public void OnGunSellNoReceiveClick(int id) => new BagRequest().GunNotReceiveSell(id);

    public void OnPlaneSellNoReceiveClick(int id) => new BagRequest().PlaneNotReceiveSell(id);

    /// <summary>What having a draw made, and giving it up, asks for.</summary>
    private (Action<int, int, int> Create, Action<int, int, int> Abandon) GetAnswers(int kind) =>
        kind switch
        {
            BagType.Type.Equip => (OnBeginEquipProductClick, OnRemoveEquipProductClick),
            BagType.Type.Gun => (OnBeginProductClick, OnRemoveGunProductClick),
            _ => (OnPlaneBeginProductClick, OnRemovePlaneProductClick),
        };

    private void Receive(int kind, int id)
    {
        if (kind == BagType.Type.Equip)
            OnEquipReceiveClick(id);
        else if (kind == BagType.Type.Gun)
            OnGunReceiveClick(id);
        else
            OnPlaneReceiveClick(id);
    }

    private void Sell(int kind, int id)
    {
        if (kind == BagType.Type.Equip)
            OnEquipSellNoReceiveClick(id);
        else if (kind == BagType.Type.Gun)
            OnGunSellNoReceiveClick(id);
        else
            OnPlaneSellNoReceiveClick(id);
    }

    /// <summary>
    /// Notes the schedule before the server replies, so it already counts as decided while the
    /// request is under way. An error or a failure takes the note back; after a success it stays.
    /// </summary>
    private static BagRequest Decide(int schedule)
    {
        var decided = UIFactoryManager.Instance.Decided;
        decided.Add(schedule);
        return new()
        {
            OnError = _ => decided.Remove(schedule),
            OnFail = () => decided.Remove(schedule),
        };
    }

    /// <summary>
    /// Builds the body for both having a draw made and giving it up. For a gun in slot 2 with
    /// schedule 40 and type 7 it holds product_index 2, gun_schedule_id 40 and gun_type 7.
    /// </summary>
    private JsonData Answer(string kind, int slot, int schedule, int type)
    {
        // Ends the lock that OnArmsProduceClick set, without waiting for the reply, since the
        // player has now decided.
        SetBtnsEable(true);
        return new JsonData
        {
            ["product_index"] = slot,
            [$"{kind}_schedule_id"] = schedule,
            [$"{kind}_type"] = type,
        };
    }
}
