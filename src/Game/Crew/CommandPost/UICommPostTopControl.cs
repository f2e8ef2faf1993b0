using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

public sealed class UICommPostTopControl : UIWarehouseTopControl
{
    protected override int[] Counters =>
        [RES_TYPE.RECRUIT_SILVER, RES_TYPE.RECRUIT_GOLDER, RES_TYPE.MEDAL, RES_TYPE.DIAMOND];
}
