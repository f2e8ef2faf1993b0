using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Base of the panels for a captain: what he does for his ship, his stars and his skills.</summary>
public abstract class UICommandPostCaptainPanel : UICommandPostPersonInfo
{
    public SceneObject Image_StarsTransform => Object.Find(nameof(Image_StarsTransform))!;

    public SceneObject Image_BuffskillInfoTransform =>
        Object.Find(nameof(Image_BuffskillInfoTransform))!;

    /// <summary>Lights a row of stars.</summary>
    internal static void ShowStars(SceneObject row, int stars)
    {
        foreach (var (i, star) in row.Children.Index())
            star.Get<Image>()
                .SetSprite(AssetFamilyName.UICOMMON, i < stars ? "Star_01" : "Star_02");
    }

    /// <summary>Fills a row of skill cells.</summary>
    internal static void ShowSkills(SceneObject row, CaptainItemData captain)
    {
        var skills = captain.Skills;
        foreach (var (i, cell) in row.Children.Index())
            cell.Get<UICommandPostBuffSkillCellNew>()!.InitCell(skills.ElementAtOrDefault(i));
    }

    /// <summary>Shows the button whenever there is something to do with him, also where the opener has no name for that.</summary>
    protected void ShowCaptainAction(string? eventName, int id, Action<int>? action) =>
        ShowAction(
            eventName
                ?? (
                    action == null ? null : Localization.Instance.GetString(Language.SHARE_BTN_USER)
                ),
            id,
            action
        );

    protected void ShowCaptain(CaptainItemData data)
    {
        ShowPerson(
            data.CaptainName,
            data.CaptainLv,
            data.CaptainQuality,
            data.FightCapacity.ToCurrencyFormat(),
            data.TagList,
            data.all_atrr_list.Values
        );
        Image_SailorType.Object.SetActive(false);
        Image_CaptainIcon.SetSprite(AssetFamilyName.ATLAS_CAPTAINBUST, data.CaptainHeadName);
        ShowStars(Image_StarsTransform, data.StarNum);
        ShowSkills(Image_BuffskillInfoTransform, data);
        ShowCarrier(data.ShipID);
    }
}
