/*
 * Looks up attributes in the AbilityInFor table and builds their display text; an unknown id gives
 * an empty text.
 */
using System.Globalization;

namespace Saltmere.Core.Data.Services;

/// <summary>Names the attributes that information panels show, and formats their values.</summary>
public sealed class ConfigAbilityInForService
{
    private static ConfigAbilityInForService? s_ConfigAbilityInForService;

    public static ConfigAbilityInForService Instance
    {
        get => s_ConfigAbilityInForService ??= new();
        set { }
    }

    public ConfigItemAbilityInFor? GetInfo(int id) =>
        ConfigManager.GetInstance().AbilityInFor().GetItem(id);

    public string GetTypeStr(int id) => GetInfo(id)?.Type ?? "";

    public string GetNameById(int id) => GetInfo(id)?.Name ?? "";

    /// <summary>
    /// Unit is a format with placeholders, which GetString appends to the name and fills: "Speed"
    /// and " {0}%" with 5 give "Speed 5%".
    /// </summary>
    public string getAddValueFormatById(int id) => GetInfo(id)?.Unit ?? "";

    /// <summary>The name with the value behind it.</summary>
    public string GetString(int id, params object[] args) =>
        GetInfo(id) is { } row
            ? string.Format(CultureInfo.InvariantCulture, row.Name + row.Unit, args)
            : "";
}
