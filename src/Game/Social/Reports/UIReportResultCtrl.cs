using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Replay;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>How a battle ended: in words, trophies and stars, with the ways to its replay and to revenge.</summary>
public sealed class UIReportResultCtrl : Component
{
    /// <summary>The storage service keeps recordings for three days.</summary>
    private const int SecondsKept = 259200;

    public Color win_Color = Color.White;
    public Color lose_Color = Color.White;
    public Color succefulColor = Color.White;
    public Color failColor = Color.White;
    public Label? result_Info;
    public Label? prize_info;
    public Button? revenge_Button;
    public Button? playback_Button;
    public SceneObject? allstars_Trasnform;

    private MailRecordItemData? report;

    /// <summary>A revenge is on its way; further taps wait.</summary>
    private bool isEnterOver;

    private static ChangeSceneData Mail => UIMailTabControl.WayTo(MailType.PVP_REPORT);

    /// <summary>Whether a battle can still be watched.</summary>
    public static bool HasReplay(MailRecordItemData report) =>
        report.Replay_url != ""
        && report.CreateTime + SecondsKept >= TimeSync.Instance.GetServerTime();

    /// <summary>Shows a battle again, and the mail behind it, or says why it can't be watched.</summary>
    public static void Play(MailRecordItemData report)
    {
        if (HasReplay(report))
            FightRecordManager.Instance.DownloadFightRecord(report.Replay_url, Mail);
        else
            UITipUtil.ShowEx(Language.REPLAY_NONE);
    }

    public void ResultInitInfo(MailRecordItemData report)
    {
        this.report = report;
        var hasWon = report.IsAttack == report.IsVictory;
        result_Info!.Text = Localization.Instance.GetString(
            (report.IsAttack, hasWon) switch
            {
                (true, true) => Language.MAIL_RECORD_ATTACK_RESULT_WIN,
                (true, false) => Language.MAIL_RECORD_ATTACK__RESULT_LOS,
                (false, true) => Language.MAIL_RECORD_DEF_RESULT_WIN,
                (false, false) => Language.MAIL_RECORD_DEF_RESULT_LOS,
            }
        );
        result_Info.Color = hasWon ? succefulColor : failColor;
        var (change, after) = report.IsAttack
            ? (report.attackerPrizeNum, report.Atk_Prize)
            : (report.defencerPrizeNum, report.Def_Prize);
        var before = after - change;
        (prize_info!.Text, prize_info.Color) = (report.IsAttack, hasWon, change) switch
        {
            (true, true, > 0) or (false, true, not 0) => ($"{before}+{change}", win_Color),
            // The change brings its own minus.
            (true, false, < 0) or (false, false, not 0) => ($"{before}{change}", lose_Color),
            (true, false, > 0) => ("", Color.White),
            _ => ($"{before}", Color.White),
        };
        foreach (var (at, star) in allstars_Trasnform!.Children.Index())
            star.SetActive(at < report.Pvp_Star);
        playback_Button!.IsIdle = !HasReplay(report);
        revenge_Button!.Object.SetActive(!report.IsAttack && report.IsVictory && !report.Revenge);
    }

    /// <summary>Raids the attacker's own port.</summary>
    public void Revenge()
    {
        if (isEnterOver)
            return;
        isEnterOver = true;
        RaidRoad.BeginRevenge(report!, () => isEnterOver = false, Mail);
    }

    protected override void OnStarted()
    {
        playback_Button.onClickAddListener(() => Play(report!));
        revenge_Button.onClickAddListener(Revenge);
    }
}
