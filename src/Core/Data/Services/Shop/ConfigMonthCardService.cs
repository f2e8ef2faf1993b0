/*
 * Reads month cards and their bonuses from two tables that are joined by the ids in a card's
 * ServiceBuff. GetByTypeMonthCardBuffInfo walks that join through the two plain lookups, so a
 * change to either of them also changes its answer.
 */
namespace Saltmere.Core.Data.Services;

/// <summary>Answers what month cards give.</summary>
public sealed class ConfigMonthCardService
{
    private static ConfigMonthCardService? s_ConfigMonthCardService;

    public static ConfigMonthCardService Instance
    {
        get => s_ConfigMonthCardService ??= new();
        set { }
    }

    public ConfigItemMonthlyCard? GetMonthCardInfo(int cardId) =>
        ConfigManager.GetInstance().MonthlyCard().GetItem(cardId);

    public ConfigItemMonthlyCardBuff? GetMonthCardBuffInfo(int cardBuffId) =>
        ConfigManager.GetInstance().MonthlyCardBuff().GetItem(cardBuffId);

    /// <summary>The first bonus of a kind that a card gives.</summary>
    public ConfigItemMonthlyCardBuff? GetByTypeMonthCardBuffInfo(int cardId, int iMonthCardBuffType)
    {
        // An unknown card gives an empty loop, and an id without a bonus row is passed over. If
        // ids 11 and 12 have the types 2 and 3, asking for 3 returns row 12.
        foreach (var id in GetMonthCardInfo(cardId)?.ServiceBuff.Elements() ?? [])
            if (
                GetMonthCardBuffInfo(id.ToInt32()) is { } buff
                && buff.BuffType == iMonthCardBuffType
            )
                return buff;
        return null;
    }
}
