/*
 * Keeps the lasting harms of one ship from the hit that brings them until they run out.
 * RefreshDeBuff starts a new kind or gives a running one a new end; Run then checks the clock and
 * takes off what has ended. The dictionary and deBuffIdList must name the same kinds, and
 * debuffShowList must match the ship's icons place by place.
 */
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle.Buffs;

/// <summary>What harm a ship suffers now, one of each kind, and which three of them her bar shows.</summary>
public sealed class DeBuffManager : CommandBase
{
    private const int Icons = 3;

    private readonly Dictionary<int, DeBuffBase> deBuffDictionary = [];
    private readonly List<DeBuffBase> debuffShowList = [];
    private readonly List<int> deBuffIdList = [];
    private readonly List<int> eliminateList = [];

    public ShipBase? OwnerShip;

    public void Init(ShipBase ship) => OwnerShip = ship;

    public DeBuffBase? GetDeBuff(int type) => deBuffDictionary.GetValueOrDefault(type);

    /// <summary>Begins the harm of a hit, or lets what the ship already suffers last anew.</summary>
    public void RefreshDeBuff(FixBuffBase fixBuff, ShipBase ship, CommandContext context)
    {
        if (!deBuffDictionary.TryGetValue(fixBuff.FixBuffType, out var debuff))
        {
            debuff = DeBuffFactory.GetDeBuff(fixBuff.FixBuffType, context);
            deBuffDictionary[fixBuff.FixBuffType] = debuff;
            AddDeBuff(debuff, ship, context);
        }
        // Needed for new harm as well: its EndTime is 0 until here, so the next Run would end it
        // at once.
        debuff.RefreshByFixBuff(fixBuff, context);
    }

    /// <summary>
    /// The caller must have put the harm into deBuffDictionary already, because Run looks up there
    /// what deBuffIdList names.
    /// </summary>
    public void AddDeBuff(DeBuffBase debuff, ShipBase ship, CommandContext context)
    {
        if (!TryGetEmptyIndex(out var index))
        {
            // Only the icon gives way; the harm itself stays in the dictionary and goes on.
            ship.RemoveDebuffIcon(index);
            RemoveShowDebuff(index);
        }
        AddShowDebuff(debuff);
        ship.ShowDebuffIcon(debuff.GetIcon());
        debuff.AddDeBuff(ship, context);
        deBuffIdList.Add(debuff.deBuffType);
    }

    public void RemoveDeBuff(int type, ShipBase ship, CommandContext context)
    {
        if (!deBuffDictionary.Remove(type, out var debuff))
            return;
        // Gives -1 when the icon had to make room for a later one; then the bar has nothing to
        // lose.
        var index = GetDebuffInShowListIndex(debuff);
        if (index >= 0)
        {
            ship.RemoveDebuffIcon(index);
            RemoveShowDebuff(index);
        }
        debuff.RemoveDeBuff(ship, context);
        deBuffIdList.Remove(type);
    }

    public override void Run(CommandContext context)
    {
        if (deBuffIdList.Count == 0 || OwnerShip == null)
            return;
        foreach (var type in deBuffIdList)
        {
            var debuff = deBuffDictionary[type];
            debuff.Run(context);
            if (debuff.IsEnd)
                eliminateList.Add(type);
        }
        // Removal waits for the end of the loop above, since RemoveDeBuff changes deBuffIdList and
        // a list changed during its foreach throws.
        foreach (var type in eliminateList)
            RemoveDeBuff(type, OwnerShip, context);
        eliminateList.Clear();
    }

    /// <summary>The next free place for an icon, or the one of the harm that ends first.</summary>
    public bool TryGetEmptyIndex(out int index)
    {
        index = debuffShowList.Count;
        if (index < Icons)
            return true;
        // With ends at 9000, 4000 and 7000 this gives 1; on equal ends the lower place wins.
        index = debuffShowList.IndexOf(debuffShowList.MinBy(debuff => debuff.EndTime)!);
        return false;
    }

    public void AddShowDebuff(DeBuffBase debuff) => debuffShowList.Add(debuff);

    public void RemoveShowDebuff(int index) => debuffShowList.RemoveAt(index);

    public int GetDebuffInShowListIndex(DeBuffBase debuff) => debuffShowList.IndexOf(debuff);

    /// <summary>
    /// The place of the newest icon, or -1 without any.
    /// </summary>
    public int GetDebuffIconIndex() => debuffShowList.Count - 1;
}

public static class DeBuffFactory
{
    public static DeBuffBase GetDeBuff(int type, CommandContext context)
    {
        DeBuffBase debuff = type switch
        {
            DeBuffType.CatchFire => new DeBuffCatchFire(),
            DeBuffType.LeakingWater => new DeBuffLeakingWater(),
            DeBuffType.TurbineDamage => new DeBuffTurbineDamage(),
            DeBuffType.GunDamage => new DeBuffGunDamage(),
            DeBuffType.DeckDamage => new DeBuffDeckDanage(),
            DeBuffType.RadarDamage => new DeBuffRadarDamage(),
            DeBuffType.TorpedoDamage => new DeBuffTorpedoDamage(),
            _ => new DeBuffBase(),
        };
        // Must come before the harm is put on: it sets deBuffType, which goes into deBuffIdList,
        // and the values that StartTrigger may read.
        debuff.Init(type);
        return debuff;
    }
}
