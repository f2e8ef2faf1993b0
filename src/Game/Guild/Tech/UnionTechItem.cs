using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>
/// A technology of the guild. Its levels count from 1; it stays locked until the guild has a piece of it. So many pieces open
/// the next level.
/// </summary>
public sealed class UnionTechItem
{
    private const string CurrentColor = "<color=#DEC357FF>";
    private const int ShortText = 18;
    private const float OneLine = 65;
    private const float TwoLines = 95;

    private readonly List<string> allSkillDes = [];
    private int lev;
    private Sprite? sprite;
    private int endTime;

    public UnionTechItem(int id, int lev, long piece, bool islock)
    {
        Id = id;
        Piece = piece;
        Islock = islock;
        ReadLevel(lev);
        for (var level = 1; level <= MaxLevel; level++)
            allSkillDes.Add(ConfigUnionTechService.Instance.GetConfig(id, level)?.UpgradeDes ?? "");
    }

    public int Id { get; }

    public int GetLev => lev;

    public long Piece { get; private set; }

    public bool Islock { get; private set; }

    /// <summary>Whether its research was under way when it was told last.</summary>
    public bool IsInResearch { get; private set; }

    /// <summary>The row of the present level.</summary>
    public ConfigItemTechnologyUnion? Config { get; private set; }

    private ConfigItemTechnologyUnion? NextLevelConfig { get; set; }

    public string SkillName => Config?.Name ?? "";

    public string SkillDes => Config?.UpgradeDes ?? "";

    public int TechType => Config?.Type ?? 0;

    public int MaxLevel => Config?.LvMax ?? 0;

    public bool IsMaxLevel => lev == MaxLevel;

    public bool IsPieceEnough => Config is { NeedPiece: > 0 and var need } && Piece / need >= 1;

    public bool CanUpgrade => !IsMaxLevel && IsPieceEnough;

    public float PiecePercentFloat =>
        IsMaxLevel ? 1
        : Config is { NeedPiece: > 0 and var need } ? (float)Piece / need
        : 0;

    public string PiecePercent =>
        IsMaxLevel
            ? MaxLevelStr
            : string.Create(CultureInfo.InvariantCulture, $"{Piece}/{Config?.NeedPiece}");

    public float LevelPercent => MaxLevel < 2 ? 1 : (lev - 1f) / (MaxLevel - 1);

    public string NextLevelSkillDes => IsMaxLevel ? "" : NextLevelConfig?.UpgradeDes ?? "";

    public string UpdateTime => Timestamp.TimeToString2(GetUpdateTime());

    public string UnionCoin => $"{Config?.UpUnionCoin ?? 0}";

    public Sprite? Sprite =>
        sprite ??= AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_SKILL, Config?.Icon ?? "");

    public string LevelString =>
        Localization.Instance.GetStringFormat(Language.UNION_TECH_LEVEL, lev);

    public string MaxLevelStr => Localization.Instance.GetString(Language.UNION_TECH_MAX_LEVEL);

    public string MaxLevelTip =>
        Localization.Instance.GetString(Language.UNION_TECH_FULL_LEVEL_TIP);

    public string LockTip => Localization.Instance.GetString(Language.UNION_TECH_LOCK_TIP);

    public string PieceNotEnough => Localization.Instance.GetString(Language.UNION_TECH_PIECE_TIP);

    /// <summary>The end of its research; 0 without one.</summary>
    public int GetUpdateEndTime() => endTime;

    /// <summary>Seconds that the research of the next level takes.</summary>
    public int GetUpdateTime() => Config?.UpTime ?? 0;

    /// <summary>A level that isn't there counts as the nearest one.</summary>
    public void SetLev(int level)
    {
        ReadLevel(level);
        Islock = false;
    }

    public void SetPiece(long count)
    {
        Piece = count;
        if (count > 0)
            Islock = false;
    }

    public void AddPiece(long offset) => Piece += offset;

    public void SetUpdateEndTime(int time)
    {
        endTime = time;
        IsInResearch = TimeSync.Instance.GetServerTime() < time;
    }

    /// <summary>The height of a level's lines in the list of all levels.</summary>
    public float GetSizeY() => SkillDes.Length < ShortText ? OneLine : TwoLines;

    /// <summary>What a level brings; the present one stands out.</summary>
    public string GetDetailString(int index)
    {
        var isCurrent = index + 1 == lev;
        var title = Localization.Instance.GetStringFormat(
            isCurrent ? Language.UNION_TECH_CURRENT_LEVEL : Language.UNION_TECH_LEVEL,
            index + 1
        );
        var text = $"{title}\n{allSkillDes[index]}\n";
        return isCurrent ? $"{CurrentColor}{text}</color>" : text;
    }

    private void ReadLevel(int level)
    {
        var rows = ConfigUnionTechService.Instance;
        lev = Math.Max(level, 1);
        while (lev > 1 && rows.GetConfig(Id, lev) == null)
            lev--;
        Config = rows.GetConfig(Id, lev);
        NextLevelConfig = rows.GetConfig(Id, lev + 1);
    }
}
