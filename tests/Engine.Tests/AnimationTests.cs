/*
 * Loads small templates with an Animation or Animator in them, steps a TestWorld by fixed times
 * and checks poses, method calls and the clip being played. Make wraps the player's markup in a
 * panel that also holds a Caller, which notes the calls that clips make, and an image named Bg for
 * the keys to move. Source stands in for the content folder and serves that text and one shared
 * clip. The expected values follow from the keys and the sum of the steps.
 */
using System.Numerics;

namespace Saltmere.Engine.Tests;

public class AnimationTests
{
    /// <summary>
    /// Its methods are private and are reached from a clip's call elements by name.
    /// </summary>
    public class Caller : Component
    {
        public List<string> Calls = [];

        private void OnPlayCallBack() => Calls.Add("played");

        private void OnCount(int number) => Calls.Add($"{number}");

        /// <summary>
        /// Starts another clip from within a call, while the player is still at work on the first.
        /// </summary>
        private void OnOver() => Object.Get<Animation>()!.Play("Rest");
    }

    private sealed class Source(string text) : ITemplateSource
    {
        /// <summary>
        /// Answers "shared" for the use element; any other name gets the test's own text.
        /// </summary>
        public (string Text, string File)? FindTemplate(string name) =>
            name == "shared"
                ? ("<clip name='Shared' length='2'/>", "shared.xml")
                : (text, "main.xml");

        public IReadOnlyDictionary<string, string>? FindStyle(string name) => null;

        public Asset? FindAsset(Type kind, string path) => null;

        public string FindText(string idName) => idName;
    }

    private static SceneObject Make(string player)
    {
        // Must come before the load, or the Caller tag would be unknown to the template.
        ComponentTypes.Add(typeof(Caller).Assembly);
        var template = Template.Load(
            "main",
            new Source(
                $"<panel name='Window'><Caller/>{player}<image name='Bg' size='100,50'/></panel>"
            )
        );
        return template!.Create();
    }

    [Fact]
    public void A_clip_from_a_template_moves_parts_and_calls_methods_by_name()
    {
        using var test = new TestWorld();
        var window = Make(
            """
            <Animation start="Up">
              <clip name="Up" length="1">
                <keys of="Bg" pos="0: 0,0; 0.5: 0,80" color="0: #FF0000; 1: #0000FF" ease="linear"/>
                <keys alpha="0.5: 1; 1: 0" ease="linear"/>
                <call at="0.2" method="OnPlayCallBack"/>
                <call at="0.2" method="OnCount" with="3"/>
                <call method="OnOver"/>
              </clip>
              <clip name="Rest"><keys of="Bg" scale="2"/></clip>
              <use src="shared"/>
            </Animation>
            """
        );
        var player = window.Get<Animation>()!;
        var background = window.Find("Bg")!;
        var calls = window.Get<Caller>()!.Calls;
        // The keys without "of" move the panel itself, whose alpha stands in its Group.
        Assert.Equal(1, window.Get<Group>()!.Alpha);
        test.Step(0.25);
        // A quarter second is halfway from 0 to the key at 0.5, so y is half of 80. Both calls at
        // 0.2 have been passed and come in the order they are written.
        Assert.Equal(new Vector2(0, 40), background.Rect!.AnchoredPosition);
        Assert.Equal(["played", "3"], calls);
        test.Step(0.25);
        Assert.Equal(0.5f, background.Get<Image>()!.Color.R, 3);
        test.Step(0.25);
        // At 0.75 the alpha is halfway between its keys at 0.5 and 1.
        Assert.Equal(0.5f, window.Get<Group>()!.Alpha, 3);
        Assert.Equal("Up", player.Current!.Name);
        // Brings the time to 1.05, past the end. The call without "at" comes there and plays Rest,
        // whose scale already shows after this same step.
        test.Step(0.3);
        Assert.Equal("Rest", player.Current!.Name);
        Assert.Equal(new Vector3(2), background.LocalScale);
        Assert.Equal(2, player.Find("Shared")!.Length);

        // Jump sets the pose at once and leaves the player stopped. The calls at 0.2 are not made
        // again, so the count stays 2.
        player.Jump("Up", 0.5f);
        Assert.Equal(new Vector2(0, 80), background.Rect.AnchoredPosition);
        test.Step(0.3);
        Assert.Equal((false, 2), (player.IsPlaying, calls.Count));
        Assert.False(player.Play("Nothing"));

        var copy = window.Clone();
        // Up, Rest and the clip from the shared file.
        Assert.Equal(3, copy.Get<Animation>()!.Clips.Count);
        Assert.Empty(test.Errors);
    }

    [Fact]
    public void Looped_clips_call_once_a_round()
    {
        using var test = new TestWorld();
        var window = Make(
            "<Animation start='L'><clip name='L' length='0.5' loop='yes'><call at='0' method='OnPlayCallBack'/></clip></Animation>"
        );
        // Nine steps make 2.25 seconds, and rounds of 0.5 begin at 0, 0.5, 1, 1.5 and 2: five
        // calls.
        for (var i = 0; i < 9; i++)
            test.Step(0.25);
        Assert.Equal(5, window.Get<Caller>()!.Calls.Count);
    }

    [Fact]
    public void A_controller_follows_triggers_switches_and_clips_that_name_the_next()
    {
        using var test = new TestWorld();
        var animator = Make(
                """
                <Animator start="Still">
                  <clip name="Still"/>
                  <clip name="OnEnter" length="0.4" then="Still"/>
                  <clip name="Wake" when="Start !End" length="9"/>
                  <clip name="End" length="9"/>
                </Animator>
                """
            )
            .Get<Animator>()!;
        var played = new List<string>();
        // Notes the clip only after the last of its steps.
        void Step(int times = 1)
        {
            for (; times > 0; times--)
                test.Step(0.25);
            played.Add(animator.Current!.Name);
        }
        Step();
        animator.SetTrigger("OnEnter");
        Step();
        // OnEnter has run 0.25 of its 0.4 seconds; these steps carry it past its end and on to
        // Still, its "then".
        Step(2);
        animator.SetBool("Start", true);
        Step();
        // End has no "when" and is entered by the switch of its own name. Wake can't hold it back,
        // as it asks for Start without End.
        animator.SetBool("End", true);
        animator.SetBool("Start", false);
        Step(2);
        // Both steps count, so the clip was not begun anew while its switch stayed on.
        Assert.Equal(0.5f, animator.Time, 3);
        // Turning the switch off doesn't leave the clip, and an unknown trigger changes nothing.
        animator.SetBool("End", false);
        animator.SetTrigger("Unknown");
        Step();
        Assert.Equal(["Still", "OnEnter", "Still", "Wake", "End", "End"], played);
    }

    [Fact]
    public void What_appears_late_in_a_frame_is_drawn_as_its_clip_begins()
    {
        using var test = new TestWorld();
        var window = Make(
            "<Animator><clip name='OnEnter'><keys pos='0: 9,0; 1: 0' ease='linear'/></clip></Animator>"
        );
        // The trigger is set late in the coming frame. That frame must show the first key, 9,
        // without any time passed; the next has gone a tenth of the way to 0, which is 8.1.
        window.Get<Animator>()!.RefreshSoon(() => window.Get<Animator>()!.SetTrigger("OnEnter"));
        test.Step(0.1);
        Assert.Equal(9, window.LocalPosition.X);
        test.Step(0.1);
        Assert.Equal(8.1f, window.LocalPosition.X, 3);
    }

    [Theory]
    [InlineData("<Animation>\n<clip/></Animation>", "main.xml:2: here stand clips with names")]
    [InlineData(
        "<Animation><clip name='a'>\n<keys weight='1'/></clip></Animation>",
        "main.xml:2: clips can't change weight"
    )]
    [InlineData(
        "<Animation><clip name='a'><keys pos='0: left'/></clip></Animation>",
        "can't read \"0: left\""
    )]
    [InlineData("<Caller><clip/></Caller>", "Caller holds no elements")]
    public void Mistakes_are_logged_with_their_place(string player, string complaint)
    {
        using var test = new TestWorld();
        Make(player);
        Assert.Contains(test.Errors, error => error.Contains(complaint));
    }
}
