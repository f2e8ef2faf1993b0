using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Plays a <see cref="FightRange"/> in a scene of the gallery.</summary>
internal abstract class FightStage : Component
{
    private const float MostGap = 5;

    private string choice = "";
    private FightRange? range;

    public static void Add<T>(string choice)
        where T : FightStage, new()
    {
        if (App.Instance.IsGone())
            new SceneObject("App").Add<App>().StartsGame = false;
        new SceneObject("Canvas").Add<Canvas>().Object.Add<T>().choice = choice;
    }

    protected abstract void Begin(FightRange range, string choice);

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

    protected override void OnStarted()
    {
        range = new FightRange(7, watched: true, Object);
        Begin(range, choice);
    }

    protected override void OnPhysicsStep() => range?.Fight.Step();

    protected override void OnDestroyed() => range?.Dispose();
}
