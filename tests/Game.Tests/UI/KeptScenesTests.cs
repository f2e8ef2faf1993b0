/*
 * Opens a gallery scene, lets it come to rest and compares what it shows with a kept record. The
 * record has three parts with an empty line between them: the sights, the number of renderers for
 * each mesh, and the touchable things with their places on the screen. The clock is stopped once
 * the scene is opened, loading is awaited, and then a fixed span runs in equal frames, so that
 * runs can be compared line by line.
 */
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.DevTools.Gallery;

namespace Saltmere.Game.Tests.UI;

public sealed class KeptScenesTests
{
    private const double Frame = 0.05;

    /// <summary>Seconds until the view has come to rest.</summary>
    private const double Settled = 8;

    /// <summary>Pixels; what stands far away is hardly ever moved by less.</summary>
    private const int Distance = 10;

    [Theory]
    [InlineData("port")]
    [InlineData("port/free")]
    [InlineData("port/site")]
    [InlineData("map")]
    [InlineData("map/2/islands")]
    [InlineData("map/2/raids")]
    [InlineData("map/2/expeditions")]
    [InlineData("map/works")]
    [InlineData("map/port")]
    [InlineData("dock")]
    [InlineData("dock/fit")]
    [InlineData("dock/paint")]
    [InlineData("dock/wharf")]
    [InlineData("formation")]
    [InlineData("formation/menu5")]
    [InlineData("arenafleet/menu4")]
    [InlineData("expedition/3")]
    [InlineData("expedition/away")]
    [InlineData("guild")]
    [InlineData("guildmap")]
    [InlineData("guildmap/corps")]
    [InlineData("guildmap/attack")]
    public void A_scene_shows_what_it_did(string scene)
    {
        using var game = new WindowGame(world => GalleryScene.Open(world, scene));
        // A slow machine takes longer to load a scene, and expeditions would bring more meanwhile.
        TimeSync.DeviceClock = game.Core.StopClock();
        game.Core.StepUntil(() =>
        {
            game.RunEvenly(Frame);
            return !SceneManagerEx.Instance.IsLoading;
        });
        for (var time = 0.0; time < Settled; time += Frame)
            game.RunEvenly(Frame);
        string[] seen =
        [
            .. Sight.FindAll(game.World).Select(sight => sight.ToString()),
            "",
            .. CountModels(game.World),
            "",
            .. FindThings(game.World),
        ];
        // The slashes go, so that a scene makes one flat name: "map/2/raids" is kept as
        // "Scenes/map-2-raids".
        Kept.Compare($"Scenes/{scene.Replace('/', '-')}", seen);
    }

    /// <summary>
    /// Sorted by ordinal value, so the order depends neither on the culture nor on how the world
    /// lists its parts.
    /// </summary>
    internal static IEnumerable<string> CountModels(World world) =>
        world
            .FindAll<MeshRenderer>()
            .Where(part => part.IsActiveAndEnabled && part.Mesh != null)
            .GroupBy(part => part.Mesh!.Name)
            .Select(same => $"{same.Count()} {same.Key}")
            .Order(StringComparer.Ordinal);

    /// <summary>What can be touched, and where.</summary>
    private static IEnumerable<string> FindThings(World world)
    {
        foreach (var thing in world.FindAll<Collider>().Select(shape => shape.Object))
        {
            var at = Camera.Main!.WorldToScreen(thing.Position);
            // Z has to be above zero, as a point behind the camera can also land within the
            // screen's bounds.
            var isSeen =
                at.Z > 0 && at.X > 0 && at.Y > 0 && at.X < Screen.Size.X && at.Y < Screen.Size.Y;
            if (isSeen)
                yield return $"{Round(at.X)},{Round(at.Y)} {thing.GetInChildren<MeshRenderer>()?.Mesh?.Name} {thing.Name}";
        }
    }

    /// <summary>
    /// Goes to the nearest ten, so 347 becomes 350 and 344 becomes 340.
    /// </summary>
    private static float Round(float pixels) => MathF.Round(pixels / Distance) * Distance;
}
