namespace Saltmere.Game.Tests.Chance.Weeks;

/// <summary>What has come of naming something from a place when a question was asked.</summary>
internal sealed class Luck
{
    private readonly Dictionary<string, (double Gain, int Tries)> questions = [];
    private readonly Dictionary<(string, string), (double Gain, int Tries)> places = [];

    /// <summary>
    /// How much better a place did than the others for the same question, 1 for one that is new. As long as none of them led anywhere it
    /// tells nothing: the time may not have come.
    /// </summary>
    public double Of(string question, string place)
    {
        if (!places.TryGetValue((question, place), out var here))
            return 1;
        var all = questions[question];
        return (1 + here.Gain) / (1 + here.Tries * all.Gain / all.Tries);
    }

    /// <param name="gain">From 0 for a refusal to 1.</param>
    public void Note(string question, string place, double gain)
    {
        Add(questions, question);
        Add(places, (question, place));

        void Add<T>(Dictionary<T, (double Gain, int Tries)> known, T key)
            where T : notnull
        {
            var (gains, tries) = known.GetValueOrDefault(key);
            known[key] = (gains + gain, tries + 1);
        }
    }
}
