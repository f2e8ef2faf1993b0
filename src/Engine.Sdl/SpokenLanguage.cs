using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl;

/// <summary>Finds out which language the player's system speaks, by its English name, and in which country.</summary>
internal static unsafe class SpokenLanguage
{
    private static readonly Dictionary<string, string> Names = new()
    {
        ["af"] = "Afrikaans",
        ["ar"] = "Arabic",
        ["eu"] = "Basque",
        ["be"] = "Belarusian",
        ["bg"] = "Bulgarian",
        ["ca"] = "Catalan",
        ["cs"] = "Czech",
        ["da"] = "Danish",
        ["nl"] = "Dutch",
        ["en"] = "English",
        ["et"] = "Estonian",
        ["fo"] = "Faroese",
        ["fi"] = "Finnish",
        ["fr"] = "French",
        ["de"] = "German",
        ["el"] = "Greek",
        ["he"] = "Hebrew",
        ["hu"] = "Hungarian",
        ["is"] = "Icelandic",
        ["id"] = "Indonesian",
        ["it"] = "Italian",
        ["ja"] = "Japanese",
        ["ko"] = "Korean",
        ["lv"] = "Latvian",
        ["lt"] = "Lithuanian",
        ["nb"] = "Norwegian",
        ["nn"] = "Norwegian",
        ["no"] = "Norwegian",
        ["pl"] = "Polish",
        ["pt"] = "Portuguese",
        ["ro"] = "Romanian",
        ["ru"] = "Russian",
        ["sr"] = "SerboCroatian",
        ["hr"] = "SerboCroatian",
        ["sk"] = "Slovak",
        ["sl"] = "Slovenian",
        ["es"] = "Spanish",
        ["sv"] = "Swedish",
        ["th"] = "Thai",
        ["tr"] = "Turkish",
        ["uk"] = "Ukrainian",
        ["vi"] = "Vietnamese",
        ["zh"] = "ChineseSimplified",
    };

    /// <summary>English where the system doesn't say.</summary>
    public static (string Language, string Country) Find()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales == null)
            return ("English", "");
        try
        {
            if (count == 0)
                return ("English", "");
            var language = Marshal.PtrToStringUTF8((nint)locales[0]->language) ?? "";
            var country = Marshal.PtrToStringUTF8((nint)locales[0]->country) ?? "";
            var name =
                language == "zh" && country is "TW" or "HK"
                    ? "ChineseTraditional"
                    : Names.GetValueOrDefault(language, "Unknown");
            return (name, country);
        }
        finally
        {
            SDL_free(locales);
        }
    }
}
