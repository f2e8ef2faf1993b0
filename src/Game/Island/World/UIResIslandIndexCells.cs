using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Base of the index's rows for one island each: a tap leads there.</summary>
public abstract class UIResIslandIndexCell : TableViewCell
{
    public Label? m_TitleName;
    public Button? m_GOHeadTask;

    [Derived]
    public Action? OnTaskItemClick { get; set; }

    protected override void OnStarted() =>
        m_GOHeadTask.onClickAddListener(() => OnTaskItemClick?.Invoke());
}

/// <summary>A campaign island, and how far the player has come there.</summary>
public sealed class UIResIslandIndexBattleCell : UIResIslandIndexCell
{
    public Label? m_BattleNumber;
    public Image? IconNumberbg;
    public SceneObject? Occupied;

    /// <summary>The stage that comes next; only the hard form tells.</summary>
    public Label? m_CurrentProgressNum;

    public void Show(int number, ConfigItemCarbonUi island, bool isHard)
    {
        var stages = (isHard ? island.HardCarbonOrder : island.CarbonOrder).Elements().ToList();
        var cleared = stages.Count(stage =>
            DataPool.Instance.carbonDataMgr.IsComplete(stage.ToInt32())
        );
        m_BattleNumber!.SetValue(number);
        m_TitleName!.Text = island.Name;
        IconNumberbg.SetSprite(AssetFamilyName.UIRESISLAND, isHard ? "tiPs_bg_hard" : "tiPs_bg");
        Occupied!.SetActive(cleared == stages.Count);
        m_CurrentProgressNum!.Object.SetActive(isHard && cleared < stages.Count);
        m_CurrentProgressNum.SetValue(cleared + 1);
    }
}

/// <summary>A resource island that isn't the player's.</summary>
public sealed class UIResIslandIndexIslandCell : UIResIslandIndexCell
{
    public Image? m_ResIcon;
    public Label? m_reducePorduction;

    public void Show(ResIslandItemData island)
    {
        var row = island.Row!;
        m_TitleName!.Text =
            island.OccupantId == 0 ? row.Name : $"{row.Name} · {island.OccupantName}";
        m_reducePorduction!.Text = $"{ShortNumber.Short(row.Production * 60)}/h";
        if (ResourceIslandInfo.GetIcon(row.ResType) is { } icon)
            m_ResIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, icon);
    }
}

/// <summary>What all islands of the player yield together, a line for each resource.</summary>
public sealed class UIResIslandIndexStatisticalCell : TableViewCell
{
    private const int Yield = 22;

    /// <summary>Each names its resource, and has "TxtIslandNumber" and "TxtProduction".</summary>
    public List<PlayerResIslandInfoCell> resourcesList = [];

    /// <summary>Told with the resource whose line was tapped.</summary>
    [Derived]
    public Action<int>? OnTaskItemClick { get; set; }

    /// <param name="islands">The player's by resource.</param>
    public void Show(ILookup<int, ResIslandItemData> islands)
    {
        foreach (var line in resourcesList)
        {
            var own = islands[line.m_resType].ToList();
            var hourly = own.Sum(island => island.Row!.Production * 60);
            hourly += TechnologyCalculationManager.Instance.GetGovernmentAddition(Yield, 0, hourly);
            line.Object.Find("TxtIslandNumber")!.Get<Label>()!.Text =
                Localization.Instance.GetStringFormat(Language.ResIsLand_Number, own.Count);
            line.Object.Find("TxtProduction")!.Get<Label>()!.Text =
                $"{ShortNumber.Short(hourly)}/h";
        }
    }

    protected override void OnStarted()
    {
        foreach (var line in resourcesList)
            line.OnMoveCameraClick = resource => OnTaskItemClick?.Invoke(resource);
    }
}

/// <summary>A rival.</summary>
public sealed class UIResIslandIndexPVPCell : UIResIslandIndexCell
{
    public Image? m_MetaIcon;
    public Label? m_Level;

    public void Show(PvpIslandItemData rival)
    {
        m_TitleName!.Text = rival.EnemyName ?? "";
        m_Level!.Text = $"LV.{rival.EnemyLv}";
        m_MetaIcon.SetSprite(
            AssetFamilyName.ATLAS_BADGE,
            ConfigRoleLevelService.Instance.GetRoleRankIcon(rival.EnemyLv)
        );
    }
}
