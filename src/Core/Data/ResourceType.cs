namespace Saltmere.Core.Data;

/// <summary>What can be missing and be paid for in diamonds instead: the rows of the table ResourceConversion.</summary>
public static class ResourceType
{
    public const int UNKNOWN = 0;
    public const int GOLD = 1;
    public const int STEEL = 2;
    public const int OIL = 3;
    public const int ALUMINUM = 4;

    /// <summary>Seconds that shall pass at once.</summary>
    public const int TIME = 5;
}
