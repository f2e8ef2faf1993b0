using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>The card of a recruit, with a flash and a light in the colour of his quality.</summary>
public sealed class RecruitQualityEffect : Component
{
    private const float StartTime = 4;

    /// <summary>The lights, from quality 1 on.</summary>
    public SceneObject[] QualityEffects = [];
    public SceneObject? StartEffect;

    /// <summary>Where the effects go.</summary>
    public SceneObject? QualityParent;
    public Image? imageQuailty;
    public Image? imageQuailtyBack;
    public Image? imageQuailtyBottom;
    public Image? imageHead;
    public Label? textName;
    public Image? imageTypeIcon;

    [Derived]
    public int Quailty { get; private set; }

    public void SetCaptainData(ConfigItemCaptain row)
    {
        imageHead.SetSprite(AssetFamilyName.ATLAS_CAPTAIN, row.HeadIcon);
        imageQuailty.SetSprite(UIQualityIconManage.Instance.GetRecruityCaptainQuality(row.Quality));
        Show(row.CaptainName, row.Quality, "CommandType01");
    }

    public void SetSailorData(ConfigItemSailor row)
    {
        imageHead.SetSprite(AssetFamilyName.ATLAS_SAILOR, row.HeadIcon);
        imageQuailty.SetSprite(UIQualityIconManage.Instance.GetRecruitySailorQuality(row.Quality));
        Show(row.SailorName, row.Quality, "CommandType02");
    }

    public void SetQuailty(int quality) => Quailty = quality;

    public void ShowEffect()
    {
        Clear();
        ShowStartEffect();
        ShowQuailtyEffct();
    }

    public void ShowStartEffect() => Add(StartEffect)?.Destroy(StartTime);

    public void ShowQuailtyEffct() => Add(QualityEffects.ElementAtOrDefault(Quailty - 1));

    public void HideEffect()
    {
        Clear();
        imageQuailty!.Object.SetActive(false);
        imageQuailtyBack!.Object.SetActive(false);
    }

    private void Show(string name, int quality, string kind)
    {
        var frames = UIQualityIconManage.Instance;
        textName!.Text = name;
        imageTypeIcon.SetSprite(AssetFamilyName.ATLAS_TYPE, kind);
        imageQuailtyBack.SetSprite(frames.GetRecruityBackQuality(quality));
        imageQuailtyBottom.SetSprite(frames.GetRecruityQuality(quality));
        imageQuailty!.Object.SetActive(true);
        imageQuailtyBack!.Object.SetActive(true);
        SetQuailty(quality);
    }

    private SceneObject? Add(SceneObject? model)
    {
        var made = model?.Clone(QualityParent);
        made?.SetActive(true);
        return made;
    }

    private void Clear()
    {
        foreach (var old in QualityParent!.Children.ToArray())
            old.DestroyNow();
    }
}
