using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>A building that the guild doesn't have yet: what it is for, and what it costs or still needs.</summary>
public sealed class UIGuildUnlockWindow : ClosableWindow
{
    public Button? UnlockBtn;
    public Label? Title;
    public Label? Description;
    public SceneObject? CostObject;
    public SceneObject? TipObject;
    public Label? ResValue;

    private int BuildID;

    public bool IsCanUnlock { get; private set; }

    public void SetUnlockInfo(int buildId)
    {
        BuildID = buildId;
        var rows = ConfigGuildService.Instance;
        var first = rows.GetGuildBuildLevelInfo(buildId, 1);
        Title!.Text = rows.GetGuildBuildInfo(buildId)?.BuildName ?? "";
        Description!.Text = rows.GetGuildBuildInfo(buildId)?.BuildDesc ?? "";
        IsCanUnlock =
            DataPool.Instance.guildDataMgr.GetGuildMainFortLevel()
            >= (first?.NeedCommandPostLv ?? int.MaxValue);
        CostObject!.SetActive(IsCanUnlock);
        TipObject!.SetActive(!IsCanUnlock);
        UnlockBtn!.Object.SetActive(IsCanUnlock);
        ResValue!.SetValue(first?.UpUnionCoin ?? 0);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        UnlockBtn.onClickAddListener(() =>
        {
            if (IsCanUnlock)
                new GuildRequest
                {
                    Owner = this,
                    OnSuccess = _ => UIManager.Instance.PopWindowIfTop(Object),
                }.BuildingUpgrade(BuildID);
        });
    }
}
