using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Screen;

/// <summary>The stars of a raid, and the plunder, which grows with them.</summary>
public sealed class FightStarControl : UIWindow, IFightStars
{
    /// <summary>The server hears of those that it can't know by itself; the third comes with the victory.</summary>
    private const int ToldStars = 2;
    private const float FlightSeconds = 1;
    private const float CountSeconds = 0.3f;
    private const float SecondsToRead = 20;

    public Image[] Stars = [];
    public Sprite? StarSprite;
    public SceneObject? ResourceBg;
    public Label? ResDecp;

    /// <summary>What the lines of plunder are copied from.</summary>
    public PlayerSourceCell? Cell;

    /// <summary>Flies to its place as a star is won.</summary>
    public SceneObject? Effect;

    /// <summary>Says what the stars are won by.</summary>
    public SceneObject? Hint;

    private List<PlayerSourceCell> SourceCellList = [];

    [Derived]
    public int StarNum { get; private set; }

    /// <summary>Orders go on below it.</summary>
    public override bool IsCollide() => false;

    /// <summary>The fight's own panels lie above it, so the large map covers it.</summary>
    public override void OnEnter()
    {
        base.OnEnter();
        Object.MoveToBack();
    }

    /// <summary>The raid is over long since, and the server knows its stars.</summary>
    [Derived]
    public bool IsReplay { get; set; }

    /// <summary>What ends the raid early.</summary>
    [Derived]
    public Action? SkipAction { get; set; }

    /// <summary>Shows what there is to win.</summary>
    /// <param name="oil">What the raid cost. It is paid by now, so the stores already have that much more room.</param>
    public void InitInfo(string name, int lv, JsonData? rewardList, int oil)
    {
        ResDecp?.Text = Localization.Instance.GetString(Language.FIGHT_PVP_GET_RESOURCE);
        // How full the player's stores are now says nothing about an old raid, which may have been another's.
        SourceCellList = IsReplay
            ? Cell!.List(ResourceBg!, rewardList, (_, count) => count)
            : Cell!.List(ResourceBg!, rewardList);
        CallLater(nameof(FoldHint), SecondsToRead);
    }

    /// <summary>The sea below it is needed for the fight.</summary>
    public void FoldHint() => Hint?.SetActive(false);

    /// <summary>There are three at most.</summary>
    public void AddStar()
    {
        if (StarNum >= Stars.Length)
            return;
        if (StarNum < ToldStars && !IsReplay)
            new FightRequest().FightAddStar();
        ShowStarEffect();
        StarNum++;
    }

    public void ShowStarEffect()
    {
        DebugHelp.LogApp("[fight tag] add pvp star, current star: {0}", StarNum);
        var index = StarNum;
        var flying = Effect?.Clone(Object);
        if (flying == null)
        {
            OnComplete(index);
            return;
        }
        flying.SetActive(true);
        Tween
            .Move(flying, Stars[index].Object.Position, FlightSeconds)
            .With(Ease.OutCubic)
            .Ends(() =>
            {
                OnComplete(index);
                flying.Destroy(CountSeconds);
            });
    }

    public void OnComplete(int index)
    {
        DebugHelp.LogApp("[fight tag] pvp star play OnComplete, current star: {0}", index);
        RefreshResource(index);
        Stars[index].SetSprite(StarSprite);
        Stars[index].Object.LocalScale = new Vector3(1.6f);
        Tween.Scale(Stars[index].Object, Vector3.One, CountSeconds);
    }

    /// <summary>Counts the plunder up to the share of one star more.</summary>
    public void RefreshResource(int index) =>
        Tween.Value(Object, GetRatio(index), GetRatio(index + 1), CountSeconds, OnUpdate);

    /// <summary>The share of the defender's resources, in hundredths.</summary>
    public static int GetRatio(int star) =>
        ConfigManager.GetInstance().PvpStar().GetItem(star)?.PlunderRatio ?? 0;

    public void OnUpdate(float value)
    {
        foreach (var cell in SourceCellList)
            if (!cell.IsCapacityMax)
                cell.SetValue(ShortNumber.Short(MathF.Floor(value / 100 * cell.MaxValue)));
    }
}
