using System.Collections;
using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Effects;

/// <summary>The white water at a ship's bow, and the wake that she leaves.</summary>
public sealed class SplashControl : Component
{
    /// <summary>Ships are put into their places at first, and that leaves no wake.</summary>
    private const float WakeBegins = 3;

    /// <summary>World units a second at which the water at the bow has its full height.</summary>
    private const float FullSpeed = 70;

    private readonly List<Trail> trails = [];
    private Vector3 last;
    private float speed;

    /// <summary>How large the white water at the bow is at full speed; broad ships throw more.</summary>
    private float size = 1;

    /// <summary>From 0 to 1 while her wake begins, so that it has no edge there.</summary>
    private float begun;

    [Derived]
    public string SplashName { get; private set; } = "";

    [Derived]
    public SceneObject? SplashObject { get; private set; }

    [Derived]
    public Animator? SplashAnimator { get; private set; }

    [Derived]
    public Trail? TrailRenderer { get; private set; }

    /// <summary>How long a piece of the wake lasts, in seconds.</summary>
    [Derived]
    public float TrailTime { get; private set; }

    /// <param name="splashName">A template of the fight's effects.</param>
    /// <param name="time">Of no effect.</param>
    public void SetSplashName(string splashName, float time)
    {
        SplashName = splashName;
        SplashObject?.Destroy();
        SplashObject = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.FIGHTEFFECTS,
            splashName
        );
        SplashObject?.SetParent(Object.Find("Splash") ?? Object, keepWorld: false);
        SplashObject?.LocalPosition = Vector3.Zero;
        SplashAnimator = SplashObject?.Get<Animator>();
        if (TrailRenderer != null)
            return; // her wake stays what it is
        AddWake();
        TrailRenderer = Object.GetInChildren<Trail>();
        if (TrailRenderer == null)
            return;
        TrailTime = TrailRenderer.Seconds;
        trails.AddRange(Object.GetAllInChildren<Trail>());
        foreach (var trail in trails)
            StartRoutine(HoldBack(trail));
    }

    public void PlaySplash(bool isStay)
    {
        SplashAnimator?.SetBool("End", isStay);
        SplashAnimator?.SetBool("Start", !isStay);
    }

    public void SetVisiable(bool flag) => SplashObject?.SetActive(flag);

    /// <summary>A slow ship hardly moves the water.</summary>
    protected override void OnFrame()
    {
        if (SplashObject == null || Clock.Delta <= 0)
            return;
        var place = Object.Position;
        var now = Vector3.Distance(place, last) / Clock.Delta;
        last = place;
        speed = float.Lerp(speed, Math.Min(now, 2 * FullSpeed), Math.Min(1, 1.5f * Clock.Delta));
        SplashObject.LocalScale = new Vector3(size * Math.Clamp(speed / FullSpeed, 0.2f, 1.3f));
        if (trails.Exists(trail => trail.Seconds > 0))
            begun = Math.Min(1, begun + 0.5f * Clock.Delta);
        foreach (var trail in trails)
            trail.Strength = begun * Math.Clamp(speed / FullSpeed, 0, 1);
    }

    /// <summary>The churned water behind her, as broad as she is.</summary>
    private void AddWake()
    {
        var model = Object.Find("ShipObject");
        if (
            (model?.Find("Ship") ?? model)?.GetInChildren<MeshRenderer>()?.Mesh is not { } mesh
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.FIGHTEFFECTS, "ShipTrail")
                is not { } wake
        )
            return;
        var hull = mesh.Bounds;
        size = Math.Clamp(hull.Size.X / 15, 0.8f, 2);
        wake.SetParent(Object, keepWorld: false);
        wake.LocalPosition = new Vector3(0, 0, hull.Center.Z - hull.Size.Z * 0.42f);
        foreach (var trail in wake.GetAllInChildren<Trail>())
            trail.Width *= hull.Size.X / 21;
    }

    private static IEnumerator HoldBack(Trail trail)
    {
        var seconds = trail.Seconds;
        trail.Seconds = 0;
        yield return Wait.Seconds(WakeBegins);
        trail.Seconds = seconds;
    }
}
