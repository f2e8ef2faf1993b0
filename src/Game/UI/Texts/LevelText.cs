using Saltmere.Core.Text;

namespace Saltmere.Game.UI;

/// <summary>A level where there is little room. English writes it in four ways; other languages have one.</summary>
public static class LevelText
{
    /// <summary>LV.3</summary>
    public static string Loud(int level) => Of(Language.LEVEL_LOUD, level);

    /// <summary>Lv.3</summary>
    public static string Short(int level) => Of(Language.LEVEL_SHORT, level);

    /// <summary>lv.3</summary>
    public static string Quiet(int level) => Of(Language.LEVEL_QUIET, level);

    /// <summary>LV 3</summary>
    public static string Apart(int level) => Of(Language.LEVEL_APART, level);

    private static string Of(int text, int level) =>
        Localization.Instance.GetStringFormat(text, level);
}
