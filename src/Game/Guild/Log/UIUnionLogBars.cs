using Saltmere.Core.Text;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The kinds of lines in the guild's log, for windows that scripts add.</summary>
public sealed class UIUnionLogTypeControl : UITypeTabControl
{
    protected override IReadOnlyList<(int Tag, int Name)> Kinds =>
        [
            (UnionLogType.LogType.BattleLog, Language.MAIL_TAB_WARREPORT),
            (UnionLogType.LogType.MembersLog, Language.UNION_BTN_MemberLOG),
            (UnionLogType.LogType.TerritoryLog, Language.UNION_BTN_DomainLOG),
        ];
}

public sealed class UIUnionLogTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.GOLD, RES_TYPE.DIAMOND];
}
