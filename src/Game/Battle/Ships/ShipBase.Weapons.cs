using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Items;
using Saltmere.Game.Replay;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.Tech;

namespace Saltmere.Game.Battle.Ships;

/// <summary>Her guns, torpedo tubes and planes.</summary>
public abstract partial class ShipBase
{
    /// <summary>Models of guns are made for the port, where one looks at them from nearby.</summary>
    private const float GunScale = 1.5f;

    private static readonly int[] GunBuffs =
    [
        SailorBuffType.GunLoadingTime,
        SailorBuffType.GunHit,
        SailorBuffType.GunStrike,
    ];

    private static readonly int[] TorpedoBuffs =
    [
        SailorBuffType.TorpedoLoadingTime,
        SailorBuffType.TorpedoHit,
        SailorBuffType.TorpedoStrike,
    ];

    /// <summary>She goes on at her own speed when all her guns allow it.</summary>
    public bool IsCanAccelerate()
    {
        foreach (var gun in GunList)
            if (!gun.IsCanAccelerate())
                return false;
        return true;
    }

    public bool IsJustLeftFighter() => PlaneCommand?.IsJustLeftFighter() ?? true;

    public void MainGunImmediatelyAttack(CommandContext context)
    {
        foreach (var gun in GunList)
            if (gun.IsMainGun)
                gun.AttackImmediately(context);
    }

    public void SecondaryGunImmediatelyAttack(CommandContext context)
    {
        foreach (var gun in GunList)
            if (!gun.IsMainGun)
                gun.AttackImmediately(context);
    }

    public void TorpedoImmediatelyAttack(CommandContext context)
    {
        foreach (var launcher in TorpedoList)
            launcher.AttackImmediately(context);
    }

    /// <summary>Takes back what <see cref="AddGunRiseSpeedBuff"/> gave.</summary>
    public void ResetGunSpeedBuff(int captainBuffId) => ChangeGunIntervals(captainBuffId, 1);

    public void AddGunRiseSpeedBuff(int captainBuffId) => ChangeGunIntervals(captainBuffId, -1);

    public void ResetPlaneAtkPower(int buffId) => PlaneCommand?.ResetBombingAtkByBuff();

    public void AddBoringPlaneAtkPoweer(int buffId) => PlaneCommand?.ModifyBombingAtkByBuff(buffId);

    public void AddBuffGunData(JsonData? data)
    {
        foreach (var gun in GunList)
            gun.AddBuffData(data);
    }

    public void AddBuffGunDataByPercen(JsonData? data)
    {
        foreach (var gun in GunList)
            gun.AddBuffDataByPercen(data);
    }

    public void AddBuffShipData(JsonData? data) => ShipData.AddBuffData(data);

    public void AddBuffShipDataByPercen(JsonData? data) => ShipData.AddBuffDataByPercen(data);

    public void GunDamage() => SetDamage(GunList, true);

    public void GunRepair() => SetDamage(GunList, false);

    public void TorpedoDamage() => SetDamage(TorpedoList, true);

    public void TorpedoReapir() => SetDamage(TorpedoList, false);

    public void RadarDamage(int value, int valueType)
    {
        foreach (var gun in GunList)
            gun.SetAttackRangeDamage(value, valueType);
    }

    public void RadarRepair() => RadarDamage(0, 0);

    public void TurbineDamage() => MoveCommand?.SetTurbineDamage(true);

    public void TurbineRepair() => MoveCommand?.SetTurbineDamage(false);

    public void DeckDamage() => PlaneCommand?.SetIsDeckDamage(true);

    public void DeckRepair() => PlaneCommand?.SetIsDeckDamage(false);

    /// <summary>For scripts: a leak shows nothing besides the hit points that it costs.</summary>
    public void LeakingWater() { }

    public void StopLeakingWater() { }

    /// <summary>Her first shot frees her from her team's pace.</summary>
    public void GunAttack()
    {
        if (!IsSameSpeed)
            return;
        IsSameSpeed = false;
        SetShipSpeed(ShipData.Speed);
    }

    public float HandleGunAddition(TechnologyAdditionManager additions, int type, float value) =>
        additions.GetShipAddition(ShipData.shipType, type, value);

    /// <summary>All that she fights with, and what makes it better.</summary>
    protected void InitOutfit(
        JsonData json,
        JsonData? fixBuff,
        CommandContext context,
        int type,
        int skin
    )
    {
        var gains = InitEquip(json["equip_list"]);
        var gap = JsonUtil.GetFloat(json, "gun_speed", 0);
        var hit = JsonUtil.GetInt32(json, "gun_hit", 0);
        BuffManager.InitStaticCaptainBuff();
        BuffManager.Init(
            this,
            JsonUtil.GetJsonObject(json, "captain"),
            JsonUtil.GetJsonArray(json, "sailor_list"),
            fixBuff,
            context
        );
        var range = gains.AttackRange + InitPlane(json["plane_list"], context, type);
        var mount = new Mounting(this, gains, gap, hit, range, context);
        mount.MainGuns(json["main_gun_id_list"], Damage("main_gun_damage"), Row.GunScale, skin);
        mount.SecondaryGuns(json["secondary_gun_id_list"], Damage("secondary_gun_damage"));
        mount.Torpedoes(json["torpedo_list"], Damage("torpedo_damage"));

        int Damage(string key) => JsonUtil.GetInt32(json, key, 0);
    }

    public EquipGainData InitEquip(JsonData? list)
    {
        var gains = new EquipGainData();
        foreach (var item in list?.Items ?? [])
        {
            ShipData.AddEquipData(item);
            gains.AddGain(item);
        }
        return gains;
    }

    /// <summary>Answers by how much her planes lengthen the reach of her guns.</summary>
    public virtual float InitPlane(JsonData? planes, CommandContext context, int type)
    {
        if (planes is not { Count: > 0 })
            return 0;
        var control = BuffManager.GetBuffData(SailorBuffType.FlightControl);
        PlaneCommand = new PlaneCommand(
            this,
            planes,
            ShipData.Reload,
            IsEnemy,
            control?.Value ?? 0,
            control?.ValueType ?? 0,
            context,
            type
        );
        PlaneCommand.InitPlaneData(planes, false);
        ShipTeam.AddSquadron(PlaneCommand);
        return PlaneCommand.AttackRange;
    }

    private static void SetDamage(List<GunBase> guns, bool isDamaged)
    {
        foreach (var gun in guns)
            gun.SetGunDamage(isDamaged);
    }

    private void ChangeGunIntervals(int captainBuffId, int sign)
    {
        var row = ConfigManager.GetInstance().CaptainBuff().GetItem(captainBuffId);
        var value = sign * JsonUtil.GetFloat(row?.Value, "value", 0);
        var type = JsonUtil.GetInt32(row?.Value, "type", 0);
        foreach (var gun in GunList)
            gun.ArtilleryData.AttackInterval = BuffFactory.GetValue(
                gun.ArtilleryData.AttackInterval,
                value,
                type
            );
    }
}
