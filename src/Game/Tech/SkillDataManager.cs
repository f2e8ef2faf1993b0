using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;

namespace Saltmere.Game.Tech;

/// <summary>The three groups of skills.</summary>
public static class SkillTreeType
{
    public const int FireSupport = 10000;
    public const int Sbotage = 20000;
    public const int ArmedIntensify = 30000;
}

/// <summary>A skill for fights that the player has, or studies for the first time at level 0.</summary>
public sealed class SkillItemData
{
    public int ID;
    public int Lv;

    /// <summary>How often he may still release it; a skill without uses doesn't come into the next fight.</summary>
    public int UseCount;

    /// <summary>Server seconds; 0 when it isn't studied.</summary>
    public int UpEndTime;

    public void Init(JsonData? data)
    {
        ID = JsonUtil.GetInt32(data, "skill_id", 0);
        Lv = JsonUtil.GetInt32(data, "lv", 0);
        UseCount = JsonUtil.GetInt32(data, "use_count", 0);
        UpEndTime = JsonUtil.GetInt32(data, "up_end_time", 0);
    }
}

/// <summary>A study that the server has planned. Scripts ask for these.</summary>
public sealed class SkillScheduleData
{
    public int ID;

    /// <summary>Server seconds.</summary>
    public int ResearchEndTime;

    public void Init(JsonData? data)
    {
        ID = JsonUtil.GetInt32(data, "skill_id", 0);
        ResearchEndTime = JsonUtil.GetInt32(data, "research_end_time", 0);
    }
}

/// <summary>The player's skills for fights, and which of them go into battle.</summary>
public sealed class SkillDataManager()
    : DataManager(ProtocolFeature.OnSkill, scripts => scripts.CB_OnSkillChange)
{
    /// <summary>Those that go into battle, in their order there.</summary>
    public List<int> SelectList { get; } = [];

    public List<SkillItemData> SkillList { get; } = [];

    public List<SkillScheduleData> ScheduleList { get; } = [];

    public SkillItemData? GetSkillItemData(int id) => SkillList.Find(skill => skill.ID == id);

    public int GetSkillLv(int id) => GetSkillItemData(id)?.Lv ?? 0;

    public int GetUpEndTime(int id) => GetSkillItemData(id)?.UpEndTime ?? 0;

    public bool IsInStudy(int id) => GetUpEndTime(id) != 0;

    public bool IsDeveloped(int id) => GetSkillLv(id) > 0;

    /// <summary>Whether any skill is studied; a study lasts until the server says that it has ended.</summary>
    public bool IsInDeveloping() => GetInStudyData() != null;

    public SkillItemData? GetInStudyData() => SkillList.Find(skill => skill.UpEndTime != 0);

    /// <summary>The skills of a tree that the player can use.</summary>
    public List<int> GetSkillIdList(int iSkillTreeType) =>
        [
            .. SkillList
                .Where(skill =>
                    skill.Lv > 0
                    && ConfigSkillTreeService.Instance.IsSkillTree(iSkillTreeType, skill.ID)
                )
                .Select(skill => skill.ID),
        ];

    public bool IsSelect(int skillId) => SelectList.Contains(skillId);

    /// <summary>Whether the player has all skills of a list.</summary>
    public bool FrontIsDeveloped(List<int>? needList) => needList?.TrueForAll(IsDeveloped) ?? true;

    public void AddSelectSkill(int id) => SelectList.Add(id);

    public void RemoveSelectSkill(int id) => SelectList.Remove(id);

    public SkillScheduleData? GetSkillScheduleData(int id) =>
        ScheduleList.Find(schedule => schedule.ID == id);

    public SkillScheduleData? GetSkillScheduleData() => ScheduleList.FirstOrDefault();

    public int GetStudyEndTime(int id) => GetSkillScheduleData(id)?.ResearchEndTime ?? 0;

    /// <summary>Seconds; -1 for a skill that isn't planned.</summary>
    public int RemainingTime(int id) =>
        GetSkillScheduleData(id) is { } schedule
            ? schedule.ResearchEndTime - TimeSync.Instance.GetServerTime()
            : -1;

    public void RemoveSkillSchedule(int id)
    {
        if (GetSkillScheduleData(id) is { } schedule)
            ScheduleList.Remove(schedule);
    }

    public void CallCB_SkillData() => base.Tell();

    protected override void Tell() => CallCB_SkillData();

    protected override void Read(JsonData jo)
    {
        base.Read(jo);
        InitSkillList(jo["skill_list"]);
        InitScheduleList(jo["schedule_list"]);
        InitSelectList(jo["select_skill"]);
        var countDown = SkillCounDownCenter.Instance;
        countDown.StopAllEndTime();
        if (GetInStudyData() is not { } study)
            return;
        countDown.Registration(study.ID, study.UpEndTime);
        countDown.RefreshCountDown();
    }

    private void InitSkillList(JsonData? list)
    {
        foreach (var entry in list.Elements())
        {
            var skill = GetSkillItemData(JsonUtil.GetInt32(entry, "skill_id", 0));
            if (skill == null)
                SkillList.Add(skill = new SkillItemData());
            skill.Init(entry);
        }
    }

    private void InitScheduleList(JsonData? list)
    {
        foreach (var entry in list.Elements())
        {
            var id = JsonUtil.GetInt32(entry, "skill_id", 0);
            if (JsonUtil.GetBool(entry, "del", false))
            {
                RemoveSkillSchedule(id);
                continue;
            }
            var schedule = GetSkillScheduleData(id);
            if (schedule == null)
                ScheduleList.Add(schedule = new SkillScheduleData());
            schedule.Init(entry);
        }
    }

    /// <summary>Without a list the old one stays.</summary>
    private void InitSelectList(JsonData? list)
    {
        if (list == null)
            return;
        SelectList.Clear();
        SelectList.AddRange(list.Elements().Select(id => id.ToInt32()));
    }
}
