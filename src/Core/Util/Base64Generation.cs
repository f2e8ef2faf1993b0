using System.Text;

namespace Saltmere.Core.Util;

/// <summary>Texts as Base64 and back, for the scripts.</summary>
public static class Base64Generation
{
    public static string StringToBase64(string? text) =>
        Convert.ToBase64String(Encoding.UTF8.GetBytes(text ?? ""));

    public static string Base64ToString(string? text) =>
        Encoding.UTF8.GetString(Convert.FromBase64String(text ?? ""));
}
