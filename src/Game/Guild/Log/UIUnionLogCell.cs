using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>A line of the guild's log; one of a battle can unfold.</summary>
public sealed class UIUnionLogCell : TableViewCell
{
    public Label? m_baseInfo;
    public Label? m_timeInfo;
    public Button? m_seeMoreInfo;

    /// <summary>Only seen while it is unfolded.</summary>
    public SceneObject? MoreInfo;

    public Button? m_Review;

    [Derived]
    public Action<int>? ClickDownEvent { get; set; }

    [Derived]
    public int iUnionLogTerritoryCellType { get; set; }

    [Derived]
    public int RowIndex { get; set; }

    [Derived]
    public GuildLogItemData? itemData
    {
        set
        {
            if (value == null)
                return;
            m_baseInfo!.Text = value.LogInfo;
            m_timeInfo!.Text = value.LogTime;
        }
    }

    public void updateCellInfo()
    {
        m_seeMoreInfo!.Object.SetActive(
            iUnionLogTerritoryCellType == UnionLogTerritoryCellType.normal_NoExpand
        );
        MoreInfo!.SetActive(iUnionLogTerritoryCellType == UnionLogTerritoryCellType.normal_Expand);
    }

    public void OnMorInfoButtonClick() => ClickDownEvent?.Invoke(RowIndex);

    protected override void OnStarted()
    {
        base.OnStarted();
        m_seeMoreInfo.onClickAddListener(OnMorInfoButtonClick);
    }
}
