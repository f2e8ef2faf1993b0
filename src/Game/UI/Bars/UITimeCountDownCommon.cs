using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>
/// Counts a text down to a moment of the server's time, then goes. <see cref="Count"/> and <see cref="Remove"/> are all
/// that most texts need, those on the cells of lists included.
/// </summary>
public sealed class UITimeCountDownCommon : Component
{
    /// <summary>A look at which the text isn't touched.</summary>
    private const int Styles = 4;

    private int endTime;
    private int nowTime;
    private int shownTime;
    private bool isAdjustWidth;

    [Derived]
    public Label? TextCountDown { get; set; }

    /// <summary>Takes the time left at "{0}".</summary>
    [Derived]
    public string ValueTemp { get; set; } = "{0}";

    /// <summary>0 to 3 look alike; others write nothing.</summary>
    [Derived]
    public int NowType { get; set; }

    [Derived]
    public Action? OnCountDownEndEvent { get; set; }

    /// <summary>Called once a second.</summary>
    [Derived]
    public Action? OnCountDownUpEvent { get; set; }

    public bool isEnd { get; private set; } = true;

    /// <summary>Has the one countdown of a text count to another moment.</summary>
    public static UITimeCountDownCommon Count(
        Label text,
        int endTime,
        Action? atEnd = null,
        string format = "{0}",
        Action? eachSecond = null
    )
    {
        var counting = text.Object.GetOrAdd<UITimeCountDownCommon>();
        (counting.TextCountDown, counting.ValueTemp) = (text, format);
        (counting.OnCountDownEndEvent, counting.OnCountDownUpEvent) = (atEnd, eachSecond);
        counting.SetEndTime(endTime);
        return counting;
    }

    /// <summary>For a text that has nothing to count, or no longer.</summary>
    public static void Remove(Label text) =>
        text.Object.Get<UITimeCountDownCommon>()?.DestroySeff();

    /// <summary>Starts it.</summary>
    public void SetEndTime(int endTime, bool isAdjustWidths = false)
    {
        this.endTime = endTime;
        isAdjustWidth = isAdjustWidths;
        isEnd = false;
        shownTime = 0;
        // A cell that was used before must not show its old time for a frame.
        Write(TimeSync.Instance.GetServerTime());
    }

    /// <summary>Ends it, with its end call.</summary>
    public void Stop()
    {
        if (isEnd)
            return;
        isEnd = true;
        // What it calls may start another countdown on this text.
        DestroySeff();
        OnCountDownEndEvent?.Invoke();
    }

    /// <summary>Takes it away without a call.</summary>
    public void DestroySeff()
    {
        isEnd = true;
        DestroyNow();
    }

    protected override void OnFrame()
    {
        if (isEnd)
            return;
        var now = TimeSync.Instance.GetServerTime();
        if (now == shownTime)
            return;
        shownTime = now;
        Write(now);
        if (endTime - now < 1)
        {
            Stop();
            return;
        }
        if (now <= nowTime)
            return;
        nowTime = now;
        OnCountDownUpEvent?.Invoke();
    }

    private void Write(int now)
    {
        if (NowType is >= 0 and < Styles)
            TextCountDown?.SetValue(
                Spelling.Fill(ValueTemp, Timestamp.UniteTimeToString(endTime - now, NowType)),
                isAdjustWidth
            );
    }
}
