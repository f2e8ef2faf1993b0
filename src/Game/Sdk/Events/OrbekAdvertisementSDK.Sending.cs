/*
 * Translates the game's events into the names and parameters of three services: social,
 * attribution and analytics. SendEvent picks the translation by key and goes through SendOwn,
 * SendMoney or SendByChannel to the public Send methods, which can also be called directly. Those
 * methods turn flat name and value arrays into EventValue lists and hold events back while there
 * is no account id. The account, the character and the readiness of analytics are fields of the
 * class, read at the moment of sending.
 */
using System.Globalization;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;

namespace Saltmere.Game.Sdk;

/// <summary>What each service is told of an event.</summary>
public sealed partial class OrbekAdvertisementSDK
{
    /// <summary>To whom events without names of their own go.</summary>
    public enum Channel
    {
        None = 0,
        Facebook = 1,
        Attribution = 2,
        Analytics = 4,
        /// <summary>
        /// A value of its own, not the sum of the three above, which is 7; SendByChannel tests for
        /// it separately.
        /// </summary>
        All = 0xFFFFFF,
    }

    /// <summary>The game's own names of events.</summary>
    public static class EventName
    {
        public const string LevelAchieved = "Level Achieved";
        public const string CompletedTutorial = "Completed Tutorial";
        public const string JoinGroup = "JoinGroup";
        public const string Battle1 = "battle 1";
        public const string SpendVirtualCurrency = "SpendVirtualCurrency";
        public const string EarnVirtualCurrency = "EarnVirtualCurrency";
        public const string UnlockAchievement = "UnlockAchievement";
    }

    public static class ParamName
    {
        public const string ORBEK_ID = "orbek_id";
        public const string USER_ID = "userid";
        public const string CHAR_ID = "char_id";
        public const string VALUE = "value";
        public const string METHO = "metho";
    }

    /// <summary>Names that the analytics service gives a meaning to.</summary>
    private static class Known
    {
        public const string Level = "level";
        public const string Success = "success";
        public const string Destination = "destination";
        public const string Character = "character";
    }

    /// <summary>Sends one of the game's events, or any other by its name to the chosen services.</summary>
    public void SendEvent(string key, string value, int channel)
    {
        // The channel matters only for JoinGroup, Battle1 and keys not listed here; the other
        // named events go to all three services whatever the caller passes.
        switch (key)
        {
            case EventName.SpendVirtualCurrency:
                // The amount travels apart from the pairs here, so the social service gets it as a
                // number.
                SendFacebookEventBySum("fb_mobile_spent_credits", value, OrbekAndCharacter());
                SendAttributionEvent("spend_virtual_currency", ValueUserCharacter(value));
                SendMoney("spend_virtual_currency", value);
                break;
            case EventName.EarnVirtualCurrency:
                // Unlike spending, earning gives the social service its amount as an ordinary text
                // value.
                SendFacebookEvent(
                    "earn_virtual_currency",
                    [ParamName.VALUE, value, .. OrbekAndCharacter()]
                );
                SendAttributionEvent("earn_virtual_currency", ValueUserCharacter(value));
                SendMoney("earn_virtual_currency", value);
                break;
            case EventName.UnlockAchievement:
                SendOwn(
                    value,
                    ("fb_mobile_achievement_unlocked", "fb_description"),
                    ("unlock_achievement", "af_description"),
                    Known.Destination
                );
                break;
            case EventName.LevelAchieved:
                SendOwn(
                    value,
                    ("fb_mobile_level_achieved", "fb_level"),
                    ("level_up", "af_level"),
                    Known.Level
                );
                break;
            case EventName.CompletedTutorial:
                SendOwn(
                    value,
                    ("fb_mobile_tutorial_completion", "fb_success"),
                    ("tutorial_complete", "af_success"),
                    Known.Success
                );
                break;
            case EventName.JoinGroup:
                // Only the name is changed; the caller's channel still decides who is told.
                SendByChannel("join_group", value, (Channel)channel);
                break;
            case EventName.Battle1:
                SendByChannel("tutorial_begin", value, (Channel)channel);
                break;
            default:
                // A key without a translation is sent under its own name.
                SendByChannel(key, value, (Channel)channel);
                break;
        }
    }

    /// <param name="pairs">Names and values by turns; a pair without a value is left out.</param>
    public void SendFacebookEvent(string key, params string[] pairs)
    {
        if (MayTellSocial(key, pairs))
            OutsideServices.Social.Send(key, null, Pairs(pairs));
    }

    /// <summary>The same with an amount, which the service adds up over all players.</summary>
    public void SendFacebookEventBySum(string key, string sum, params string[] pairs)
    {
        if (!MayTellSocial(key, pairs))
            return;
        // Read without regard to the device's language, so "1.5" is one and a half everywhere.
        // Text that is no number is logged and not sent.
        if (float.TryParse(sum, CultureInfo.InvariantCulture, out var amount))
            OutsideServices.Social.Send(key, amount, Pairs(pairs));
        else
            DebugHelp.LogError("{0}: {1} is no amount", key, sum);
    }

    public void SendAttributionEvent(string key, params string[] pairs)
    {
        DebugHelp.LogDebug("SendAttributionEvent:{0} {1}", key, pairs.Length);
        // Needs an account id; without one the event is dropped, not kept for later.
        if (mOrbekID == "")
        {
            DebugHelp.LogApp("[Error] SendAttributionEvent {0}: no account", key);
            return;
        }
        var values = Pairs(pairs);
        foreach (var (name, value) in values)
            DebugHelp.LogDebug("SendAttributionEvent {0}:{1}", name, value);
        OutsideServices.Attribution.Send(key, values);
    }

    /// <summary>
    /// Converts the pairs and leaves the checks to the overload below.
    /// </summary>
    public void SendAnalyticsEvent(string key, params string[] pairs) =>
        SendAnalyticsEvent(key, Pairs(pairs));

    public void SendAnalyticsEvent(string key, IReadOnlyList<EventValue> values)
    {
        DebugHelp.LogDebug("SendAnalyticsEvent:{0} {1}", key, values.Count);
        if (mOrbekID == "")
            return;
        // Analytics needs both an account and a finished start; an event that comes earlier is
        // logged and dropped.
        if (mAnalyticsInit)
            OutsideServices.Analytics.Send(key, values);
        else
            DebugHelp.LogDebug("SendAnalyticsEvent {0}: not ready", key);
    }

    /// <summary>
    /// Cuts the array into twos: "value", "5", "orbek_id", "", "char_id" gives only value = 5, as
    /// the second pair has an empty value and the last name has none. An empty value drops its own
    /// pair without shifting the others, so a missing character id simply disappears from the
    /// event.
    /// </summary>
    private static List<EventValue> Pairs(string[] pairs) =>
        [
            .. pairs
                .Chunk(2)
                .Where(pair => pair.Length == 2 && !string.IsNullOrEmpty(pair[1]))
                .Select(pair => new EventValue(pair[0], pair[1])),
        ];

    /// <summary>
    /// Logs before it decides, so events held back show up in the log too. The number logged counts
    /// names and values together, not pairs.
    /// </summary>
    private bool MayTellSocial(string key, string[] pairs)
    {
        DebugHelp.LogDebug("SendFacebookEvent:{0} {1}", key, pairs.Length);
        return ProfileSetting.Instance.bEnableFB && mOrbekID != "";
    }

    /// <summary>
    /// Each tuple holds an event's name and the name of its value. Attribution and analytics share
    /// the event's name from common, but analytics calls the value by the last argument. For a
    /// level, "level_up" carries "af_level" to the one and "level" to the other.
    /// </summary>
    private void SendOwn(
        string value,
        (string Event, string Value) social,
        (string Event, string Value) common,
        string analytics
    )
    {
        SendFacebookEvent(social.Event, [social.Value, value, .. OrbekAndCharacter()]);
        // The account goes under "userid" here, while the social and analytics services get it as
        // "orbek_id".
        SendAttributionEvent(
            common.Event,
            common.Value,
            value,
            ParamName.USER_ID,
            mOrbekID,
            ParamName.CHAR_ID,
            mCharacterID
        );
        SendAnalyticsEvent(
            common.Event,
            analytics,
            value,
            ParamName.ORBEK_ID,
            mOrbekID,
            Known.Character,
            mCharacterID
        );
    }

    /// <summary>The amount goes out as a number, so that it can be added up.</summary>
    private void SendMoney(string key, string value)
    {
        // Whole numbers only: "250" goes out as 250, while "2.5" is logged and nothing is sent to
        // analytics. The caller's other services have been served by then.
        if (!long.TryParse(value, CultureInfo.InvariantCulture, out var amount))
        {
            DebugHelp.LogError("{0}: {1} is no amount", key, value);
            return;
        }
        // The cast gives the collection its type, so that the overload with EventValue is called
        // and the amount stays a number instead of text. This way doesn't pass through Pairs, so
        // empty ids are not filtered out here.
        SendAnalyticsEvent(
            key,
            (IReadOnlyList<EventValue>)
                [
                    new EventValue(ParamName.VALUE, amount),
                    new EventValue(ParamName.ORBEK_ID, mOrbekID),
                    new EventValue(Known.Character, mCharacterID),
                ]
        );
    }

    private void SendByChannel(string key, string value, Channel channel)
    {
        // Whole values are compared, not single bits: 1 reaches the social service alone and All
        // reaches all three, but a sum such as 3 matches none of these tests.
        if (channel is Channel.Facebook or Channel.All)
            SendFacebookEvent(key, [ParamName.VALUE, value, .. OrbekAndCharacter()]);
        if (channel is Channel.Attribution or Channel.All)
            SendAttributionEvent(key, ValueUserCharacter(value));
        if (channel is Channel.Analytics or Channel.All)
            SendAnalyticsEvent(
                key,
                ParamName.VALUE,
                value,
                ParamName.ORBEK_ID,
                mOrbekID,
                Known.Character,
                mCharacterID
            );
    }

    /// <summary>
    /// Names and values must alternate, since Pairs goes by position; callers put their own pair in
    /// front.
    /// </summary>
    private string[] OrbekAndCharacter() =>
        [ParamName.ORBEK_ID, mOrbekID, ParamName.CHAR_ID, mCharacterID];

    /// <summary>
    /// The counterpart for attribution, with the value first and the account under "userid".
    /// </summary>
    private string[] ValueUserCharacter(string value) =>
        [ParamName.VALUE, value, ParamName.USER_ID, mOrbekID, ParamName.CHAR_ID, mCharacterID];
}
