using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A bonus that the player has for a time, such as a month card's.</summary>
/// <param name="StartTime">In server seconds, as its end is; 0 where nobody knows it.</param>
public sealed record FunctionBuff(string Name, string Words, int StartTime, int EndTime)
{
    /// <summary>The one of a month card's bonuses whose words tell all of them.</summary>
    private const int WholeCard = 5;

    /// <summary>How much of its time is over, from 0 to 1.</summary>
    public float Elapsed =>
        StartTime == 0 || EndTime <= StartTime
            ? 0
            : Math.Clamp(
                1 - (float)(EndTime - TimeSync.Instance.GetServerTime()) / (EndTime - StartTime),
                0,
                1
            );

    /// <summary>The one of a kind that is in force now.</summary>
    public static FunctionBuff? Of(int buffType) =>
        buffType switch
        {
            BuffType.MonthCard => DataPool.Instance.roleDataMgr.GetInUseMonthCardItemData()
                is { } card
                ? Of(card)
                : null,
            BuffType.Protect => Protection(),
            BuffType.WeightControl => Tonnage(),
            _ => null,
        };

    /// <summary>What a kind is called while none is in force.</summary>
    public static string NameOf(int buffType) =>
        Localization.Instance.GetString(
            buffType switch
            {
                BuffType.MonthCard => Language.UIFunctionBuffMonthCardControlMoon,
                BuffType.Protect => Language.UIFunctionBuffProtectControlProtect,
                _ => Language.UIFunctionBuffDockWeightControlAdd,
            }
        );

    public static FunctionBuff Of(RoleMonthCardItemData card)
    {
        var cards = ConfigMonthCardService.Instance;
        var bonus = cards.GetByTypeMonthCardBuffInfo(card.CardId, WholeCard);
        return new FunctionBuff(
            bonus?.Name ?? NameOf(BuffType.MonthCard),
            bonus?.Des ?? "",
            card.EndTime - (cards.GetMonthCardInfo(card.CardId)?.Time ?? 0) * 60,
            card.EndTime
        );
    }

    /// <param name="card">One that keeps raiders away.</param>
    public static FunctionBuff Of(ShopCardItemData card)
    {
        var row = ConfigRoleShopService.Instance.GetInfo(card.CardId);
        return new FunctionBuff(
            NameOf(BuffType.Protect),
            row?.Des ?? "",
            card.EndTime - (row?.Time ?? 0) * 60,
            card.EndTime
        );
    }

    /// <summary>By a card, or by what the player got without one.</summary>
    private static FunctionBuff? Protection()
    {
        if (DataPool.Instance.roleShopDataMgr.GetNowUseCradItemData(CardType.Protect) is { } card)
            return Of(card);
        var end = DataPool.Instance.roleDataMgr.ProtectEndTime;
        return end > TimeSync.Instance.GetServerTime()
            ? new FunctionBuff(
                NameOf(BuffType.Protect),
                Localization.Instance.GetString(Language.MAIN_PROTECTED),
                0,
                end
            )
            : null;
    }

    private static FunctionBuff? Tonnage()
    {
        var shop = DataPool.Instance.roleShopDataMgr;
        if (shop.ShipBuffEndTime <= TimeSync.Instance.GetServerTime())
            return null;
        var row = ConfigRoleShopService.Instance.GetInfo(shop.GetNowUseCradId(CardType.DockCost));
        return new FunctionBuff(
            NameOf(BuffType.WeightControl),
            row?.Des
                ?? Localization.Instance.GetString(Language.UIFunctionBuffDockWeightControlAddTen),
            shop.ShipBuffStartTime,
            shop.ShipBuffEndTime
        );
    }

    public static class BuffType
    {
        public const int MonthCard = 0;
        public const int Protect = 1;

        /// <summary>Heavier fleets.</summary>
        public const int WeightControl = 2;
    }
}
