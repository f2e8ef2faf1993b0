/*
 * Drives a short chain of timed steps. OnStarted shows the first number at once, and
 * RefreshCountDown calls itself again each second until none is left. Then ShowReady swaps the
 * number for the ready picture, whose clip leads to ShowReadyEnd and so to OnEndCountDown.
 * SetPlayerInfo stands apart from the chain and only fills in names and badges.
 */
using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Replay;

/// <summary>Shows who fights, and counts down to the begin of a replay.</summary>
public sealed class FightCountDown : UIWindow
{
    /// <summary>Shows the number.</summary>
    public Label? CountDonw;

    public SceneObject? CountDownObj;

    /// <summary>Comes after the numbers; its clip calls <see cref="ShowReadyEnd"/>.</summary>
    public SceneObject? ReadyObj;

    public Image? MyRank;
    public Label? MyName;
    public Image? EnemyRank;
    public Label? EnemyName;

    /// <summary>Seconds that are left.</summary>
    [Derived]
    public int Count { get; private set; } = 3;

    /// <summary>
    /// Has to be set before the ready clip ends; if it is null then, the countdown ends without
    /// telling anyone.
    /// </summary>
    [Derived]
    public Action? OnEndCountDown { get; set; }

    public void SetPlayerInfo(string myName, int myLv, string enemyName, int enemyLv)
    {
        MyName?.Text = myName;
        EnemyName?.Text = enemyName;
        MyRank.SetSprite(AssetFamilyName.ATLAS_BADGE, GetRank(myLv));
        EnemyRank.SetSprite(AssetFamilyName.ATLAS_BADGE, GetRank(enemyLv));
    }

    public static string GetRank(int lv) => ConfigRoleLevelService.Instance.GetRoleRankIcon(lv);

    /// <summary>
    /// Count drops as it is shown: calls one to three show 3, 2 and 1, and the fourth finds 0 and
    /// goes on to ShowReady.
    /// </summary>
    public void RefreshCountDown()
    {
        if (Count < 1)
        {
            ShowReady();
            return;
        }
        CountDonw?.Text = $"{Count--}";
        Object.Get<Animation>()?.Play("Number");
        CallLater(nameof(RefreshCountDown), 1);
    }

    public void ShowReady()
    {
        CountDownObj?.SetActive(false);
        ReadyObj?.SetActive(true);
        Object.Get<Animation>()?.Play("Ready");
    }

    public void ShowReadyEnd() => OnEndCountDown?.Invoke();

    protected override void OnStarted()
    {
        base.OnStarted();
        RefreshCountDown();
        SoundManager.PlaySoundEffect(Object, Vector3.Zero, "Match_countdown", 1, 1, false);
    }
}
