using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using Saltmere.Core.App;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Text;

/// <summary>Texts by name: data tables and templates name the texts whose ids the code uses as numbers.</summary>
public static class LanguageUtil
{
    private static readonly List<Type> s_listLanguage = [];
    private static readonly ConcurrentDictionary<string, int> s_dictName2Int = [];

    /// <summary>Registers a class whose public constants are text ids.</summary>
    public static void AddLanguageClassType(Type Language)
    {
        s_listLanguage.Add(Language);
        // It may hold what was looked for in vain.
        foreach (var (name, id) in s_dictName2Int)
            if (id == 0)
                s_dictName2Int.TryRemove(name, out _);
    }

    /// <summary>Gives a name an id, whatever it had before.</summary>
    public static bool AddLanguageString(string nm, int id)
    {
        s_dictName2Int[nm] = id;
        return true;
    }

    /// <summary>The id of a name; 0, logged once, when no class has it.</summary>
    public static int ToInt32(string id)
    {
        if (s_dictName2Int.TryGetValue(id, out var known))
            return known;
        var found = Find(id);
        if (found == 0)
            DebugHelp.LogError("Language id:{0} not found in languange enum.", id);
        return s_dictName2Int[id] = found;
    }

    /// <summary>The text of a name in the player's language; a name without id stands for itself.</summary>
    public static string GetStringByName(string? id, bool bNeglectEmptyId = false)
    {
        if (id == null)
            return "<NULL id>";
        if (id == "" && bNeglectEmptyId)
            return "";
        var key = ToInt32(id);
        if (key == 0)
            return id;
        if (OrbekCore.Instance.GetLocalization() is { } texts)
            return texts.GetString(key);
        DebugHelp.LogError("pLoc is null.GetStringByName failed.id:{0}.", id);
        return "";
    }

    private static int Find(string name)
    {
        foreach (var type in s_listLanguage)
            if (type.GetField(name, BindingFlags.Public | BindingFlags.Static) is { } field)
                return Convert.ToInt32(field.GetValue(null), CultureInfo.InvariantCulture);
        return 0;
    }
}
