using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Celebrates that the player has reached a new level.</summary>
public sealed class UIPlayerUpInfoWindow : UIWindow
{
    public Button? closeBtn;
    public Label? levelText;

    /// <summary>The level before the rise.</summary>
    public int NowLevel;

    public int NextLevel;

    [Derived]
    public Action? CloseBtnEvent { get; set; }

    public void CloseEvent()
    {
        UIManager.Instance.PopWindow(this);
        CloseBtnEvent?.Invoke();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        levelText!.Text = NextLevel.ToString(CultureInfo.InvariantCulture);
        closeBtn.onClickAddListener(CloseEvent);
    }
}

/// <summary>A rise of the player's level that is still to be shown.</summary>
public sealed class RoleLevlUpItData
{
    public int CurrentLevel { get; private set; }

    public int NextLevel { get; private set; }

    public void RoleLevelUpInit(int current, int next) =>
        (CurrentLevel, NextLevel) = (current, next);
}
