/*
 * Collects damage numbers in memory while recording is switched on and, when saved, writes them to
 * a text file that each save overwrites.
 */
using Saltmere.Core.App;
using Saltmere.Core.Files;

namespace Saltmere.Game.Battle;

/// <summary>Records damage for scripts that check it, and writes it into a file.</summary>
public sealed class FightSaveManager : Singleton<FightSaveManager>
{
    private FightSaveManager() { }

    public bool IsRecording { get; set; }

    public List<int> HurtList { get; } = [];

    public void AddHurt(int hurt)
    {
        if (IsRecording)
            HurtList.Add(hurt);
    }

    public void Save()
    {
        var folder = Path.Combine(CoreIO.GetFolderGameTemp(), "FightSave");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "fight_data.txt"), DataToString());
    }

    /// <summary>
    /// Hits of 5 and 7 give the lines "5", "7" and "total: 12". The sum is checked, so passing the
    /// int range throws.
    /// </summary>
    public string DataToString() =>
        string.Concat(HurtList.Select(hurt => $"{hurt}{Environment.NewLine}"))
        + $"total: {HurtList.Sum()}";
}
