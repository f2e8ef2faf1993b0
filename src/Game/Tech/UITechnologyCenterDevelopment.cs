/*
 * Shows one running research with its icon, name, time left and progress, and lets the player
 * finish it early. The owner calls Init with the current research whenever it changes; an ID of 0
 * means there is none and hides the panel. After that OnFrame keeps the time up to date and hides
 * the panel once less than a second remains. OnClick finishes with stored time if there is some,
 * and otherwise asks for diamonds first.
 */
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>The research under way: how far it is, and a button that ends it now. It hides while there is none.</summary>
public sealed class UITechnologyCenterDevelopment : Component
{
    public Image? SkillIcon;
    public Image? Filled;
    public Label? TimeValue;
    public Label? Name;
    public Button? BtnFast;

    private TechnologyItemData InUpdateData = new();
    private TreeItemProcess? TreeProcess;
    private int UpgradeTime;

    /// <summary>
    /// Seconds left by the server's clock; 0 or less once the end has passed.
    /// </summary>
    private int Remaining => InUpdateData.UpEndTime - TimeSync.Instance.GetServerTime();

    public void Init(TechnologyItemData data)
    {
        InUpdateData = data;
        if (data.ID != 0)
        {
            TreeProcess = TreeItemProcessFactory.GetProcess(data.iTechnologyType);
            // A type without a process gives null; the name then stays blank and UpgradeTime is 0,
            // which shows a full bar.
            TreeProcess?.Init(data.ID, data.Lv);
            SkillIcon.SetSprite(TreeProcess?.GetIcon());
            Name!.Text = $"{TreeProcess?.GetName()}  {LevelText.Loud(data.Lv)}";
            UpgradeTime = TreeProcess?.GetUpTime() ?? 0;
            ShowTime();
        }
        SetDevelopmentEnable(data.ID != 0);
    }

    /// <summary>Shows or hides it. The lesson about saved time ends when it goes.</summary>
    public void SetDevelopmentEnable(bool enable)
    {
        Object.SetActive(enable);
        // Also reached when Init finds no research, so the lesson can be told of an end more than
        // once.
        if (!enable)
            GuideDataManager.Instance.OnResearchEnded();
    }

    /// <summary>Ends the research with stored time, or offers to do so for diamonds.</summary>
    public void OnClick()
    {
        // Any stored time at all sends the request at once, without a question.
        if (StoredTime.Building.Seconds > 0)
        {
            SendRequest();
            return;
        }
        // Worked out once, so the player pays by the price he was shown even if he waits; his
        // diamonds are compared with it only when he agrees.
        var price = BusyBuilder.PriceUntil(InUpdateData.UpEndTime);
        UIMessageUtil.ShowHarvestDlg(
            Localization.Instance.GetString(Language.UIGuildBuildTableCellSpeedAdd),
            Localization.Instance.GetString(Language.TACITC_SPEEDUP_TIPS),
            () =>
            {
                if (DataPool.Instance.roleDataMgr.Diamond < price)
                    UITipUtil.ShowEx(Language.code_114);
                else
                    SendRequest();
            },
            new HarvestWindowContentData { Gem = (int)price }
        );
    }

    public void SendRequest() => TechnologyRequest.Finish(InUpdateData);

    protected override void OnStarted() => BtnFast.onClickAddListener(OnClick);

    protected override void OnFrame()
    {
        if (Remaining < 1)
            SetDevelopmentEnable(false);
        else
            ShowTime();
    }

    private void ShowTime()
    {
        // With 30 of 120 seconds left, the bar stands at 0.75.
        Filled!.Amount = UpgradeTime == 0 ? 1 : 1 - (float)Remaining / UpgradeTime;
        TimeValue!.Text = Timestamp.TimeToString(Remaining);
    }
}
