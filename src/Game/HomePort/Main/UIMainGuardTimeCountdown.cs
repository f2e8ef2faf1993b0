using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>How long the port is still safe from raids.</summary>
public sealed class UIMainGuardTimeCountdown : Component
{
    public Label? titleDes;
    public Label? timeValue;

    public int ProtectEndTime => DataPool.Instance.roleDataMgr.ProtectEndTime;

    public void Init()
    {
        Object.SetActive(ProtectEndTime != 0);
        if (ProtectEndTime == 0)
            return;
        titleDes!.Text = Localization.Instance.GetStringFormat(
            Language.STORE_DEFEND_BUFF_TIME,
            Localization.Instance.GetString(Language.UIFunctionBuffProtectControlProtect)
        );
        UITimeCountDownCommon.Count(timeValue!, ProtectEndTime, () => Object.SetActive(false));
    }

    public string GetTitleStr() => "";

    protected override void OnStarted()
    {
        Object.Get<Button>().onClickAddListener(UIFunctionBuffWindow.Open);
        Init();
    }
}
