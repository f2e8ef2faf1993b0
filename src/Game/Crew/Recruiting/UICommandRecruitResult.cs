using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Crew;

/// <summary>Shows who has been recruited: a card for each, turned one after another.</summary>
public sealed class UICommandRecruitResult : Component, IOverlay
{
    private const float Pause = 0.1f;
    private const int RareQuality = 4;

    /// <summary>The model of a card.</summary>
    public UICommandRecruiteResultCellInfo? blueprint;

    /// <summary>Closes the view; comes once all cards are turned.</summary>
    public Button? popObject;

    public SceneObject? singlePumpObject;
    public SceneObject? tenPumpObject;

    /// <summary>What a captain who came alone can do, and what he brings when he was here already.</summary>
    public Label? skill;

    /// <summary>Shines behind somebody rare who came alone.</summary>
    public SceneObject? rays;

    /// <summary>The lights behind the cards, which tell the office.</summary>
    public SceneObject? lowerMaterial;
    public SceneObject? higherMaterial;

    private readonly List<UICommandRecruiteResultCellInfo> cards = [];

    public void InitRecruitResult(List<GoodsItemBase> list)
    {
        if (list.Count == 0)
        {
            DebugHelp.LogError("RecruitResult is empty ERROR");
            popObject!.Object.SetActive(true);
            return;
        }
        var isSingle = list.Count == 1;
        var place = isSingle ? singlePumpObject! : tenPumpObject!;
        place.SetActive(true);
        SoundManager.PlaySoundEffect(
            Object,
            default,
            isSingle ? "UI_single_card" : "UI_ten_card",
            1,
            1,
            false
        );
        for (var i = 0; i < list.Count; i++)
        {
            var card = blueprint!.Object.Clone(place).Get<UICommandRecruiteResultCellInfo>()!;
            card.Object.SetActive(true);
            card.InitRecreuiteCellInfo(list[i], list, i);
            cards.Add(card);
        }
        StartRoutine(TurnAll(list));
    }

    /// <param name="ishigher">Whether they come from the golden office.</param>
    public void SetIsHigherEnable(bool ishigher)
    {
        lowerMaterial!.SetActive(!ishigher);
        higherMaterial!.SetActive(ishigher);
    }

    public void PopEvent()
    {
        if (Object.IsDoomed)
            return;
        Object.DestroyNow();
        OnTriggerguidance();
    }

    public void OnTriggerguidance() => GuideDataManager.Instance.ShowNextGuideEx(false);

    void IOverlay.OnBack()
    {
        if (popObject!.Object.IsActive)
            PopEvent();
    }

    protected override void OnStarted() => popObject.onClickAddListener(PopEvent);

    /// <summary>Tells what a captain can do, and celebrates a rare one.</summary>
    private void Introduce(GoodsItemBase person)
    {
        if (person.GoodsQuality >= RareQuality)
        {
            rays?.SetActive(true);
            SoundManager.PlaySoundEffect(Object, default, "PlayerLevelUp", 1, 1, false);
        }
        if (
            person.GoodsType == RewardType.CAPTAIN
            && ConfigCaptainService.Instance.GetFirstSkill(person.GoodsItemsTypeId) is { } row
        )
            skill!.Text =
                $"<color=#D9A441><b>{row.Name}</b></color>\n{ConfigCaptainService.TextOf(row)}";
        if (cards[0].HadGoodObject!.IsActive)
            skill!.Text += "\n" + Localization.Instance.GetString(Language.COMMAND_HAD_CAPTAIN_DES);
    }

    private IEnumerator TurnAll(List<GoodsItemBase> list)
    {
        yield return Wait.Seconds(4 * Pause);
        foreach (var card in cards)
        {
            card.Turn();
            yield return Wait.Seconds(Pause);
        }
        yield return Wait.Seconds(4 * Pause);
        // One who came alone has the stage to himself.
        if (list is [var alone])
            Introduce(alone);
        popObject!.Object.SetActive(true);
    }
}
