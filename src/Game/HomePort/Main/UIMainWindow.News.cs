using System.Collections;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Tells a player who comes back what happened meanwhile: damage to his files, and raids.</summary>
public sealed partial class UIMainWindow
{
    /// <summary>The last report that he was told of; he may leave it unread for days.</summary>
    private const string ToldReport = "told_raid_report";

    /// <summary>Comes before the mate's words, which aren't said while a window is open.</summary>
    private IEnumerator TellNews()
    {
        while (BuildLoader is { IsFilled: false })
            yield return null;
        if (
            (ProfileSetting.Instance.bEnableGuide && GuideDataManager.Instance.IsInForcePeriod())
            || UIManager.Instance.CurrentWindowCount() != 1
        )
            yield break;
        var mails = DataPool.Instance.mailDataMgr;
        if (
            mails.ListMailSystemData.Find(mail => mail is { IsRead: false, IsUrgent: true }) is
            { } urgent
        )
            UIMessageUtil.ShowSingleButtonBox(
                urgent.MailTitle,
                urgent.MailContent,
                _ => new MailRequest().GetSystemContent(urgent.MailId)
            );
        else if (
            mails.LastUnreadDefence is var report
            && report > PlayerLocalData.GetInt(ToldReport, 0)
        )
            TellOfRaids(report);
    }

    private static void TellOfRaids(int report)
    {
        var texts = Localization.Instance;
        var box = UIMessageUtil.ShowMsgBoxEx(
            texts.GetString(Language.RAIDED_TITLE),
            texts.GetString(Language.RAIDED_MEANWHILE)
        );
        if (box == null)
            return;
        PlayerLocalData.SetInt(ToldReport, report);
        box.SetBtnConfirmTitle(texts.GetString(Language.RAIDED_READ));
        box.SetBtnCancelTitle(texts.GetString(Language.RAIDED_STAY));
        // With unread reports, the mail opens at the battles.
        box.OnConfirmCallBack = _ =>
            UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
    }
}
