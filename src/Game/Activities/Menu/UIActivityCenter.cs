using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Core.Time;

namespace Saltmere.Game.Activities;

/// <summary>Counts the player's time in the game today, and knows which gifts for it he has opened.</summary>
public sealed class UIActivityCenter : SingletonMono<UIActivityCenter>
{
    /// <summary>The day of the month that was seen last; 0 before the first frame.</summary>
    private int today;

    /// <summary>Today's seconds, as the server told them last; 0 before that, and from midnight on.</summary>
    public float online_time { get; private set; }

    /// <summary>The server's time from which <see cref="online_time"/> counts on.</summary>
    public int loginTime { get; private set; }

    /// <summary>"1" for each gift that was opened.</summary>
    public JsonData? reward_list { get; private set; }

    private static int Now => TimeSync.Instance.GetServerTime();

    /// <summary>It goes on counting from scene to scene.</summary>
    public bool IsDontDestroy() => true;

    public override void OnAwake() => Forget();

    public override void OnPlayerLogout() => Forget();

    public void SetOnlineRewardTime(JsonData? json, float onlineTime)
    {
        // This side also counts while the connection is lost, so what the server says holds each time.
        if (onlineTime >= 0)
            (online_time, loginTime) = (onlineTime, Now);
        reward_list = json ?? reward_list;
    }

    /// <summary>Seconds in the game today.</summary>
    public int GetOnlineTime() => loginTime == 0 ? 0 : Now + (int)online_time - loginTime;

    public int ConvertStringToDateTime() => Timestamp.Today(Now).Day;

    /// <summary>For scripts: a day has begun.</summary>
    public void NextDayTreatment() { }

    protected override void OnFrame()
    {
        var day = ConvertStringToDateTime();
        if (day == today)
            return;
        var isNewDay = today != 0;
        today = day;
        if (!isNewDay)
            return;
        // Yesterday's hours open none of today's gifts.
        (online_time, loginTime) = (0, Now);
        if (reward_list != null)
            reward_list = JsonData.NewArray();
        NextDayTreatment();
    }

    private void Forget()
    {
        (online_time, loginTime, today) = (0, 0, 0);
        reward_list = null;
    }
}
