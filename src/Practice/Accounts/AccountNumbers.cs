using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>Gives every identity, such as a guest's name, a number of its own, and keeps it.</summary>
public sealed class AccountNumbers
{
    private const int First = 1001;

    private readonly JsonFile file;
    private int last;

    public AccountNumbers(string path)
    {
        file = new JsonFile(path);
        last = file.Content.Members.Select(each => NumberOf(each.Key)).Append(First - 1).Max();
    }

    public int FindOrAdd(string identity)
    {
        lock (file)
        {
            if (NumberOf(identity) == 0)
            {
                file.Content[identity] = last + 1;
                file.Save();
                file.Remember();
                last++;
            }
            return NumberOf(identity);
        }
    }

    /// <summary>Numbers up to this one are somebody's, even if this file doesn't know it any more.</summary>
    public void Spare(int number)
    {
        lock (file)
            last = Math.Max(last, number);
    }

    /// <summary>0 for nobody, and for what is no number.</summary>
    private int NumberOf(string identity) =>
        file.Content[identity] is { Kind: JsonKind.Integer } number ? number.ToInt32() : 0;
}
