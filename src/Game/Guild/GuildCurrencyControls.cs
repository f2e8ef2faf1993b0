using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Base of the counters of what a player has earned in his guild. Held, one tells what it counts.</summary>
public abstract class GuildCurrencyControl : UIMainResInfoBase
{
    private const float Below = -40;

    /// <summary>Seen while it is held.</summary>
    public SceneObject? SelectObject;

    protected abstract int Amount { get; }

    protected abstract (int Title, int Text) Introduction { get; }

    public override void Init() => Value = Amount;

    /// <summary>Coins come with the guild's data, points with the role's.</summary>
    public void OnGuild() => Init();

    public override void OnDownClick(SceneObject obj)
    {
        OnUpClick(obj);
        SelectObject!.SetActive(true);
        var (title, text) = Introduction;
        ShowPopup(nameof(UIMainResIntroduction), Below)
            ?.Get<UIMainResIntroduction>()
            ?.ResIntroduction(
                Localization.Instance.GetString(title),
                Localization.Instance.GetString(text)
            );
    }

    public override void OnUpClick(SceneObject? obj)
    {
        SelectObject!.SetActive(false);
        base.OnUpClick(obj);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnGuild, this);
        if (tipEvent == null)
            return;
        tipEvent.Object.GetTriggerOnDown(_ => OnDownClick(tipEvent.Object));
        tipEvent.Object.GetTriggerOnUp(_ => OnUpClick(tipEvent.Object));
    }
}

public sealed class GuildCoinInfoControl : GuildCurrencyControl
{
    protected override int Amount => DataPool.Instance.guildDataMgr.UnionCoin;

    protected override (int Title, int Text) Introduction =>
        (Language.UNION_COIN_TITLE, Language.UNION_COIN_TIP);
}

public sealed class GuildPoinInfoControl : GuildCurrencyControl
{
    protected override int Amount => DataPool.Instance.roleDataMgr.UnionPoint;

    protected override (int Title, int Text) Introduction =>
        (Language.UNION_POINT_TITLE, Language.UNION_POINT_TIP);
}
