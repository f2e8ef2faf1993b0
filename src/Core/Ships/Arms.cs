namespace Saltmere.Core.Ships;

/// <summary>At what a gun shoots, as its row tells.</summary>
public static class GunType
{
    public const int OnlySea = 1;
    public const int AntiAircraft = 2;
    public const int Multiple = 3;
}

/// <summary>The kinds of planes.</summary>
public static class PlaneType
{
    public const int Fighter = 1;
    public const int Torpedo = 2;
    public const int Bombing = 3;
    public const int Scout = 4;
}
