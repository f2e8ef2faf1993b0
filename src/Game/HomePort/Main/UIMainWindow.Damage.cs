using System.Collections;
using Saltmere.Core.Settings;
using Saltmere.Game.Guide;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <content>Tells a player who comes back of damage to his files.</content>
public sealed partial class UIMainWindow
{
    /// <summary>Comes before the mate's words, which aren't said while a window is open.</summary>
    private IEnumerator TellOfDamage()
    {
        while (BuildLoader is { IsFilled: false })
            yield return null;
        if (
            (ProfileSetting.Instance.bEnableGuide && GuideDataManager.Instance.IsInForcePeriod())
            || UIManager.Instance.CurrentWindowCount() != 1
        )
            yield break;
        if (
            DataPool.Instance.mailDataMgr.ListMailSystemData.Find(mail =>
                mail is { IsRead: false, IsUrgent: true }
            ) is
            { } urgent
        )
            UIMessageUtil.ShowSingleButtonBox(
                urgent.MailTitle,
                urgent.MailContent,
                _ => new MailRequest().GetSystemContent(urgent.MailId)
            );
    }
}
