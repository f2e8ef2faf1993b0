using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tech;

/// <summary>A skill to study, open or closed.</summary>
public sealed class UITacticalCenterCell : Component
{
    public UITacticalCenterSelectCell? selectCell;
    public UITacticalCenterNotSelectCell? notSelectCell;
    public float selectWidht;
    public float notSelectWidht;

    /// <summary>So long the one that opens grows.</summary>
    private const float GrowSeconds = 0.15f;

    private const float FlashSeconds = 3;

    private bool isSelect;

    [Derived]
    public int SkillId { get; set; }

    [Derived]
    public Action<UITacticalCenterCell>? OnSelectEvent { get; set; }

    [Derived]
    public Action<int>? OnStudyEvent { get; set; }

    [Derived]
    public Action<int>? OnDoneAtOnceEvent { get; set; }

    [Derived]
    public bool IsSelect
    {
        get => isSelect;
        set
        {
            if (value && !isSelect)
                Tween.Scale(selectCell!.Object, Vector3.One, GrowSeconds).From(Vector3.Zero);
            isSelect = value;
            selectCell!.Object.SetActive(value);
            notSelectCell!.Object.SetActive(!value);
            Object.Rect!.Width = value ? selectWidht : notSelectWidht;
        }
    }

    /// <param name="isAccelerated">Its study was just paid for, and flashes.</param>
    public void Init(bool isAccelerated = false)
    {
        if (SkillRows.Of(SkillId) is not { } rows)
            return;
        if (isSelect)
            selectCell!.Init(rows);
        else
            notSelectCell!.Init(rows);
        if (
            isAccelerated
            && AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, "UIResearchButtonSucceed")
                is { } flash
        )
        {
            flash.SetParent(Object, keepWorld: false);
            flash.Destroy(FlashSeconds);
        }
    }

    protected override void OnStarted()
    {
        selectCell!.BtnStudy.onClickAddListener(() => OnStudyEvent?.Invoke(SkillId));
        selectCell.BtnDoneAtOnce.onClickAddListener(() => OnDoneAtOnceEvent?.Invoke(SkillId));
        notSelectCell!.Object.Get<Button>().onClickAddListener(() => OnSelectEvent?.Invoke(this));
    }
}

/// <summary>An open one: what it does now and next, what that costs, and the ways to get it.</summary>
public sealed class UITacticalCenterSelectCell : Component
{
    public Label? skillName;
    public Label? skillDes;
    public Image? skillIcon;
    public SceneObject? btnPanel;
    public Button? BtnStudy;
    public Label? StudyTime;
    public Button? BtnDoneAtOnce;
    public Label? CostValue;

    /// <summary>A resource that the study costs.</summary>
    public SceneObject? resCell;
    public SceneObject? resPanel;

    /// <summary>A value, now and next.</summary>
    public SceneObject? attrCell;
    public SceneObject? skillAttrPanel;

    public SceneObject? isStudyObj;

    /// <summary>Glows around the skill under study.</summary>
    public SceneObject? skillEffect;

    public SceneObject? MaxLevelPanel;

    public void Init(SkillRows rows)
    {
        var isInStudy = DataPool.Instance.skillDataMgr.IsInStudy(rows.Skill.Id);
        skillName!.Text = rows.Skill.Name;
        skillDes!.Text = rows.Skill.Des;
        skillIcon.SetSprite(SkillRows.Icon(rows.Skill.Id));
        isStudyObj!.SetActive(isInStudy);
        skillEffect!.SetActive(isInStudy);
        MaxLevelPanel!.SetActive(rows.IsHighest);
        btnPanel!.SetActive(!isInStudy && !rows.IsHighest);
        resPanel!.SetActive(!isInStudy && !rows.IsHighest);
        StudyTime!.Text = Timestamp.ToTimeString(rows.Next.UpgradeTime, 0);
        CostValue!.Text =
            $"{BusyBuilder.PriceUntil(TimeSync.Instance.GetServerTime() + rows.Next.UpgradeTime)}";

        resPanel.DestroyChildrenByTrans();
        var cost = rows.Next.UpgradeRes.Elements().FirstOrDefault();
        AddRes("MainResourceIconGold", JsonUtil.GetInt32(cost, "gold", 0));
        AddRes("MainResourceIconSteel", JsonUtil.GetInt32(cost, "steel", 0));
        AddRes("MainResourceIconAluminum", JsonUtil.GetInt32(cost, "aluminum", 0));
        AddRes("MainResourceIconOil", JsonUtil.GetInt32(cost, "oil", 0));

        skillAttrPanel!.DestroyChildrenByTrans();
        AddAttr(
            Localization.Instance.GetString(Language.TACITC_UI_ABILITY_SKILL_LV),
            LevelText.Loud(rows.Level),
            LevelText.Loud(rows.Level + 1)
        );
        AddAttr(
            rows.Skill.AttrDes,
            Format(rows.Skill.Unit, rows.Level == 0 ? 0 : rows.Now.Value),
            Format(rows.Skill.Unit, rows.Next.Value)
        );
        if (rows.Next.Time != 0)
            AddAttr(
                Localization.Instance.GetString(Language.TACITC_UI_ABILITY_TIME),
                Seconds(rows.Level == 0 ? 0 : rows.Now.Time),
                Seconds(rows.Next.Time)
            );

        void AddAttr(string title, string atValue, string nextValue)
        {
            var row = attrCell!.Clone(skillAttrPanel);
            row.SetActive(true);
            row.Find("Title")!.Get<Label>()!.Text = title;
            row.Find("AtValue")!.Get<Label>()!.Text = atValue;
            row.Find("Link")!.SetActive(!rows.IsHighest);
            row.Find("NextValue")!.Get<Label>()!.Text = rows.IsHighest ? "" : nextValue;
        }
    }

    public void AddRes(string iconName, int value)
    {
        if (value <= 0)
            return;
        var row = resCell!.Clone(resPanel!);
        row.SetActive(true);
        row.Find("ResValue")!.Get<Label>()!.Text = value.ToCurrencyFormat();
        row.Find("ResIcon")!.Get<Image>().SetSprite(AssetFamilyName.ATLAS_BUYRES, iconName);
    }

    private static string Seconds(float time) =>
        Localization.Instance.GetStringFormat(Language.TACITC_ABILITY_UNIT_S, time);

    private static string Format(string unit, float value) => Spelling.Fill(unit, value);
}

/// <summary>A closed one; its button opens it. A lock says that another skill has to come first.</summary>
public sealed class UITacticalCenterNotSelectCell : Component
{
    public Label? skillName;
    public Label? skillLv;
    public Label? timeValue;
    public Image? skillIcon;
    public SceneObject? lockObj;
    public SceneObject? skillEffect;

    /// <summary>The first skill that has to be there before this one's next level; 0 when none is missing.</summary>
    public static int FindMissing(int skillId) =>
        SkillRows
            .Of(skillId)
            ?.Next.NeedResearch.Elements()
            .Select(before => before.ToInt32())
            .FirstOrDefault(before => !DataPool.Instance.skillDataMgr.IsDeveloped(before))
        ?? 0;

    public void Init(SkillRows rows)
    {
        var id = rows.Skill.Id;
        var isLocked = FindMissing(id) != 0;
        skillName!.Text = rows.Skill.Name;
        skillLv!.Text = LevelText.Loud(Math.Min(rows.Level + 1, rows.Highest));
        skillIcon.SetSprite(SkillRows.Icon(id));
        lockObj!.SetActive(isLocked);
        skillLv.Object.SetActive(!isLocked);
        Object.Get<Button>()!.IsInteractable = !isLocked;
        var end = DataPool.Instance.skillDataMgr.GetUpEndTime(id);
        timeValue!.Object.SetActive(end != 0);
        skillEffect!.SetActive(end != 0);
        if (end != 0)
            UITimeCountDownCommon.Count(timeValue, end);
        else
            UITimeCountDownCommon.Remove(timeValue);
    }
}
