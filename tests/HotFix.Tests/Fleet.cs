/*
 * Gives the script tests a small class family to bind and patch: a base class with overrides, a
 * struct, an enum, a generic class and a class with a text indexer. Members return short,
 * predictable values, so a test can tell from the result alone whether the C# body, a base body or
 * a patch answered. Overloads are addressed by their order of declaration, as in Add and Add#1, so
 * moving them changes what the tests patch.
 */
using System.Collections;

namespace Saltmere.HotFix.Tests;

/// <summary>Classes to bind and to patch, one method for each shape that the weaver meets.</summary>
public class Vessel
{
    public virtual string Hail(int times) => "vessel " + times;

    public virtual string Hail(string whom) => "vessel to " + whom;

    public string Moor() => "moored";
}

public class Ship : Vessel
{
    public const int MostCrew = 900;
    public static string Flag = "plain";
    public int Hull = 10;
    private readonly string yard = "north";
    private int berths = 3;

    public Ship() { }

    public Ship(int hull)
    {
        // A negative hull leaves by an early return, which gives the constructor two exits; a
        // patch must take effect at both of them. Ship(-7) has Hull 0.
        if (hull < 0)
        {
            Hull = 0;
            return;
        }
        Hull = hull;
    }

    public event Action<int>? Hit;

    public string Name { get; set; } = "Ark";

    public Rank Rank { get; set; } = Rank.Frigate;

    public int Berths => berths;

    public static string Port { get; set; } = "none";

    public List<Ship> Escort { get; } = [];

    public Dictionary<string, int> Stores { get; } = new() { ["coal"] = 5 };

    public object? this[int deck, string room] => $"{yard} {deck} {room}";

    public int Add(int a, int b) => a + b;

    public int Add(string text) => text.Length;

    public long Big(long number) => number;

    public object? Ask(IScriptFunction? answer = null) => answer?.Call(7);

    public static double Half(double number) => number / 2;

    public ref readonly int Draught => ref Hull;

    public IEnumerable<string> Roster => Escort.Select(ship => ship.Name).Prepend(Name);

    public override string Hail(int times) => "ship " + base.Hail(times);

    public override string Hail(string whom) => "ship to " + whom;

    /// <summary>
    /// The default and the params array show in the text: Fire("port") gives "port 3 ", with
    /// nothing after the last space.
    /// </summary>
    public string Fire(string at, int shots = 3, params string[] crew) =>
        $"{at} {shots} {string.Join("+", crew)}";

    public int Strike(int damage)
    {
        // Handlers run before Hull is lowered, so they still see the old value; the new one is
        // returned.
        Hit?.Invoke(damage);
        return Hull -= damage;
    }

    public void Sink(string why) => throw new InvalidOperationException("sunk by " + why);

    /// <summary>
    /// With key "abc" and total 4 it sets found to 3 and total to 7 and returns true; an empty key
    /// gives 0 and false.
    /// </summary>
    public bool Find(string key, out int found, ref long total)
    {
        found = key.Length;
        total += found;
        return found > 0;
    }

    public T Pick<T>(T first, T second) => first;

    public IEnumerator Voyage(int days)
    {
        for (var i = 0; i < days; i++)
            yield return i;
    }

    public async Task<int> Wait(int value)
    {
        await Task.Yield();
        return value;
    }

    public int Many(int a, int b, int c, int d, int e, int f, int g, int h, int i) => a + i;

    public int Count(ReadOnlySpan<char> text) => text.Length;

    public int Each(Func<int, int> step) => step(1) + step(2);

    public byte[] Seal(byte[] data) => [.. data, 0, 255];

    [NoHotFix]
    public int Fixed() => 1;
}

/// <summary>Any text is a key of it.</summary>
public class Manifest
{
    /// <summary>
    /// A script that asks an instance for Carrier gets "no Carrier" from the indexer, not this
    /// field.
    /// </summary>
    public static string Carrier = "ours";

    public int Count => 1;

    public object? this[string good] => "no " + good;
}

public enum Rank
{
    Sloop,
    Frigate = 4,
}

public struct Course(float x, float y)
{
    public float X = x;
    public float Y = y;

    public void Turn(float by)
    {
        // Changes the struct in place, so a patch's writes to self must reach the caller's
        // variable.
        X += by;
        Y -= by;
    }
}

public class Crate<T>
{
    public T? Content;

    public T? Swap(T? other)
    {
        var before = Content;
        Content = other;
        return before;
    }
}
