/*
 * Plays the effects whose names start with one of three prefixes and contain the chosen word, in a
 * grid over the sea. Build makes one object for each effect and names it after the effect. Its
 * Show component reads that name both to load the template and to write the label, so the object
 * must keep the name of the content.
 */
using System.Collections;
using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class EffectsGallery : GalleryScene
{
    private const int Columns = 5;

    private static readonly string[] Families = ["uifx/", "fighttarget/", "fighteffects/"];

    public override string Summary =>
        "Every effect of the content with its name, again and again; effects/bomb those whose names contain a word.";

    public override void Build(World world)
    {
        SeaStage.Build(new Vector3(0, 300, -440), new Vector3(0, 0, -45), 46);
        var names = ContentFolder
            .Shipped.Names.Where(name => Families.Any(name.StartsWith) && name.Contains(Choice))
            .Order()
            .ToList();
        for (var i = 0; i < names.Count; i++)
        {
            var show = new SceneObject(names[i]).Add<Show>();
            // Five columns are centred on X = 0 and rows come towards the camera: i = 7 is column
            // 2, row 1, thus X = 0 and Z = 59.
            show.Object.Position = new Vector3(
                (i % Columns - (Columns - 1) / 2f) * 118,
                12,
                (1.5f - i / Columns) * 118
            );
            // Delays of 0, 0.3, 0.6 and 0.9 seconds keep neighbours from starting together.
            show.Begin = i % 4 * 0.3f;
        }
    }

    /// <summary>Plays the effect of its object's name, and starts it anew when it has ended.</summary>
    private sealed class Show : Component
    {
        public float Begin { get; set; }

        protected override void OnStarted()
        {
            AddName();
            StartRoutine(Play());
        }

        private IEnumerator Play()
        {
            yield return Wait.Seconds(Begin);
            // Without a template the routine ends here, and just the label stays.
            if (ContentFolder.Shipped.Load<Template>(Object.Name)?.Create(Object) is not { } effect)
                yield break;
            effect.Get<Animator>()?.SetBool("Start", true);
            // What leaves a trail is led around its place.
            if (effect.GetInChildren<Trail>() != null)
                while (true)
                {
                    var (sine, cosine) = MathF.SinCos((float)Clock.Now * 2);
                    effect.LocalPosition = new Vector3(cosine * 36, -11, sine * 36);
                    yield return null;
                }
            if (effect.Name.StartsWith("Fx_pao", StringComparison.Ordinal))
                effect.LocalPosition = new Vector3(0, -12, 0);
            while (true)
            {
                yield return Wait.Until(() => ParticleSystem.HaveStopped(effect));
                yield return Wait.Seconds(0.4f);
                // Switching the object off and on starts the effect anew without creating it
                // again.
                effect.SetActive(false);
                effect.SetActive(true);
            }
        }

        private void AddName()
        {
            // The first Show to get here makes the canvas if there is none; later ones share it.
            var canvas =
                Object.World.FindFirst<Canvas>() ?? new SceneObject("Canvas").Add<Canvas>();
            var label = new SceneObject("Name", canvas.Object).Add<Label>();
            // Cuts off the family, so "uifx/FX_kaipao" reads "FX_kaipao".
            label.Text = Object.Name[(Object.Name.IndexOf('/') + 1)..];
            label.FontSize = 11;
            label.Align = Alignment.Center;
            label.Object.GetOrAdd<Shadow>();
            label.Rect.Size = new Vector2(190, 18);
            var foot = Camera.Main!.WorldToScreen(Object.Position with { Y = -14 });
            label.Rect.AnchoredPosition = canvas.Rect.ScreenToLocal(new Vector2(foot.X, foot.Y));
        }
    }
}
