using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Shows by how much the military port may still shorten work.</summary>
public sealed class MilitaryTimeInfoControl : UIMainResInfoBase
{
    private const int Kind = 13;

    public override void Init() =>
        SetValue(
            Timestamp.AccelerateTimeToString(DataPool.Instance.roleDataMgr.MilitaryAccelerateTime)
        );

    public override void OnDownClick(SceneObject obj) =>
        ShowPopup(nameof(UIMainResIntroduction), -30)
            ?.Get<UIMainResIntroduction>()!
            .ResIntroduction(
                Localization.Instance.GetString(Language.MILITARY_TITLE),
                Localization.Instance.GetString(Language.MILITARY_TIP)
            );

    protected override void OnStarted()
    {
        NowType = Kind;
        base.OnStarted();
    }
}
