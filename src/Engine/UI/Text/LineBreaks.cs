namespace Saltmere.Engine;

/// <summary>Says where lines of text may end.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．！？：；）」』】》〉〕…・ー％”’,.!?:;)]}%";

    /// <summary>The end of the piece that starts here and stays on one line if it can.</summary>
    public static int PieceEnd(string text, int start, bool isRich)
    {
        var at = start;
        if (IsIdeograph(text[at]))
            at++;
        else
        {
            at += char.IsHighSurrogate(text[at]) && at + 1 < text.Length ? 2 : 1;
            while (
                at < text.Length
                && (!IsBlank(text[at]) || IsBeforePercent(text, at))
                && !IsIdeograph(text[at])
                && !(isRich && text[at] == '<')
            )
            {
                at++;
                if (text[at - 1] == '-' && at - start > 1)
                    break;
            }
        }
        while (at < text.Length && text[at] > 127 && NeverFirst.Contains(text[at]))
            at++;
        return at;
    }

    /// <summary>Some languages part a number from its mark, but never over two lines.</summary>
    private static bool IsBeforePercent(string text, int at) =>
        text[at] == ' ' && at + 1 < text.Length && text[at + 1] == '%';

    /// <summary>Whether a line may end between the piece before this place and what follows.</summary>
    public static bool CanBreak(string text, int at) =>
        at < text.Length
        && !NeverFirst.Contains(text[at])
        && (text[at - 1] == '-' || IsIdeograph(text[at]) || IsIdeograph(text[at - 1]));

    public static bool IsBlank(char c) => c is ' ' or '\t' or '\n' or '\r' or '\u3000' or '\u200B';

    /// <summary>Chinese and Japanese signs, between which a line may end.</summary>
    private static bool IsIdeograph(char c) =>
        c
            is (>= '\u2E80' and <= '\u9FFF')
                or (>= '\uAC00' and <= '\uD7A3')
                or (>= '\uF900' and <= '\uFAFF')
                or (>= '\uFF01' and <= '\uFF60');
}
