using System.Numerics;
using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Battle.Skills;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle;

/// <summary>What lies over the fight: bars, cards, buttons and the map.</summary>
public sealed partial class FightReplayManager : IFightScreen
{
    private const float CardsHeight = 172;
    private const float FoldedHeight = 104;

    /// <summary>With the gap to the next one.</summary>
    private const float CardWidth = 110;

    /// <summary>What the map takes in the lower right corner.</summary>
    private const float MapWidth = 168;

    /// <summary>The bars that compare the sides.</summary>
    public BloodControl? BloodControl;

    public MiniMapManager? MiniMapManager;

    /// <summary>The lower panel with the ships' cards.</summary>
    public SceneObject? DownParent;
    public SceneObject? ShowShipsParent;
    public Button? ShowShipsBtn;
    public Image? BtnImage;

    /// <summary>The player's skills.</summary>
    public SkillManager? SkillManager;

    private bool isShowShips = true;

    public List<ShowShip> ShowShipList { get; } = [];

    public void ShowUI() => ShowUI(true);

    public void HideUI() => ShowUI(false);

    /// <summary>The lower panel, and a lesson that points at it.</summary>
    public void ShowDown()
    {
        DownParent?.SetActive(true);
        ShowLesson(true);
    }

    public void HideDown()
    {
        DownParent?.SetActive(false);
        ShowLesson(false);
    }

    public void ShowShips() => FoldCards(isShown: true);

    public void HideShips() => FoldCards(isShown: false);

    public void OnShowShips() => FoldCards(!isShowShips);

    /// <summary>The camera came so near that ships show their names, or went away again.</summary>
    public void SetShipNameShow(bool isShow)
    {
        foreach (var side in new[] { false, true })
        foreach (var ship in fight?.DataSources.GetShips(side) ?? [])
            ship.IsShowName(isShow);
    }

    void IFightScreen.AddHp(int hp, int totalHp, bool isEnemy) =>
        BloodControl?.AddHp(hp, totalHp, isEnemy);

    void IFightScreen.ChangeHp(int change, bool isEnemy) => BloodControl?.ChangeHp(change, isEnemy);

    void IFightScreen.AddShip(ShipBase ship)
    {
        if (
            ShowShipsParent == null
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFIGHT, "ShowShipBtn")
                is not { } made
            || made.Get<ShowShip>() is not { } card
        )
            return;
        made.SetParent(ShowShipsParent, keepWorld: false);
        card.SetTargetShip(ship);
        ShowShipList.Add(card);
        FitCards();
    }

    void IFightScreen.LookAt(Vector3 place) => view?.LookAt(place, atOnce: true);

    /// <summary>Flies to a place that the player asks for, and stays there.</summary>
    public void StayAt(Vector3 place) => view?.StayAt(place);

    private void ShowNames(DataSources sources)
    {
        BloodControl?.SetInfo(sources.MyName, sources.MyLv, false, FightBloodColorType.Blue);
        BloodControl?.SetInfo(sources.EnemyName, sources.EnemyLv, true, FightBloodColorType.Red);
    }

    private void InitSkills(CommandContext context)
    {
        context.Skills = new FightSkills(Params.JsonSkill);
        fight!.Last.Add(context.Skills);
        SkillManager?.Init(context.Skills, ShowShips, ShowShipList);
    }

    /// <summary>A port without ships has nobody to choose.</summary>
    private void HideIdleButtons()
    {
        if (ShowShipList.Count > 0)
            return;
        ShowShipsBtn?.Object.SetActive(false);
        Object.World.FindFirst<ShipSelectManager>()?.HideSelectBtn();
    }

    private void ShowUI(bool isShown)
    {
        BloodControl?.IsShowBlood(isShown);
        ExitBtn?.Object.SetActive(isShown);
        FightConditionManager?.SetEnable(isShown);
        if (isShown)
            ShowDown();
        else
            HideDown();
        SkillManager?.Object.SetActive(isShown);
        AccelerateBtn?.Object.SetActive(isShown);
        if (isShown)
            MiniMapManager?.Show();
        else
            MiniMapManager?.Hide();
    }

    /// <summary>A free lesson that points at the lower panel comes and goes with it.</summary>
    private static void ShowLesson(bool isShown)
    {
        var guide = GuideDataManager.Instance;
        if (!ProfileSetting.Instance.bEnableGuide || !guide.CurrentData.PointsAtFightPanel())
            return;
        if (isShown)
            guide.ShowNextGuideEx(false);
        else
            guide.DestoryGuidePanel();
    }

    /// <summary>Makes many cards so small that all lie beside the map.</summary>
    private void FitCards()
    {
        if (ShowShipsParent == null || DownParent?.Parent?.Rect is not { } screen)
            return;
        var left = DownParent.Rect!.AnchoredPosition.X + ShowShipsParent.Rect!.AnchoredPosition.X;
        var room = screen.Width - left - MapWidth;
        var needed = ShowShipList.Count * CardWidth;
        ShowShipsParent.LocalScale = new Vector3(Math.Min(1, room / needed));
    }

    private void FoldCards(bool isShown)
    {
        if (isShowShips == isShown)
            return;
        isShowShips = isShown;
        DownParent?.Rect?.Height = isShown ? CardsHeight : FoldedHeight;
        BtnImage.SetSprite(AssetFamilyName.UIFIGHT, isShown ? "HideShipsBtn" : "ShowShipsBtn");
    }
}
