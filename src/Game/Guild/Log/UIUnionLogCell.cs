using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>A line of the guild's log; one of a battle can unfold.</summary>
public sealed class UIUnionLogCell : TableViewCell
{
    public Label? m_baseInfo;
    public Label? m_timeInfo;
    public Button? m_seeMoreInfo;

    /// <summary>Only seen while it is unfolded.</summary>
    public SceneObject? MoreInfo;

    public Button? m_Review;

    /// <summary>The stronghold of a battle, what both sides had left, and who hit hardest.</summary>
    public Label? m_targetBaseName;
    public Label? m_leftPercent;
    public Label? m_resouurcesListInfo;

    private int report;

    [Derived]
    public Action<int>? ClickDownEvent { get; set; }

    [Derived]
    public int iUnionLogTerritoryCellType { get; set; }

    [Derived]
    public int RowIndex { get; set; }

    [Derived]
    public GuildLogItemData? itemData
    {
        set
        {
            if (value == null)
                return;
            m_baseInfo!.Text = value.LogInfo;
            m_timeInfo!.Text = value.LogTime;
        }
    }

    /// <summary>Asks how the battle ended that this line tells of.</summary>
    public void ShowReport(int report)
    {
        if (report == this.report)
            return;
        this.report = report;
        m_targetBaseName!.Text = m_leftPercent!.Text = m_resouurcesListInfo!.Text = "";
        new GuildReportRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                if (report == this.report)
                    Show(JsonUtil.GetJsonObject(reply.JsonObject, "report"));
            },
        }.Read(report);
    }

    public void Show(JsonData? report)
    {
        var isAttack = JsonUtil.GetBool(report, "is_atk", false);
        var texts = Localization.Instance;
        m_targetBaseName!.Text = GuildWarMap.NameOf(JsonUtil.GetInt32(report, "stronghold", 1));
        m_leftPercent!.Text = texts.GetStringFormat(
            Language.WAR_REPORT_LEFT,
            Left(report, isAttack),
            Left(report, !isAttack)
        );
        m_resouurcesListInfo!.Text = texts.GetStringFormat(
            Language.WAR_REPORT_BEST,
            string.Join(
                ", ",
                GuildFightResultData
                    .GetListData(JsonUtil.GetJsonArray(report, "rank_list") ?? JsonData.NewArray())
                    .Select(fleet =>
                        $"{(fleet.PlayerName == "" ? texts.GetString(Language.WAR_NOBODY) : fleet.PlayerName)} ({((int)fleet.TotalHurt).ToCurrencyFormat()})"
                    )
            )
        );
    }

    private static string Left(JsonData? report, bool isAttacker)
    {
        var kinds = JsonUtil.GetValues(report, isAttacker ? "atk_ship_list" : "def_ship_list");
        var all = kinds.Sum(kind => JsonUtil.GetInt32(kind, "total", 0));
        return $"{all - kinds.Sum(kind => JsonUtil.GetInt32(kind, "sink", 0))}/{all}";
    }

    public void updateCellInfo()
    {
        m_seeMoreInfo!.Object.SetActive(
            iUnionLogTerritoryCellType == UnionLogTerritoryCellType.normal_NoExpand
        );
        MoreInfo!.SetActive(iUnionLogTerritoryCellType == UnionLogTerritoryCellType.normal_Expand);
    }

    public void OnMorInfoButtonClick() => ClickDownEvent?.Invoke(RowIndex);

    protected override void OnStarted()
    {
        base.OnStarted();
        m_seeMoreInfo.onClickAddListener(OnMorInfoButtonClick);
        m_Review.onClickAddListener(() => GuildFightReplay.Play(report, WayBack.Here(this)));
    }
}
