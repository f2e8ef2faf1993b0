/*
 * Drives a skill's button: its cooldown and uses, its armed state and the release. Init must run
 * before the first frame, since OnFrame reads Skill. OnClick toggles the armed state through
 * SetSelect, which also switches the tap gesture; OnTap then passes the place to ReleaseAt and
 * Release. Release only leaves an order with FightSkill, which carries it out in its next Run.
 * SingleShipRepairSkillItem replaces the handling of taps and ship cards but shares Release.
 */
using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Skills;

/// <summary>The button of a skill: a press arms it, the next tap on the sea says where it is released.</summary>
public class SkillItem : Component
{
    private const float Raised = 10;
    private const float AreaSeconds = 5;

    private SceneObject face = null!;
    private Image? mask;
    private Label? cdTime;
    private Label? uses;
    /// <summary>
    /// Starts null like an uncounted UsesLeft, so in fights that don't count uses the label is left
    /// alone.
    /// </summary>
    private int? shownUses;
    private SceneObject? selectObj;
    private TapGesture tapScript = null!;
    private SkillArea? areaScript;
    private bool hasBeenPressed;

    /// <summary>A player released a skill, for the tutorial.</summary>
    public static Signal<SkillItem> Released { get; } = new();

    /// <summary>Whether the tutorial wants the tap elsewhere.</summary>
    public static Func<TapGesture, bool>? LimitSkillitem { get; set; }

    public FightSkill Skill { get; private set; } = null!;

    /// <summary>What it does.</summary>
    public SkillBase SkillBase => Skill.SkillBase;

    /// <summary>Null where nobody counts them, as in fights without a server.</summary>
    public int? UsesLeft =>
        DataPool.Instance.skillDataMgr.GetSkillItemData(GetSkillType())?.UseCount;

    /// <summary>It is armed.</summary>
    [Derived]
    public bool IsClick { get; private set; }

    public Action<SkillItem>? ClickSkillAction { get; set; }

    public Action? ShowShipListAction { get; set; }

    /// <summary>
    /// Order matters: SkillBase reads through Skill, and ShowCD and ShowUses need the labels. Face
    /// and its Button are required, while the mask, labels and selection frame may be missing.
    /// </summary>
    public void Init(FightSkill skill)
    {
        Skill = skill;
        face = Object.Find("Face")!;
        mask = face.Find("Mask")?.Get<Image>();
        cdTime = face.Find("Time")?.Get<Label>();
        uses = face.Find("Uses")?.Get<Label>();
        selectObj = face.Find("Select");
        face.Get<Button>().onClickAddListener(OnClick);
        SetIcon(SkillBase.GetIcon());
        tapScript = Object.Add<TapGesture>();
        // Off until the button is armed, as OnTap doesn't check IsClick and would release the
        // skill on a stray tap.
        tapScript.Enabled = false;
        tapScript.Recognised.Add(OnTap);
        ShowCD();
        ShowUses();
    }

    public int GetSkillType() => SkillBase.iSkillType;

    /// <summary>It is ready.</summary>
    public bool IsEndOfCD() => Skill.IsEndOfCD;

    public void SetIcon(string icon) =>
        face.Find("IconTexture")?.Get<Image>().SetSprite(AssetFamilyName.ATLAS_SKILL_Tactics, icon);

    public virtual void OnClick()
    {
        // The guide can't block the very first press. The flag is set before the checks below, so
        // the tip belongs to that press alone, even if the skill isn't ready then.
        var isFirst = !hasBeenPressed;
        hasBeenPressed = true;
        if (!isFirst && IsClosedByGuide())
            return;
        if (!IsEndOfCD())
        {
            DebugHelp.LogDebug("CD is not End");
            return;
        }
        ClickSkillAction?.Invoke(this);
        // IsClick is read after ClickSkillAction, so if that cancels this button, the press arms
        // it again instead of turning it off.
        SetSelect(!IsClick);
        // Its picture alone doesn't tell a new player what it does.
        if (isFirst && ConfigSkillService.Instance.GetInfo(GetSkillType()) is { } row)
            FightTipManager.Instance.ShowTip(row.Des, FightTipType.Neutral);
    }

    public virtual void OnTap(TapGesture tap)
    {
        if (!tap.HasHit)
            return;
        SkillManager.Instance?.Take();
        // Without a limit the tap passes, as null == true is false. A refused tap leaves the
        // button armed.
        if (LimitSkillitem?.Invoke(tap) == true)
        {
            DebugHelp.LogError("Guidedatamanager Limit");
            return;
        }
        ReleaseAt(tap.Hit.Point with { Y = 0 });
    }

    /// <summary>Releases it on the sea, and marks the place.</summary>
    public void ReleaseAt(Vector3 place)
    {
        if (Release(new SkillTarget(place)))
            ShowArea(place);
        else
            UITipUtil.ShowEx(Language.CAN_NOT_RELEASE_ON_ISLAND);
    }

    /// <summary>The card of a ship was pressed.</summary>
    public virtual void OnClickShowShipAction(ShipBase ship) { }

    public void CancelSkill()
    {
        if (IsClick)
            SetSelect(false);
    }

    /// <summary>Releases it, or answers false; either way it is disarmed.</summary>
    protected bool Release(SkillTarget target)
    {
        SetSelect(false);
        if (!Skill.Release(target))
            return false;
        // Sent only once the order is accepted, so a refused release isn't reported to the server.
        new BattleRequest().SkillAttackStart(new JsonData { ["skill_id"] = GetSkillType() });
        Released.Raise(this);
        // Where uses aren't counted, null == 1 is false and no news is shown.
        if (UsesLeft == 1)
            FightTipManager.Instance.ShowNews(
                Localization.Instance.GetStringFormat(
                    Language.SKILL_LAST_USE,
                    ConfigSkillService.Instance.GetSkillName(GetSkillType())
                ),
                FightTipType.Neutral
            );
        return true;
    }

    protected override void OnFrame()
    {
        ShowCD();
        ShowUses();
    }

    protected override void OnDestroyed()
    {
        // The mark is loaded as an object of its own, so it has to be destroyed along with the
        // button.
        if (!areaScript.IsGone())
            areaScript.Object.Destroy();
    }

    private static bool IsClosedByGuide() =>
        ProfileSetting.Instance.bEnableGuide
        && GuideDataManager.Instance.IsInForcePeriod()
        && GuideDataManager.Instance.CurrentData.ForbidsSkills();

    /// <summary>
    /// The one place that changes IsClick, which keeps the gesture, the frame and the raised
    /// position in step with it.
    /// </summary>
    private void SetSelect(bool isSelected)
    {
        IsClick = isSelected;
        tapScript.Enabled = isSelected;
        selectObj?.SetActive(isSelected);
        face.Rect!.AnchoredPosition = new Vector2(0, isSelected ? Raised : 0);
    }

    private void ShowCD()
    {
        var left = Skill.Left;
        cdTime?.Text = left > 0 ? $"{MathF.Ceiling(left)}" : "";
        // With a CD of 30 and 12.4 seconds left, the label shows 13 and the mask covers about
        // 0.41.
        mask?.Amount = left > 0 ? left / SkillBase.CD : 0;
    }

    private void ShowUses()
    {
        var left = UsesLeft;
        if (left == shownUses)
            return;
        shownUses = left;
        uses?.Text = $"X{left}";
    }

    private void ShowArea(Vector3 place)
    {
        // Loaded at the first accepted release and then reused; a mark that is gone or didn't load
        // is loaded anew.
        if (areaScript.IsGone())
        {
            areaScript = AssetLoader
                .Instance.LoadSceneObject(AssetFamilyName.UIFX, "Fxfanwei_quan_2")
                ?.Get<SkillArea>();
            areaScript?.SetScale(SkillBase.Radius);
        }
        areaScript?.Show(place, AreaSeconds);
    }
}
