using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Base of the counters of stored time, which shortens works.</summary>
public abstract class StoredTimeInfoControl : UIMainResInfoBase
{
    private const float Below = -30;

    protected abstract int Kind { get; }

    /// <summary>In seconds.</summary>
    protected abstract long Stored { get; }

    protected abstract int Title { get; }

    protected abstract int Words { get; }

    public override void Init() => SetValue(Timestamp.AccelerateTimeToString((int)Stored));

    public override void OnDownClick(SceneObject obj) =>
        ShowPopup(nameof(UIMainResIntroduction), Below)
            ?.Get<UIMainResIntroduction>()!
            .ResIntroduction(
                Localization.Instance.GetString(Title),
                Localization.Instance.GetString(Words)
            );

    protected override void OnStarted()
    {
        NowType = Kind;
        base.OnStarted();
    }
}

/// <summary>Shows by how much ships, arms and repairs may still be shortened.</summary>
public sealed class MilitaryTimeInfoControl : StoredTimeInfoControl
{
    protected override int Kind => 13;

    protected override long Stored => DataPool.Instance.roleDataMgr.MilitaryAccelerateTime;

    protected override int Title => Language.MILITARY_TITLE;

    protected override int Words => Language.MILITARY_TIP;
}

/// <summary>Shows by how much buildings and research may still be shortened.</summary>
public sealed class GovernmentTimeInfoControl : StoredTimeInfoControl
{
    protected override int Kind => 14;

    protected override long Stored => DataPool.Instance.roleDataMgr.GovernmentAccelerateTime;

    protected override int Title => Language.GOVERNMENT_TITLE;

    protected override int Words => Language.GOVERNMENT_TIP;
}
