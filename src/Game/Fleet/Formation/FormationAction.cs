using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Fleet;

/// <summary>Marks the place over which a ship hangs. It fades when she goes on, and bursts when she lands.</summary>
public sealed class FormationAction : Component
{
    private const float Brightness = 0.5f;
    private const float Seconds = 0.3f;

    private Image? ImageBox;

    public void ExitAction(bool isBurst)
    {
        if (isBurst)
            AssetLoader
                .Instance.LoadSceneObject(AssetFamilyName.UIFLEET, "UIFormationEffect")
                ?.SetParent(Object, keepWorld: false);
        Tween.Value(Object, Brightness, 0, Seconds, OnUpdate).Ends(OnComplete);
    }

    protected override void OnCreated() => ImageBox = Object.Get<Image>();

    private void OnUpdate(float value) => ImageBox!.Color = ImageBox.Color.WithAlpha(value);

    private void OnComplete() => Object.Destroy();
}
