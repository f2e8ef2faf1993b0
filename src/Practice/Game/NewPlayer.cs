using Saltmere.Core.Json;

namespace Saltmere.Practice.Game;

/// <summary>What a player begins with.</summary>
internal static class NewPlayer
{
    public static void Fill(Player player, string nick, int head)
    {
        var role = player["role"];
        role["uid"] = player.Id;
        role["level"] = 1;
        role["nick"] = nick;
        role["head"] = head;
        role["gold"] = 20000;
        role["steel"] = 10000;
        role["oil"] = 10000;
        role["aluminum"] = 5000;
        role["diamond"] = 100;
        player["building"] = new JsonData
        {
            ["island_list"] = JsonData.NewArray(),
            ["build_list"] = JsonData.NewArray(),
        };
    }
}
