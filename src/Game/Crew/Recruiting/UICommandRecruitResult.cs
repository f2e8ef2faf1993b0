using System.Collections;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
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

    /// <summary>The model of a card.</summary>
    public UICommandRecruiteResultCellInfo? blueprint;

    /// <summary>Closes the view; comes once all cards are turned.</summary>
    public Button? popObject;

    public SceneObject? singlePumpObject;
    public SceneObject? tenPumpObject;

    /// <summary>What a captain who came alone can do.</summary>
    public Label? skill;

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
        if (
            list is [{ GoodsType: RewardType.CAPTAIN } captain]
            && ConfigCaptainService.Instance.GetFirstSkill(captain.GoodsItemsTypeId) is { } row
        )
            skill!.Text =
                $"<color=#D9A441><b>{row.Name}</b></color>\n{ConfigCaptainService.TextOf(row)}";
        for (var i = 0; i < list.Count; i++)
        {
            var card = blueprint!.Object.Clone(place).Get<UICommandRecruiteResultCellInfo>()!;
            card.Object.SetActive(true);
            card.InitRecreuiteCellInfo(list[i], list, i);
            cards.Add(card);
        }
        StartRoutine(TurnAll());
    }

    /// <param name="ishigher">Whether they come from the golden office.</param>
    public void SetIsHigherEnable(bool ishigher)
    {
        lowerMaterial!.SetActive(!ishigher);
        higherMaterial!.SetActive(ishigher);
    }

    public void PopEvent()
    {
        if (this.IsGone())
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

    private IEnumerator TurnAll()
    {
        yield return Wait.Seconds(4 * Pause);
        foreach (var card in cards)
        {
            card.Turn();
            yield return Wait.Seconds(Pause);
        }
        yield return Wait.Seconds(4 * Pause);
        popObject!.Object.SetActive(true);
    }
}
