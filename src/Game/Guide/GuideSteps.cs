/*
 * Turns a row of the guide table into what the player sees, with one method for each kind of step.
 * The kinds that have a target hand Point two callbacks: one looks the target up, and GuideTarget
 * calls it again whenever the thing it held is gone or inactive; the other aims a click area, the
 * arrow or the camera at what was found. State lives in the guide manager, not here: the step
 * number, the current row, the click flags and the one arrow. Some helpers read the manager's
 * current row instead of the one passed in, so both have to be the same step.
 */
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Effects;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guide;

/// <summary>Puts a step on the screen: a button, a building, an island, a ship or a place at sea with an arrow and a few words, or a talk.</summary>
internal sealed class GuideSteps(GuideDataManager guide)
{
    private const float ArrivalSeconds = 3;
    private const float ArrivalDistance = 3000;
    private const float RegionSeconds = 0.5f;
    private const string EnemyBuildings = "EnemyBuild";

    private static World World => World.Current;

    public void SetSwitchType(ConfigItemGuide row)
    {
        guide.guideDataEventCtrl.LimitForceUI();
        switch (row.IsUI)
        {
            case GuideStepKind.Button:
                Switch_ButtonFunction(row);
                break;
            case GuideStepKind.Building:
                Switch_3DBuildFunction(row);
                break;
            case GuideStepKind.FleetShip:
                Switch_DragShipFunction(row);
                break;
            case GuideStepKind.OwnShip:
                Switch_PointShip();
                break;
            case GuideStepKind.Talk:
                ShowDialogue(row);
                break;
            case GuideStepKind.Region:
                Switch_BlockRegion(row);
                break;
            case GuideStepKind.Island or GuideStepKind.OtherIsland:
                Switch_ResBattle(row);
                break;
            case GuideStepKind.SceneButton:
                Switch_NotSystemButton(row);
                break;
        }
        DebugHelp.LogApp("Swicth finish");
    }

    /// <summary>Makes one of the tutorial's own things, above all windows.</summary>
    public SceneObject? Make(string name, string family = AssetFamilyName.UIDIALOGUE)
    {
        // A failed load gives null instead of throwing, so callers have to be ready to go on
        // without the object.
        var made = AssetLoader.Instance.LoadSceneObject(family, name);
        made?.SetParent(guide.Canvas_New, keepWorld: false);
        return made;
    }

    private void Switch_ButtonFunction(ConfigItemGuide row) =>
        PointAtButton(
            row,
            row.ComponentName != ""
                ? () => GuideTargets.GetParentBtnWithCellName(row.ComponentName, row.ObjValue)
                : () => GuideTargets.InCanvas(row.FatherPath)
        );

    private void Switch_NotSystemButton(ConfigItemGuide row) =>
        PointAtButton(row, () => World.Find(row.FatherPath), isOfFactory: true);

    private void Switch_DragShipFunction(ConfigItemGuide row)
    {
        // If the cell is already in use, no panel is made: the step number moves on by 2, say from
        // 4 to 6, before the refresh and the next step are asked for.
        var cell = GuideTargets.FleetCell(row.ObjValue);
        if (cell?.IsUse == true)
        {
            guide.CurrentStep += 2;
            guide.guideDataCtrl.RefreshGuideData();
            guide.ShowNextGuideEx(false);
            return;
        }
        PointAtButton(
            row,
            () =>
            {
                // Looked up anew on each call, since the list may have made its cells again; the
                // cell found above could be a dead one by then.
                var ship = GuideTargets.FleetCell(row.ObjValue);
                return row.ComponentName == "GoBattle"
                    ? ship?.btnGoBattle?.Object
                    : ship?.btnShipInfo?.Object;
            }
        );
    }

    /// <summary>Covers the screen, and leaves a hole where the button is.</summary>
    private void PointAtButton(
        ConfigItemGuide row,
        Func<SceneObject?> find,
        bool isOfFactory = false
    )
    {
        if (Make("GuidePanel") is not { } panel)
            return;
        panel.Name = $"{guide.GuideDataClass.GuideType}___{guide.CurrentStep}";
        if (row.Type == 0)
            MakeOptional(panel);
        Point(
            find,
            button =>
            {
                GuideClick.DestoryChild(panel);
                var area = AssetLoader.Instance.LoadSceneObject(
                    AssetFamilyName.UIDIALOGUE,
                    "ClickArea"
                );
                // As a child of the button, the click area moves and disappears with it.
                area?.SetParent(button, keepWorld: false);
                if (isOfFactory)
                    area?.Get<GuideClick>()!.GetFactoryEvent(panel);
                else
                    area?.Get<GuideClick>()!.GetButton(panel);
            }
        );
    }

    /// <summary>After its first steps, a tap beside the target ends a lesson that may be left aside.</summary>
    private void MakeOptional(SceneObject panel)
    {
        // Up to and including FreeSteps the panel only loses its image and gets no button, so
        // Leave can't be reached through it.
        if (guide.CurrentStep <= GuideDataManager.FreeSteps)
            panel.Get<Image>()!.Enabled = false;
        else
            panel.Add<Button>().onClickAddListener(guide.guideDataUnforceCtrl.Leave);
    }

    private void Switch_3DBuildFunction(ConfigItemGuide row)
    {
        guide.IsClickBuild = true;
        World.FindFirst<MoveBuildGestures>()?.gbuildType = row.ObjValue;
        Make("BuildClickPanel");
        Point(
            () => GuideTargets.Building(row.ObjValue),
            building =>
            {
                Follow(building);
                if (World.FindFirst<CameraManagerEx>() is not { } view)
                    return;
                // The view is first put over the building at 3000 units, then given the default
                // distance as its goal with 3 seconds to get there; in the other order the jump
                // would come after the goal was set.
                view.SetPosition(building.Position, ArrivalDistance);
                view.SetTarget(
                    building.Position,
                    Const.CMAERADEFAULTDISTANCE,
                    Vector3.Zero,
                    ArrivalSeconds
                );
            }
        );
    }

    private void Switch_ResBattle(ConfigItemGuide row)
    {
        guide.IsClickCarbonIsland = true;
        // The same name serves the loader here and the search below, where it has to equal the
        // name of the island's scene object.
        World.FindFirst<ResIslandCarbonLoader>()?.gIslandName = row.ComponentName;
        Make("IslandClickPanel");
        Point(
            () => GuideTargets.Island(row.ComponentName),
            island => Follow(island, MyIslandName.Height)
        );
    }

    /// <summary>
    /// Once the ship's object is gone or inactive, the target asks OwnShip again and gets the next
    /// one in the list that is neither a friend nor sunk.
    /// </summary>
    private void Switch_PointShip() => Point(GuideTargets.OwnShip, Follow);

    private void Switch_BlockRegion(ConfigItemGuide row)
    {
        // An empty name means a step without a target: Point isn't called, and the arrow stands at
        // the fixed place given by the first two numbers of TipOffest.
        if (row.ComponentName == "")
        {
            Make("SHipSelectPanel");
            Arrow()?.LocalPosition = new Vector3(Offset(row.TipOffest, 0), 0);
        }
        else if (row.ComponentName == EnemyBuildings)
        {
            Make("BoomClickPanel")?.Find("Panel")?.Get<GuidePanel>()?.DestoryDelay(RegionSeconds);
            Point(
                () => GuideTargets.Building(row.ObjValue),
                building =>
                {
                    Follow(building);
                    World.FindFirst<FightReplayManager>()?.StayAt(building.Position);
                }
            );
        }
    }

    private void ShowDialogue(ConfigItemGuide row)
    {
        var talk = UIManager
            .Instance.ShowWindow(AssetFamilyName.UIDIALOGUE, "UIDialogueWindow")
            ?.Get<UIDialogueWindown>();
        // Set before the talk is handed over, so that an end reported during SetDialogue would
        // still reach it.
        talk?.OnDialogueEndAction = guide.DialoogueFinished;
        talk?.SetDialogue(row.TalkId);
    }

    /// <summary>
    /// For an optional step, Type 0, a window of the scene's own controls that lies over a thing in
    /// the scene counts as cover; for others the tap may pass through it.
    /// </summary>
    private void Point(Func<SceneObject?> find, Action<SceneObject> aim) =>
        guide.Screen.Point(
            new GuideTarget(find) { IsOptional = guide.CurrentData.Type == 0 },
            aim,
            guide.IsAtItsPlace,
            guide.GiveUpLesson
        );

    /// <summary>Has the arrow go with a thing in the scene.</summary>
    private void Follow(SceneObject thing) => Follow(thing, 0);

    /// <param name="above">World units above the thing's own place.</param>
    private void Follow(SceneObject thing, float above)
    {
        // The arrow is reused while it lives, so its UIFollow is too: a second call redirects it
        // instead of adding another.
        if (Arrow()?.GetOrAdd<UIFollow>() is not { } arrow)
            return;
        arrow.SetTarget(thing);
        arrow.SetOffset(0, above, 0);
    }

    /// <summary>The arrow with the step's words; there is one at a time.</summary>
    private SceneObject? Arrow()
    {
        // A living arrow comes back as it is, with the words it was made with. For a step with
        // other words the old arrow must be gone first, since ShowTip runs only for a new one.
        if (!guide.effect.IsGone())
            return guide.effect;
        guide.effect = Make("FxArrows", AssetFamilyName.UIFX);
        if (guide.effect != null && guide.CurrentData.Tips != "")
            ShowTip(guide.effect);
        return guide.effect;
    }

    private void ShowTip(SceneObject parent)
    {
        var row = guide.CurrentData;
        var tip = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIDIALOGUE, "GuideTips");
        tip?.SetParent(parent, keepWorld: false);
        if (tip?.Get<GuideTip>() is not { } words)
            return;
        // In a fight, more than the target has to be seen.
        if (guide.IsFightStep)
            words.GapBeyond = 36;
        // With four numbers the second pair places the words, the first being the arrow's in a
        // region step: 100, 50, 20, -80 gives (20, -80). With fewer, the first pair is used. Show
        // places the words at once, so GapBeyond has to be set before it.
        words.Show(row.Tips, Offset(row.TipOffest, row.TipOffest?.Count >= 4 ? 2 : 0));
    }

    /// <summary>
    /// Both numbers of the pair must exist: first = 2 needs a count of at least 4. A missing or
    /// shorter list gives zero, which makes GuideTip choose a place beside the target itself.
    /// </summary>
    internal static Vector2 Offset(JsonData? numbers, int first) =>
        numbers is { Count: var count } && count > first + 1
            ? new Vector2(numbers[first]!.ToInt32(), numbers[first + 1]!.ToInt32())
            : Vector2.Zero;
}
