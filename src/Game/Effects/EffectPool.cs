/*
 * Keeps a shelf of switched-off copies per template name, so that effects are reused instead of
 * cloned each time. AddObject fills a shelf, GetTransform takes a copy from it, and Despawn brings
 * the copy back at once or queues it for OnFrame. A Lent component on each copy remembers its
 * shelf and whether it is out or already on its way back. OnFrame first takes back what is due and
 * then lets each shelf destroy surplus copies. A template must be added before its name can be
 * borrowed.
 */
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Effects;

/// <summary>
/// Lends copies of effects, shells and planes by the name of their template, and takes them back. What nobody
/// borrowed for a while is let go of, down to a number.
/// </summary>
public sealed class EffectPool : Component
{
    private static readonly Vector3 OutOfSight = new(-2000, 0, -2000);

    private readonly Dictionary<string, Shelf> shelves = [];
    /// <summary>
    /// Copies waiting for their Due time; their order means nothing, since OnFrame removes by
    /// swapping.
    /// </summary>
    private readonly List<Lent> returning = [];
    /// <summary>
    /// Scratch list of HideEffect. GetChild only appends to it, so it has to be cleared before a
    /// new walk.
    /// </summary>
    private readonly List<SceneObject> objs = [];

    /// <summary>Objects that are in use now.</summary>
    public int LentCount => shelves.Values.Sum(shelf => shelf.Lent);

    public void AddObject(
        string familyName,
        string preName,
        int preloadAmount = 5,
        bool cullDespawned = true,
        int cullAbove = 5,
        int cullDelay = 5,
        int cullMaxPerPass = 5,
        int limitAmount = 5,
        bool limitInstances = false
    )
    {
        // A template that can't be loaded leaves no shelf, and GetTransform then gives null for
        // its name.
        if (AssetLoader.Instance.LoadSceneObject(familyName, preName) is not { } template)
            return;
        // Add uses the template's name as the key of the shelf, so this is what GetTransform must
        // be asked for.
        template.Name = preName;
        template.Position = OutOfSight;
        // Switched-off culling or limiting becomes int.MaxValue: the surplus in Cull then stays
        // below zero, and the limit in Take is out of reach.
        Add(
            template,
            preloadAmount,
            new Options(
                cullDespawned ? cullAbove : int.MaxValue,
                cullDelay,
                cullMaxPerPass,
                limitInstances ? limitAmount : int.MaxValue
            )
        );
    }

    public void AddObject(SceneObject? template, int preloadNum)
    {
        if (!template.IsGone())
            Add(template, 10, new Options(5, 5, 5, int.MaxValue));
    }

    /// <summary>A copy at the world's origin, switched on; null when no template has the name.</summary>
    public SceneObject? GetTransform(string path) =>
        shelves.TryGetValue(path, out var shelf) ? shelf.Take() : null;

    /// <summary>
    /// Takes an object back after some seconds of game time, whether it is switched on or not. Of several calls for
    /// one use the first counts.
    /// </summary>
    public void Despawn(SceneObject? obj, float time, Action? resetCallBack = null)
    {
        // Ignores objects that are gone, that did not come from a pool, that are back already or
        // that have a return pending. Without this a copy could land on its shelf twice and be
        // lent to two borrowers.
        if (obj.IsGone() || obj.Get<Lent>() is not { IsOut: true, IsReturning: false } lent)
            return;
        lent.IsReturning = true;
        lent.Due = Clock.Now + time;
        lent.Reset = resetCallBack;
        if (time <= 0)
            TakeBack(lent);
        else
            returning.Add(lent);
    }

    /// <summary>Switches off all particles below an object, and leaves the rest of it.</summary>
    public void HideEffect(SceneObject effect)
    {
        objs.Clear();
        GetChild(effect);
        // The object that carries the particles is switched off as a whole, not just its particle
        // component.
        foreach (var part in objs)
            if (part.Get<ParticleSystem>() != null)
                part.SetActive(false);
    }

    /// <summary>Gathers an object and all below it, children first.</summary>
    public void GetChild(SceneObject trans)
    {
        foreach (var child in trans.Children)
            GetChild(child);
        objs.Add(trans);
    }

    protected override void OnFrame()
    {
        // Runs backwards because entries are removed on the way: the last entry, which fills the
        // gap, has been looked at already.
        for (var i = returning.Count - 1; i >= 0; i--)
        {
            var lent = returning[i];
            // A destroyed copy leaves the queue without waiting for its time. It is not taken
            // back, because OnDestroyed has already corrected the count.
            if (!lent.IsDestroyed && Clock.Now < lent.Due)
                continue;
            returning[i] = returning[^1];
            returning.RemoveAt(returning.Count - 1);
            if (!lent.IsDestroyed)
                TakeBack(lent);
        }
        foreach (var shelf in shelves.Values)
            shelf.Cull();
    }

    private void Add(SceneObject template, int preload, Options options)
    {
        // The parent has to be set before the shelf is made, since the shelf clones its copies
        // below the template's parent and returns them there.
        template.SetParent(Object);
        template.SetActive(false);
        shelves[template.Name] = new Shelf(template, preload, options);
    }

    private static void TakeBack(Lent lent)
    {
        // The callback runs while the copy is still out and marked as returning, so a Despawn of
        // the same copy from inside it does nothing.
        var reset = lent.Reset;
        lent.Reset = null;
        reset?.Invoke();
        lent.Shelf.PutBack(lent);
    }

    private readonly record struct Options(int Keep, float CullDelay, int CullMost, int Limit);

    /// <summary>Stands on each copy and tells where it belongs.</summary>
    private sealed class Lent : Component
    {
        public Shelf Shelf = null!;
        public bool IsOut;
        public bool IsReturning;
        public double Due;
        public Action? Reset;

        /// <summary>
        /// A copy destroyed in use never reaches PutBack, so it is taken off the count here;
        /// otherwise it would use up the limit for good. Culled copies are not out and change
        /// nothing.
        /// </summary>
        protected override void OnDestroyed()
        {
            if (IsOut)
                Shelf.Lent--;
        }
    }

    private sealed class Shelf
    {
        private readonly SceneObject template;
        private readonly Options options;
        /// <summary>
        /// Used from both ends: Take and PutBack work at the end, Cull at the front, so the copies
        /// that have lain longest go first.
        /// </summary>
        private readonly List<Lent> ready = [];
        private double nextCull;

        public Shelf(SceneObject template, int preload, Options options)
        {
            this.template = template;
            this.options = options;
            for (var i = 0; i < preload; i++)
                ready.Add(Make());
        }

        public int Lent { get; set; }

        public SceneObject? Take()
        {
            // Copies on the shelf may have been destroyed from elsewhere; they are dropped until a
            // living one or nothing is at the end.
            while (ready.Count > 0 && ready[^1].IsDestroyed)
                ready.RemoveAt(ready.Count - 1);
            // The limit stops new clones, not the use of copies that lie ready.
            if (ready.Count == 0 && Lent >= options.Limit)
                return null;
            var taken = ready.Count > 0 ? ready[^1] : Make();
            if (ready.Count > 0)
                ready.RemoveAt(ready.Count - 1);
            taken.IsOut = true;
            taken.IsReturning = false;
            Lent++;
            var copy = taken.Object;
            // A borrower may have scaled, moved or re-parented the copy, so scale and place are
            // set afresh before it is shown.
            copy.LocalScale = template.LocalScale;
            copy.PlaceAt(Vector3.Zero, Quaternion.Identity);
            copy.SetActive(true);
            return copy;
        }

        public void PutBack(Lent lent)
        {
            lent.IsOut = false;
            Lent--;
            lent.Object.SetActive(false);
            lent.Object.SetParent(template.Parent);
            ready.Add(lent);
        }

        public void Cull()
        {
            if (Clock.Now < nextCull)
                return;
            nextCull = Clock.Now + options.CullDelay;
            // Lent copies count towards the number to keep, but only ready ones are destroyed.
            // With 8 ready, 1 lent, 5 to keep and at most 5 a pass, min(5, 8 + 1 - 5) = 4 go and 4
            // stay ready.
            for (
                var count = Math.Min(options.CullMost, ready.Count + Lent - options.Keep);
                count > 0 && ready.Count > 0;
                count--
            )
            {
                if (!ready[0].IsDestroyed)
                    ready[0].Object.Destroy();
                ready.RemoveAt(0);
            }
        }

        private Lent Make()
        {
            var copy = template.Clone(template.Parent);
            copy.Name = template.Name;
            copy.SetActive(false);
            var lent = copy.Add<Lent>();
            lent.Shelf = this;
            return lent;
        }
    }
}
