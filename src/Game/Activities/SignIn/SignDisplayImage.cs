using System.Collections;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>A picture that changes every few seconds; marks tell which of them it is.</summary>
public sealed class SignDisplayImage : Component
{
    private const float Seconds = 4;

    public Color currentColor = Color.White;
    public Color defaultColor = Color.White.WithAlpha(0.35f);
    public Sprite[] AllImageData = [];

    /// <summary>The model of a mark.</summary>
    public Image? ImageIndexBlueprints;

    /// <summary>Where the marks stand.</summary>
    public SceneObject? ImageIndexTransform;
    public Image? FirstImage;

    private readonly List<Image> allindexImage = [];

    public void DisplayImage(int totalIndex) => StartRoutine(Cycle());

    protected override void OnStarted()
    {
        FirstImage!.SetSprite(AllImageData.FirstOrDefault());
        if (AllImageData.Length < 2)
        {
            ImageIndexTransform!.SetActive(false);
            return;
        }
        foreach (var _ in AllImageData)
        {
            var mark = ImageIndexBlueprints!.Object.Clone(ImageIndexTransform);
            mark.SetActive(true);
            allindexImage.Add(mark.Get<Image>()!);
        }
        ImageIndexBlueprints!.Object.Destroy();
        Mark(0);
        DisplayImage(AllImageData.Length);
    }

    private IEnumerator Cycle()
    {
        for (var at = 0; ; )
        {
            yield return Wait.Seconds(Seconds);
            at = (at + 1) % AllImageData.Length;
            FirstImage!.SetSprite(AllImageData[at]);
            Mark(at);
        }
    }

    private void Mark(int current)
    {
        for (var i = 0; i < allindexImage.Count; i++)
            allindexImage[i].Color = i == current ? currentColor : defaultColor;
    }
}
