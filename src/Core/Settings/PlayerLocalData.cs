using Saltmere.Core.Net;
using Saltmere.Engine;

namespace Saltmere.Core.Settings;

/// <summary>Small choices that stay on the device, apart for each account and written at once.</summary>
public static class PlayerLocalData
{
    /// <summary>These are read before an account is known, so all accounts of the device share them.</summary>
    private static readonly HashSet<string> OfTheDevice = ["bHighQuality", "last_login_type"];

    public static void SetInt(string tag, int val)
    {
        Preferences.SetInt(Key(tag), val);
        Preferences.Save();
    }

    public static void SetFloat(string tag, float val)
    {
        Preferences.SetFloat(Key(tag), val);
        Preferences.Save();
    }

    public static void SetString(string tag, string val)
    {
        Preferences.SetText(Key(tag), val);
        Preferences.Save();
    }

    public static void SetBool(string tag, bool val) => SetInt(tag, val ? 1 : 0);

    public static int GetInt(string tag, int val_default) =>
        Preferences.GetInt(Key(tag), val_default);

    public static float GetFloat(string tag, float val) => Preferences.GetFloat(Key(tag), val);

    public static string GetString(string tag, string val_default) =>
        Preferences.GetText(Key(tag), val_default);

    public static bool GetBool(string tag, bool val_default) =>
        Preferences.Has(Key(tag)) ? Preferences.GetInt(Key(tag)) == 1 : val_default;

    private static string Key(string tag) =>
        $"{(OfTheDevice.Contains(tag) ? 0 : GameClient.Instance.heroInfo.role_orbek_id)}_{tag}";
}
