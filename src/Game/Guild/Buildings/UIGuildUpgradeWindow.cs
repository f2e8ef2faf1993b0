using System.Globalization;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>What the next level of a guild's building brings and costs.</summary>
public sealed class UIGuildUpgradeWindow : ClosableWindow
{
    public Label? BuildNameAndLevel;
    public Label? Desc;
    public Label? NextHpValue;
    public Label? CostValue;
    public Label? TimeValue;
    public Button? UpgradeBtn;
    public SceneObject? UpgradeInfo;
    public SceneObject? MaxLevelObj;
    public Label? CurrentLv;
    public Label? NextLv;

    private int BuildID;

    public void SetBuildID(int id)
    {
        BuildID = id;
        var rows = ConfigGuildService.Instance;
        var level = DataPool.Instance.guildDataMgr.GetBuildItemById(id)?.Lv ?? 0;
        var building = rows.GetGuildBuildInfo(id);
        BuildNameAndLevel!.Text = string.Create(
            CultureInfo.InvariantCulture,
            $"{building?.BuildName} {LevelText.Loud(level)}"
        );
        Desc!.Text = building?.BuildDesc ?? "";
        var (present, next) = (
            rows.GetGuildBuildLevelInfo(id, level),
            rows.GetGuildBuildLevelInfo(id, level + 1)
        );
        var isHighest = present == null || next == null;
        UpgradeInfo!.SetActive(!isHighest);
        MaxLevelObj!.SetActive(isHighest);
        if (isHighest)
            return;
        Desc.Text = Spelling.Fill(building?.AttributesDesc ?? "", present!.Hp);
        NextHpValue!.Text = $"+{next!.Hp - present.Hp}";
        CostValue!.SetValue(present.UpUnionCoin);
        TimeValue!.Text = Timestamp.TimeToString(present.UpTime);
        CurrentLv!.Text = LevelText.Short(level);
        NextLv!.Text = LevelText.Short(level + 1);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        UpgradeBtn.onClickAddListener(() =>
            new GuildRequest
            {
                Owner = this,
                OnSuccess = _ => UIManager.Instance.PopWindowIfTop(Object),
            }.BuildingUpgrade(BuildID)
        );
    }
}
