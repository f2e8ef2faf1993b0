/*
 * Runs the scene in which the gate arrives, waits for a tap and opens. SetLotttorySceneObject
 * stores the gate and the product's quality, fills the card and starts DelayPlayBoxAnimator, which
 * unlocks clickBtn at its end. The tap runs OpenBox, which plays the opening and brings up the two
 * answer buttons. Their taps go to the actions that ShowResult stored.
 */
using System.Collections;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>Plays the gate's opening, and asks what becomes of what is behind it.</summary>
public sealed class UIFactoryLotteryResult : UIWindow
{
    private const float Pause = 1;
    /// <summary>
    /// Counted from the tap. The answer buttons appear at once, the card 1.5 seconds later.
    /// </summary>
    private const float UntilCard = 1.5f;

    public Button? clickBtn;
    public Button? BtnCreate;
    public Button? BtnAbandon;
    public UIFactoryLotteryCell? uiFactoryLotteryCell;

    private int currentQuality;
    private SceneObject? boxObject;
    private SceneObject? tipDes;
    /// <summary>
    /// May be null, as it is set last, so OpenBox checks it.
    /// </summary>
    private SceneObject? UIFactoryTitleBG;
    private Action? OnCreateAction;
    private Action? OnAbandonAction;

    public override bool IsHideMainCamera() => true;

    /// <summary>The player has to decide.</summary>
    public override bool GetUIContainBackFunction() => false;

    public void SetLotttorySceneObject(SceneObject box, SceneObject tip, GoodsItemBase goods)
    {
        (boxObject, tipDes, currentQuality) = (box, tip, goods.GoodsQuality);
        uiFactoryLotteryCell!.SetinfoByGoodItemBase(goods);
        tip.SetActive(false);
        StartRoutine(DelayPlayBoxAnimator(box));
    }

    /// <summary>The title over the gate goes once it opens.</summary>
    public void SetTitle(SceneObject title) => UIFactoryTitleBG = title;

    public void ShowResult(Action onCreate, Action onAbandon) =>
        (OnCreateAction, OnAbandonAction) = (onCreate, onAbandon);

    /// <summary>
    /// Looks the action up at the tap, so the listener may be added before ShowResult has stored
    /// anything.
    /// </summary>
    public void OnCreate() => OnCreateAction?.Invoke();

    public void OnAbandon() => OnAbandonAction?.Invoke();

    protected override void OnStarted()
    {
        base.OnStarted();
        Play("UI_get_box");
        // Keeps the gate shut until the arrival has played.
        clickBtn!.IsInteractable = false;
        clickBtn.onClickAddListener(OpenBox);
        BtnCreate.onClickAddListener(OnCreate);
        BtnAbandon.onClickAddListener(OnAbandon);
    }

    private IEnumerator DelayPlayBoxAnimator(SceneObject box)
    {
        yield return Wait.Seconds(Pause);
        var arrival = box.Get<Animation>()!;
        arrival.Play("Arrive");
        // Waits for the whole clip. With an arrival of 2 seconds the tap is accepted 3 seconds
        // after the start, Pause included.
        yield return Wait.Seconds(arrival.Current!.Length);
        clickBtn!.IsInteractable = true;
        Light("Fx_baoxiang_gapglow");
        tipDes!.SetActive(true);
    }

    private void OpenBox()
    {
        Play("UI_open_box");
        // Hiding the button also makes sure that the gate opens only once.
        clickBtn!.Object.SetActive(false);
        tipDes!.SetActive(false);
        UIFactoryTitleBG?.SetActive(false);
        Holder("Fx_baoxiang_gapglow").Object.SetActive(false);
        // This Animation sits on a child, while the arrival uses the one on the gate's root.
        boxObject!.Find("kaixiangzi")!.Get<Animation>()!.Play("Open");
        Light("Fx_Baoxiang_Open");
        Light("Fx_baoxiang_usally");
        StartRoutine(delaySetDetailActive());
        BtnCreate!.Object.SetActive(true);
        BtnAbandon!.Object.SetActive(true);
        NextGuide();
    }

    private IEnumerator delaySetDetailActive()
    {
        yield return Wait.Seconds(UntilCard);
        uiFactoryLotteryCell!.Object.SetActive(true);
    }

    /// <summary>A lesson may point at the buttons now.</summary>
    private static void NextGuide()
    {
        if (!ProfileSetting.Instance.bEnableGuide)
            return;
        var guide = GuideDataManager.Instance;
        guide.AddGuidePanel();
        guide.ShowNextGuideEx(guide.CurrentData.Type != 1);
    }

    /// <summary>Shows an effect of the gate in the colour of the product's quality.</summary>
    private void Light(string effect) =>
        Holder(effect).SetBlueprintNameByQuality(effect, currentQuality);

    /// <summary>
    /// An effect's name is both the name of its holder in the gate and the blueprint to load, so
    /// renaming either breaks Light. Hidden holders are searched too. A name without a holder gives
    /// null, and the caller then throws.
    /// </summary>
    private UIFXBlueprintLoad Holder(string effect) =>
        boxObject!
            .GetAllInChildren<UIFXBlueprintLoad>(inactive: true)
            .Find(holder => holder.Object.Name == effect)!;

    private void Play(string sound) =>
        SoundManager.PlaySoundEffect(Object, default, sound, 1, 1, false);
}
