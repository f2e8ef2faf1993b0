using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Screen;

/// <summary>Whose ships and buildings they are.</summary>
public static class FightBloodColorType
{
    public const int Unknown = 0;

    /// <summary>The player's own.</summary>
    public const int Blue = 1;
    public const int Red = 2;

    /// <summary>Allies on the player's side.</summary>
    public const int Green = 3;
}

/// <summary>The colours by which a fight tells its sides apart.</summary>
public sealed class FightBloodColorManager : Singleton<FightBloodColorManager>
{
    private FightBloodColorManager() { }

    public Color GetColor(int type) =>
        type switch
        {
            FightBloodColorType.Red => Of(178, 57, 57),
            FightBloodColorType.Green => Of(38, 191, 143),
            _ => Of(31, 129, 204),
        };

    public Color GetMiniMapColor(int type) =>
        type switch
        {
            FightBloodColorType.Red => Of(105, 13, 13),
            FightBloodColorType.Green => Of(22, 98, 48),
            _ => Of(22, 76, 234),
        };

    private static Color Of(float r, float g, float b) => new(r / 255, g / 255, b / 255);
}
