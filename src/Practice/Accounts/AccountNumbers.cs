using Saltmere.Core.Json;

namespace Saltmere.Practice.Accounts;

/// <summary>Gives every identity, such as a guest's name, a number of its own, and keeps it.</summary>
public sealed class AccountNumbers(string file)
{
    private const int First = 1001;

    private readonly Lock turn = new();
    private JsonData? numbers;

    public int FindOrAdd(string identity)
    {
        lock (turn)
        {
            numbers ??= Read();
            if (numbers.Has(identity))
                return JsonUtil.GetInt32(numbers, identity, 0);
            var number = First + numbers.Count;
            numbers[identity] = number;
            File.WriteAllText(file + ".new", numbers.ToJson());
            File.Move(file + ".new", file, overwrite: true);
            return number;
        }
    }

    private JsonData Read() =>
        File.Exists(file)
        && JsonData.TryParse(File.ReadAllText(file), out var read)
        && read.IsObject
            ? read
            : new JsonData();
}
