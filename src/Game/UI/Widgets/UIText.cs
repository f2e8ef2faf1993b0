using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>The fonts that a label can have, in the order of their names.</summary>
public enum TextFontBoldType
{
    Normal,
    CNNormalBlod,
    ENNormal,
}

/// <summary>Fills the label of its object with a text by name, and gives it the font for the player's language.</summary>
public sealed class UIText : Component
{
    private static readonly string[] fontNames =
    [
        "Microsoft-YaHei",
        "FZZhengHeiS-DB-GB",
        "Arena-Condensed-Bold",
    ];

    /// <summary>The text's name; empty leaves the label its own.</summary>
    public string languageId = "";

    public TextFontBoldType fontBoldType;

    public string GetTextId() => languageId;

    public string GetFontString() =>
        Localization.Instance.GetLanguageType() == SystemLanguage.ChineseTraditional
            ? fontNames[0]
            : fontNames[(int)fontBoldType];

    protected override void OnStarted()
    {
        if (Object.Get<Label>() is not { } nowText)
        {
            DebugHelp.LogError("{0} text component not found!.", Object.Name);
            return;
        }
        try
        {
            if (languageId != "")
                nowText.Text = LanguageUtil.GetStringByName(languageId);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(failure, "GetStringByName languageId:{0}.", languageId);
        }
        nowText.Font = ScriptLogicBase.Instance.GetAssetLoader()?.LoadFont(GetFontString());
    }
}
