// Stand-ins for what arms ships and their crews, until it is here: delete each with the coming of the real one.
#pragma warning disable
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Weapons
{
    /// <summary>
    /// Base of guns and, through TorpedoCommand, of torpedoes, so code that holds a GunBase can
    /// hold either. Its ArtilleryData exists from construction, so buffs and gains can be added to
    /// it straight away.
    /// </summary>
    public abstract class GunBase : CommandTransform
    {
        public ArtilleryData ArtilleryData = new();
        public bool IsMainGun;
        public ushort ReplayID;

        public bool IsCanAccelerate() => true;

        public void AttackImmediately(CommandContext context) { }

        public void AddBuffData(JsonData? data) { }

        public void AddBuffDataByPercen(JsonData? data) { }

        public void SetGunDamage(bool isDamage) { }

        public void SetAttackRangeDamage(int value, int valueType) { }

        public void SetAttackDelegate(AttackDelegate? told) { }

        public void SetReplayID(ushort id) { }

        public virtual void EnterRadarRange(List<ShipBase> ships) { }

        public delegate void AttackDelegate();
    }

    public static class GunFactory
    {
        /// <summary>
        /// Returns null whatever it is given, so a caller must test the result before it sets
        /// damage, buffs or a replay id on it.
        /// </summary>
        public static GunBase? CreateGun(
            CommandTransform owner,
            JsonData? data,
            bool isEnemy,
            bool isMain,
            int power,
            float gap,
            int hit,
            float range
        ) => null;
    }

    /// <summary>
    /// The constructor's parameters aren't stored, so owner, power or range can't be read back from
    /// the instance. Unlike CreateGun it wants a ShipBase as owner and data that isn't null.
    /// </summary>
    public sealed class TorpedoCommand(
        ShipBase owner,
        JsonData data,
        int index,
        bool isEnemy,
        int power,
        float gap,
        int hit,
        float range
    ) : GunBase;

    public sealed partial class ArtilleryData
    {
        public void SuperimposedBuff(BuffData? buff) { }

        public void AddEquipGainData(EquipGainData? gains) { }
    }
}

namespace Saltmere.Game.Battle.Aircraft
{
    public sealed class PlaneCommand(
        CommandTransform owner,
        JsonData planes,
        float reload,
        bool isEnemy,
        float reduce,
        int valueType,
        CommandContext? context,
        int type
    ) : CommandBase
    {
        public bool IsCanTakeOff;
        public float AttackRange => 0;

        public void InitPlaneData(JsonData planes, bool isCaptainBuff) { }

        /// <summary>
        /// True at the same time as IsJustLeftFighter, so where a caller tests both, the one it
        /// tests first decides.
        /// </summary>
        public bool IsAllPlaneCrash() => true;

        public bool IsJustLeftFighter() => true;

        public void SetIsDeckDamage(bool isDamage) { }

        public void ResetBombingAtkByBuff() { }

        public void ModifyBombingAtkByBuff(int id) { }
    }
}

namespace Saltmere.Game.Battle.Buffs
{
    public sealed class BuffManager : CommandBase
    {
        public int CaptainID;

        public void InitStaticCaptainBuff() { }

        public void Init(
            ShipBase owner,
            JsonData? captain,
            JsonData? sailors,
            JsonData? fixedBuffs,
            CommandContext context
        ) { }

        public BuffData? GetSailorBuffData(int type) => null;

        public void AddCaptainStaticBuff(JsonData? captain) { }

        public void InitAllDymBuffEvent() { }
    }

    public class CaptainBuffBase
    {
        public virtual void HandleBuffStart(ShipBase ship, CommandContext context) { }
    }

    public class AutoRepairBuff : CaptainBuffBase
    {
        /// <summary>
        /// Declared here and again in LowHpAutoRepairBuff, not in CaptainBuffBase, so what
        /// GetBuffByType returns must be cast to the right one of the two before it can be asked.
        /// </summary>
        public bool IsCanRepair(CommandContext context) => false;
    }

    public class LowHpAutoRepairBuff : CaptainBuffBase
    {
        public bool IsCanRepair(CommandContext context) => false;
    }

    /// <summary>
    /// Numbers for the int type that CaptainBuffManager takes. Plain ints let a number of another
    /// group compile: 1 is both DeBuffType.CatchFire and SailorBuffType.GunLoadingTime.
    /// </summary>
    public static class CaptainBuffType
    {
        public const int AutoRepair = 18;
        public const int LowHpAutoRepair = 19;
    }

    public sealed class CaptainBuffManager : CommandBase
    {
        public void InitCaptainBuff(ShipBase ship, IEnumerable<int> ids, CommandContext context) { }

        public void Trigger(int type, CommandContext context) { }

        public CaptainBuffBase? GetBuffByType(int type) => null;

        public void EndCaptainBuff(CaptainBuffBase? buff, CommandContext context) { }

        public void EndCaptainBuffByType(int type, CommandContext context) { }
    }

    public class FixBuffBase;

    public sealed class FixBuffManager
    {
        /// <summary>
        /// Shared by the whole process, so state added to this class would carry over from one
        /// fight to the next unless it is reset.
        /// </summary>
        public static FixBuffManager Instance { get; } = new();

        /// <summary>
        /// RefreshDeBuff takes a FixBuffBase that isn't null, so test the result before passing it
        /// on.
        /// </summary>
        public FixBuffBase? Roll(IReadOnlyList<int>? kinds, CommandContext context, int shipType) =>
            null;

        /// <summary>
        /// The assignment yields the null it just stored, and null != null is false: one expression
        /// sets the out parameter, as C# demands before a return, and answers that nothing was
        /// found.
        /// </summary>
        public bool GetFixBuff(int type, out FixBuffBase? buff) => (buff = null) != null;
    }

    public static class DeBuffType
    {
        public const int CatchFire = 1;
        public const int LeakingWater = 2;
    }

    public class DeBuffBase;

    public abstract class WearingDeBuff : DeBuffBase
    {
        public bool IsBuckle(CommandContext context) => false;

        public void HandleDebuff(ShipBase ship, CommandContext context) { }
    }

    public sealed class DeBuffManager : CommandBase
    {
        public void Init(ShipBase ship) { }

        /// <summary>
        /// Answers with the base type, so a caller needs a type test for WearingDeBuff before it
        /// calls IsBuckle or HandleDebuff; an "is" pattern also covers null.
        /// </summary>
        public DeBuffBase? GetDeBuff(int type) => null;

        public void RefreshDeBuff(FixBuffBase buff, ShipBase ship, CommandContext context) { }
    }

    public sealed class CaptainDialogue : Component
    {
        public bool IsShow;

        public void SetHead(string? head, string? name, bool isEnemy) { }

        public void SetDialogue(string text) { }

        public void SetVisiable(bool visible) { }
    }
}

namespace Saltmere.Game.Battle.Buffs
{
    /// <summary>
    /// Numbers for BuffManager.GetSailorBuffData. They have gaps, 6 is followed by 10 and 10 by 13,
    /// so don't loop from the first to the last.
    /// </summary>
    public static class SailorBuffType
    {
        public const int GunLoadingTime = 1;
        public const int GunHit = 2;
        public const int GunStrike = 3;
        public const int TorpedoLoadingTime = 4;
        public const int TorpedoHit = 5;
        public const int TorpedoStrike = 6;
        public const int FlightControl = 10;
        public const int ShipMaintenance = 13;
        public const int ShipAvoidance = 14;
        public const int ShipView = 15;
    }
}

namespace Saltmere.Game.Battle.Screen
{
    public sealed class FightBloodColorManager
    {
        public static FightBloodColorManager Instance { get; } = new();

        public Color GetColor(int type) => Color.White;
    }
}
