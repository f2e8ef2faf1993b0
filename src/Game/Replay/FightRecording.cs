/*
 * Keeps a log of attack outcomes in memory, grouped by step, and turns it into comma-separated
 * text. Each Add method gets a blank RecordingData from the private Add, which has already filed
 * it under its step, and fills it with the matching Init method. DataToString joins the step
 * number with the line that each record makes of itself, and Save writes the result to a file. Set
 * iFightType before the first record, because the side is worked out when a record is added and
 * isn't revised later.
 */
using System.Globalization;
using System.Text;
using Saltmere.Core.Fights;
using Saltmere.Core.Files;
using Saltmere.Game.Battle;

namespace Saltmere.Game.Replay;

/// <summary>
/// What the attacks of a fight did, as text: a line for each hit, miss, and shell that fell into the sea. Only scripts
/// fill it.
/// </summary>
public sealed class FightRecording
{
    /// <summary>One of <see cref="FightType"/>.</summary>
    public int iFightType;

    /// <summary>The lines of each step; steps come in the order of their first line.</summary>
    public OrderedDictionary<int, List<RecordingData>> RecordingDictionary { get; } = [];

    /// <summary>
    /// A hit: the only one of the Add methods that passes a value, which becomes the last column of
    /// the line.
    /// </summary>
    public void AddRecording(
        int frame,
        bool isEnemy,
        bool isDefense,
        int launcher,
        int iRecordingLauncherType,
        int weapon,
        int iWeaponType,
        int value
    ) =>
        Add(frame)
            .Init(
                GetCamp(isEnemy),
                isDefense,
                launcher,
                iRecordingLauncherType,
                weapon,
                iWeaponType,
                value
            );

    /// <summary>
    /// A miss has no value to give; its line ends in the word "miss".
    /// </summary>
    public void AddMissRecording(
        int frame,
        bool isEnemy,
        bool isDefense,
        int launcher,
        int iRecordingLauncherType,
        int weapon,
        int iWeaponType
    ) =>
        Add(frame)
            .InitMiss(
                GetCamp(isEnemy),
                isDefense,
                launcher,
                iRecordingLauncherType,
                weapon,
                iWeaponType
            );

    /// <summary>
    /// Ends its line in "not break down", whatever the launcher and weapon.
    /// </summary>
    public void AddNotBreakDownRecording(
        int frame,
        bool isEnemy,
        bool isDefense,
        int launcher,
        int iRecordingLauncherType,
        int weapon,
        int iWeaponType
    ) =>
        Add(frame)
            .InitNotBreakDown(
                GetCamp(isEnemy),
                isDefense,
                launcher,
                iRecordingLauncherType,
                weapon,
                iWeaponType
            );

    /// <summary>
    /// Ends its line in "drop sea" in place of a number.
    /// </summary>
    public void AddDropSeaRecording(
        int frame,
        bool isEnemy,
        bool isDefense,
        int launcher,
        int iRecordingLauncherType,
        int weapon,
        int iWeaponType
    ) =>
        Add(frame)
            .InitDropSea(
                GetCamp(isEnemy),
                isDefense,
                launcher,
                iRecordingLauncherType,
                weapon,
                iWeaponType
            );

    /// <summary>Only some fights have an enemy who isn't a player.</summary>
    public bool GetCamp(bool isEnemy) =>
        isEnemy && iFightType is FightType.Carbon or FightType.ResIsland;

    /// <summary>
    /// Goes by the order in which steps were first added, not by their numbers: records for steps
    /// 5, 3 and 5 come out as both of step 5, then step 3. No break is appended here, as each
    /// record's text brings its own.
    /// </summary>
    public string DataToString()
    {
        var text = new StringBuilder();
        foreach (var (frame, records) in RecordingDictionary)
        foreach (var record in records)
            text.Append(CultureInfo.InvariantCulture, $"{frame},{record.DataToString()}");
        return text.ToString();
    }

    /// <summary>
    /// The folder is created if it is missing. The file is named after the id alone, so saving the
    /// same id again goes to the same path.
    /// </summary>
    public void Save(int recordId)
    {
        var folder = Directory.CreateDirectory($"{CoreIO.GetFolderGameTemp()}/Recording");
        var name = recordId.ToString(CultureInfo.InvariantCulture);
        FileUtilEx.WriteAllText($"{folder.FullName}/{name}.txt", DataToString());
    }

    /// <summary>
    /// The record is in the list before it is filled, so a caller must initialise it at once. Left
    /// blank, it would read "Player,Attack,NULL,0,NULL,0,0".
    /// </summary>
    private RecordingData Add(int frame)
    {
        // The first record of a step creates its list, which also fixes the step's place in the
        // output.
        if (!RecordingDictionary.TryGetValue(frame, out var records))
            RecordingDictionary[frame] = records = [];
        records.Add(new RecordingData());
        return records[^1];
    }
}

/// <summary>
/// Tells ids of ships from ids of buildings; GetLauncher turns these into the words of the text.
/// </summary>
public static class RecordingLauncherType
{
    public const int Unknown = 0;
    public const int Ship = 1;
    public const int Building = 2;
}

/// <summary>What an attack did.</summary>
public sealed class RecordingData
{
    /// <summary>It is of the side that the computer leads.</summary>
    public bool IsEnemy { get; private set; }

    public bool IsDefense { get; private set; }

    /// <summary>The attacker's id, or that of a skill.</summary>
    public int Launcher { get; private set; }

    /// <summary>One of <see cref="RecordingLauncherType"/>.</summary>
    public int iRecordingLauncherType { get; private set; }

    public int Weapon { get; private set; }

    /// <summary>One of <see cref="WeaponType"/>.</summary>
    public int iWeaponType { get; private set; }

    /// <summary>
    /// Used in the text only when none of the three outcome flags below is set.
    /// </summary>
    public int Value { get; private set; }

    public bool IsMiss { get; private set; }

    public bool IsNotBreakDown { get; private set; }

    public bool IsDropSea { get; private set; }

    /// <summary>
    /// Sets every property, so a record can be filled again without traces of its earlier use. The
    /// parameters hide the properties of the same name, hence "this" on the left.
    /// </summary>
    public void Init(
        bool isEnemy,
        bool isDefense,
        int launcher,
        int iRecordingLauncherType,
        int weapon,
        int iWeaponType,
        int value
    )
    {
        (IsEnemy, IsDefense, Launcher) = (isEnemy, isDefense, launcher);
        (this.iRecordingLauncherType, Weapon) = (iRecordingLauncherType, weapon);
        (this.iWeaponType, Value) = (iWeaponType, value);
        (IsMiss, IsNotBreakDown, IsDropSea) = (false, false, false);
    }

    public void InitMiss(
        bool isEnemy,
        bool isDefense,
        int launcher,
        int iRecordingLauncherType,
        int weapon,
        int iWeaponType
    )
    {
        Init(isEnemy, isDefense, launcher, iRecordingLauncherType, weapon, iWeaponType, 0);
        // Must follow Init, which clears all three flags. The same holds for the two methods
        // below.
        IsMiss = true;
    }

    public void InitNotBreakDown(
        bool isEnemy,
        bool isDefense,
        int launcher,
        int iRecordingLauncherType,
        int weapon,
        int iWeaponType
    )
    {
        Init(isEnemy, isDefense, launcher, iRecordingLauncherType, weapon, iWeaponType, 0);
        IsNotBreakDown = true;
    }

    public void InitDropSea(
        bool isEnemy,
        bool isDefense,
        int launcher,
        int iRecordingLauncherType,
        int weapon,
        int iWeaponType
    )
    {
        Init(isEnemy, isDefense, launcher, iRecordingLauncherType, weapon, iWeaponType, 0);
        IsDropSea = true;
    }

    /// <summary>
    /// Sets only the side, the stance and the launcher, with the skill's id as the launcher. The
    /// weapon, the value and the flags keep what they had.
    /// </summary>
    public void InitCommandSkill(int iRecordingLauncherType, int skillID)
    {
        (IsEnemy, IsDefense) = (false, false);
        (Launcher, this.iRecordingLauncherType) = (skillID, iRecordingLauncherType);
    }

    /// <summary>One line of the text, with its break.</summary>
    public string DataToString()
    {
        // One outcome per line, the flags before the value. The Init methods leave at most one
        // flag set, so the order of the tests decides nothing for records they filled.
        var outcome =
            IsDropSea ? "drop sea"
            : IsMiss ? "miss"
            : IsNotBreakDown ? "not break down"
            : Value.ToString(CultureInfo.InvariantCulture);
        // A player's ship 7 that hits for 150 with main gun 3 while attacking gives
        // "Player,Attack,ship,7,gun,3,150". FightRecording puts the step in front.
        return $"{GetCamp(IsEnemy)},{GetDefense(IsDefense)},{GetLauncher()},{Launcher},{GetWeapon()},{Weapon},{outcome}{Environment.NewLine}";
    }

    /// <summary>
    /// Turns the stored side into its word. The method of the same name in FightRecording decides
    /// that side from the fight type.
    /// </summary>
    public static string GetCamp(bool isEnemy) => isEnemy ? "NPC" : "Player";

    public static string GetDefense(bool isDefense) => isDefense ? "Defense" : "Attack";

    public string GetLauncher() =>
        iRecordingLauncherType switch
        {
            RecordingLauncherType.Ship => "ship",
            RecordingLauncherType.Building => "build",
            _ => "NULL",
        };

    /// <summary>
    /// Main and secondary guns share one word. Kinds not listed, such as torpedoes and machine
    /// guns, read "NULL".
    /// </summary>
    public string GetWeapon() =>
        iWeaponType switch
        {
            WeaponType.MainGun or WeaponType.SecondaryGun => "gun",
            WeaponType.Plane => "plane",
            WeaponType.Skill => "command skill",
            _ => "NULL",
        };
}
