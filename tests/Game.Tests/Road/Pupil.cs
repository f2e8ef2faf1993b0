using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Guide;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Road;

/// <summary>A player who touches only what the tutorial points at.</summary>
internal sealed class Pupil(WholeGame game)
{
    private const int FirstStage = 10101;
    private const int FirstFight = 100004;

    private readonly Hand hand = new(game);
    private SceneObject? tapped;
    private int tries;

    private static GuideDataManager Guide => GuideDataManager.Instance;

    private static int Lesson => Guide.GuideDataClass.GuideType;

    private World World => game.Core.World;

    public UICompleteWindow? Result =>
        game.Scene == "FightScene"
            ? UIManager.Instance.GetTopWindowSceneObject()?.Get<UICompleteWindow>()
            : null;

    /// <summary>He closes what is open, goes home, and looks at his mail.</summary>
    public void LookAround()
    {
        if (game.Scene != "MainScene" && !SceneManagerEx.Instance.IsLoading)
            WayBack.Go("scene_main", null);
        else if (World.FindFirst<IOverlay>() != null)
            Escape();
        else if (UIManager.Instance.CurrentWindowCount() > 1)
            UIManager.Instance.PopWindow();
        else
            UIManager.Instance.PushWindow(AssetFamilyName.UIMAIL, "UIMail");
        game.Run(2);
    }

    /// <summary>A lesson has something to say or to point at, or he builds what it asked for.</summary>
    public bool IsTaught =>
        Guide.Screen.IsPointing
        || World.FindFirst<UIDialogueWindown>() != null
        || World.FindFirst<CreateBuildPanel>() != null;

    public void Escape() => game.PressBack();

    /// <summary>His own port lies beside the island that the lesson means, and would lead away from it.</summary>
    private void TapHome()
    {
        Assert.True(Guide.Screen.IsClosed);
        SceneObject? port = null;
        game.Await(
            () => (port = World.Find($"Ocean/Building/{ResIslandMyLoader.Slot}")) != null,
            "his port on the map"
        );
        hand.Tap(port!.Position);
        game.Run(1);
        Assert.Equal("ResIslandScene", game.Scene);
    }

    /// <summary>Where something else has answered him, he tries beside it.</summary>
    private void TapNear(SceneObject thing)
    {
        tries = thing == tapped ? tries + 1 : 0;
        tapped = thing;
        var (aside, up) = MathF.SinCos(tries * 2.4f);
        hand.Tap(Hand.Seen(thing.Position) + new Vector2(aside, up) * MathF.Min(8 * tries, 50));
    }

    /// <summary>Does what he is told next, or lets a little time pass.</summary>
    public void Obey()
    {
        if (World.FindFirst<UIDialogueWindown>() is { } talk)
            hand.Tap(talk.BgButton);
        else if (World.FindFirst<GuideClick>() is { } area && area.Object.Get<Button>()!.Answers)
            hand.Tap(area);
        else if (Result is { IsActiveAndEnabled: true } result)
            hand.Tap(result.BackBtn);
        else if (Guide.effect?.Get<UIFollow>()?.TargetObject is { } thing)
        {
            if (game.Scene == "ResIslandScene")
                TapHome();
            TapNear(thing);
        }
        else if (Guide is { IsFightStep: true, effect: { IsDestroyed: false } arrow })
            hand.Tap(arrow.Rect);
        else if (World.FindFirst<UIOneKeyHarvestWindow>() is { } price)
            hand.Tap(price.btnOk);
        else if (World.FindFirst<CreateBuildPanel>() is { } placing)
            hand.Tap(placing.btnBuildOk);
        else if (game.Scene == "ResIslandScene" && Lesson > FirstFight)
        {
            // Chance was against the player, who tries again.
            CampaignAttack.Begin(FirstStage, 1);
            game.Await(() => game.Scene == "FightScene", "the next fight");
        }
        else if (game.Scene == "FightScene" && Fight.Current is { IsPaused: false } fight)
        {
            for (var i = 0; i < 50; i++)
                fight.Step();
            game.Run(0.02);
        }
        else
            game.Run(0.2);
    }
}
