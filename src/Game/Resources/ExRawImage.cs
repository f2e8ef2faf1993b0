using Saltmere.Engine;
using Saltmere.HotFix;

namespace Saltmere.Game.Resources;

/// <summary>A whole texture as a picture, which holds a reference on its bundle and can be clicked.</summary>
[NoHotFix]
public sealed class ExRawImage : Picture, IPointerClick
{
    private string bundleName = "";
    private int asked;

    public Action? action { get; set; }

    private static ResManager? Bundles => AppFacade.instance?.GetResManager();

    public void SetAction(Action? action) => this.action = action;

    /// <summary>Shows a bundle's texture as soon as it is loaded, unless another was asked for meanwhile.</summary>
    public void SetTexture(string bundleName)
    {
        var number = ++asked;
        if (bundleName == this.bundleName)
            return;
        Bundles?.LoadTexture(
            bundleName,
            texture =>
            {
                if (IsDestroyed || number != asked)
                {
                    Bundles?.ReduceReff(bundleName);
                    return;
                }
                ReduceReff(this.bundleName);
                this.bundleName = bundleName;
                Texture = texture;
            }
        );
    }

    /// <summary>Gives a reference back, unless no texture is shown.</summary>
    public void ReduceReff(string bundleName)
    {
        if (this.bundleName != "")
            Bundles?.ReduceReff(bundleName);
    }

    public void OnPointerClick(PointerEvent pointer) => action?.Invoke();

    protected override void OnDestroyed()
    {
        ReduceReff(bundleName);
        base.OnDestroyed();
    }
}
