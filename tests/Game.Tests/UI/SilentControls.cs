using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.HomePort;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.UI;

/// <summary>Clicks everything that a window shows, and finds what does something without a sound.</summary>
internal static class SilentControls
{
    /// <summary>
    /// Counters that tell more while they are held, locks, a web page's own way out, and the switch that turns sounds off.
    /// </summary>
    private static bool IsMeant(Component control) =>
        control is EventTriggerListener or UnlockHandler or InputField
        || control.Object.Get<UIPop>() != null
        || control.Object.GetInParents<UIWebViewWindow>() != null
        || control == control.Object.GetInParents<UIPlayerSettingWindow>()?.soundEffect;

    public static IEnumerable<string> Find(WindowGame game)
    {
        var sounds = game.World.Sounds;
        var (usual, effect) = (SoundMgr.Instance.PlaySound, SoundMgr.Instance.PlaySoundEffect);
        var isHeard = false;
        // What sounds first never gets to its action, so the window stays as it is for the next click.
        SoundMgr.Instance.SetPlaySound((_, _) => Hear());
        SoundMgr.Instance.SetPlaySoundEffect((_, _, _, _, _, _) => Hear());
        try
        {
            var before = Look(game.World);
            foreach (var parts in Controls(game.World).GroupBy(part => part.Object).ToList())
            {
                if (parts.Key.IsDestroyed || !parts.Key.IsActive || parts.Any(IsSilent))
                    continue;
                sounds.StopAll();
                sounds.Mix(new float[2]);
                ButtonExtend.Reset();
                isHeard = false;
                foreach (var part in parts)
                    Click((IPointerClick)part);
                isHeard |= sounds.Count > 0;
                if (isHeard && parts.All(part => part is not ButtonEx))
                    continue;
                game.Run(0.05);
                var after = Look(game.World);
                if (!isHeard && after != before)
                    yield return $"{parts.Key.Path} makes no sound";
                before = after;
            }
        }
        finally
        {
            SoundMgr.Instance.SetPlaySound(usual!);
            SoundMgr.Instance.SetPlaySoundEffect(effect!);
        }

        void Hear()
        {
            isHeard = true;
            throw new OperationCanceledException("heard");
        }
    }

    private static bool IsSilent(Component part) =>
        IsMeant(part) || part is Selectable { IsInteractable: false };

    private static IEnumerable<Component> Controls(World world) =>
        world
            .FindAll<Component>()
            .Where(part =>
                part is IPointerClick
                && part.IsActiveAndEnabled
                && part.Object.Get<Graphic>()?.TakesHits != false
            );

    private static void Click(IPointerClick part)
    {
        try
        {
            if (part is Button button)
                button.Click();
            else
                part.OnPointerClick(new PointerEvent(0));
        }
        catch (OperationCanceledException) { }
    }

    /// <summary>One number for all that is seen.</summary>
    private static int Look(World world)
    {
        var sum = new HashCode();
        foreach (var part in world.FindAll<Graphic>().Where(part => part.IsActiveAndEnabled))
        {
            sum.Add(part.Object.Id);
            sum.Add((part as Label)?.Text);
            sum.Add((part as Image)?.Sprite?.Name);
        }
        return sum.ToHashCode();
    }
}
