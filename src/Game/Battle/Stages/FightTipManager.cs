/*
 * Queues banners and plays them one after another. ShowTip builds a banner at once, still folded,
 * and PlayNextTip starts the oldest when nothing plays and the fight isn't paused. Each banner
 * carries PlayNextTip as its end action, so the queue empties itself. ShowNews goes the same way
 * but never lines up behind others, and remembers its banner in news so that a later one may
 * replace it.
 */
using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Stages;

/// <summary>Whom a banner pleases.</summary>
public static class FightTipType
{
    public const int Unknown = 0;
    public const int Neutral = 1;
    public const int Positive = 2;
    public const int Negative = 3;
}

/// <summary>Announces what happens in a fight, one banner at a time; none begins while the fight stands still.</summary>
public sealed class FightTipManager : Singleton<FightTipManager>
{
    private readonly Queue<FightTipControl> TipQueque = [];
    private SceneObject? FightTipParent;
    private FightTipControl? playing;
    private FightTipControl? news;
    private bool isPause;

    private FightTipManager() { }

    public void OnInit() => FightTipParent = World.Current.Find("Canvas/FightTipParent");

    public void ShowTip(string str, int fightTipType)
    {
        if (
            fightTipType == FightTipType.Unknown
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFIGHT, "FightTip")
                is not { } made
            || made.Get<FightTipControl>() is not { } tip
        )
            return;
        made.SetParent(FightTipParent, keepWorld: false);
        made.LocalPosition = new Vector3(0, 200, 0);
        var (top, bottom) = GetColor(fightTipType);
        tip.Show(str, GetBg(fightTipType), top, bottom);
        TipQueque.Enqueue(tip);
        PlayNextTip();
    }

    /// <summary>The same for news that is old soon: newer one takes its place, and it is left out while others show or wait.</summary>
    public void ShowNews(string str, int fightTipType)
    {
        if (isPause || TipQueque.Count > 0)
            return;
        if (playing is { IsDestroyed: false } shown)
        {
            // Only a banner that was itself news may be cut short; an ordinary one plays to its
            // end and the news is dropped.
            if (shown != news)
                return;
            shown.Object.DestroyNow();
        }
        ShowTip(str, fightTipType);
        // Nothing waited or played, so the banner just made, if any, was started at once and is
        // the one in playing.
        news = playing;
    }

    /// <summary>
    /// Only holds back the next start; it doesn't touch a banner that already plays.
    /// </summary>
    public void Pause() => isPause = true;

    public void Resume()
    {
        isPause = false;
        // A banner that ended during the pause couldn't start its follower, so the queue needs
        // this push.
        PlayNextTip();
    }

    public void PlayNextTip()
    {
        // The order matters: TryDequeue writes to playing, so it may run only once the other two
        // tests have passed. On an empty queue it leaves playing null.
        if (isPause || playing is { IsDestroyed: false } || !TipQueque.TryDequeue(out playing))
            return;
        playing.SetEndAction(PlayNextTip);
        playing.Play();
    }

    public static string? GetBg(int fightTipType) =>
        fightTipType switch
        {
            FightTipType.Neutral => "Neutral",
            FightTipType.Positive => "Positive",
            FightTipType.Negative => "Negative",
            _ => null,
        };

    private static (Color Top, Color Bottom) GetColor(int fightTipType) =>
        fightTipType switch
        {
            FightTipType.Neutral => (new(1, 1, 1), Of(150, 159, 168)),
            FightTipType.Positive => (Of(255, 248, 200), Of(240, 180, 100)),
            FightTipType.Negative => (Of(255, 230, 230), Of(245, 160, 160)),
            _ => default,
        };

    /// <summary>
    /// Brings parts of 0 to 255 into the range 0 to 1: 240, 180, 100 become about 0.94, 0.71, 0.39.
    /// </summary>
    private static Color Of(int red, int green, int blue) =>
        new(red / 255f, green / 255f, blue / 255f);
}
