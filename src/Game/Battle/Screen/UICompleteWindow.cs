/*
 * Shows how a fight ended and leads out of it. Show pushes the window, then ShowCarbonInfo,
 * ShowArenaResult or ShowPvpStarInfo fills it; the last two go through the first. The damage list
 * and both names are kept in fields, because UIFightResult gets them only when the damage is first
 * shown. Rewards and damage share the window, and showsDamage tells which of them is seen. OnClose
 * chooses the way out.
 */
using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Tech;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Screen;

/// <summary>The result of a fight: who fought, what it brought, and who did which damage.</summary>
public sealed class UICompleteWindow : UIWindow
{
    private const float SecondsToDamage = 4;
    private const float SecondsToRewards = 0.3f;
    private const float SecondsToStars = 2.8f;
    private const float SecondsToLesson = 4.6f;
    /// <summary>
    /// How long a star takes to grow, and also how long the next one waits after it, so they light
    /// without overlapping.
    /// </summary>
    private const float SecondsPerStar = 0.3f;
    private const float SecondsApart = 0.05f;
    /// <summary>
    /// Up to this many rewards keep the grid's own columns. More are spread over two rows: 7 give
    /// (7 + 1) / 2 = 4 columns, a row of 4 and one of 3.
    /// </summary>
    private const int Columns = 6;

    /// <summary>Units that the title goes up for it.</summary>
    private const float RoomForReason = 10;
    private const int SmallTitle = 30;

    /// <summary>With so many uses left of a skill, the player hears of it.</summary>
    private const int FewUses = 3;

    public SceneObject? RewardObject;
    public SceneObject? DamageObject;
    public Button? BackBtn;
    public Button? DataBtn;
    public Image? MyRank;
    public Image? EnemyRank;
    public Label? MyName;
    public Label? EnemyName;

    /// <summary>What to do after a defeat.</summary>
    public Label? Advice;

    /// <summary>What it came from, below the title.</summary>
    public Label? Reason;
    public Label? Title;

    /// <summary>Says that a skill is nearly used up, and leads to where more uses are sold.</summary>
    public Button? Supply;
    public SceneObject? RewardParent;
    public UIFightResult? UIFightResult;

    /// <summary>What each reward is copied from.</summary>
    public PvpCompleteRewardCell? Cell;

    /// <summary>Only raids show them.</summary>
    public Image[] Stars = [];
    public Sprite? StarSprite;

    /// <summary>
    /// Read by OnClose, which leads back to the arena's window when it is set.
    /// </summary>
    private bool isArenaFight;
    private JsonData? damage;
    private string ownName = "";
    private string foeName = "";
    /// <summary>
    /// True while the damage is seen. ShowReward alone writes it, and OnChange hands it back to
    /// ShowReward to turn the view over.
    /// </summary>
    private bool showsDamage;

    public static UICompleteWindow? Show(string name)
    {
        // The fight's clock would shine through behind the title.
        World.Current.FindFirst<FightReplayManager>()?.TimeText?.Object.Parent?.SetActive(false);
        return UIManager
            .Instance.PushWindow(AssetFamilyName.UIFIGHT, name, true)
            ?.Get<UICompleteWindow>();
    }

    public void ShowCarbonInfo(
        int fightResult,
        JsonData? result,
        string myName,
        int myLv,
        string enemyName,
        int enemyLv
    )
    {
        // Kept before anything can open the damage view, since UIFightResult takes its data only
        // once.
        damage = JsonUtil.GetJsonObject(result, "damage_list");
        (ownName, foeName) = (myName, enemyName);
        ShowPlayerInfo(myName, myLv, enemyName, enemyLv);
        TellSupply();
        var rewards = JsonUtil.GetValues(result, "reward_list");
        InitData(rewards);
        if (rewards.Count == 0)
        {
            // With no rewards there is nothing to switch to, so the button goes and the damage
            // opens by itself after SecondsToDamage. A defeat takes the way through
            // OnFailAnimationEnd, which also moves the guide on; after a victory the guide has its
            // own timer in AddUICompleteEvent.
            DataBtn?.Object.SetActive(false);
            CallLater(
                fightResult == FightResult.Success
                    ? nameof(ShowDamageList)
                    : nameof(OnFailAnimationEnd),
                SecondsToDamage
            );
        }
    }

    /// <summary>The arena brings no goods; the damage shows by itself.</summary>
    public void ShowArenaResult(
        int fightResult,
        JsonData? result,
        string myName,
        int myLv,
        string enemyName,
        int enemyLv
    )
    {
        // The arena differs from other fights only in this flag; the result is filled in the same
        // way.
        isArenaFight = true;
        ShowCarbonInfo(fightResult, result, myName, myLv, enemyName, enemyLv);
    }

    /// <summary>A raid's result; its stars light one after another.</summary>
    public void ShowPvpStarInfo(
        JsonData? result,
        int stars,
        string myName,
        int myLv,
        string enemyName,
        int enemyLv
    )
    {
        // A raid is passed on as a success, so without rewards it opens the damage through
        // ShowDamageList.
        ShowCarbonInfo(FightResult.Success, result, myName, myLv, enemyName, enemyLv);
        foreach (var (at, star) in Stars.Index())
        {
            star.Object.SetActive(true);
            // Stars that were not won stay visible with the sprite they have.
            if (at >= stars)
                continue;
            // A star that was won vanishes at once and grows back in its turn, changing its sprite
            // as it starts. With 2 stars the first starts after 2.8 seconds and the second after
            // 3.1.
            star.Object.LocalScale = Vector3.Zero;
            Tween
                .Scale(star.Object, Vector3.One, SecondsPerStar)
                .With(Ease.OutBack)
                .After(SecondsToStars + at * SecondsPerStar)
                .Starts(() => star.SetSprite(StarSprite));
        }
    }

    public void ShowPlayerInfo(string myName, int myLv, string enemyName, int enemyLv)
    {
        MyName?.Text = myName;
        EnemyName?.Text = enemyName;
        MyRank.SetSprite(AssetFamilyName.ATLAS_BADGE, GetRank(myLv));
        EnemyRank.SetSprite(AssetFamilyName.ATLAS_BADGE, GetRank(enemyLv));
    }

    public void Advise(string text) => Advice?.Text = text;

    /// <summary>Says below the title why the fight is over.</summary>
    public void TellReason(string text)
    {
        if (Reason == null || Title == null)
            return;
        // The title shrinks and moves up to make room. The shift is added to its present position,
        // so a second call would lift it by another RoomForReason.
        Reason.Text = text;
        Title.FontSize = SmallTitle;
        Title.Object.Rect!.AnchoredPosition += new Vector2(0, RoomForReason);
    }

    /// <summary>Shows the rewards, one after another.</summary>
    public void InitData(IReadOnlyList<JsonData> rewards)
    {
        // The template is no reward itself: it is hidden, and its copies are switched on one by
        // one below.
        Cell?.Object.SetActive(false);
        // Two rows are as long as each other.
        if (rewards.Count > Columns)
            RewardParent?.Get<Grid>()?.Columns = (rewards.Count + 1) / 2;
        foreach (var (at, reward) in rewards.Index())
        {
            if (Cell?.Object.Clone(RewardParent).Get<PvpCompleteRewardCell>() is not { } cell)
                return;
            cell.Object.SetActive(true);
            cell.Init(new RewardListData(reward));
            // Cells start small and visible, then grow in turn: the third one starts after 0.3 + 2
            // * 0.05 = 0.4 seconds.
            cell.Object.LocalScale = new Vector3(0.3f);
            Tween
                .Scale(cell.Object, Vector3.One, 0.5f)
                .With(Ease.InOutBack)
                .After(SecondsToRewards + at * SecondsApart);
        }
    }

    /// <summary>
    /// Takes no arguments, so that ShowCarbonInfo can hand its name to CallLater.
    /// </summary>
    public void ShowDamageList() => ShowReward(false);

    public void ShowReward(bool isShown)
    {
        showsDamage = !isShown;
        RewardObject?.SetActive(isShown);
        DamageObject?.SetActive(!isShown);
        if (!isShown)
            UIFightResult?.Init(damage, ownName, foeName);
    }

    public void OnChange()
    {
        // If the damage is seen, showsDamage is true and the rewards come up, and the other way
        // round. The label is chosen afterwards, from the value that ShowReward has just turned
        // over.
        ShowReward(showsDamage);
        DataBtn
            ?.Object.GetInChildren<Label>()
            ?.Text = Localization.Instance.GetString(
                showsDamage ? Language.COMPLETE_DATA : Language.COMPLETE_INFO
            );
    }

    /// <summary>The fight's lesson goes on once the victory has been celebrated.</summary>
    public void AddUICompleteEvent()
    {
        // The object's name is what tells the victory window from others, so this text must match
        // the name of the window that is pushed.
        if (Object.Name.Contains("UICompleteWindowSuccess", StringComparison.Ordinal))
            CallLater(nameof(CarbonWinAnimationUpCallback), SecondsToLesson);
    }

    public void CarbonWinAnimationUpCallback() => NextGuide();

    /// <summary>
    /// The end of a defeat without rewards: the damage opens and the guide goes on at the same
    /// moment.
    /// </summary>
    public void OnFailAnimationEnd()
    {
        ShowReward(false);
        NextGuide();
    }

    public void NextGuide()
    {
        // The guide moves on only from a fight step that neither points at the fight panel nor
        // waits for an own ship or a region. CurrentData is read only after IsFightStep has held.
        var guide = GuideDataManager.Instance;
        if (
            ProfileSetting.Instance.bEnableGuide
            && guide.IsFightStep
            && !guide.CurrentData.PointsAtFightPanel()
            && guide.CurrentData.IsUI is not (GuideStepKind.OwnShip or GuideStepKind.Region)
        )
            guide.ShowNextGuideEx(false);
    }

    /// <summary>The back key leaves the result as its button does: once.</summary>
    public override bool StepBack()
    {
        // Goes through the button, so the key runs the same listeners as a tap. The key counts as
        // handled even where there is no button.
        BackBtn?.Click();
        return true;
    }

    public void OnClose()
    {
        // Just one way out is taken, in this order: a fight with a Judge goes home by FightRoad,
        // then the arena has its turn. Only after both is the prologue asked, and only its true
        // leads back to the island scene.
        Object.SetActive(false);
        if (FightRoad.Judge != null)
            FightRoad.LeadHome();
        else if (isArenaFight)
            UICompetitionWindow.ShowCompetitionWindow(false);
        else if (PrologueStateMgr.Instance.OnUICompleteWindowClose())
            WayBack.Back(AssetFamilyName.SCENE_RESISLAND);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        BackBtn.onClickAddListener(OnClose);
        DataBtn.onClickAddListener(OnChange);
        // The time to the lesson runs from here, not from the moment the result is filled in.
        AddUICompleteEvent();
    }

    /// <summary>Says how few uses of a skill are left, and leads to where more are sold.</summary>
    public void OfferUses(int skill, int left)
    {
        if (Supply == null)
            return;
        Supply.Object.SetActive(true);
        // The button must have a Label below it; unlike the button itself, this is not checked.
        Supply.Object.GetInChildren<Label>()!.Text = Localization.Instance.GetStringFormat(
            Language.SKILL_RUNS_OUT,
            ConfigSkillService.Instance.GetSkillName(skill),
            left
        );
        Supply.onClickAddListener(() => UITacticalCenterDeployBuyWindow.Open(skill));
    }

    private void TellSupply()
    {
        // Only skills used in this fight and with at most FewUses left count, and the scarcest is
        // told: of 5, 3 and 1 left it is the one with 1.
        var low = World
            .Current.FindFirst<FightReplayManager>()
            ?.SkillManager?.SkillList.Where(item => item.Skill.WasUsed && item.UsesLeft <= FewUses)
            .MinBy(item => item.UsesLeft);
        if (low?.UsesLeft is { } left)
            OfferUses(low.Skill.SkillBase.iSkillType, left);
    }

    private static string GetRank(int level) =>
        ConfigRoleLevelService.Instance.GetRoleRankIcon(level);
}
