/*
 * Decides, from marks kept in Preferences, whether registration, the day's launch, the return on
 * the second day and the system's version are still to be reported. Each Note method reads its
 * mark, sends through the methods of the class's sending half, and then writes the mark so that
 * later calls stay silent. Dates are stored as text in one fixed, culture-free format, which
 * ReadDate must be able to read back.
 */
using System.Globalization;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Sdk;

/// <summary>Events that go out once an installation, once a day, or on the second day only.</summary>
public sealed partial class OrbekAdvertisementSDK
{
    private const string SignUp = "SIGN_UP";
    private const string Launch = "ORBEK_LAUNCH";
    private const string FirstDay = "DAY2_TODAY";
    private const string SecondDay = "DAY2_RETENTION";
    private const string SystemVersion = "OSVersionCheck";
    private const string DateFormat = "yyyy-MM-dd";

    /// <summary>The device's date.</summary>
    internal static Func<DateOnly> Today { get; set; } = () => DateOnly.FromDateTime(DateTime.Now);

    private void NoteRegistration()
    {
        // The mere presence of the key counts, whatever its value.
        if (Preferences.Has(SignUp))
            return;
        SendAttributionEvent(SignUp, ParamName.USER_ID, mOrbekID);
        SendFacebookEvent(SignUp, ParamName.ORBEK_ID, mOrbekID);
        SendFacebookEvent("fb_mobile_complete_registration", "fb_registration_method", "facebook");
        SendAnalyticsEvent(SignUp, ParamName.METHO, "google");
        Store(SignUp, "1");
    }

    private void NoteLaunchOfToday()
    {
        // Also silent when the stored day lies ahead: with the 10th stored and the clock set back
        // to the 9th, nothing goes out until the 11th.
        if (ReadDate(Launch) is { } last && last >= Today())
            return;
        SendEverywhere(Launch);
        Store(Launch, Today().ToString(DateFormat, CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// The first call only stores the day. If that was the 10th, further calls on the 10th do
    /// nothing, a call on the 11th sends the event, and a first return on the 12th sends nothing.
    /// </summary>
    private void NoteReturnOnSecondDay()
    {
        if (Preferences.GetInt(SecondDay) == 1)
            return;
        if (ReadDate(FirstDay) is not { } first)
        {
            Store(FirstDay, Today().ToString(DateFormat, CultureInfo.InvariantCulture));
            return;
        }
        if (first == Today())
            return;
        if (first.AddDays(1) == Today())
            SendEverywhere(SecondDay);
        // Set whether or not the event went out, because after any other day the second day can no
        // longer be met.
        Preferences.SetInt(SecondDay, 1);
        Preferences.Save();
    }

    private void NoteSystemVersion()
    {
        if (Preferences.GetInt(SystemVersion) == 1)
            return;
        var wanted = ProfileOther.Instance.APPS_FLYER_VERSION_REQUIRE_MIN_ANDROID;
        // Only the part before the first dot counts, so "13.1" is compared as 13.
        var release = OSUtil.Instance.GetAndroidOperationVersion().Split('.')[0];
        // A release that is no number or is too low leaves no mark, so the check is repeated at
        // the next call, for instance after a system update.
        if (
            !short.TryParse(release, CultureInfo.InvariantCulture, out var version)
            || version < wanted
        )
            return;
        SendEverywhere($"ANDROID_{wanted}_AND_ABOVE");
        Preferences.SetInt(SystemVersion, 1);
        Preferences.Save();
    }

    private void SendEverywhere(string key)
    {
        SendAttributionEvent(key, ParamName.USER_ID, mOrbekID);
        SendFacebookEvent(key, ParamName.ORBEK_ID, mOrbekID);
        SendAnalyticsEvent(key, ParamName.ORBEK_ID, mOrbekID);
    }

    /// <summary>
    /// A missing key yields "0", which doesn't match the format and so gives null, just like
    /// unreadable text.
    /// </summary>
    private static DateOnly? ReadDate(string key) =>
        DateOnly.TryParseExact(
            Preferences.GetText(key, "0"),
            DateFormat,
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var date
        )
            ? date
            : null;

    private static void Store(string key, string value)
    {
        Preferences.SetText(key, value);
        // Saved at once, so that the mark outlasts a game that ends soon after.
        Preferences.Save();
    }
}
