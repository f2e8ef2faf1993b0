using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

public sealed class UIProbabilityTop : UITopPanelTempBase;
