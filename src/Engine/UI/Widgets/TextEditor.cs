using System.Globalization;

namespace Saltmere.Engine;

/// <summary>A text being edited: its caret, its selection, and what keys do to them.</summary>
public sealed class TextEditor
{
    public string Text { get; private set; } = "";

    /// <summary>The character before which the next one goes.</summary>
    public int Caret { get; private set; }

    /// <summary>The other end of the selection; at the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public bool HasSelection => Caret != Anchor;

    public string Selection => Text[Start..End];

    public void Set(string text)
    {
        Text = text;
        Caret = Math.Min(Caret, text.Length);
        Anchor = Math.Min(Anchor, text.Length);
    }

    public void MoveTo(int place, bool selects)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        if (!selects)
            Anchor = Caret;
    }

    /// <summary>Moves by a character or a word; without selecting, a selection ends at its edge.</summary>
    public void Move(bool forward, bool byWord, bool selects)
    {
        if (HasSelection && !selects)
            MoveTo(forward ? End : Start, false);
        else
            MoveTo(Next(forward, byWord), selects);
    }

    public void SelectAll()
    {
        Anchor = 0;
        Caret = Text.Length;
    }

    public void SelectWord(int place)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        while (Caret > 0 && char.IsLetterOrDigit(Text[Caret - 1]))
            Caret--;
        Anchor = Caret;
        while (Caret < Text.Length && char.IsLetterOrDigit(Text[Caret]))
            Caret++;
    }

    /// <summary>Puts a text in the selection's place.</summary>
    public void Insert(string added)
    {
        Text = string.Concat(Text.AsSpan(0, Start), added, Text.AsSpan(End));
        MoveTo(Start + added.Length, false);
    }

    /// <summary>Removes the selection, or else what lies beside the caret.</summary>
    public void Erase(bool forward, bool byWord)
    {
        if (!HasSelection)
            Caret = Next(forward, byWord);
        Insert("");
    }

    private int Next(bool forward, bool byWord)
    {
        var at = Step(Caret, forward);
        if (!byWord)
            return at;
        // Past the blanks, then to the far end of the word.
        while (at > 0 && at < Text.Length && !IsWord(forward ? at : at - 1))
            at = Step(at, forward);
        while (at > 0 && at < Text.Length && IsWord(forward ? at : at - 1))
            at = Step(at, forward);
        return at;
    }

    private bool IsWord(int place) => char.IsLetterOrDigit(Text[place]);

    /// <summary>A character as a reader sees it may be several in the text.</summary>
    private int Step(int from, bool forward)
    {
        if (forward)
            return from >= Text.Length
                ? Text.Length
                : from + StringInfo.GetNextTextElementLength(Text, from);
        var at = 0;
        while (at < from)
        {
            var next = at + StringInfo.GetNextTextElementLength(Text, at);
            if (next >= from)
                return at;
            at = next;
        }
        return 0;
    }
}
