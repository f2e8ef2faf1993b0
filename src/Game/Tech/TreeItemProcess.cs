using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Ships;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Tech;

/// <summary>A technology at one of its levels, as windows ask for it. Costs, time and conditions are those of reaching it.</summary>
public abstract class TreeItemProcess
{
    /// <summary>Null before <see cref="Init"/>, and for a level that isn't there.</summary>
    public TechnologyRow? ConfigData { get; private set; }

    /// <summary>One of <see cref="TechnologyType"/>.</summary>
    protected abstract int Tree { get; }

    protected abstract string IconAtlas { get; }

    private static TechnologyDataManager Player => DataPool.Instance.technologyDataMgr;

    public virtual void Init(int id, int lv) =>
        ConfigData = TechnologyTrees.Find(ConfigManager.GetInstance(), Tree, id, lv);

    public virtual int GetID() => ConfigData?.Id ?? 0;

    public virtual string GetName() => ConfigData?.Name ?? "";

    public virtual int GetLv() => ConfigData?.Lv ?? 0;

    public virtual int GetMaxLv() => ConfigData?.LvMax ?? 0;

    public virtual Sprite? GetIcon() =>
        ConfigData == null ? null : AssetLoader.Instance.LoadSprite(IconAtlas, ConfigData.Icon);

    public virtual JsonData? GetPreTechnology() => ConfigData?.UpConditions;

    public virtual JsonData? GetUpConditions() => ConfigData?.UpConditions;

    /// <summary>What it does: "value1" to "value3" with their types.</summary>
    public virtual JsonData? GetValues() => ConfigData?.Value;

    public virtual string GetUpgradeDes() => ConfigData?.UpgradeDes ?? "";

    public virtual int GetNeedBuildLv() => ConfigData?.BuildLv ?? 0;

    public virtual int GetGold() => ConfigData?.Gold ?? 0;

    public virtual int GetSteel() => ConfigData?.Steel ?? 0;

    public virtual int GetOil() => ConfigData?.Oil ?? 0;

    public virtual int GetAluminum() => ConfigData?.Aluminum ?? 0;

    public virtual int GetUpTime() => ConfigData?.UpTime ?? 0;

    public virtual int GetTechnologyType() => ConfigData?.Type ?? 0;

    /// <summary>Its place in the window of its tree.</summary>
    public virtual int GetTechType() => ConfigData?.TechType ?? 0;

    /// <summary>One that the window describes in words in place of a value.</summary>
    public virtual bool IsMainTechnology() => ConfigData is { IsDetailed: not 0 };

    public virtual bool IsShowDetailed() => ConfigData is { IsDetailed: 1 };

    public virtual bool IsEnoughBulidLv() =>
        DataPool.Instance.buildDataMgr.GetTechCenterLv() >= GetNeedBuildLv();

    /// <summary>Whether the player has all that must come before.</summary>
    public virtual bool IsCanDevelopment() => GetNeedUpgradeSubSkill(out _) == 0;

    /// <summary>The first technology that has to come before and hasn't; 0 when nothing is missing.</summary>
    /// <param name="lev">The level that it needs.</param>
    public virtual int GetNeedUpgradeSubSkill(out int lev)
    {
        foreach (var condition in GetUpConditions().Elements())
        {
            var id = JsonUtil.GetInt32(condition, "id", 0);
            lev = JsonUtil.GetInt32(condition, "level", 0);
            if (Player.GetTechnologyDataByType(Tree)?.IsUpgrade(id, lev) != true)
                return id;
        }
        lev = 0;
        return 0;
    }

    /// <summary>Adds what each level brings.</summary>
    public virtual void GetDetailData(List<TechnologyDetailData> list)
    {
        foreach (var row in TechnologyTrees.GetLevels(ConfigManager.GetInstance(), Tree, GetID()))
        {
            if (row.Lv == 0)
                continue;
            var detail = new TechnologyDetailData();
            detail.Init(
                row.Lv,
                Spelling.Fill(row.Value_Des, JsonUtil.GetInt32(row.Value, "value1", 0)),
                JsonUtil.GetInt32(row.Value, "type1", 0)
            );
            list.Add(detail);
        }
    }

    /// <summary>The next level of the same technology.</summary>
    public TreeItemProcess GetNextPorcess() => GetSubItemPorcess(GetID(), GetLv() + 1);

    /// <summary>Another technology of the same tree.</summary>
    public TreeItemProcess GetSubItemPorcess(int id, int lev)
    {
        var process = TreeItemProcessFactory.GetProcess(Tree)!;
        process.Init(id, lev);
        return process;
    }
}

public static class TreeItemProcessFactory
{
    /// <summary>Null for what is no tree.</summary>
    public static TreeItemProcess? GetProcess(int technologyType) =>
        technologyType switch
        {
            TechnologyType.Tactics => new TactiscTreeItemProcess(),
            TechnologyType.Government => new GovernmentTreeItemProcess(),
            TechnologyType.AircraftCarrier => new AircraftCarrierTreeItemProcess(),
            TechnologyType.War => new BattleShipTreeItemProcess(),
            TechnologyType.Cruise => new CruiserTreeItemProcess(),
            TechnologyType.Chaser => new ChaserTreeItemProcess(),
            _ => null,
        };
}
