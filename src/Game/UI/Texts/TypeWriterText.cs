/*
 * Reveals a text at a set pace by writing a growing prefix of it to a label. SetData stores the
 * text and queues its coloured spans, Play enables the component, and each OnFrame lets
 * RefreshData advance CurrentIndex until it reaches the end. The span at the front of the queue
 * makes the index jump over its tags, and a temporary closing tag is added while that span is half
 * shown.
 */
using System.Text.RegularExpressions;
using Saltmere.Engine;
using Group = System.Text.RegularExpressions.Group;

namespace Saltmere.Game.UI;

/// <summary>Types a text out on its object's label; colour tags come whole, so that what shows is always well-formed.</summary>
public sealed partial class TypeWriterText : Component
{
    private const string CloseTag = "</color>";

    private Queue<TypeWriterColorData> ColorQueue = new();
    private Label ContentText = null!;
    private string Content = "";
    private int CurrentIndex;
    private float ElapsedTime;
    private bool IsPlaying;
    private Action? OnFinishAction;

    public int CharsPerSecond { get; set; } = 20;

    public bool IsFinish { get; private set; }

    /// <summary>Starts over with a new text.</summary>
    public void SetData(string text)
    {
        // Content has to be set before InitColorData, which searches it. IsPlaying is left alone,
        // so a component that is already playing goes on with the new text.
        Content = text;
        ElapsedTime = 0;
        CurrentIndex = 0;
        IsFinish = false;
        InitColorData();
    }

    /// <summary>Runs when the last character has come, not when all is shown at once.</summary>
    public void SetFinishAction(Action? action) => OnFinishAction = action;

    public void Play()
    {
        if (!IsPlaying)
            Enabled = IsPlaying = true;
    }

    public void Stop()
    {
        if (IsPlaying)
            Enabled = IsPlaying = false;
    }

    /// <summary>
    /// Setting IsFinish makes the next OnFrame return before it reaches the finish action.
    /// </summary>
    public void ShowAllContent()
    {
        ContentText.Text = Content;
        IsFinish = true;
        CurrentIndex = Content.Length;
    }

    protected override void OnCreated()
    {
        ContentText = Object.Get<Label>()!;
        ContentText.Text = "";
    }

    protected override void OnFrame()
    {
        if (IsFinish)
            return;
        if (CurrentIndex < Content.Length)
        {
            RefreshData();
            return;
        }
        // The end is noticed on the frame after the last characters were shown, or at once for an
        // empty text. State is settled before the action runs, so the action may itself call
        // SetData and Play.
        IsFinish = true;
        Stop();
        OnFinishAction?.Invoke();
    }

    private void InitColorData() =>
        ColorQueue = new Queue<TypeWriterColorData>(
            ColoredSpans().Matches(Content).Select(match => new TypeWriterColorData(match))
        );

    private void RefreshData()
    {
        ElapsedTime += Clock.Delta;
        // Whole characters are added and the rest of the time is carried over: at 20 a second, a
        // first frame of 0.12 s gives floor(2.4) = 2 and leaves 0.02 s.
        CurrentIndex = (int)MathF.Floor(ElapsedTime * CharsPerSecond + CurrentIndex);
        if (ElapsedTime >= 1f / CharsPerSecond)
            ElapsedTime %= 1f / CharsPerSecond;
        if (ColorQueue.TryPeek(out var span))
        {
            CurrentIndex += span.PassStart(CurrentIndex);
            CurrentIndex += span.PassEnd(CurrentIndex);
            if (span.IsOverEnd)
                ColorQueue.Dequeue();
        }
        // Elapsed time and tag jumps can carry the index past the end, where the slice below would
        // throw.
        CurrentIndex = Math.Min(CurrentIndex, Content.Length);
        var shown = Content[..CurrentIndex];
        if (ColorQueue.TryPeek(out span) && span.IsOverStart && span.End.Index >= CurrentIndex)
            shown += CloseTag;
        ContentText.Text = shown;
    }

    /// <summary>
    /// A span counts when its colour is in hex and both tags stand on one line.
    /// </summary>
    [GeneratedRegex(
        "(?<ColorStart><color=#[a-f0-9]+>).*?(?<ColorEnd></color>)",
        RegexOptions.IgnoreCase
    )]
    private static partial Regex ColoredSpans();
}

/// <summary>One coloured part of a text that is typed out, and which of its tags have come.</summary>
internal sealed class TypeWriterColorData(Match match)
{
    public Group Start { get; } = match.Groups["ColorStart"];

    public Group End { get; } = match.Groups["ColorEnd"];

    public bool IsOverStart { get; private set; }

    public bool IsOverEnd { get; private set; }

    /// <summary>How far to jump once the opening tag is reached.</summary>
    public int PassStart(int index)
    {
        if (IsOverStart || Start.Index >= index)
            return 0;
        IsOverStart = true;
        return Start.Length;
    }

    public int PassEnd(int index)
    {
        if (IsOverEnd || End.Index >= index)
            return 0;
        IsOverEnd = true;
        return End.Length;
    }
}
