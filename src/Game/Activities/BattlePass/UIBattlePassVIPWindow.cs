using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>Sells the higher pass for tickets.</summary>
public sealed class UIBattlePassVIPWindow : Component
{
    private const int Cost = 2001;

    public Button? btnBuyVip;

    public void OnBtnBuyVipClick()
    {
        var texts = Localization.Instance;
        UIMessageUtil.ShowMsgBox(
            texts.GetString(Language.BATTLEPASS_GETVIP),
            texts.GetString(Language.BATTLEPASS_GETVIP_CONFIRM),
            Buy
        );
    }

    protected override void OnStarted()
    {
        Object
            .Find("Window/Bg/TxtCutdownTIme")!
            .Get<Label>()!
            .SetValue(
                UIBattlePassWindow.GetLeftDays(DataPool.Instance.roleDataMgr.BattlePassLeftDays)
            );
        btnBuyVip!
            .Object.Find("Image/Title")!
            .Get<Label>()!
            .SetValue(Localization.Instance.GetString(Language.BATTLEPASS_SEASON_LEFTTIME_TITLE));
        btnBuyVip.onClickAddListener(OnBtnBuyVipClick);
    }

    private void Buy()
    {
        if (DataPool.Instance.roleDataMgr.ticket < Cost)
        {
            UITipUtil.Show(Localization.Instance.GetString(Language.TICKET_NOTENOUGH));
            return;
        }
        new BattlePassRequest
        {
            Owner = this,
            OnSuccess = _ => UIManager.Instance.PopWindowIfTop(Object),
        }.BuyVip();
    }
}
