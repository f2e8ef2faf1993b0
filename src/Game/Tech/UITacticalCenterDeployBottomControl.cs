/*
 * Joins the group buttons of the deploy window to its list of skills. A tap on a group reaches
 * OnSkillTypeChangeClick, which folds the panel, puts the group's icon and name on the main button
 * and has the list load that group. Taps on the skills themselves go past this panel, as
 * OnSkillUseEvent only hands its callback on to the list.
 */
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>The skills to choose from, and a button that shows their group and unfolds the others.</summary>
public sealed class UITacticalCenterDeployBottomControl : UnfoldingPanel
{
    public UITacticalCenterDeployListControl? listControl;
    public CheckBoxControl? typeControl;

    /// <summary>
    /// Kept in the list alone, so listControl has to be set before this is read or written.
    /// </summary>
    [Derived]
    public Action<int>? OnSkillUseEvent
    {
        get => listControl!.OnCellEvent;
        set => listControl!.OnCellEvent = value;
    }

    protected override float FullHeight => 281;

    /// <summary>
    /// An unknown group gives no name, so nothing is loaded and the result is null.
    /// </summary>
    public static Sprite? GetSkillTypeIcon(int iSkillTreeType) =>
        iSkillTreeType switch
        {
            SkillTreeType.FireSupport => "TacticTypeBtnAttack",
            SkillTreeType.Sbotage => "TacticTypeBtnDeBuff",
            SkillTreeType.ArmedIntensify => "TacticTypeBtnBuff",
            _ => null,
        }
            is { } name
            ? AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_TYPE, name)
            : null;

    public static string GetSkillTypeName(int iSkillTreeType) =>
        iSkillTreeType switch
        {
            SkillTreeType.FireSupport => Localization.Instance.GetString(
                Language.TACITC_TAB_ATTACK
            ),
            SkillTreeType.Sbotage => Localization.Instance.GetString(Language.TACITC_TAB_DEBUFF),
            SkillTreeType.ArmedIntensify => Localization.Instance.GetString(
                Language.TACITC_TAB_BUFF
            ),
            _ => "",
        };

    /// <summary>
    /// Reloads the group that the list showed last, so a refresh doesn't change the player's
    /// choice.
    /// </summary>
    public void BottomUpdate() => listControl!.ReloadData();

    /// <param name="iSkillTreeType">One of <see cref="SkillTreeType"/>.</param>
    public void OnSkillTypeChangeClick(int iSkillTreeType)
    {
        Fold();
        btnType!.Object.Find("TypeIcon")!.Get<Image>().SetSprite(GetSkillTypeIcon(iSkillTreeType));
        btnType.Object.Find("TypeName")!.Get<Label>()!.Text = GetSkillTypeName(iSkillTreeType);
        listControl!.OnMainSkillTypeChangeClick(iSkillTreeType);
    }

    /// <summary>The group that is chosen at first is told, too.</summary>
    protected override void OnCreated() => typeControl!.onClickAddListener(OnSkillTypeChangeClick);
}
