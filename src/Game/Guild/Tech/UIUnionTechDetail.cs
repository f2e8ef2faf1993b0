/*
 * Shows one technology of the guild and lets the player research or hasten it. Init stores the
 * item, fills the texts and then shows either a tip, for a locked or finished technology, or the
 * controls for the next level. Those depend on whether the pieces suffice and whether research is
 * running. A change notice runs Init again with the same item, and a separate page lists what the
 * levels bring.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>All about a technology: what its levels bring, what the next one needs, and how to research or hasten it.</summary>
public sealed class UIUnionTechDetail : Component
{
    public SceneObject? group_lock;
    public SceneObject? group_skillcontent;
    public SceneObject? group_levelup;
    public SceneObject? group_detail;
    public Image? image_tech;
    public Image? image_uplevel;
    public Button? button_detail;
    public Button? button_back;
    public Button? button_uplevel;
    public Button? button_speedup;
    public Label? text_techName;
    public Label? text_level;
    public Label? text_leveldes;
    public Label? text_currentLevelInfo;
    public Label? text_nextLevelInfo;
    public Label? text_gold;
    public Label? text_timeLeft;
    public Label? text_lockTip;

    /// <summary>Says that pieces are missing.</summary>
    public Label? text_pieceRisk;

    /// <summary>Holds a line for each level.</summary>
    public Engine.Rect? content;

    public SceneObject? unionSkillDetail;
    public Image? slider;

    private UnionTechItem? item;

    public void Init(UnionTechItem technology)
    {
        item = technology;
        // Starts from nothing shown, so the branches below need only switch on their own parts.
        // This also closes the page of level details, which is why its button is shown again
        // further down.
        HideAllGroup();
        slider!.Amount = item.PiecePercentFloat;
        image_tech.SetSprite(item.Sprite);
        text_currentLevelInfo!.Text = item.SkillDes;
        text_nextLevelInfo!.Text = item.NextLevelSkillDes;
        text_leveldes!.Text = item.PiecePercent;
        text_techName!.Text = item.SkillName;
        text_level!.Text = item.LevelString;
        text_pieceRisk!.Text = item.PieceNotEnough;
        text_gold!.Text = item.UnionCoin;
        button_detail!.Object.SetActive(true);
        group_skillcontent!.SetActive(true);
        // A lock outweighs the rest: a locked technology gets the lock tip, and an unlocked one at
        // its highest level gets the tip for that.
        if (item.Islock || item.IsMaxLevel)
            ShowLock(!item.Islock);
        else
            ShowSkillContent();
    }

    public void HideAllGroup()
    {
        group_lock!.SetActive(false);
        group_skillcontent!.SetActive(false);
        group_levelup!.SetActive(false);
        group_detail!.SetActive(false);
    }

    public void ShowLock(bool isMaxLev)
    {
        group_lock!.SetActive(true);
        text_lockTip!.Text = isMaxLev ? item!.MaxLevelTip : item!.LockTip;
    }

    public void ShowSkillContent()
    {
        group_levelup!.SetActive(true);
        SetSPieceState(item!.IsPieceEnough);
        // Has to follow SetSPieceState, whose choice it overrides. If pieces are missing while
        // research runs, the first call shows the warning and hides the time, and this one turns
        // both round.
        SetInResearchState(item.IsInResearch);
    }

    public void SetSPieceState(bool isEnough)
    {
        text_gold!.Object.SetActive(isEnough);
        text_timeLeft!.Object.SetActive(isEnough);
        // The time the next level takes; while research runs, the countdown takes over this label.
        text_timeLeft.Text = item!.UpdateTime;
        text_pieceRisk!.Object.SetActive(!isEnough);
        // With pieces missing the button stays in sight, but grey and without effect.
        button_uplevel!.IsInteractable = isEnough;
        if (isEnough)
            image_uplevel!.Material = null;
        else
            image_uplevel.SetGrayMaterial();
    }

    public void SetInResearchState(bool isInResearch)
    {
        button_uplevel!.Object.SetActive(!isInResearch);
        button_speedup!.Object.SetActive(isInResearch);
        // Done in both cases, because the label may still carry the countdown of the technology
        // shown before.
        UITimeCountDownCommon.Remove(text_timeLeft!);
        if (!isInResearch)
            return;
        text_timeLeft!.Object.SetActive(true);
        text_pieceRisk!.Object.SetActive(false);
        text_gold!.Object.SetActive(false);
        UITimeCountDownCommon.Count(text_timeLeft, item!.GetUpdateEndTime());
    }

    public void ShowDetail()
    {
        button_detail!.Object.SetActive(false);
        group_detail!.SetActive(true);
        ShowAllSkillDetails();
    }

    public void HideDetail()
    {
        button_detail!.Object.SetActive(true);
        group_detail!.SetActive(false);
    }

    public void ShowAllSkillDetails()
    {
        var lines = content!.Object;
        var height = item!.GetSizeY();
        // Lines are kept and used again. After a technology with 5 levels, one with 3 needs no new
        // line, and the loop below hides the last two.
        while (lines.ChildCount < item.MaxLevel)
            unionSkillDetail!.Clone(lines);
        for (var level = 0; level < lines.ChildCount; level++)
        {
            var line = lines.Child(level);
            line.SetActive(level < item.MaxLevel);
            if (level >= item.MaxLevel)
                continue;
            line.GetOrAdd<UnionSkillDetail>().SetString(item.GetDetailString(level));
            line.Rect!.Height = height;
        }
        // Counts the levels and not the lines, so hidden lines take no room: 3 levels at a height
        // of 40 give 120.
        content.Height = item.MaxLevel * height;
    }

    public void OnUnionTechChange()
    {
        // A notice may come before Init has set a technology; there is nothing to renew then.
        if (item != null)
            Init(item);
    }

    protected override void OnCreated()
    {
        button_detail.onClickAddListener(ShowDetail);
        button_back.onClickAddListener(HideDetail, AudioType.UI_back);
        // The item is read at the click, so this one listener serves whichever technology Init set
        // last.
        button_uplevel.onClickAddListener(() =>
            new GuildTechRequest().StartResearch(item!.TechType, item.Id)
        );
        button_speedup.onClickAddListener(() =>
            UIGuildAccelerateWindow.OpenForTechnology(item!.Id)
        );
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnUnionTechChange, this);
    }
}

/// <summary>What one level brings.</summary>
public sealed class UnionSkillDetail : Component
{
    public Label? des;

    public void SetString(string content) => des!.Text = content;
}
