namespace Saltmere.Game.Fleet;

/// <summary>The scenes from which the fleets can be opened.</summary>
public static class PreviousWindowsType
{
    public const int Unknown = 0;
    public const int MainScene = 1;
    public const int CarbonScene = 2;
    public const int PlayerMainScene = 3;
}
