/*
 * Runs the row of skill cells: fills them from the chosen group, keeps one open and turns their
 * taps into requests. OnCreated wires each cell's events to this control; the owner sets NowType
 * and then calls InitTypeChangeCellCell, which hands out the skills and opens the first. A study
 * tap passes IsRefused and the resource check before a SkillRequest is sent, while a diamond tap
 * skips the resources and goes through the fast study window. A check that refuses also tells the
 * player why, so its caller only has to stop.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>The skills of a group side by side, one of them open.</summary>
public sealed class UITacticalCenterCellControl : Component
{
    public List<UITacticalCenterCell> listCell = [];

    private UITacticalCenterCell? nowCell;

    /// <summary>Told of a skill whose study the player has just paid for.</summary>
    [Derived]
    public Action<int>? OnAccelerated { get; set; }

    /// <summary>One of <see cref="SkillTreeType"/>.</summary>
    [Derived]
    public int NowType { get; set; }

    private static SkillDataManager Skills => DataPool.Instance.skillDataMgr;

    /// <summary>Shows the group's skills and opens the first.</summary>
    public void InitTypeChangeCellCell()
    {
        // A group without rows in the config gives an empty list, which hides all the cells.
        var rows = ConfigSkillTreeService.Instance.GetInfo(NowType)?.Values.ToList() ?? [];
        foreach (var (place, cell) in listCell.Index())
        {
            // Cells past the last row get skill 0 and are hidden: with 3 rows and 5 cells, the
            // last 2 go. Rows beyond the number of cells aren't shown.
            cell.SkillId = place < rows.Count ? rows[place].SkillId : 0;
            cell.Object.SetActive(cell.SkillId != 0);
        }
        OnSelectClick(listCell[0]);
    }

    public void OnSelectClick(UITacticalCenterCell cell)
    {
        nowCell = cell;
        InitUpdate();
    }

    /// <param name="acceleratedSkillID">The skill whose study was just paid for; 0 for none.</param>
    public void InitUpdate(int acceleratedSkillID = 0)
    {
        foreach (var cell in listCell)
        {
            cell.IsSelect = cell == nowCell;
            // Hidden cells hold skill 0, so without the test for 0 a plain refresh would mark them
            // as just paid for.
            cell.Init(acceleratedSkillID != 0 && cell.SkillId == acceleratedSkillID);
        }
    }

    /// <summary>Studies the next level, or says what is missing.</summary>
    public void OnStudyClick(int skillId)
    {
        // The resource check comes last because it opens a purchase window, which is of use only
        // when nothing else stands in the way.
        if (IsRefused(skillId) || IsStudyRes(skillId))
            return;
        if (Skills.IsDeveloped(skillId))
            new SkillRequest().Upgrade(skillId);
        else
            new SkillRequest().Research(skillId);
    }

    /// <summary>Takes the next level at once for diamonds.</summary>
    public void OnDoneAtOnceClick(int skillId)
    {
        // The request goes out only once the player agrees in the window, and OnAccelerated
        // follows only on its success.
        if (!IsRefused(skillId))
            UITacticalCenterFastStudyWindow.OpenAhead(
                skillId,
                SkillRows.Of(skillId)!.Next.UpgradeTime,
                new SkillRequest
                {
                    Owner = this,
                    OnSuccess = _ => OnAccelerated?.Invoke(skillId),
                }.DirectUp
            );
    }

    /// <summary>Whether the institute is too low.</summary>
    public bool IsTacticalCenterLv(int skillId)
    {
        var need = SkillRows.Of(skillId)?.Next.NeedBuildLv ?? 0;
        if (DataPool.Instance.buildDataMgr.GetTechCenterLv() >= need)
            return false;
        Tell(Language.TACTIC_MESSAGE_NEED_BUILD, need);
        return true;
    }

    /// <summary>Whether another skill has to come first.</summary>
    public bool IsPresSkill(int skillId)
    {
        // FindMissing gives 0 when nothing is missing; the pattern leaves on that and otherwise
        // binds the id for the message.
        if (UITacticalCenterNotSelectCell.FindMissing(skillId) is not (not 0 and var missing))
            return false;
        Tell(Language.TACTIC_MESSAGE_NEED_SKILL, ConfigSkillService.Instance.GetSkillName(missing));
        return true;
    }

    /// <summary>Whether a resource is short.</summary>
    public bool IsStudyRes(int skillId)
    {
        // The cost is the first element of UpgradeRes; further elements aren't read.
        var cost = SkillRows.Of(skillId)?.Next.UpgradeRes.Elements().FirstOrDefault();
        var role = DataPool.Instance.roleDataMgr;
        foreach (
            var (name, owned, kind) in new[]
            {
                ("gold", role.Gold, RewardType.GOLD),
                ("oil", role.Oil, RewardType.OIL),
                ("steel", role.Steel, RewardType.STEEL),
                ("aluminum", role.Aluminum, RewardType.ALUMINUM),
            }
        )
        {
            // A resource that the cost doesn't name counts as 0 and passes. With 300 steel against
            // a cost of 500, the steel window opens and aluminum is no longer looked at.
            if (owned >= JsonUtil.GetInt64(cost, name, 0))
                continue;
            UIResBuySkipsGuideTip.Open(kind, null, BuyShopType.Carda);
            return true;
        }
        return false;
    }

    protected override void OnCreated()
    {
        foreach (var cell in listCell)
        {
            cell.OnSelectEvent = OnSelectClick;
            cell.OnStudyEvent = OnStudyClick;
            cell.OnDoneAtOnceEvent = OnDoneAtOnceClick;
        }
    }

    private static void Tell(int text, object value) =>
        UITipUtil.Show(Localization.Instance.GetStringFormat(text, value));

    /// <summary>
    /// Stops at the first obstacle so that one tip shows at a time: the level of the institute,
    /// then a study under way, then an earlier skill.
    /// </summary>
    private bool IsRefused(int skillId)
    {
        if (IsTacticalCenterLv(skillId))
            return true;
        if (!Skills.IsInDeveloping())
            return IsPresSkill(skillId);
        UITipUtil.ShowEx(Language.SKILL_IN_RESEARCH);
        return true;
    }
}
