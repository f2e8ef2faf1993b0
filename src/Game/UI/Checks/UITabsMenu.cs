using Saltmere.Engine;

namespace Saltmere.Game.UI;

/// <summary>A tab of a <see cref="UITabsMenu"/>.</summary>
public sealed class UITabsButton : UICheckBox
{
    /// <summary>Its place in the row.</summary>
    public int tabIndex;

    public int TabIndex => tabIndex;
}

/// <summary>A row of tabs that lie over each other, the chosen one on top. Every child is a tab, and one is chosen.</summary>
public sealed class UITabsMenu : Component
{
    private UITabsButton[] listTabBtn = [];
    private UITabsButton? atTabBtn;
    private int initTabIndex;

    /// <summary>Comes with the tag of the chosen tab.</summary>
    [Derived]
    public Action<int>? OnTabsMenuSelectEvent { get; set; }

    /// <summary>Lays the tabs so that those nearer to a place lie above those farther away.</summary>
    public void OnTabsSort(int index)
    {
        foreach (var tab in listTabBtn)
            if (tab.TabIndex > index)
                tab.Object.MoveToBack();
            else if (tab.TabIndex < index)
                tab.Object.MoveToFront();
        if (atTabBtn == null)
            return;
        atTabBtn.IsSelected = true;
        atTabBtn.Object.MoveToFront();
        OnTabsMenuSelectEvent?.Invoke(atTabBtn.TagIndex);
    }

    public void OnCheckBoxClick(SceneObject go, CheckBoxEventType type)
    {
        var tab = go.Get<UITabsButton>()!;
        if (tab.TabIndex == atTabBtn?.TabIndex)
        {
            atTabBtn.IsSelected = true;
            return;
        }
        if (type == CheckBoxEventType.UnSelected)
            return;
        if (atTabBtn != null)
            atTabBtn.IsSelected = false;
        atTabBtn = tab;
        OnTabsSort(tab.TabIndex);
    }

    protected override void OnStarted()
    {
        listTabBtn = [.. Object.Children.Select(child => child.Get<UITabsButton>()!)];
        foreach (var tab in listTabBtn)
        {
            tab.onCheckBoxClickEvent.Add(OnCheckBoxClick);
            if (!tab.IsSelected)
                continue;
            atTabBtn = tab;
            initTabIndex = tab.TabIndex;
        }
        OnTabsSort(initTabIndex);
    }
}

/// <summary>Carries a number on any object.</summary>
public sealed class UITag : Component
{
    public int tagUser;

    [Derived]
    public int TagUser
    {
        get => tagUser;
        set => tagUser = value;
    }
}
