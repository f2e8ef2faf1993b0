using Saltmere.Core.Data;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>Makes a captain's abilities by their numbers.</summary>
public sealed class CaptainBuffFactory
{
    private static readonly Dictionary<int, Func<CaptainBuffBase>> DicCaptainBuff = new()
    {
        [CaptainBuffType.AddPlaneDamage] = () => new AddPlaneDamageBuff(),
        [CaptainBuffType.AddGunDamage] = () => new AddGunDamageBuff(),
        [CaptainBuffType.AddAllShipAgility] = () => new AddAllShipAgilityBuff(),
        [CaptainBuffType.AddAgility] = () => new AddAgilityBuff(),
        [CaptainBuffType.AddTorpedoDamage] = () => new AddTorpedoDamageBuff(),
        [CaptainBuffType.AddMainGunDamage] = () => new AddMainGunDamageBuff(),
        [CaptainBuffType.NextAttackAddDamage] = () => new NextAttackAddDamageBuff(),
        [CaptainBuffType.ReduceArtilleryGap] = () => new ReduceArtilleryGapBuff(),
        [CaptainBuffType.MainGunImmediatelyAttack] = () => new MainGunImmediatelyAttackBuff(),
        [CaptainBuffType.SecondaryGunImmediatelyAttack] = () =>
            new SecondaryGunImmediatelyAttackBuff(),
        [CaptainBuffType.TorpedoImmediatelyAttack] = () => new TorpedoImmediatelyAttackBuff(),
        [CaptainBuffType.EmergencyRepair] = () => new EmergencyRepairBuff(),
        [CaptainBuffType.AutoRepair] = () => new AutoRepairBuff(),
        [CaptainBuffType.LowHpAutoRepair] = () => new LowHpAutoRepairBuff(),
        [CaptainBuffType.LowHpAddDamage] = () => new LowHpAddDamageBuff(),
        [CaptainBuffType.ClearDeBuff] = () => new ClearDeBuff(),
        [CaptainBuffType.MustLeakingWater] = () => new MustLeakingWaterBuff(),
        [CaptainBuffType.MustCatchFire] = () => new MustCatchFireBuff(),
        [CaptainBuffType.AddArmorAndTorpedoArmor] = () => new AddArmorAndTorpedoArmorBuff(),
        [CaptainBuffType.TorpedoAttack] = () => new TorpedoAttackBuff(),
        [CaptainBuffType.MainGunCoverAttack] = () => new MainGunCoverAttackBuff(),
        [CaptainBuffType.AirDefenseMatrix] = () => new AirDefenseMatrixBuff(),
        [CaptainBuffType.IncreaseAgilityWithinRange] = () => new IncreaseAgilityWithinRangeBuff(),
        [CaptainBuffType.KamikazeSpecialAttack] = () => new KamikazeSpecialAttackBuff(),
        [CaptainBuffType.ChaseAfterVictory] = () => new ChaseAfterVictoryBuff(),
    };

    private CaptainBuffFactory() { }

    public static CaptainBuffFactory Instance { get; } = new();

    /// <summary>None for a number that stands for nothing.</summary>
    public CaptainBuffBase? GetBuff(
        ConfigItemCaptainBuff configData,
        CommandContext context,
        ShipBase ownerShip
    )
    {
        if (!DicCaptainBuff.TryGetValue(configData.BuffType, out var make))
            return null;
        var buff = make();
        buff.InitConfig(configData, context, ownerShip);
        return buff;
    }
}
