using System.Collections;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Guide;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class FightGallery : GameGallery
{
    private const int Waves = 20;
    private const int RichestIsland = 14;
    private const int GarrisonLevel = 3;

    public override string Summary =>
        "The stages of the first island with a new player's ships and all skills; fight/10103 begins one, "
        + "fight/10103@60 a minute later, fight/3 the third wave against a port, fight/island an attack on a resource island.";

    public override void Build(World world)
    {
        new SeaGallery().Build(world);
        var camera = new SceneObject("UICamera").Add<Camera>();
        (camera.Mask, camera.Clear) = (0, ClearKind.Nothing);
        base.Build(world);
    }

    protected override void Begin(World world)
    {
        var parts = Choice.Split('@');
        Choice = "";
        var isIsland = parts[0] == "island";
        if (!int.TryParse(parts[0], out var chosen) && !isIsland)
        {
            Offer(world.Find("Canvas")!);
            return;
        }
        if (isIsland)
            new LocalIsland(RichestIsland, GarrisonLevel, LocalFight.AllSkills)
            {
                Left = () => World.Current.Scenes.LoadLater("fight"),
            }.Enter();
        else if (chosen > Waves)
            Begin(chosen);
        else
            new LocalSiege(chosen, LocalFight.AllSkills)
            {
                Left = () => World.Current.Scenes.LoadLater("fight"),
            }.Enter();
        if (parts.Length > 1)
            App.Instance!.StartRoutine(
                PlayAhead(int.Parse(parts[1], CultureInfo.InvariantCulture))
            );
    }

    private static void Offer(SceneObject canvas)
    {
        var stages = ConfigManager.GetInstance().CarbonUi().GetItem(1)?.CarbonOrder.Elements();
        foreach (var (at, stage) in (stages ?? []).Index())
        {
            var id = stage.ToInt32();
            var button = Template.Load("uicommon/button")?.Create(canvas)?.Get<Button>();
            if (button == null)
                return;
            button.Object.Rect!.AnchoredPosition = new(0, 180 - 64 * at);
            button.Object.Rect.Size = new(420, 54);
            button.Object.GetInChildren<Label>()!.Text =
                ConfigCarbonService.Instance.GetCarbonItemByID(id)?.Name ?? "";
            button.onClickAddListener(() => Begin(id));
        }
    }

    private static void Begin(int campaign) =>
        new LocalFight(campaign, skills: LocalFight.AllSkills)
        {
            Left = () => World.Current.Scenes.LoadLater("fight"),
        }.Enter();

    /// <summary>Skips the opening and plays some seconds within a frame.</summary>
    private static IEnumerator PlayAhead(int seconds)
    {
        yield return Wait.Until(() =>
            Fight.Current is { } set
            && (!set.IsPaused || UIManager.Instance.CheckWindowDic("uidialoguewindow"))
        );
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        var fight = Fight.Current!;
        for (var i = 0; i < seconds * 1000 / Fight.StepMilliseconds; i++)
            fight.Step();
        World.Current.FindFirst<FightReplayManager>()?.LookAtFleet();
    }
}
