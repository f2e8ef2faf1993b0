using Saltmere.Core.App;
using Saltmere.Core.Fights;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Screen;

public static class HurtValueFrontType
{
    public const int Num = 0;
    public const int Other = 1;
}

public static class HurtValueSizeType
{
    public const int Size22 = 0;
    public const int Size16 = 1;
    public const int Size14 = 2;
}

public static class HurtValueColorType
{
    public const int Red = 0;
    public const int Green = 1;
    public const int Write = 2;
    public const int Yellow = 3;
}

/// <summary>How the numbers and words look that rise over ships and buildings.</summary>
public sealed class HurtValueFontManager : Singleton<HurtValueFontManager>
{
    private static readonly int[] Sizes = [22, 16, 14];

    private static readonly (Color Top, Color Bottom)[] Colours =
    [
        (GetColorValue(202, 32, 29), GetColorValue(255, 68, 69)),
        (GetColorValue(9, 159, 83), GetColorValue(36, 234, 134)),
        (GetColorValue(170, 199, 214), GetColorValue(238, 246, 249)),
        (GetColorValue(199, 128, 35), GetColorValue(244, 181, 105)),
    ];

    private HurtValueFontManager() { }

    public static int GetFontSize(int iHurtValueSizeType) =>
        (uint)iHurtValueSizeType < Sizes.Length ? Sizes[iHurtValueSizeType] : 0;

    /// <summary>An unknown type leaves both colours as they are.</summary>
    public static void GetColor(ref Color topColor, ref Color bottomColor, int type)
    {
        if ((uint)type < Colours.Length)
            (topColor, bottomColor) = Colours[type];
    }

    public static int GetColorByWeaponType(int iWeaponType) =>
        iWeaponType switch
        {
            WeaponType.Torpedo or WeaponType.Plane => HurtValueColorType.Red,
            WeaponType.MainGun or WeaponType.Skill => HurtValueColorType.Yellow,
            _ => HurtValueColorType.Write,
        };

    public static int GetSizeByWeaponType(int iWeaponType) =>
        iWeaponType == WeaponType.SecondaryGun
            ? HurtValueSizeType.Size14
            : HurtValueSizeType.Size22;

    public static Color GetColorValue(float r, float g, float b) => new(r / 255, g / 255, b / 255);
}
