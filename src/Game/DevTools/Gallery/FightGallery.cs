/*
 * Starts fights from local data, or offers a button for each stage when the choice names none.
 * Choice reads as a fight, then ships behind "+", then "@" with seconds, a distance behind "/" and
 * "!" for an order to attack. Begin takes this apart and enters an arena duel, an island attack, a
 * siege or a campaign fight, each of which loads the scene "fight" again when it is left. With an
 * "@" the routine PlayAhead then waits for the fight that was entered and runs it forward.
 */
using System.Collections;
using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Fights;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.UI;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class FightGallery : GameGallery
{
    /// <summary>
    /// Divides the numbers of a choice: up to 20 they are waves of a siege, above that the id of a
    /// campaign stage.
    /// </summary>
    private const int Waves = 20;
    private const int RichestIsland = 14;
    private const int GarrisonLevel = 3;
    private const int ArenaFleet = 20;

    public override string Summary =>
        "The stages of the first island with a new player's ships and all skills; fight/10103 begins one, "
        + "fight/10103@60 a minute later, fight/10103@60/-700 from near, fight/10103@60! with an order to attack, "
        + "fight/10103+Kongo+Aoba with these ships, "
        + "fight/3 the third wave against a port, fight/island an attack on a resource island, "
        + "fight/arena two fleets of the arena.";

    public override void Build(World world)
    {
        // A new instance has an empty Choice of its own, so nothing of the fight's choice reaches
        // the sea.
        new SeaGallery().Build(world);
        var camera = new SceneObject("UICamera").Add<Camera>();
        (camera.Mask, camera.Clear) = (0, ClearKind.Nothing);
        base.Build(world);
    }

    protected override void Begin(World world)
    {
        // "10103+Kongo+Aoba@60/-700!" becomes "10103+Kongo+Aoba" and "60/-700!"; the first part
        // then gives the stage 10103 and two ship names.
        var parts = Choice.Split('@');
        Choice = "";
        var ships = parts[0].Split('+');
        var (isIsland, isArena) = (ships[0] == "island", ships[0] == "arena");
        // An empty or unknown choice shows the buttons, and whatever stood behind "@" is dropped.
        // For "island" and "arena" the parse fails too and chosen stays 0, which is why they are
        // asked for first below.
        if (!int.TryParse(ships[0], out var chosen) && !isIsland && !isArena)
        {
            Offer(world.Find("Canvas")!);
            return;
        }
        if (isArena)
            new LocalDuel(ArenaFleet, ArenaFleet)
            {
                Left = () => World.Current.Scenes.LoadLater("fight"),
            }.Enter();
        else if (isIsland)
            new LocalIsland(RichestIsland, GarrisonLevel, LocalFight.AllSkills)
            {
                Left = () => World.Current.Scenes.LoadLater("fight"),
            }.Enter();
        else if (chosen > Waves)
            Begin(chosen, ships[1..]);
        else
            new LocalSiege(chosen, LocalFight.AllSkills)
            {
                Left = () => World.Current.Scenes.LoadLater("fight"),
            }.Enter();
        if (parts.Length > 1)
        {
            // "60/-700!" yields 60 and -700. Without a slash the second number is missing and
            // becomes 0, which PlayAhead takes as the usual distance. Anything that is no whole
            // number throws.
            var numbers = parts[1]
                .TrimEnd('!')
                .Split('/')
                .Select(number => int.Parse(number, CultureInfo.InvariantCulture))
                .ToList();
            App.Instance!.StartRoutine(
                PlayAhead(numbers[0], numbers.ElementAtOrDefault(1), parts[1].EndsWith('!'))
            );
        }
    }

    private static void Offer(SceneObject canvas)
    {
        // The stages come from row 1 of the table; if the row is missing, the list is empty and no
        // button appears.
        var stages = ConfigManager.GetInstance().CarbonUi().GetItem(1)?.CarbonOrder.Elements();
        foreach (var (at, stage) in (stages ?? []).Index())
        {
            var id = stage.ToInt32();
            var button = Template.Load("uicommon/button")?.Create(canvas)?.Get<Button>();
            if (button == null)
                return;
            // Buttons are 54 high and stand 64 apart from 180 downwards, so the third is at 52.
            button.Object.Rect!.AnchoredPosition = new(0, 180 - 64 * at);
            button.Object.Rect.Size = new(420, 54);
            button.Object.GetInChildren<Label>()!.Text =
                ConfigCarbonService.Instance.GetCarbonItemByID(id)?.Name ?? "";
            button.onClickAddListener(() => Begin(id, []));
        }
    }

    /// <summary>
    /// Without names the fight gets null in place of a function that equips ships; otherwise Equip
    /// is called later, with the yard that the fight hands over.
    /// </summary>
    private static void Begin(int campaign, string[] ships) =>
        new LocalFight(
            campaign,
            ships.Length == 0 ? null : yard => Equip(yard, ships),
            LocalFight.AllSkills
        )
        {
            Left = () => World.Current.Scenes.LoadLater("fight"),
        }.Enter();

    /// <summary>Ships by name, as the yard delivers them.</summary>
    private static List<JsonData> Equip(FightShips yard, string[] names)
    {
        var table = ConfigManager.GetInstance().Ship();
        var rows = table.GetConfig().Keys.Select(id => table.GetItem(id)!).ToList();
        var fleet = new List<JsonData>();
        // The index starts at 0, positions at 1: the first name gets position 1.
        foreach (var (place, name) in names.Index())
        {
            // Names match whatever their case; one that is not in the table throws.
            var row = rows.First(row => row.S.Equals(name, StringComparison.OrdinalIgnoreCase));
            var ship = yard.Make(row.Id, FightOutfit.OfType(row))!;
            ship["position"] = place + 1;
            fleet.Add(ship);
        }
        return fleet;
    }

    /// <summary>Skips the opening and plays some seconds within a frame.</summary>
    /// <param name="distance">Of the view, as a pinch would change it; 0 for the usual one.</param>
    /// <param name="isLed">All ships are told to attack the nearest enemy.</param>
    private static IEnumerator PlayAhead(int seconds, int distance, bool isLed)
    {
        // A fight may open paused behind a dialogue. Waiting for either a running fight or that
        // window makes sure there is something to end or to play; a pause without the dialogue
        // keeps the routine waiting.
        yield return Wait.Until(() =>
            Fight.Current is { } set
            && (!set.IsPaused || UIManager.Instance.CheckWindowDic("uidialoguewindow"))
        );
        World.Current.FindFirst<UIDialogueWindown>()?.OnDialogueEnd();
        var fight = Fight.Current!;
        yield return Wait.Until(() => !fight.IsPaused);
        // No yield stands in this loop, so all steps fall within one frame. The division is whole,
        // so a remainder shorter than a step is left out.
        for (var i = 0; i < seconds * 1000 / Fight.StepMilliseconds; i++)
            fight.Step();
        if (distance != 0)
            World.Current.FindFirst<CameraManager>()?.CameraDistance = distance;
        // Comes after the steps, when the ships have reached the places where they are to be seen.
        World.Current.FindFirst<FightReplayManager>()?.LookAtFleet();
        if (!isLed)
            yield break;
        // Each ship gets the foe nearest to her at this moment, after the time played ahead; the
        // choice is made once and not renewed here.
        foreach (var ship in fight.DataSources.GetShips(false))
            ship.SelectControl?.SetAttackTarget(
                fight.DataSources.GetShips(true).MinBy(foe => foe.GetDistance(ship))!
            );
    }
}
