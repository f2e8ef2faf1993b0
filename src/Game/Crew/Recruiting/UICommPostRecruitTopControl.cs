using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

public sealed class UICommPostRecruitTopControl : UITopPanelTempBase
{
    protected override int[] Counters =>
        [RES_TYPE.RECRUIT_SILVER, RES_TYPE.RECRUIT_GOLDER, RES_TYPE.DIAMOND];
}
