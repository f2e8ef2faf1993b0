using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>Shows a <see cref="FightRange"/> that its scenes fill with ships.</summary>
public abstract class FightStage : GameGallery
{
    private const float MostGap = 5;

    protected sealed override void Begin(World world)
    {
        var range = new FightRange(7, watched: true, world.FindFirst<Canvas>()!.Object);
        new SceneObject("Fight").Add<Driver>().Range = range;
        Begin(world, range);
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

    private sealed class Driver : Component
    {
        public FightRange Range { get; set; } = null!;

        protected override void OnPhysicsStep() => Range.Fight.Step();

        protected override void OnDestroyed() => Range.Dispose();
    }
}
