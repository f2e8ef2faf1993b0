using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Shows a captain's new star, with the levels and skills that it opens.</summary>
public sealed class UICommandUpStarCtrl : Component
{
    private const int LevelsOfStar = 20;

    public SceneObject? starsTransform;
    public SceneObject? buffskillInfoParent;
    public Button? btnBack;
    public Label? LevelMax1;
    public Label? LevelMax2;

    public void UpdateStar(CaptainItemData data)
    {
        UICommandPostCaptainPanel.ShowStars(starsTransform!, data.StarNum);
        UICommandPostCaptainPanel.ShowSkills(buffskillInfoParent!, data);
        LevelMax1!.Text = $"{data.CaptainMaxLv - LevelsOfStar}";
        LevelMax2!.Text = $"{data.CaptainMaxLv}";
    }

    public void Back() => Object.SetActive(false);

    protected override void OnStarted() => btnBack.onClickAddListener(Back);
}
