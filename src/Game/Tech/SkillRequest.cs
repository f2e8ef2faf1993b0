using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Tech;

public sealed class SkillRequest : BaseRequest
{
    public void Info() => Request(ProtocolRoute.SKILL_GET_INFO, new JsonData());

    /// <summary>Begins to study a skill that the player hasn't got.</summary>
    public void Research(int id) => Pay(ProtocolRoute.SKILL_RESEARCH, Describe(id));

    /// <summary>Begins to study the next level of one that he has.</summary>
    public void Upgrade(int id) => Pay(ProtocolRoute.SKILL_UPGRADE, Describe(id));

    /// <summary>Ends the study under way for diamonds.</summary>
    public void Accelerate(int id) => Pay(ProtocolRoute.SKILL_ACCELERATE, Describe(id));

    /// <summary>Takes the next level at once; diamonds pay for the time.</summary>
    public void DirectUp(int id) => Pay(ProtocolRoute.SKILL_DIRECT_UP, Describe(id));

    /// <summary>Asks for the end of a study whose time has come.</summary>
    public void Refresh(int id) => Request(ProtocolRoute.SKILL_REFRESH, Describe(id));

    /// <summary>Chooses the skills that go into battle.</summary>
    public void SetSkill(List<int> list) =>
        Request(
            ProtocolRoute.SKILL_SET,
            new JsonData { ["skill_list"] = JsonData.NewArray(list.Select(id => (JsonData)id)) }
        );

    /// <summary>Buys uses of a skill for gold.</summary>
    public void SkillBuy(int id, int num)
    {
        var body = Describe(id);
        body["buy_num"] = num;
        Pay(ProtocolRoute.SKILL_BUY, body);
    }

    /// <summary>For scripts: shortens a study with the help of a guild.</summary>
    public void AccelerateResearch(int id) =>
        Request(ProtocolRoute.SKILL_ACCELERATE_RESEARCH, Describe(id));

    private static JsonData Describe(int id) => new() { ["skill_id"] = id };
}

/// <summary>Asks the server for the end of the study under way when its time has come, whatever window is open.</summary>
public sealed class SkillCounDownCenter : BaseCounDownCenter<SkillCounDownCenter>
{
    public override void OnEndTimeReach() => new SkillRequest().Refresh(MinEndTimeId);
}
