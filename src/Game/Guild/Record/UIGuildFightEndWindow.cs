/*
 * Shows how a watched guild fight ended, from the watcher's side rather than the attackers'. Show
 * takes the worked-out fight, swaps names and result to fit that side, and lets Init and
 * ShowResult fill the head of the window. If there is a tally, it adds the losses and a list of
 * fleets, whose rows Fill writes from the fleets and isAttacker that Show has stored.
 */
using Saltmere.Core.Fights;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The end of a guild fight. Its button leads to the port.</summary>
public sealed class UIGuildFightEndWindow : UIWindow
{
    private static readonly Color ours = GeneralUtils.HtmlStringToColor("7CC4F2");
    private static readonly Color theirs = GeneralUtils.HtmlStringToColor("F2917C");

    public Button? CloseBtn;
    public Label? MyName;
    public Label? EnemyName;
    public Image? ResultImage;
    public Label? ResultText;

    /// <summary>What became of the ships of both sides.</summary>
    public Label? MyLosses;
    public Label? EnemyLosses;

    /// <summary>Whose ships did what, the hardest hitter first.</summary>
    public UICSList? Deeds;

    private List<GuildFightPlayerData> fleets = [];
    private bool isAttacker;

    /// <summary>Tells of the fight that was watched.</summary>
    public void Show(GuildFightReplay fight)
    {
        isAttacker = fight.IsAttacker;
        // IsVictory tells of the attackers, so the watcher has won when it equals his side: for a
        // defender whose attackers lost, false == false gives Success.
        Init(
            isAttacker ? fight.AttackerName : fight.DefenderName,
            isAttacker ? fight.DefenderName : fight.AttackerName,
            fight.IsVictory == isAttacker ? FightResult.Success : FightResult.Fail
        );
        // Without a tally only names and result are set; losses and list stay as they are.
        if (fight.Tally is not { } tally)
            return;
        // The flag asks for the defenders' losses, so a watching attacker passes false for his own
        // and true for the enemy's.
        MyLosses!.Text = LossesOf(tally, !isAttacker);
        EnemyLosses!.Text = LossesOf(tally, isAttacker);
        // Fleets that did no damage get no row. The sorted list must be stored before Deeds.Init,
        // because Fill finds its fleet there by row index.
        fleets =
        [
            .. tally
                .ResultDataTable.Values.SelectMany(each => each.Values)
                .Where(fleet => fleet.TotalHurt > 0)
                .OrderByDescending(fleet => fleet.TotalHurt),
        ];
        Deeds!.Init(fleets.Count, Fill);
    }

    /// <param name="fightResult">One of <see cref="FightResult"/>.</param>
    public void Init(string myName, string enemyName, int fightResult)
    {
        MyName!.Text = myName;
        EnemyName!.Text = enemyName;
        ShowResult(fightResult);
    }

    public void ShowResult(int fightResult)
    {
        // Any value other than Success is shown as a defeat.
        var isVictory = fightResult == FightResult.Success;
        ResultImage.SetSprite(
            AssetFamilyName.UIFIGHT,
            isVictory ? "VictoryBanner" : "DefeatBanner"
        );
        ResultText!.Text = Localization.Instance.GetString(
            isVictory
                ? Language.MAIL_RECORD_ATTACK_RESULT_WIN
                : Language.MAIL_RECORD_ATTACK__RESULT_LOS
        );
    }

    private static string LossesOf(GuildFightResultData tally, bool isDefender)
    {
        var kinds = tally.GetSinkData(isDefender).Values;
        return Localization.Instance.GetStringFormat(
            Language.GUILD_FIGHT_LOSSES,
            kinds.Sum(kind => kind.SinkNum),
            kinds.Sum(kind => kind.TotalNun)
        );
    }

    private void Fill(UICSListItem cell, int index)
    {
        var fleet = fleets[index];
        var name = cell.GetTargetUIComponent<Label>("Text_Name")!;
        name.Text =
            fleet.PlayerName == ""
                ? Localization.Instance.GetString(Language.GUILD_FIGHT_GARRISON)
                : fleet.PlayerName;
        // IsEnemy marks the defenders, whoever watches. With IsEnemy true, an attacker sees the
        // name in theirs (true == true), a defender in ours (true == false).
        name.Color = fleet.IsEnemy == isAttacker ? theirs : ours;
        cell.GetTargetUIComponent<Label>("Text_Damage")!.Text = (
            (int)fleet.TotalHurt
        ).ToCurrencyFormat();
        cell.GetTargetUIComponent<Label>("Text_Sunk")!.SetValue(fleet.SinkNum);
    }

    public void Close() => WayBack.Go(AssetFamilyName.SCENE_MAIN, null);

    protected override void OnStarted()
    {
        base.OnStarted();
        CloseBtn.onClickAddListener(Close);
    }
}
