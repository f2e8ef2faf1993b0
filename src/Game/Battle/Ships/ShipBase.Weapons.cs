using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Weapons;

namespace Saltmere.Game.Battle.Ships;

/// <summary>Her guns, torpedo tubes and planes.</summary>
public abstract partial class ShipBase
{
    /// <summary>By how much buffs have shortened the pauses of her guns.</summary>
    private readonly List<(int Buff, GunBase Gun, float By)> shortened = [];

    /// <summary>For scripts: she carries guns or torpedoes.</summary>
    public bool IsEquipment => GunList.Count + TorpedoList.Count > 0;

    /// <summary>For scripts: none of her guns fires at ships.</summary>
    public bool IsAllAntiaircraftGun => GunList.TrueForAll(gun => gun is AntiAircraftGun);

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

    /// <summary>Lets her guns load faster by what a captain's buff says.</summary>
    public void AddGunRiseSpeedBuff(int captainBuffId)
    {
        var row = ConfigManager.GetInstance().CaptainBuff().GetItem(captainBuffId);
        var value = -JsonUtil.GetFloat(row?.Value, "value", 0);
        var type = JsonUtil.GetInt32(row?.Value, "type", 0);
        foreach (var gun in GunList)
        {
            var before = gun.ArtilleryData.AttackInterval;
            gun.ArtilleryData.AttackInterval = BuffFactory.GetValue(before, value, type);
            shortened.Add((captainBuffId, gun, before - gun.ArtilleryData.AttackInterval));
        }
    }

    /// <summary>Takes back exactly what the buff gave.</summary>
    public void ResetGunSpeedBuff(int captainBuffId)
    {
        foreach (var (_, gun, by) in shortened.Where(each => each.Buff == captainBuffId))
            gun.ArtilleryData.AttackInterval += by;
        shortened.RemoveAll(each => each.Buff == captainBuffId);
    }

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

    private static void SetDamage(List<GunBase> guns, bool isDamaged)
    {
        foreach (var gun in guns)
            gun.SetGunDamage(isDamaged);
    }
}
