/*
 * Holds constants alone: 0 is for none, the rest lie between 6 and 14, with gaps and in no order.
 */
namespace Saltmere.Game.Resources;

/// <summary>Numbers the island loaders of the world map.</summary>
public static class ResLoaderType
{
    public const int NONE = 0;
    public const int PvpLoader = 12;
    public const int CarbonLoader = 6;
    public const int MyLoader = 13;
    public const int HellDogLoader = 11;
    public const int PlayerLoader = 10;
    public const int ResIslandLoader = 9;
    public const int ExpeditionLoader = 14;
}
