using Saltmere.Engine;

namespace Saltmere.Game.DevTools.Gallery;

/// <summary>The window of the scene "clips": its buttons set triggers and switches.</summary>
internal sealed class ClipsWindow : Component
{
    public Animator? Sheet;
    public Button? Bubble;
    public Animator? Lamp;
    public Label? Said;
    public Button? BtnEnter;
    public Button? BtnExit;
    public Button? BtnLamp;

    public void Say(string text) => Said!.Text = text;

    protected override void OnStarted()
    {
        BtnEnter!.Clicked.Add(() => Sheet!.SetTrigger("OnEnter"));
        BtnExit!.Clicked.Add(() => Sheet!.SetTrigger("OnExit"));
        BtnLamp!.Clicked.Add(() => Lamp!.SetBool("On", !Lamp.GetBool("On")));
        Bubble!.Clicked.Add(() => Bubble.Object.Get<Animation>()!.Play("Up"));
    }
}

/// <summary>Hears the calls of the sheet's clips.</summary>
internal sealed class ClipsSheet : Component
{
    private void OnEnterEnd() => Say("The clip called OnEnterEnd.");

    private void OnExitEnd() => Say("The clip called OnExitEnd.");

    private void Say(string text) => Object.GetInParents<ClipsWindow>()!.Say(text);
}

/// <summary>Hears the calls of the bubble's clips and brings it back.</summary>
internal sealed class ClipsBubble : Component
{
    private void OnBubbleGone() => Object.Get<Animation>()!.Play("Back");

    private void OnBubbleBack() => Object.Get<Animation>()!.Play("Shake");
}
