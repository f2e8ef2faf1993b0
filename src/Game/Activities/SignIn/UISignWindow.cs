using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>The sign-ins. Of its tabs only the calendar is in use.</summary>
public sealed class UISignWindow : UIWindow
{
    public Button? m_TabForDaryCheckIn;
    public SceneObject? m_PageForDaryCheckIn;

    /// <summary>Makes room for the calendar.</summary>
    public SceneObject? m_ButtonPanel;

    /// <summary>The kinds of lists.</summary>
    public static class TabType
    {
        public const int UNKNOWN = 0;
        public const int ACHIEVEMENT = 1;
        public const int ACTIVITY = 2;
        public const int DARYCHECKIN = 3;
    }

    public int m_CurTab { get; private set; }

    public void ToggleTab(int tab)
    {
        m_CurTab = tab;
        if (tab != TabType.DARYCHECKIN)
            return;
        SetTabSelected(m_TabForDaryCheckIn!, true);
        m_PageForDaryCheckIn!.SetActive(true);
        m_ButtonPanel?.SetActive(false);
    }

    public void SetTabSelected(Button tab, bool isSelected) =>
        UIAchievementWindow.MarkTab(tab, isSelected);

    public void OnTabAchievementButtonClicked() => ToggleTab(TabType.ACHIEVEMENT);

    public void OnTabActivityButtonClicked() => ToggleTab(TabType.ACTIVITY);

    public void OnTabDaryCheckIn() => ToggleTab(TabType.DARYCHECKIN);

    public void OnCloseButtonClicked() => UIManager.Instance.PopWindow();

    protected override void OnCreated()
    {
        base.OnCreated();
        m_TabForDaryCheckIn.onClickAddListener(OnTabDaryCheckIn);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        ToggleTab(TabType.DARYCHECKIN);
    }
}

/// <summary>The sign-ins' top bar.</summary>
public sealed class UISignTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.DIAMOND, RES_TYPE.ticket];
}
