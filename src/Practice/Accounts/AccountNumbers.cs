using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>Gives every identity, such as a guest's name, a number of its own, and keeps it.</summary>
public sealed class AccountNumbers(string path)
{
    private const int First = 1001;

    private readonly JsonFile file = new(path);

    public int FindOrAdd(string identity)
    {
        lock (file)
        {
            var numbers = file.Content;
            if (!numbers.Has(identity))
            {
                numbers[identity] = First + numbers.Count;
                file.Save();
            }
            return JsonUtil.GetInt32(numbers, identity, 0);
        }
    }
}
