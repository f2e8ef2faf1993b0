using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>A box that opens once enough stages of an island are cleared.</summary>
public sealed class UICarbonRewardCell : Component
{
    public Image? BoxClose;
    public Image? BoxOPen;
    public Label? RequireCompleteNum;
    public Image? FxLight;
    public Button? btnReceiveReward;

    private int m_CarbomGroup;
    private int m_CarbomIndex;

    /// <param name="isOpen">The player has its goods.</param>
    /// <param name="isHight">It waits for him.</param>
    /// <param name="carbonIndex">From 1.</param>
    public void SetRewardInfo(
        int requireCompleteNum,
        bool isOpen,
        bool isHight,
        int carbonGroup,
        int carbonIndex
    )
    {
        RequireCompleteNum!.Text = $"{requireCompleteNum}";
        BoxOPen!.Enabled = isOpen;
        BoxClose!.Enabled = !isOpen;
        FxLight!.Enabled = btnReceiveReward!.Enabled = isHight;
        (m_CarbomGroup, m_CarbomIndex) = (carbonGroup, carbonIndex);
    }

    /// <summary>Shut until the server has told more.</summary>
    protected override void OnCreated() =>
        BoxOPen!.Enabled = FxLight!.Enabled = btnReceiveReward!.Enabled = false;

    protected override void OnStarted() =>
        btnReceiveReward.onClickAddListener(() =>
            new CarbonFinishRequest().GetCarbonReward(m_CarbomGroup, m_CarbomIndex)
        );
}
