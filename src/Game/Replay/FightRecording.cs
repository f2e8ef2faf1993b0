using System.Globalization;
using System.Text;
using Saltmere.Core.Files;
using Saltmere.Game.Battle;

namespace Saltmere.Game.Replay;

/// <summary>What the attacks of a fight did, as text: a line for each hit, miss, and shell that fell into the sea.</summary>
public sealed class FightRecording
{
    /// <summary>One of <see cref="FightType"/>.</summary>
    public int iFightType;

    /// <summary>The lines of each step; steps come in the order of their first line.</summary>
    public OrderedDictionary<int, List<RecordingData>> RecordingDictionary { get; } = [];

    public void AddRecording(int frame, RecordingAttack attack, int value) =>
        Add(frame, attack, RecordingOutcome.Hit, value);

    public void AddMissRecording(int frame, RecordingAttack attack) =>
        Add(frame, attack, RecordingOutcome.Miss);

    public void AddNotBreakDownRecording(int frame, RecordingAttack attack) =>
        Add(frame, attack, RecordingOutcome.NotBreakDown);

    public void AddDropSeaRecording(int frame, RecordingAttack attack) =>
        Add(frame, attack, RecordingOutcome.DropSea);

    /// <summary>Only some fights have an enemy who isn't a player.</summary>
    public bool GetCamp(bool isEnemy) =>
        isEnemy && iFightType is FightType.Carbon or FightType.ResIsland;

    public string DataToString()
    {
        var text = new StringBuilder();
        foreach (var (frame, records) in RecordingDictionary)
        foreach (var record in records)
            text.Append(CultureInfo.InvariantCulture, $"{frame},{record}").AppendLine();
        return text.ToString();
    }

    public void Save(int recordId)
    {
        var folder = Directory.CreateDirectory($"{CoreIO.GetFolderGameTemp()}/Recording");
        var name = recordId.ToString(CultureInfo.InvariantCulture);
        FileUtilEx.WriteAllText($"{folder.FullName}/{name}.txt", DataToString());
    }

    private void Add(int frame, RecordingAttack attack, RecordingOutcome outcome, int value = 0)
    {
        if (!RecordingDictionary.TryGetValue(frame, out var records))
            RecordingDictionary[frame] = records = [];
        records.Add(
            new RecordingData(attack with { IsEnemy = GetCamp(attack.IsEnemy) }, outcome, value)
        );
    }
}

public enum RecordingOutcome
{
    Hit,
    Miss,
    NotBreakDown,
    DropSea,
}

/// <summary>Who attacked with what.</summary>
/// <param name="Launcher">The attacker's id, or that of a skill.</param>
/// <param name="LauncherType">1 a ship, 2 a building.</param>
/// <param name="WeaponType">One of <see cref="Replay.WeaponType"/>.</param>
public readonly record struct RecordingAttack(
    bool IsEnemy,
    bool IsDefense,
    int Launcher,
    int LauncherType,
    int Weapon,
    int WeaponType
);

public sealed record RecordingData(RecordingAttack Attack, RecordingOutcome Outcome, int Value)
{
    public override string ToString()
    {
        var launcher = Attack.LauncherType switch
        {
            1 => "ship",
            2 => "build",
            _ => "NULL",
        };
        var weapon = Attack.WeaponType switch
        {
            WeaponType.MainGun or WeaponType.SecondaryGun => "gun",
            WeaponType.Plane => "plane",
            WeaponType.Skill => "command skill",
            _ => "NULL",
        };
        var outcome = Outcome switch
        {
            RecordingOutcome.DropSea => "drop sea",
            RecordingOutcome.Miss => "miss",
            RecordingOutcome.NotBreakDown => "not break down",
            _ => Value.ToString(CultureInfo.InvariantCulture),
        };
        var (camp, side) = (
            Attack.IsEnemy ? "NPC" : "Player",
            Attack.IsDefense ? "Defense" : "Attack"
        );
        return $"{camp},{side},{launcher},{Attack.Launcher},{weapon},{Attack.Weapon},{outcome}";
    }
}
