using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The airport's top bar; other windows give it a title of their own.</summary>
public sealed class UIAirportTopControl : UITopPanelTempBase
{
    public void SetTitleName(string name) => TitleName = name;
}

/// <summary>A battery's top bar lies on the window's own background.</summary>
public sealed class UIFortTopControl : UITopPanelTempBase
{
    protected override void OnStarted()
    {
        base.OnStarted();
        IsTopBgShow = false;
    }
}
