/*
 * Stages an endless gunfight to show effects of fire, smoke and water. Build places two ships and
 * hands them to a Battle, which needs both before it starts. Battle aims the main guns, sets two
 * fires on the enemy and starts four routines that run side by side without end. They all show
 * their effects through Play, which creates an object from a kept template and starts End to
 * destroy it when its particles have stopped.
 */
using System.Collections;
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class ParticlesGallery : GalleryScene
{
    public override string Summary =>
        "Ships fire, shells fall: muzzle fire, smoke, splashes, hits.";

    public override void Build(World world)
    {
        SeaStage.Build(new Vector3(150, 34, -185), new Vector3(6, 27, 12), 50);
        var battle = new SceneObject("Battle").Add<Battle>();
        battle.Own = SeaStage.AddShip("Battleship01", "Gun406", new Vector3(-14, 0, 0), 104);
        battle.Enemy = SeaStage.AddShip("Cruiser01", "Gun203", new Vector3(-120, 0, 330), 66);
    }

    /// <summary>Has one ship fire at another that burns.</summary>
    private sealed class Battle : Component
    {
        /// <summary>
        /// The fixed seed gives the same sequence of numbers at each start.
        /// </summary>
        private readonly Random random = new(3);
        /// <summary>
        /// Templates by effect name. A null is kept as well, so a missing effect is looked up only
        /// once.
        /// </summary>
        private readonly Dictionary<string, Template?> effects = [];

        public SceneObject? Own { get; set; }

        public SceneObject? Enemy { get; set; }

        protected override void OnStarted()
        {
            // The target has the mount's own height, so the guns turn sideways but do not tilt.
            foreach (var mount in Mounts(Own!, "MainGun"))
                mount.LookAt(new Vector3(520, mount.Position.Y, -120));
            Play("uifx/Fx_maoyan_small", Enemy!.PointToWorld(new Vector3(0, 10, 24)));
            Play("uifx/Fx_maoyan_small", Enemy!.PointToWorld(new Vector3(0, 8, -44)));
            StartRoutine(FireMainGuns());
            StartRoutine(FireSecondaryGuns());
            StartRoutine(TakeFire());
            StartRoutine(HitEnemy());
        }

        /// <summary>
        /// Fires mount after mount, with all muzzles of a mount at once. Three mounts take 3 × 0.35
        /// seconds and the pause of 0.3, so a round lasts 1.35.
        /// </summary>
        private IEnumerator FireMainGuns()
        {
            while (true)
            {
                yield return Wait.Seconds(0.3f);
                foreach (var mount in Mounts(Own!, "MainGun"))
                {
                    foreach (var muzzle in Muzzles(mount))
                        Play("uifx/FX_kaipao_big", muzzle.Position, muzzle.Rotation);
                    yield return Wait.Seconds(0.35f);
                }
            }
        }

        private IEnumerator FireSecondaryGuns()
        {
            while (true)
                foreach (var mount in Mounts(Own!, "SecondaryGun"))
                {
                    foreach (var muzzle in Muzzles(mount))
                        Play("uifx/FX_kaipao", muzzle.Position, muzzle.Rotation);
                    yield return Wait.Seconds(0.3f);
                }
        }

        private IEnumerator TakeFire()
        {
            while (true)
            {
                var place = new Vector3(Between(-160, 190), 0, Between(-110, 190));
                // In the ship's own space X is the distance to its middle line. Places within 34
                // of it are left out, so that no splash rises out of the hull; the wait follows
                // all the same.
                if (MathF.Abs(Own!.PointToLocal(place).X) > 34)
                    Play(
                        random.Next(3) == 0 ? "uifx/Fx_paojishuihua" : "uifx/Fx_paojishuihua_small",
                        place
                    );
                yield return Wait.Seconds(0.22f);
            }
        }

        private IEnumerator HitEnemy()
        {
            // Counts from 1, so the big explosion comes with the fifth hit and then every 3.5
            // seconds.
            for (var hits = 1; ; hits++)
            {
                yield return Wait.Seconds(0.7f);
                var place = Enemy!.PointToWorld(new Vector3(Between(-6, 6), 12, Between(-70, 70)));
                Play(
                    hits % 5 == 0 ? "uifx/FX_jianchuanbaozha" : "fighttarget/FX_baozha_small",
                    place
                );
            }
        }

        /// <summary>
        /// The place is in world space. Without a turn the effect keeps the rotation it was created
        /// with, and an effect without a template is passed over.
        /// </summary>
        private void Play(string effect, Vector3 place, Quaternion? turn = null)
        {
            if (!effects.TryGetValue(effect, out var template))
                effects[effect] = template = Template.Load(effect);
            if (template?.Create() is not { } shown)
                return;
            shown.Position = place;
            if (turn != null)
                shown.Rotation = turn.Value;
            // Each effect gets its own routine, so the caller goes on at once and effects may
            // overlap.
            StartRoutine(End(shown));
        }

        private static IEnumerator End(SceneObject shown)
        {
            yield return Wait.Until(() => ParticleSystem.HaveStopped(shown));
            shown.Destroy();
        }

        /// <summary>
        /// Stretches a number from 0 up to 1 over the range: 0.75 between -6 and 6 gives 3.
        /// </summary>
        private float Between(float low, float high) => low + random.NextSingle() * (high - low);

        /// <summary>
        /// The search is lazy: children are read while the caller's loop runs, its pauses included.
        /// The ship must have a child "ShipObject".
        /// </summary>
        private static IEnumerable<SceneObject> Mounts(SceneObject ship, string kind) =>
            ship.Find("ShipObject")!
                .Children.Where(part => part.Name.StartsWith(kind, StringComparison.Ordinal));

        /// <summary>
        /// The muzzles hang below the mount's first child, so a mount needs at least one child.
        /// </summary>
        private static IEnumerable<SceneObject> Muzzles(SceneObject mount) =>
            mount
                .Children[0]
                .Children.Where(part => part.Name.StartsWith("paodian", StringComparison.Ordinal));
    }
}
