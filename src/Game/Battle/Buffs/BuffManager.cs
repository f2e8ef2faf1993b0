/*
 * Spreads the bonuses of a ship's crew over her hull, guns, torpedoes and planes. Init sets Owner,
 * which receives them, and sums the sailors' buffs by type for GetSailorBuffData.
 * AddCaptainStaticBuff needs InitStaticCaptainBuff before it, and guns and torpedoes that are
 * already in Owner's lists, since it raises what it finds there. Buffs that run by the clock are
 * kept apart: AddCaptainBuff collects them and Run drives them. DymBuffList pairs a buff's type
 * with what starts and ends it on the ship.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Crew;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>
/// What a ship's crew gives her from the start: the sailors' buffs, which her weapons and hull ask for while they are
/// made, and the captain's own values and lasting buffs.
/// </summary>
public sealed class BuffManager : CommandBase
{
    /// <summary>The captain's buffs that last for the whole fight.</summary>
    private static readonly int[] Lasting =
    [
        BuffType.Condition_RiseSecondaryRange,
        BuffType.Condition_RiseGunRange,
        BuffType.Condition_RiseLoad,
        BuffType.Condition_RiseTorpedoRange,
        BuffType.Condition_RiseMainGunRange,
        BuffType.Condition_RisePlanePreparation,
        BuffType.All_RiseRadarEffect,
        BuffType.Condition_RiseMoveSpeed,
        BuffType.Condition_AddAllShipHp,
        BuffType.Condition_RiseMainGunDamgeAndHp,
    ];

    private readonly Dictionary<int, BuffData> buffDataDictionary = [];
    private readonly Dictionary<int, BuffEvent> dymBuffList = [];
    /// <summary>
    /// The types that AddCaptainStaticBuff lets through; while this is empty, no entry of the
    /// captain's buff list takes effect there.
    /// </summary>
    private readonly HashSet<int> allStaticBuff = [];
    private readonly List<BuffBase> buffList = [];

    public ShipBase Owner = null!;

    /// <summary>The captain's type; 0 without one.</summary>
    public int CaptainID;

    public IReadOnlyList<BuffBase> BuffList => buffList;

    public IReadOnlyDictionary<int, BuffEvent> DymBuffList => dymBuffList;

    public void InitStaticCaptainBuff() => allStaticBuff.UnionWith(Lasting);

    public void Init(
        ShipBase owner,
        JsonData? captainData,
        JsonData? sailorData,
        JsonData? fixedBuffData,
        CommandContext context
    )
    {
        // Owner comes first, because InitSailorData hands the sailors' values to it.
        Owner = owner;
        buffList.Clear();
        InitSailorData(sailorData);
        CaptainID = JsonUtil.GetInt32(captainData, "type", 0);
    }

    public BuffData? GetSailorBuffData(int iSailorBuffType) =>
        buffDataDictionary.GetValueOrDefault(iSailorBuffType);

    public override void Run(CommandContext context)
    {
        // A buff's start or end action must not add to buffList while this loop runs, or the
        // enumerator throws.
        foreach (var buff in buffList)
            buff.Run(context);
    }

    /// <summary>
    /// The first one added wins when several have the type; null if there is none.
    /// </summary>
    public BuffBase? GetBuffByType(int buffType) =>
        buffList.Find(buff => buff.iBuffType == buffType);

    /// <summary>Adds a buff that runs by the fight's clock.</summary>
    public void AddCaptainBuff(BuffBase? buff)
    {
        // BuffFactory gives null for an unknown type, and that is left out. A second buff of the
        // same type is kept beside the first.
        if (buff != null)
            buffList.Add(buff);
    }

    /// <summary>
    /// The list is new, but the buffs in it are the same objects that Run drives.
    /// </summary>
    public List<BuffBase> GetCaptainBuffList(int buffType) =>
        buffList.FindAll(buff => buff.iBuffType == buffType);

    public BuffBase? GetCaptainBuff(int buffType) => GetBuffByType(buffType);

    /// <summary>The captain's own values, then his lasting buffs: at once, or for his side when the fight starts.</summary>
    public void AddCaptainStaticBuff(JsonData? captain)
    {
        if (captain == null)
            return;
        AddShipData(captain);
        // The type comes from the configured row, not from the entry. A type added to Lasting must
        // also be known to CaptainBuffKind, since its kind is used without a null check.
        foreach (var entry in Entries(captain))
            if (
                ConfigCaptainService.Instance.GetCaptainBuffInfo(
                    JsonUtil.GetInt32(entry, "buff_id", 0)
                )
                    is { } row
                && allStaticBuff.Contains(row.Type)
            )
                AddLasting(entry, row, CaptainBuffKind.Of(row.Type)!);
    }

    /// <summary>What the server's message of a captain's buff begins and, after its time, ends.</summary>
    public void InitAllDymBuffEvent()
    {
        // The actions are bound to the present Owner, so Init must have run before.
        Bind(
            BuffType.Static_RiseMainGunAndSecondaryGunAttackSpeed,
            Owner.AddGunRiseSpeedBuff,
            Owner.ResetGunSpeedBuff
        );
        Bind(
            BuffType.Static_RiseBomberPlane,
            Owner.AddBoringPlaneAtkPoweer,
            Owner.ResetPlaneAtkPower
        );
        Bind(BuffType.Static_RiseHP, Owner.RequsetRecoverShipHp, null);
        Bind(BuffType.Static_RecoveryHpAtShipHurt, Owner.RequsetRecoverShipHp, null);
    }

    /// <summary>Entries come alone, in lists of one star each, or as an object of such lists.</summary>
    internal static IEnumerable<JsonData> Entries(JsonData? crew)
    {
        // A list such as [[a, b], c] gives a, b, c; only one level of inner lists is opened.
        foreach (var value in JsonUtil.GetValues(crew, "buff_list"))
            if (value.IsArray)
                foreach (var entry in value.Items)
                    yield return entry;
            else
                yield return value;
    }

    private void InitSailorData(JsonData? sailors)
    {
        buffDataDictionary.Clear();
        foreach (var sailor in sailors?.Items ?? [])
        {
            AddShipData(sailor);
            foreach (var entry in Entries(sailor))
                AddSailorBuff(new BuffData(entry));
        }
    }

    /// <summary>Buffs of a kind add up, and count as the first of them says.</summary>
    private void AddSailorBuff(BuffData buff)
    {
        // Values of 200 and 300 leave one entry of 500, held in the first sailor's object.
        if (!buffDataDictionary.TryAdd(buff.iSailorBuffType, buff))
            buffDataDictionary[buff.iSailorBuffType].Value += buff.Value;
    }

    private void AddShipData(JsonData data)
    {
        Owner.AddBuffShipData(data);
        Owner.AddBuffGunData(data);
    }

    private void AddLasting(JsonData entry, ConfigItemCaptainBuff row, CaptainBuffKind kind)
    {
        var value = JsonUtil.GetJsonObject(entry, "value");
        var type = JsonUtil.GetInt32(value, "type", 0);
        var amount = JsonUtil.GetInt32(value, "value", 0);
        var condition = kind.GetCondition(row.LaunchMode);
        // A buff whose condition isn't this ship's own goes to the fight's shared parameters,
        // marked with her side, and raises nothing here. This comes before the check of the type,
        // so the type is passed on as it is.
        if (condition != Owner.iBuffTypeTriggerCondition)
        {
            FightSceneParams.Instance.AddGlobCaptainBuff(
                condition,
                new GlobalBuffData(Owner.IsEnemy, amount, type)
            );
            return;
        }
        if (type is not (1 or 2))
            return;
        // Only the kind's first attribute counts, so there must be one: 50 for "load" becomes
        // {"load": 50}. Type 2 hands on the same number, but to the ByPercen methods.
        var raise = new JsonData { [kind.Attributes[0]] = amount };
        foreach (var target in kind.Targets ?? [])
            Raise(target, kind.GunPosition, raise, isShare: type == 2);
    }

    private void Raise(int target, int gunPosition, JsonData raise, bool isShare)
    {
        switch (target)
        {
            case BagType.Type.All or BagType.Type.Equip or BagType.Type.Ship:
                if (isShare)
                {
                    Owner.AddBuffShipDataByPercen(raise);
                    Owner.AddBuffGunDataByPercen(raise);
                }
                else
                    AddShipData(raise);
                break;
            case BagType.Type.Gun:
                // All takes every gun, MainGun takes the main guns, and any other position takes
                // the rest.
                RaiseGuns(
                    Owner.GunList.Where(gun =>
                        gunPosition == BagType.GunPosition.All
                        || gun.IsMainGunEvent() == (gunPosition == BagType.GunPosition.MainGun)
                    )
                );
                break;
            // Takes the shares, so the next case gets amounts only. A ship without a PlaneCommand
            // is passed over.
            case BagType.Type.Plane when isShare:
                Owner.PlaneCommand?.RisePlaneSupllySpeedpercen(raise);
                break;
            case BagType.Type.Plane:
                Owner.PlaneCommand?.RisePlaneSupplySpeed(raise);
                break;
            case BagType.Type.Torpedo:
                RaiseGuns(Owner.TorpedoList);
                break;
        }

        void RaiseGuns(IEnumerable<Weapons.GunBase> guns)
        {
            foreach (var gun in guns)
                if (isShare)
                    gun.AddBuffDataByPercen(raise);
                else
                    gun.AddBuffData(raise);
        }
    }

    /// <summary>
    /// TryAdd keeps the first pair for a type, so binding it again changes nothing.
    /// </summary>
    private void Bind(int type, Action<int> start, Action<int>? over) =>
        dymBuffList.TryAdd(type, new BuffEvent(start, over));
}

/// <summary>What a buff does when it begins and ends, each told the buff's row.</summary>
public sealed record BuffEvent(Action<int> BuffStartEvent, Action<int>? BuffOverEvent);
