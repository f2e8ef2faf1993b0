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
        SplashObject = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.FIGHTEFFECTS,
            splashName
        );
        SplashObject?.SetParent(Object.Find("Splash") ?? Object, keepWorld: false);
        SplashObject?.LocalPosition = Vector3.Zero;
        SplashAnimator = SplashObject?.Get<Animator>();
        TrailRenderer = Object.GetInChildren<Trail>();
        if (TrailRenderer == null)
            return;
        TrailTime = TrailRenderer.Seconds;
        foreach (var trail in Object.GetAllInChildren<Trail>())
            StartRoutine(HoldBack(trail));
    }

    public void PlaySplash(bool isStay)
    {
        SplashAnimator?.SetBool("End", isStay);
        SplashAnimator?.SetBool("Start", !isStay);
    }

    public void SetVisiable(bool flag) => SplashObject?.SetActive(flag);

    private static IEnumerator HoldBack(Trail trail)
    {
        var seconds = trail.Seconds;
        trail.Seconds = 0;
        yield return Wait.Seconds(WakeBegins);
        trail.Seconds = seconds;
    }
}
