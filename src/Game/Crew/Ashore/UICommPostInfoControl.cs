using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>
/// Shows one captain or sailor: what he is like, his skills, and what can be done with him. It doesn't know which of both he
/// is; <see cref="CaptainInfo"/> and <see cref="SailorInfo"/> fill it.
/// </summary>
public sealed class UICommPostInfoControl : Component
{
    public Image? staffIcon;
    public Image? qualityFrame;
    public Label? staffName;
    public Label? fightPower;

    /// <summary>The badge of his level.</summary>
    public Image? rankIcon;

    /// <summary>The places for skills.</summary>
    public SceneObject? listSkill;

    /// <summary>Where the attributes go, and the model of a row.</summary>
    public SceneObject? infoAddAttrCells;
    public UICommandPostAttreTipCell? attrCell;

    public Button? btnDissolve;
    public Button? btnUpgrade;
    public Button? btnSkillReset;
    public Label? skillResetCost;

    /// <summary>Plays when he has risen.</summary>
    public SceneObject? UpgradeEffect;

    /// <summary>All of the panel, and what it says instead when nobody is there.</summary>
    public SceneObject? shown;
    public SceneObject? nobody;

    public UICommPostInfoCaptain CaptainInfo => Take<UICommPostInfoCaptain, UICommPostInfoSailor>();

    public UICommPostInfoSailor SailorInfo => Take<UICommPostInfoSailor, UICommPostInfoCaptain>();

    public IEnumerable<UICommandPostBuffSkillCellNew> ListSkills =>
        listSkill!.Children.Select(cell => cell.Get<UICommandPostBuffSkillCellNew>()!);

    private UICommPostInfoBase Presenter => Object.Get<UICommPostInfoBase>()!;

    public void InitNull()
    {
        shown!.SetActive(false);
        nobody!.SetActive(true);
    }

    /// <summary>Shows somebody; his skills and buttons follow.</summary>
    public void Show(
        string name,
        int quality,
        int power,
        Sprite? portrait,
        string rank,
        IEnumerable<AddAtrributeClass> attributes
    )
    {
        shown!.SetActive(true);
        nobody!.SetActive(false);
        staffName!.Text = name;
        fightPower!.SetValue(power);
        staffIcon.SetSprite(portrait);
        rankIcon.SetSprite(AssetFamilyName.ATLAS_BADGE, rank);
        qualityFrame.SetSprite(UIQualityIconManage.Instance.GetFactoryQuality(quality));
        foreach (var old in infoAddAttrCells!.Children.ToArray())
            old.DestroyNow();
        foreach (var (i, each) in attributes.Index())
        {
            var row = attrCell!.Object.Clone(infoAddAttrCells);
            row.SetActive(true);
            row.Get<UICommandPostAttreTipCell>()!
                .initCaptainTipCell(
                    ConfigAbilityInForService.Instance.GetNameById(each.AtrributeID),
                    each.AddDes,
                    each.AtrributeID,
                    i % 2 == 0
                );
        }
    }

    /// <param name="isPossible">Whether he has a skill that isn't locked.</param>
    public void ShowSkillReset(int diamonds, bool isPossible)
    {
        skillResetCost!.SetValue(diamonds);
        btnSkillReset!.IsInteractable = isPossible;
    }

    /// <summary>Lights up the first skills, so many of them.</summary>
    public void ShowSkillEffect(int showNum)
    {
        foreach (var cell in ListSkills.Take(showNum))
            cell.ShowEffect();
    }

    public void ShowUpgradeEffect() => UpgradeEffect!.Restart();

    protected override void OnStarted()
    {
        btnDissolve.onClickAddListener(() => Presenter.OnBtnDissolveClick());
        btnUpgrade.onClickAddListener(() => Presenter.OnBtnUpgradeClick());
        btnSkillReset.onClickAddListener(() => Presenter.OnBtnSkillResetClick());
    }

    private T Take<T, TOther>()
        where T : UICommPostInfoBase, new()
        where TOther : UICommPostInfoBase
    {
        Object.Get<TOther>()?.DestroyNow();
        return Object.GetOrAdd<T>();
    }
}
