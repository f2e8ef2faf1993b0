using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>What can be done with the guild's building that the player has tapped. It hangs over it.</summary>
public sealed class GuildSelectBuildPanel : Component
{
    public Button? btnBuildAccelerate;
    public Button? btnBuildUpgrade;
    public Button? btnBuildEnter;

    [Derived]
    public Action? onBtnSelectBuildAccelerate { get; set; }

    [Derived]
    public Action? onBtnSelectBuildUpgrade { get; set; }

    [Derived]
    public Action? onBtnSelectBuildEnter { get; set; }

    /// <summary>Set before the target.</summary>
    [Derived]
    public int BuildId { get; set; }

    [Derived]
    public int BuildType { get; set; }

    /// <summary>Shows what fits the building; whoever opens the panel adds the way in.</summary>
    public void SetTarget(SceneObject target)
    {
        Object.Get<UIFollowWithoutScale>()!.SetTarget(target);
        ShowWork();
        btnBuildEnter!.Object.SetActive(false);
    }

    /// <summary>Offers to raise the building, or to hasten the work on it.</summary>
    public void ShowWork()
    {
        var isUnderWork =
            DataPool.Instance.guildDataMgr.GetBuildItemById(BuildId) is { UpEndTime: not 0 };
        btnBuildAccelerate!.Object.SetActive(isUnderWork);
        btnBuildUpgrade!.Object.SetActive(!isUnderWork);
    }

    public void OnButtonBuildAccelerate() => onBtnSelectBuildAccelerate?.Invoke();

    public void OnButtonBuildUpgrade() => onBtnSelectBuildUpgrade?.Invoke();

    public void OnButtonBuildEnter() => onBtnSelectBuildEnter?.Invoke();

    protected override void OnStarted()
    {
        btnBuildAccelerate.onClickAddListener(OnButtonBuildAccelerate);
        btnBuildUpgrade.onClickAddListener(OnButtonBuildUpgrade);
        btnBuildEnter.onClickAddListener(OnButtonBuildEnter);
    }
}
