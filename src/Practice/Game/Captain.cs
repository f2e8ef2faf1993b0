namespace Saltmere.Practice.Game;

/// <summary>Somebody whom nobody plays.</summary>
/// <param name="Rival">Whose level, ships and port he has.</param>
/// <param name="Strength">His rival's number, and for the others how far they are on the way to the next rival.</param>
internal sealed record Captain(int Id, string Name, int Rival, double Strength)
{
    private const int Heads = 12;
    private const double Day = 86400;
    private const double ShortestWave = 5;
    private const int LongerWaves = 8;

    public int Head => HeadOf(Id);

    public int Level => Rivals.LevelOf(Rival);

    /// <summary>Most of his ships are at sea; only a few guard his port.</summary>
    public int ShipCount => 3 + 2 * Rival;

    /// <summary>His trophies at a time, in server seconds.</summary>
    public int PrizeAt(long time) => (int)(20 * Math.Pow(1.23, Strength - 1) * Wave(time, 0.37));

    /// <summary>The power of all his ships; those that guard his port are a part of them.</summary>
    public long PowerAt(long time) =>
        (long)(4500 * Math.Pow(1.17, Strength - 1) * Wave(time, 0.61));

    /// <summary>Those like one rival are 30 numbers apart, and look different all the same.</summary>
    public static int HeadOf(int id) => 1 + (id + id / 30) % Heads;

    /// <summary>All rise and fall by a fifth, each at a pace of his own, so that neighbours pass each other.</summary>
    private double Wave(long time, double shift)
    {
        var days = ShortestWave + Id % LongerWaves;
        return 1 + 0.2 * Math.Sin(Math.Tau * (time / Day / days + Id * shift));
    }
}
