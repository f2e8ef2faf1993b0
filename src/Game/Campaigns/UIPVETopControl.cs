using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

public sealed class UIPVETopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.OIL, RES_TYPE.DIAMOND];
}
