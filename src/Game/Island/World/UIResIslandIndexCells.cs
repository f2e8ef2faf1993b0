using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Base of the index's rows for one island each, with a button that leads there.</summary>
public abstract class UIResIslandIndexCell : TableViewCell
{
    public Label? m_TitleName;
    public Button? m_GOHeadTask;

    [Derived]
    public int RowIndex { get; set; }

    /// <summary>Told the row whose island the player wants to see.</summary>
    [Derived]
    public Action<int>? OnTaskItemClick { get; set; }

    public void OnGoAheadTaskClick() => OnTaskItemClick?.Invoke(RowIndex);

    protected override void OnStarted() => m_GOHeadTask.onClickAddListener(OnGoAheadTaskClick);
}

/// <summary>Base of rows that a tap marks, beside the button that leads there.</summary>
public abstract class UIResIslandIndexMarkedCell : UIResIslandIndexCell
{
    public Button? m_Button;

    [Derived]
    public bool ISSelect
    {
        set => Object.Find("SelectBG")!.SetActive(value);
    }

    public void OnItemButtonClicked()
    {
        foreach (var sibling in Object.Parent!.Children)
            sibling.Get<UIResIslandIndexMarkedCell>()?.ISSelect = sibling == Object;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_Button.onClickAddListener(OnItemButtonClicked);
    }
}

/// <summary>A campaign island, and how far the player has come there.</summary>
public sealed class UIResIslandIndexBattleCell : UIResIslandIndexMarkedCell
{
    public Label? m_BattleNumber;

    /// <summary>Has a sign for "Occupied" and one for "NoOccupied".</summary>
    public SceneObject? m_Status;

    /// <summary>The stage that comes next; only the hard form tells.</summary>
    public SceneObject? m_CurrentProgressNum;

    /// <summary>1 in the hard form.</summary>
    [Derived]
    public int hardMode { get; set; }

    /// <summary>Whether all its stages are cleared.</summary>
    [Derived]
    public bool HasOccupied
    {
        set
        {
            m_Status!.Find("Occupied")!.SetActive(value);
            m_Status.Find("NoOccupied")!.SetActive(!value);
            m_CurrentProgressNum!.SetActive(!value && hardMode == 1);
        }
    }

    [Derived]
    public string CanbonName
    {
        set => m_TitleName!.Text = value;
    }

    public void SetBattleNumber(int number) => m_BattleNumber!.SetValue(number);

    public void SetCurentProgressNum(int num)
    {
        if (hardMode == 1)
            m_CurrentProgressNum!.Find("Num")!.Get<Label>()!.SetValue(num);
    }

    public void SetCorbonColor() =>
        Object
            .Find("IconNumberbg")!
            .Get<Image>()
            .SetSprite(AssetFamilyName.UIRESISLAND, hardMode == 1 ? "tiPs_bg_hard" : "tiPs_bg");
}

/// <summary>A resource island that isn't the player's.</summary>
public sealed class UIResIslandIndexIslandCell : UIResIslandIndexCell
{
    public Image? m_ResIcon;
    public Label? m_reducePorduction;

    [Derived]
    public int ResouceType
    {
        set
        {
            if (ResourceIslandInfo.GetIcon(value) is { } icon)
                m_ResIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        }
    }

    /// <summary>A whole number.</summary>
    [Derived]
    public string ReduceProduction
    {
        set =>
            m_reducePorduction!.Text =
                $"{ShortNumber.Short(int.Parse(value, CultureInfo.InvariantCulture))}/h";
    }

    [Derived]
    public string ResIslandName
    {
        set => m_TitleName!.Text = value;
    }
}

/// <summary>What all islands of the player yield together, a line for each resource.</summary>
public sealed class UIResIslandIndexStatisticalCell : TableViewCell
{
    /// <summary>Gold, oil, aluminium and steel, each with "TxtIslandNumber" and "TxtProduction".</summary>
    public List<PlayerResIslandInfoCell> resourcesList = [];

    /// <summary>Told with the resource whose line was tapped.</summary>
    [Derived]
    public Action<int>? OnTaskItemClick { get; set; }

    /// <param name="production">In an hour, without what research adds.</param>
    public void ResourcesCanculate(int index, int islandNumber, int production)
    {
        var line = resourcesList[index].Object;
        line.Find("TxtIslandNumber")!.Get<Label>()!.Text = Localization.Instance.GetStringFormat(
            Language.ResIsLand_Number,
            islandNumber
        );
        production = PortWorth.Now.GetOfIslands(production);
        line.Find("TxtProduction")!.Get<Label>()!.Text = $"{ShortNumber.Short(production)}/h";
    }

    public void OnGoAheadTaskClick(int resource) => OnTaskItemClick?.Invoke(resource);

    protected override void OnStarted()
    {
        foreach (var line in resourcesList)
            line.OnMoveCameraClick = OnGoAheadTaskClick;
    }
}

/// <summary>A base for expeditions, and what it does.</summary>
public sealed class UIResIslandIndexExpeditionCell : UIResIslandIndexMarkedCell
{
    public Label? m_txtLevel;
    public Label? m_txtState;

    public void SetExpeditionBaseName(string name) => m_TitleName!.Text = name;

    public void SetExpeditionBaseLevel(int level) => m_txtLevel!.Text = LevelText.Loud(level);

    /// <param name="state">An <see cref="ExpeditionState"/>.</param>
    public void SetExpeditionBaseState(int state) =>
        m_txtState!.Text =
            ExpeditionLoader.Describe(state)
            ?? Localization.Instance.GetString(Language.EXPEDITION_IDLE);
}

/// <summary>A rival.</summary>
public sealed class UIResIslandIndexPVPCell : UIResIslandIndexCell
{
    public Image? m_MetaIcon;
    public Label? m_Level;

    public void SetPlayerInfo(string playerName, int lv)
    {
        m_TitleName!.Text = playerName;
        m_Level!.Text = LevelText.Loud(lv);
        m_MetaIcon.SetSprite(
            AssetFamilyName.ATLAS_BADGE,
            ConfigRoleLevelService.Instance.GetRoleRankIcon(lv)
        );
    }
}
