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
        last = file.Content.Items.Select(number => number.ToInt32()).Append(First - 1).Max();
    }

    public int FindOrAdd(string identity)
    {
        lock (file)
        {
            var numbers = file.Content;
            if (!numbers.Has(identity))
            {
                numbers[identity] = last + 1;
                file.Save();
                last++;
            }
            return JsonUtil.GetInt32(numbers, identity, 0);
        }
    }

    /// <summary>Numbers up to this one are somebody's, even if this file doesn't know it any more.</summary>
    public void Spare(int number)
    {
        lock (file)
            last = Math.Max(last, number);
    }
}
