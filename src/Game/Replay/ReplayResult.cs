/*
 * Collects what happens in a fight in one table per kind of event, beside the fight's general
 * data, the raid's rewards and both names. DataToBinary lays all of this out under fixed names,
 * and BinaryToData fills the same objects from such a layout; ReplayFile puts the two to use for
 * files. The names are the contract between both methods, so a new table needs a line in each.
 */
namespace Saltmere.Game.Replay;

/// <summary>A recorded fight.</summary>
public sealed partial class ReplayResult
{
    public FrameTable<ReplayData> ReplayDataTable { get; private set; } = new();

    public FrameTable<ReplayObjectData> CreateObjectDataTable { get; private set; } = new();

    public FrameTable<ReplayHurtData> HurtTable { get; private set; } = new();

    public FrameTable<ReplayDestroyData> DestroyTable { get; private set; } = new();

    public FrameTable<ReplayBulletData> BulletTable { get; private set; } = new();

    public FrameTable<ReplayEffectData> EffectTable { get; private set; } = new();

    /// <summary>Effects by the id of their skill.</summary>
    public FrameTable<ReplayEffectData> SkillEffectTable { get; private set; } = new();

    public FrameTable<ReplayCommandData> CommandTable { get; private set; } = new();

    public FrameTable<ReplayEffectData> CaptainBuffTable { get; private set; } = new();

    public FrameTable<ReplayShakeActionData> ShakeTable { get; private set; } = new();

    public ReplayPvpdData PvpData { get; set; } = new();

    public ReplayInfoData ReplayInfoData { get; } = new();

    public string? EnemyName { get; private set; }

    public string? MyName { get; private set; }

    /// <summary>Adds a fleet and its player.</summary>
    public void SetInfo(string name, int lv, int hp, int totalHp, bool isEnemy)
    {
        // Meant for one call per side: another for the same side replaces the name, yet still
        // passes level and hit points to AddInfo.
        if (isEnemy)
            EnemyName = name;
        else
            MyName = name;
        ReplayInfoData.AddInfo(lv, hp, totalHp, isEnemy);
    }

    /// <summary>What its file holds; what came after the last step isn't in it.</summary>
    public Dictionary<string, object?> DataToBinary()
    {
        // The limit for every table below, so the total has to be final before this is called.
        var count = ReplayInfoData.TotalFrame;
        // Some keys differ from their property, such as CaptainData for CaptainBuffTable. Changing
        // a key here makes files written earlier lose that table without an error.
        return new Dictionary<string, object?>
        {
            ["ReplayObject"] = CreateObjectDataTable.ToBinary(count),
            ["ReplayData"] = ReplayDataTable.ToBinary(count),
            ["DestroyData"] = DestroyTable.ToBinary(count),
            ["BulletData"] = BulletTable.ToBinary(count),
            ["EffectData"] = EffectTable.ToBinary(count),
            ["HurtData"] = HurtTable.ToBinary(count),
            ["CommandData"] = CommandTable.ToBinary(count),
            ["CaptainData"] = CaptainBuffTable.ToBinary(count),
            ["SkillData"] = SkillEffectTable.ToBinary(count),
            ["ShakeData"] = ShakeTable.ToBinary(count),
            ["PlayInfo"] = ReplayInfoData.ToBinary(),
            ["RewardList"] = PvpData.ToBinary(),
            ["MyName"] = MyName,
            ["EnemyName"] = EnemyName,
        };
    }

    /// <summary>Takes in what a file held. Tables may be missing; the fight's own data may not.</summary>
    public void BinaryToData(IReadOnlyDictionary<string, object?> file)
    {
        // Tables come first and the required blocks later, so an exception for a missing block
        // leaves this object partly filled. ReplayFile.Read fills a new object and doesn't return
        // it in that case.
        CreateObjectDataTable.ToData(Table("ReplayObject"));
        ReplayDataTable.ToData(Table("ReplayData"));
        DestroyTable.ToData(Table("DestroyData"));
        BulletTable.ToData(Table("BulletData"));
        EffectTable.ToData(Table("EffectData"));
        HurtTable.ToData(Table("HurtData"));
        CommandTable.ToData(Table("CommandData"));
        CaptainBuffTable.ToData(Table("CaptainData"));
        SkillEffectTable.ToData(Table("SkillData"));
        ShakeTable.ToData(Table("ShakeData"));
        ReplayInfoData.ToData(Bytes("PlayInfo"));
        // The rewards are as necessary as PlayInfo: without them reading fails too.
        PvpData.ToData(Bytes("RewardList"));
        MyName = file.GetValueOrDefault("MyName") as string;
        EnemyName = file.GetValueOrDefault("EnemyName") as string;

        // An entry of another type counts as missing, and the table's ToData is then given null.
        Dictionary<int, List<byte[]>>? Table(string name) =>
            file.GetValueOrDefault(name) as Dictionary<int, List<byte[]>>;

        byte[] Bytes(string name) =>
            file.GetValueOrDefault(name) as byte[]
            ?? throw new InvalidDataException($"A replay has no {name}");
    }
}
