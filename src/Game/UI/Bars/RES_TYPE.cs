/*
 * Numbers the kinds of counter in top bars from 1 to 11 without gaps or repeats, as plain int
 * constants that need no cast.
 */
namespace Saltmere.Game.UI;

/// <summary>What the counters of top bars show.</summary>
public static class RES_TYPE
{
    public const int GOLD = 1;
    public const int STEEL = 2;
    public const int OIL = 3;
    public const int ALUMINUM = 4;
    public const int DIAMOND = 5;
    public const int MEDAL = 6;
    public const int RECRUIT_SILVER = 7;
    public const int RECRUIT_GOLDER = 8;
    public const int UNION_MONEY = 9;
    public const int Prize = 10;
    public const int ticket = 11;
}
