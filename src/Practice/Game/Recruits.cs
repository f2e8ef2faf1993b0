using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>Takes on captains and sailors, whoever sends them.</summary>
internal static class Recruits
{
    /// <summary>What a captain's namesake teaches him, toward his next star.</summary>
    private const int ChipsOfNamesake = 10;

    /// <param name="reward"><see cref="RewardType.CAPTAIN"/> or <see cref="RewardType.SAILOR"/>.</param>
    public static void Join(Request request, int reward, int type)
    {
        if (reward == RewardType.SAILOR)
        {
            var sailor = Inventory.Add(request.Player, Inventory.Sailor, type);
            sailor["buff_list"] = DrawBuffs(request.Server.Tables, type);
            request.Tell(Inventory.Sailor, sailor);
            return;
        }
        // Of each captain there is one.
        var captain = request
            .Player["captain"]["captain_list"]
            .Elements()
            .FirstOrDefault(each => each.Int("type") == type);
        if (captain == null)
        {
            captain = Inventory.Add(request.Player, Inventory.Captain, type);
            new CaptainSkills(request.Server.Tables).Teach(captain);
        }
        else
            captain["chip"] = captain.Int("chip") + ChipsOfNamesake;
        request.Tell(Inventory.Captain, captain);
    }

    /// <summary>What a sailor brings along: as many as his type can, each of another kind.</summary>
    /// <param name="known">Skills that he learns only where there is no other.</param>
    public static JsonData DrawBuffs(
        ConfigManager tables,
        int type,
        IReadOnlySet<int>? known = null
    )
    {
        var left = tables
            .Sailor()
            .GetItem(type)
            ?.CanGetBuff.Elements()
            .Select(id => tables.SailorBuff().GetItem(id.ToInt32()))
            .OfType<ConfigItemSailorBuff>()
            .ToList();
        var drawn = JsonData.NewArray();
        for (
            var i = tables.SailorLevel().GetItem(type)?.BuffNum ?? 0;
            i > 0 && left?.Count > 0;
            i--
        )
        {
            var news = left.FindAll(row => known?.Contains(row.Id) != true);
            var buff = Lots.Draw(news.Count > 0 ? news : left, row => row.GetProbability);
            drawn.Add(buff.Id);
            left.RemoveAll(row => row.Type == buff.Type);
        }
        return drawn;
    }
}
