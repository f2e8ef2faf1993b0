using Saltmere.Engine;
using Saltmere.Game.Resources;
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
    public Label? FightValue;
    public Label? FightUpValue;

    private SceneObject? light;

    /// <param name="UpFightValue">The power that the star has brought him.</param>
    public void UpdateStar(CaptainItemData data, int UpFightValue)
    {
        UICommandPostCaptainPanel.ShowStars(starsTransform!, data.StarNum);
        Celebrate(starsTransform!.Children.ElementAtOrDefault(data.StarNum - 1));
        UICommandPostCaptainPanel.ShowSkills(buffskillInfoParent!, data);
        LevelMax1!.Text = $"{data.CaptainMaxLv - LevelsOfStar}";
        LevelMax2!.Text = $"{data.CaptainMaxLv}";
        FightValue!.Text = $"{data.FightCapacity}";
        FightUpValue!.Text = $"+{UpFightValue}";
    }

    private void Celebrate(SceneObject? star)
    {
        light?.DestroyNow();
        light = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, "UIFX_CommonStar");
        light?.SetParent(star, keepWorld: false);
    }

    public void Back() => Object.SetActive(false);

    protected override void OnStarted() => btnBack.onClickAddListener(Back);
}
