using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>
/// Shows a <see cref="FightRange"/> that its scenes fill with ships. It stands still at the second that is named behind
/// the choice, as in "skills/dive@2.4".
/// </summary>
public abstract class FightStage : GameGallery
{
    private const float MostGap = 5;
    private const int Earlier = 1500;

    protected sealed override void Begin(World world)
    {
        var parts = Choice.Split('@');
        Choice = parts[0];
        var overhead = new SceneObject("Overhead").Add<Canvas>();
        overhead.SortingOrder = -1;
        var range = new FightRange(7, watched: true, overhead.Object);
        Begin(world, range);
        var driver = FightTestManager.Play(range.Fight);
        driver.Ended = range.Dispose;
        if (parts.Length < 2)
            return;
        driver.StopsAt = (int)(float.Parse(parts[1], CultureInfo.InvariantCulture) * 1000);
        // What is still to be seen then has begun a little earlier.
        while (range.Context.currentTime < driver.StopsAt - Earlier)
            range.Fight.Step();
    }

    protected abstract void Begin(World world, FightRange range);

    /// <summary>Gives a ship more hit points than anybody can take, and lets her fire often, so that there is much to see.</summary>
    protected static void Lasting(JsonData ship)
    {
        ship["hp"] = ship["remain_hp"] = 100_000_000;
        foreach (
            var list in (string[])["main_gun_id_list", "secondary_gun_id_list", "torpedo_list"]
        )
        foreach (var gun in JsonUtil.GetValues(ship, list))
            gun["gap"] = Math.Min(JsonUtil.GetFloat(gun, "gap", 0), MostGap);
    }
}
