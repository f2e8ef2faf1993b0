namespace Saltmere.Core.Data;

/// <summary>What a player pays in diamonds for what he lacks; client and server reckon by the same rows.</summary>
public static class ResourcePrice
{
    /// <summary>The price of a shortfall of one <see cref="ResourceType"/>.</summary>
    public static long InDiamonds(
        this ConfigResourceConversion table,
        int type,
        long need,
        long have = 0
    )
    {
        if (need == 0 || have >= need)
            return 0;
        return table.GetItem(type) is { Base: > 0 } row
            ? row.InDiamonds(need - have)
            : throw new InvalidDataException($"Resource {type} has no price in diamonds");
    }

    /// <summary>The price of what an action costs beyond the player's stock, each resource rounded up on its own.</summary>
    public static long InDiamonds(
        this ConfigResourceConversion table,
        ResourceAmounts need,
        ResourceAmounts have
    ) =>
        table.InDiamonds(ResourceType.GOLD, need.Gold, have.Gold)
        + table.InDiamonds(ResourceType.STEEL, need.Steel, have.Steel)
        + table.InDiamonds(ResourceType.OIL, need.Oil, have.Oil)
        + table.InDiamonds(ResourceType.ALUMINUM, need.Aluminum, have.Aluminum);

    /// <summary>Single precision throughout: another one would round some prices up by a diamond.</summary>
    private static long InDiamonds(this ConfigItemResourceConversion row, long missing)
    {
        var units = missing / (float)row.Base;
        return (long)
            MathF.Ceiling(units <= row.UnreducedDiamond ? units : MathF.Pow(units, row.Exponent));
    }
}

/// <summary>An amount of each resource that the island yields.</summary>
public readonly record struct ResourceAmounts(
    long Gold = 0,
    long Steel = 0,
    long Oil = 0,
    long Aluminum = 0
);
