namespace Saltmere.Game.Social;

/// <summary>One letter's place in the words of a <see cref="TrieFilter"/>.</summary>
public class TrieNode
{
    /// <summary>A word ends here.</summary>
    public bool m_end;

    public Dictionary<char, TrieNode> m_values = [];
}

/// <summary>Finds any of many words in a text, also inside longer words. Words of one letter are never found.</summary>
public sealed class TrieFilter : TrieNode
{
    public void AddKey(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return;
        TrieNode node = this;
        foreach (var letter in Plain(key))
        {
            if (!node.m_values.TryGetValue(letter, out var next))
                node.m_values[letter] = next = new TrieNode();
            node = next;
        }
        node.m_end = true;
    }

    /// <summary>Masks each longest word that is found from the left.</summary>
    public string Replace(string text, char mask)
    {
        char[]? masked = null;
        var lower = Plain(text);
        for (var i = 0; i < lower.Length; i++)
        {
            var end = FindEnd(lower, i, longest: true);
            if (end <= i)
                continue;
            masked ??= text.ToCharArray();
            Array.Fill(masked, mask, i, end - i + 1);
            i = end;
        }
        return masked == null ? text : new string(masked);
    }

    public bool HasBadWord(string text)
    {
        var lower = Plain(text);
        for (var i = 0; i < lower.Length; i++)
            if (FindEnd(lower, i, longest: false) > i)
                return true;
        return false;
    }

    /// <summary>Neither case nor the kind of blank matters.</summary>
    private static string Plain(string text) => text.ToLowerInvariant().Replace('\u00a0', ' ');

    /// <summary>The last letter of a word that begins at a place, or that place itself.</summary>
    private int FindEnd(string text, int begin, bool longest)
    {
        var end = begin;
        TrieNode? node = this;
        for (var at = begin; at < text.Length; at++)
        {
            if (!node.m_values.TryGetValue(text[at], out node))
                break;
            if (!node.m_end || at == begin)
                continue;
            end = at;
            if (!longest)
                break;
        }
        return end;
    }
}
