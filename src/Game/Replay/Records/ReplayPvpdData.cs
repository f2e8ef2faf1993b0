/*
 * Holds the loot and star steps of one raid and moves them between a JSON reward list and the
 * binary record of a replay. Init and ToRewardList have to agree on the reward type numbers,
 * Length and Fields on the binary layout.
 */
using Saltmere.Core.Json;

namespace Saltmere.Game.Replay;

/// <summary>What a raid could bring, and the steps in which it won its stars; 0 for a star that wasn't won.</summary>
public sealed class ReplayPvpdData : ReplayDataBase
{
    public int Gold;
    public int Oil;
    public int Steel;
    public int Aluminum;

    /// <summary>Half of the defender's buildings were gone.</summary>
    public int StarHalfFrame;

    /// <summary>The command post was gone.</summary>
    public int StarCommandFrame;

    /// <summary>The raid was won, and no building left.</summary>
    public int StarWinFrame;

    /// <summary>
    /// Seven ints of four bytes each, as Fields lists them; a field added there has to be counted
    /// here.
    /// </summary>
    protected override int Length => 28;

    public void Init(JsonData? rewardList)
    {
        // A null list changes nothing, an unknown type is skipped, and of two rewards with one
        // type the later wins. Amounts that the list doesn't name keep their old value.
        foreach (var reward in rewardList?.Items ?? [])
        {
            var amount = JsonUtil.GetInt32(reward, "reward_num", 0);
            switch (JsonUtil.GetInt32(reward, "reward_type", 0))
            {
                case 1:
                    Gold = amount;
                    break;
                case 2:
                    Steel = amount;
                    break;
                case 3:
                    Oil = amount;
                    break;
                case 4:
                    Aluminum = amount;
                    break;
            }
        }
    }

    public JsonData ToRewardList() =>
        JsonData.NewArray(Reward(Gold, 1), Reward(Aluminum, 4), Reward(Steel, 2), Reward(Oil, 3));

    /// <summary>
    /// The order is fixed and not by time: with command 0, win 900 and half 400 the list is 900,
    /// 400.
    /// </summary>
    public List<int> GetStarFrameList() =>
        [.. new[] { StarCommandFrame, StarWinFrame, StarHalfFrame }.Where(frame => frame != 0)];

    public void SetHalfFrame(int frame) => StarHalfFrame = frame;

    public void SetCommandFrame(int frame) => StarCommandFrame = frame;

    public void SetWinFrame(int frame) => StarWinFrame = frame;

    protected override void Fields(ReplayFields fields)
    {
        fields.Next(ref Gold);
        fields.Next(ref Oil);
        fields.Next(ref Steel);
        fields.Next(ref Aluminum);
        fields.Next(ref StarHalfFrame);
        fields.Next(ref StarCommandFrame);
        fields.Next(ref StarWinFrame);
    }

    private static JsonData Reward(int amount, int type) =>
        new() { ["reward_num"] = amount, ["reward_type"] = type };
}
