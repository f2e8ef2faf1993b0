namespace Saltmere.Game.Ships;

/// <summary>How big a main gun is.</summary>
public static class MainGunSize
{
    public const int Unknown = 0;
    public const int Big = 1;
    public const int Middle = 2;
    public const int Small = 3;
}
