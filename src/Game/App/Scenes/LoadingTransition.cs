/*
 * Shows a loaded canvas whose bar eases towards the progress that the caller sets. OnCreated loads
 * the canvas and finds its parts, OnEnter and OnExit show and hide it, and OnFrame moves the bar.
 * IsFinish looks at the bar as drawn, not at Progress, so the screen is done a little after the
 * work is.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game;

/// <summary>The loading screen: a picture of where the journey goes, and a bar.</summary>
public sealed class LoadingTransition : BaseTransition
{
    /// <summary>The bar covers this much of its way a second.</summary>
    private const float Pace = 5;

    /// <summary>
    /// Easing closes in on 1 ever more slowly, so nearly full counts as full.
    /// </summary>
    private const float Full = 0.999f;

    private Canvas? m_Canvas;
    private Image? m_Slider;
    private Image? backGround;
    private Label? version;
    private SceneObject? ui;
    /// <summary>
    /// The bar's target; the slider's Amount is what shows and trails behind it.
    /// </summary>
    private float m_Value;

    public override float Progress
    {
        get => base.Progress;
        set => base.Progress = m_Value = value;
    }

    /// <summary>
    /// Without a slider it counts as finished, so a screen that failed to load holds nobody up.
    /// </summary>
    public override bool IsFinish => m_Slider == null || m_Slider.Amount >= Full;

    /// <summary>Chooses one of the scene's pictures.</summary>
    public override void ChangeLoading(string LoadingSceneName)
    {
        // An unknown scene name or an empty list gives no picture, and the background stays as it
        // was.
        var pictures = ConfigManager
            .GetInstance()
            .SceneLoadData()
            .GetConfig()
            .Values.FirstOrDefault(row => row.Name == LoadingSceneName)
            ?.LoadingData.Elements();
        var picture = pictures is { Count: > 0 }
            ? pictures[Dice.Shared.Next(pictures.Count)].ToString()
            : null;
        DebugHelp.LogApp("Loading Sprite Name: {0}", picture);
        if (picture != null && backGround != null)
            backGround.Sprite = AssetLoader.Instance.LoadBackGroundSprite(picture);
    }

    public override void OnEnter()
    {
        m_Canvas?.Object.SetActive(true);
        if (m_Slider != null)
            m_Slider.Amount = 0;
        m_Value = 0;
    }

    public override void OnExit() => m_Canvas?.Object.SetActive(false);

    public override void DisPlayerVersion(bool DisPlayerVersion)
    {
        if (ui == null)
        {
            DebugHelp.LogApp("[Error] Loading UI SceneObject Is NULL");
            return;
        }
        version ??= ui.Find("UIWindow/Version")?.Get<Label>();
        if (version != null)
            version.Text = DisPlayerVersion ? LoginGame.Instance.GetClientVersion() : "";
    }

    protected override void OnCreated()
    {
        // If loading fails, the parts stay null and the other methods do without them.
        ui = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.TRANSITION, "UILoading");
        if (ui == null)
            return;
        ui.SetParent(Object, keepWorld: false);
        m_Canvas = ui.Get<Canvas>();
        backGround = ui.Find("UIWindow/Background")?.Get<Image>();
        m_Slider = ui.Find("UIWindow/Slider/SliderValue")?.Get<Image>();
    }

    protected override void OnFrame()
    {
        // Each frame covers a share of the remaining way. With a delta of 0.02 the share is 0.1,
        // so towards 1 the bar goes 0, 0.1, 0.19. The cap at 1 keeps a frame longer than 0.2 from
        // overshooting.
        if (m_Slider != null)
            m_Slider.Amount += (m_Value - m_Slider.Amount) * Math.Min(1, Pace * Clock.Delta);
    }
}
