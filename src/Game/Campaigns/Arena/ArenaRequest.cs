using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Battle;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Campaigns;

/// <summary>Asks for the ladder, challenges others on it, and saves the fleet.</summary>
public sealed class ArenaRequest : BaseRequest
{
    public void GetArenaDetailedInfo() => Claim(ProtocolRoute.ARENA_GET_DETAILED_INFO, empty_JO);

    public void GetArenaBaseInfo() => Ask(ProtocolRoute.ARENA_GET_INFO);

    public void GetArenaScoreRanking() => Ask(ProtocolRoute.ARENA_GET_SCORE_RANKING);

    public void GetArenaDefenderList() => Ask(ProtocolRoute.ARENA_GET_DEFENDER_LIST);

    public void GetArenaSectionRanking() => Ask(ProtocolRoute.ARENA_GET_SECTION_RANKING);

    public void GetArenaChallengeRecord() => Ask(ProtocolRoute.ARENA_GET_CHALLENGE_RECORD);

    public void GetArenaRecord() => Claim(ProtocolRoute.ARENA_BATTLE_LOG, new JsonData());

    /// <summary>What another challenge costs, in diamonds; 0 when one is left.</summary>
    public void CheckChallengeTime() => Ask(ProtocolRoute.ARENA_CHECK_CHALLENGE_TIMES);

    public void BuyChallengeTime() => Ask(ProtocolRoute.ARENA_BUY_CHALLENGE_TIMES);

    public void SetArenaFleet(ShipGroupData groupData) =>
        Request(
            ProtocolRoute.ARENA_FLEET_SET,
            new JsonData
            {
                ["fleet_type"] = groupData.gourpid,
                ["ship_list"] = JsonData.NewArray(
                    groupData
                        .shipdic.Where(place => place.Value != null)
                        .Select(place => new JsonData
                        {
                            ["position"] = place.Key + 1,
                            ["ship_id"] = place.Value!.ShipId,
                        })
                ),
            }
        );

    /// <summary>The player leaves the fight, or its time is over.</summary>
    public void ArenaFinish() => FightRoad.End(this, ProtocolRoute.ARENA_BATTLE_FINISH);

    /// <param name="pos">The defender's place in the list that the player sees, from 0.</param>
    public void StartChallenge(int pos, ArenaDefender defenderData) =>
        Request(
            ProtocolRoute.ARENA_START_CHALLENGE,
            new JsonData
            {
                ["position"] = pos,
                ["cid"] = defenderData.id,
                ["section"] = defenderData.arena_section,
                ["rankings"] = defenderData.arena_rankings,
            }
        );

    public void GetSectionReward(int id) =>
        Claim(ProtocolRoute.ARENA_SECTION_REWARD_RECEIVE, new JsonData { ["reward_id"] = id });

    private void Ask(string route) => Request(route, new JsonData());
}
