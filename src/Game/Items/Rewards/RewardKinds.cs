namespace Saltmere.Game.Items;

/// <summary>How a list of rewards is shown.</summary>
public static class DisPlayRewardType
{
    /// <summary>As gains that rise one after another.</summary>
    public const int OneByOne = 0;

    /// <summary>In a window.</summary>
    public const int List = 1;

    /// <summary>As gains, since there is experience among them.</summary>
    public const int Exp = 2;
}

/// <summary>Where a strip of rewards stands.</summary>
public static class RewardUIType
{
    public const int NONE = 0;
    public const int MAIL = 1;
    public const int OTHER = 2;
}

/// <summary>For scripts.</summary>
public static class ObjectType
{
    public const int Unknown = 0;
    public const int Ship = 1;
    public const int Gun = 2;
    public const int Effect = 3;
}
