using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The airport's top bar; other windows give it a title of their own.</summary>
public sealed class UIAirportTopControl : UITopPanelTempBase
{
    public void SetTitleName(string name) => TitleName = name;
}

public sealed class UIFortTopControl : UITopPanelTempBase;
