using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>An image that counts as a user of the bundle whose sprite it shows, and can be clicked.</summary>
[NoHotFix]
public sealed class ExImage : Image, IPointerClick
{
    private string oldBundleName = "";
    private string OldSpriteName = "";
    private int asked;

    public Action? action { get; set; }

    private static SpriteManager? Sprites => AppFacade.instance?.GetSpriteManager();

    public void SetAction(Action? action) => this.action = action;

    /// <summary>Shows a sprite as soon as it is loaded, unless another was asked for meanwhile.</summary>
    public void SetSprite(string newBundleName, string NewSpriteName)
    {
        if (string.IsNullOrEmpty(newBundleName) || string.IsNullOrEmpty(NewSpriteName))
            return;
        var number = ++asked;
        if (newBundleName == oldBundleName && NewSpriteName == OldSpriteName)
            return;
        Sprites?.SetSprite(
            newBundleName,
            NewSpriteName,
            sprite =>
            {
                if (IsDestroyed || number != asked)
                {
                    ReduceSpriteReff(newBundleName);
                    return;
                }
                ReduceSpriteReff(oldBundleName);
                Sprite = sprite;
                (oldBundleName, OldSpriteName) = (newBundleName, NewSpriteName);
            }
        );
    }

    public void ReduceSpriteReff(string bundleName)
    {
        if (bundleName != "")
            Sprites?.ReduceSpriteReff(bundleName);
    }

    public void OnPointerClick(PointerEvent pointer) => action?.Invoke();

    protected override void OnDestroyed()
    {
        ReduceSpriteReff(oldBundleName);
        base.OnDestroyed();
    }
}
