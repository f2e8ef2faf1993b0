using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Guild;

/// <summary>The forces of a recorded guild fight; while it plays, also the register of all that takes part.</summary>
public sealed class UnionInitData
{
    public Dictionary<int, UnionGroupData> start = [];

    private readonly Dictionary<int, UnionFightElement> allElementDic = [];
    private int resLoadRequest;

    public Dictionary<int, UnionShipDetailData> ShipsDic { get; } = [];
    public Dictionary<int, UnionGunData> gunsDic { get; } = [];
    public UnionFightEventCenter? EventCenter { get; set; }

    /// <summary>All models have come.</summary>
    public bool IsInitOk => resLoadRequest == 0;

    /// <summary>How long the fleets have been under way.</summary>
    public float Seconds { get; set; }

    /// <summary>Lends effects and shells; nothing flashes without it.</summary>
    public UnionFightEffects? Effects { get; set; }

    /// <summary>Told of each ship that has come, and of what a hit leaves her.</summary>
    public Action<UnionShipDetailData>? ShipCame { get; set; }
    public Action<UnionShipDetailData, int>? ShipHurt { get; set; }

    /// <summary>Told of the damage that a shore has suffered.</summary>
    public Action<int>? ShoreHurt { get; set; }

    public void InitData(int mapSize, SceneObject rootTrans)
    {
        foreach (var group in start.Values)
        {
            foreach (var ship in group.ship_list.SelectMany(fleet => fleet.ships))
                ship.InitElementData(mapSize, rootTrans, this);
            foreach (var island in group.island_list)
                island.InitElementData(mapSize, rootTrans, this);
            foreach (var build in group.build_list)
                build.InitElementData(mapSize, rootTrans, this);
        }
        RegistAllEvent();
    }

    public void RegistAllEvent()
    {
        EventCenter?.RegistUnionFightEvent(UnionFightEventType.ShipFindTarget, OnShipFindTarget);
        EventCenter?.RegistUnionFightEvent(UnionFightEventType.Fire, OnFire);
        EventCenter?.RegistUnionFightEvent(UnionFightEventType.Damage, OnDamage);
        EventCenter?.RegistUnionFightEvent(UnionFightEventType.Destroy, OnDestroy);
    }

    /// <summary>The first of a number keeps it.</summary>
    public void AddElement(int id, UnionFightElement element) => allElementDic.TryAdd(id, element);

    public UnionFightElement? GetElementInfo(int id) => allElementDic.GetValueOrDefault(id);

    /// <summary>What has ended leaves, so that shells don't pile up.</summary>
    public void RemoveElement(int id)
    {
        if (allElementDic.Remove(id, out var element))
            element.OnDestroy();
    }

    public void AddShip(UnionShipDetailData ship) => ShipsDic[ship.ship_uid] = ship;

    public void AddGuns(UnionGunData gun) => gunsDic[gun.gun_uid] = gun;

    public void AddLoadRequest() => resLoadRequest++;

    public void ResLoadFinish() => resLoadRequest--;

    private void OnShipFindTarget(UnionFightEvent found)
    {
        if (ShipsDic.TryGetValue(found.Id, out var ship))
            ship.OnFindTargetEvent((UnionFightEvent_ShipFindTarget)found);
    }

    private void OnFire(UnionFightEvent fired)
    {
        var fire = (UnionFightEvent_Fire)fired;
        new UnionBulletData
        {
            bullet_id = fire.bullet_uid,
            gun_id = fire.id,
            speed = fire.speed,
            target_id = fire.target_uid,
            bullet_type = fire.bullet_type,
        }.InitElementData(0, null, this);
    }

    private void OnDamage(UnionFightEvent done)
    {
        var damage = (UnionFightEvent_Damage)done;
        GetElementInfo(damage.Id)?.OnDealAttackDamage(damage);
        GetElementInfo(damage.target_id)?.OnDealBeAttackDamage(damage);
        RemoveElement(damage.Id);
    }

    private void OnDestroy(UnionFightEvent destroyed) => RemoveElement(destroyed.Id);
}

/// <summary>A side: the attackers come first.</summary>
public sealed class UnionGroupData
{
    public int lv;
    public List<UnionShipData> ship_list = [];
    public List<UnionIslandData> island_list = [];
    public List<UnionBuildData> build_list = [];
}

/// <summary>A fleet.</summary>
public sealed class UnionShipData
{
    public int start_point;
    public int time;
    public string name = "";
    public List<UnionShipDetailData> ships = [];
}

public interface IUnionFightElement
{
    void InitElementData(int mapSize, SceneObject? rootTrans, UnionInitData unionInitData);

    int GetElementId();
}

/// <summary>What hangs on a ship.</summary>
public interface IUnionShipElement
{
    void AttachToShip(UnionShipDetailData ship, int attachKind);
}

/// <summary>Base of all that takes part in a recorded fight.</summary>
public abstract class UnionFightElement : IUnionFightElement
{
    protected UnionInitData unionInitData = null!;
    protected SceneObject? elementSceneObject;

    public virtual void InitElementData(
        int mapSize,
        SceneObject? rootTrans,
        UnionInitData unionInitData
    )
    {
        SetUnionInitData(unionInitData);
        unionInitData.AddElement(GetElementId(), this);
    }

    public abstract int GetElementId();

    /// <summary>It has ended.</summary>
    public virtual void OnDestroy() { }

    /// <summary>It has struck something, or missed it.</summary>
    public virtual void OnDealAttackDamage(UnionFightEvent_Damage damage) { }

    /// <summary>It was struck.</summary>
    public virtual void OnDealBeAttackDamage(UnionFightEvent_Damage damage) { }

    public void SetUnionInitData(UnionInitData unionInitData) => this.unionInitData = unionInitData;

    /// <summary>Where its shots begin, and those at it end.</summary>
    public virtual SceneObject? GetElementTransform() =>
        elementSceneObject.IsGone() ? null : elementSceneObject;

    protected void AddLoadRequest() => unionInitData.AddLoadRequest();

    protected void ResLoadFinish() => unionInitData.ResLoadFinish();
}

public sealed class UnionIslandData : UnionFightElement
{
    private static readonly Vector3 cell = new(45, 0, 45);

    public int island_id;
    public int type;
    public int position;

    /// <summary>Quarter turns.</summary>
    public int rotation;

    /// <summary>Its object lies at a corner of it.</summary>
    private SceneObject? middle;

    public override int GetElementId() => island_id;

    public override SceneObject? GetElementTransform() => middle.IsGone() ? null : middle;

    public override void OnDealBeAttackDamage(UnionFightEvent_Damage damage)
    {
        if (GetElementTransform() is { } shore)
            unionInitData.Effects?.Strike(shore, damage.miss_type);
        unionInitData.ShoreHurt?.Invoke(damage.damage);
    }

    public override void InitElementData(
        int mapSize,
        SceneObject? rootTrans,
        UnionInitData unionInitData
    )
    {
        base.InitElementData(mapSize, rootTrans, unionInitData);
        if (ConfigIslandService.Instance.GetIslandInfo(type) is not { } row)
        {
            DebugHelp.LogError("union fight: no island {0}", type);
            return;
        }
        AddLoadRequest();
        AssetLoader.Instance.LoadSceneObjectAsync(
            AssetFamilyName.ISLAND,
            row.IslandBlueprint,
            model =>
            {
                elementSceneObject ??= new SceneObject("Island", rootTrans);
                middle = model;
                model.SetParent(elementSceneObject, keepWorld: false);
                model.LocalPosition = cell * row.Size / 2;
                elementSceneObject.LocalPosition = BuildPositionUtil.CellToLocalPos(
                    position,
                    mapSize,
                    0
                );
                elementSceneObject.LocalEuler = new Vector3(0, 90 * rotation, 0);
                ResLoadFinish();
            }
        );
    }
}

/// <summary>Only carried: its island shows where it fires from.</summary>
public sealed class UnionBuildData : UnionFightElement
{
    public int build_id;

    /// <summary>What attackers have to shoot down before the place is theirs.</summary>
    public int hp;

    public override int GetElementId() => build_id;

    public override void InitElementData(
        int mapSize,
        SceneObject? rootTrans,
        UnionInitData unionInitData
    ) { }
}

/// <summary>Only carried: planes are seen as they strike.</summary>
public sealed class UnionPlaneData : UnionFightElement
{
    public int plane_id;

    public override int GetElementId() => plane_id;
}
