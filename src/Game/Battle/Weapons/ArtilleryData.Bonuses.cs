/*
 * Changes the values of ArtilleryData in place, so each call adds to the last, and Init has to
 * come first because it sets them anew.
 */
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Crew;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Battle.Weapons;

/// <summary>What crew and equipment add when the ship is made.</summary>
public sealed partial class ArtilleryData
{
    public void SuperimposedBuff(BuffData? buffData)
    {
        switch (buffData?.iSailorBuffType)
        {
            // Gun and torpedo kinds act alike here; choosing those that suit the weapon is up to
            // the caller. Null or another kind changes nothing.
            case SailorBuffType.GunLoadingTime or SailorBuffType.TorpedoLoadingTime:
                AttackInterval = Raise(AttackInterval, buffData);
                break;
            case SailorBuffType.GunHit or SailorBuffType.TorpedoHit:
                Hits = Raise(Hits, buffData);
                break;
        }
    }

    public void AddEquipGainData(EquipGainData? gainData)
    {
        Hits += gainData?.Hits ?? 0;
        CriticalStrike += gainData?.CriticalStrike ?? 0;
    }

    private static float Raise(float value, BuffData buff) =>
        BuffFactory.GetValue(value, buff.Value, buff.ValueType);
}
