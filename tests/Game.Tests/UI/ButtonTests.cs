/*
 * Checks what a click or press sets off: listeners, sounds, pacing between clicks, long presses
 * and the lock while a clip plays. Sounds are caught in two places, the effect callback of
 * SoundMgr, which the constructor replaces, and an audio manager made by the Audio proxy. Some
 * tests call Click on the button itself, others go through the game or its pointers. Time moves
 * only when a test steps or runs the game, so clicks without a step between them fall at the same
 * moment.
 */
using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

public sealed class ButtonTests : IDisposable
{
    private readonly WindowGame game = new();
    private readonly List<string> sounds = [];

    /// <summary>
    /// The callback belongs to a singleton, so it is set anew for each test and writes to that
    /// test's own list. Only the sound's name is kept.
    /// </summary>
    public ButtonTests() =>
        SoundMgr.Instance.SetPlaySoundEffect((_, _, name, _, _, _) => sounds.Add(name));

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The limit lies between 0.2 and 0.31 seconds and is shared: the click on the second button is
    /// dropped when it follows too soon on the first.
    /// </summary>
    [Theory]
    [InlineData(0.2, 1)]
    [InlineData(0.31, 2)]
    public void Clicks_of_all_buttons_are_paced_together(double apart, int heard)
    {
        var clicks = 0;
        var (first, second) = (game.Add<Button>(), game.Add<Button>());
        first.onClickAddListener(() => clicks++);
        // The 2 selects "UI_switch"; without it the sound is "UI_general". The last sound
        // therefore tells which button was heard.
        second.onClickAddListener(() => clicks++, 2);
        first.Click();
        game.Core.Step(apart);
        second.Click();
        Assert.Equal(heard, clicks);
        Assert.Equal(heard, sounds.Count);
        Assert.Equal(heard == 2 ? "UI_switch" : "UI_general", sounds[^1]);
    }

    [Fact]
    public void Of_several_listeners_on_a_button_the_first_runs()
    {
        var heard = "";
        var button = game.Add<Button>();
        button.onClickAddListener(() => heard += "first");
        button.onClickAddListener(() => heard += "second");
        // A listener added to Clicked directly runs beside the one set through onClickAddListener,
        // whose second call had no effect.
        button.Clicked.Add(() => heard += " direct");
        button.Click();
        Assert.Equal("first direct", heard);
        // An extension method can be called on null; here it hands null back instead of throwing.
        Assert.Null(((Button?)null).onClickAddListener(null));
    }

    [Fact]
    public void A_button_of_its_own_pace_holds_back_no_other()
    {
        var clicks = 0;
        var (first, second) = (game.Add<ButtonEx>(), game.Add<ButtonItem>());
        first.SetOnClickAction(() => clicks++);
        second.SetOnClickAction(() => clicks++);
        first.Click();
        second.Click();
        // This repeat comes at the same moment as the button's first click and is dropped, while
        // the other button's click in between counted. That makes 2.
        first.Click();
        Assert.Equal(2, clicks);
        first.SetOnClickQuillonAction(() => clicks += 10, false);
        game.Click(first);
        // Neither action ran: the earlier one would give 3, the new one 12.
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_second_click_sound_comes_once_however_often_the_button_was_hidden()
    {
        var played = new List<string>();
        OrbekCore.Instance.SetIAudioManager(Audio.Noting(played));
        var button = game.Make("""<button><UIButtonClickAudios mtype="1" /></button>""");
        // Hiding and showing must not register the sound twice, or "UI_back" would be noted more
        // than once.
        button.SetActive(false);
        button.SetActive(true);
        game.Click(button.Get<Button>());
        Assert.Equal(["UI_general"], sounds);
        Assert.Equal(["UI_back"], played);
    }

    /// <summary>
    /// Half a second is a click and 1.1 seconds a long press, which still ends with "up". Moving by
    /// 30 before the release leaves out the "up".
    /// </summary>
    [Theory]
    [InlineData(0.5, 0, "down up")]
    [InlineData(1.1, 0, "down long up")]
    [InlineData(0.5, 30, "down")]
    public void A_long_press_is_told_from_a_click(double held, float moved, string expected)
    {
        var heard = new List<string>();
        var button = game.Make("""<image size="200,200"><UILongPressButton /></image>""")
            .Get<UILongPressButton>()!;
        button.OnDownClickEvent = () => heard.Add("down");
        button.OnLongPressEvent = _ => heard.Add("long");
        button.OnClickUpEvent = _ => heard.Add("up");
        // The click after a long press is as good as the first.
        for (var times = 0; times < 2; times++)
        {
            heard.Clear();
            Press(held, new Vector2(moved, 0));
            Assert.Equal(expected, string.Join(' ', heard));
            // Runs longer than a long press takes, so a timer still going after the release would
            // add a late "long".
            game.Run(1.2);
            Assert.Equal(expected, string.Join(' ', heard));
        }
    }

    [Fact]
    public void A_button_with_a_clip_answers_again_when_the_clip_has_ended()
    {
        var button = game.Make(
            """
            <button>
              <UIButtonAnimation />
              <Animation><clip name="Click" length="0.5"><call method="EndCallBack" /></clip></Animation>
            </button>
            """
        );
        var ended = 0;
        button.Get<UIButtonAnimation>()!.onEndAnimationEvent.Add(() => ended++);
        game.Click(button.Get<Button>());
        // The clip lasts 0.5 seconds: at 0.4 the button is still locked, and at 0.6 it is free and
        // the end was told once.
        game.Run(0.4);
        Assert.False(button.Get<Button>()!.IsInteractable);
        game.Run(0.2);
        Assert.True(button.Get<Button>()!.IsInteractable);
        Assert.Equal(1, ended);
    }

    /// <summary>
    /// Holds the pointer still for the given time and moves it only just before the release, so a
    /// move cannot affect whether the long press fires.
    /// </summary>
    private void Press(double seconds, Vector2 moved)
    {
        var middle = new Vector2(568, 320);
        game.World.Pointers.Press(1, middle);
        game.Run(seconds);
        game.World.Pointers.Move(1, middle + moved);
        game.World.Pointers.Release(1, middle + moved);
    }
}

/// <summary>Notes what it is asked to play.</summary>
public class Audio : System.Reflection.DispatchProxy
{
    /// <summary>
    /// Set after creation, because DispatchProxy builds the instance through a parameterless
    /// constructor.
    /// </summary>
    private List<string> played = null!;

    public static IAudioManager Noting(List<string> played)
    {
        // The made object implements the interface and also derives from Audio, so the cast
        // through object reaches the field.
        var made = Create<IAudioManager, Audio>();
        ((Audio)(object)made).played = played;
        return made;
    }

    protected override object? Invoke(System.Reflection.MethodInfo? method, object?[]? arguments)
    {
        if (method!.Name == nameof(IAudioManager.PlayAudioClipByEventChorda))
            played.Add((string)arguments![1]!);
        // Calls that return bool get false and others null, so the caller can go on without a real
        // audio manager.
        return method.ReturnType == typeof(bool) ? false : null;
    }
}
