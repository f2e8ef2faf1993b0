using System.Globalization;
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.HomePort;

/// <summary>A bar with a line of news that runs from right to left and hides once it has passed.</summary>
public sealed class UIMainRunLightControl : Component
{
    /// <summary>Units a physics step.</summary>
    public Vector3 Speed = new(2, 0, 0);

    private float _ParentWidth;
    private float _MoveEndPoint;
    private Vector3 _MoveStartPoint;

    [Derived]
    public Label? NoticeText { get; set; }

    /// <summary>Starts a run; during one, the text is replaced and the run becomes longer.</summary>
    public void RegisterBroadcast(string text)
    {
        Object.SetActive(true);
        if (NoticeText == null)
            return;
        NoticeText.Text = GetRealText(text);
        _MoveEndPoint -= _ParentWidth + NoticeText.Measure(NoticeText.Text).X;
        _MoveStartPoint = new Vector3(_ParentWidth * 0.5f, 0, 0);
    }

    /// <summary>Replaces marks such as "&lt;%60&gt;" by the local time that many seconds after 1970.</summary>
    public static string GetRealText(string text)
    {
        var pieces = text.Split(["<%", ">"], StringSplitOptions.None);
        for (var i = 1; i < pieces.Length; i += 2)
            if (long.TryParse(pieces[i], CultureInfo.InvariantCulture, out var seconds))
                pieces[i] = ToLocalDateTime(seconds);
        return string.Concat(pieces);
    }

    public static string ToLocalDateTime(long seconds) =>
        DateTimeOffset
            .FromUnixTimeSeconds(seconds)
            .LocalDateTime.ToString("yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture);

    protected override void OnCreated()
    {
        NoticeText = Object.GetInChildren<Label>(inactive: true);
        _ParentWidth = Object.Rect!.Width;
    }

    protected override void OnStarted()
    {
        if (_MoveEndPoint == 0)
            Object.SetActive(false);
    }

    protected override void OnPhysicsStep()
    {
        if (NoticeText == null || _MoveEndPoint == 0)
            return;
        NoticeText.Object.LocalPosition -= Speed;
        if (NoticeText.Rect.AnchoredPosition.X > _MoveEndPoint)
            return;
        Object.SetActive(false);
        NoticeText.Object.LocalPosition = _MoveStartPoint;
        _MoveEndPoint = 0;
    }
}
