using Saltmere.Engine;
using Saltmere.Game.UI;
namespace Saltmere.Game.HomePort;
public sealed class UISelectIslandWindow : UIWindow { [Derived] public string OrigialIslandName { get; set; } = ""; [Derived] public int IslandType { get; set; }
 [Derived] public int BuildRequireGridCount { get; set; } [Derived] public int TargetIslandType { get; set; } public void SetIslanType() { } public void HideCostPanel() { }
 [Derived] public Action<int,int>? OnSelectIsland { get; set; } [Derived] public Action? OnClose { get; set; } }
public sealed class UIAirportWindow : UIWindow { [Derived] public int BuildId { get; set; } }
public sealed class UIFortWindow : UIWindow { [Derived] public int BuildId { get; set; } }
