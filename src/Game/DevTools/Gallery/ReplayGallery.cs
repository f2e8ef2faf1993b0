/*
 * Fights out a battle between two fleets without a window and then opens the replay on its
 * recording. Record plays the whole fight before it returns, and Begin hands the result to the
 * replay through FightSceneParams. When Choice is a number, StandAt winds the replay to that
 * second and stops the clock there. FightRoad.Judge is shared state: Again holds it while the
 * replay runs and clears it when the replay is left.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Battle;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Effects;
using Saltmere.Game.Replay;
using Saltmere.Game.Ships;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class ReplayGallery : GameGallery
{
    private const int Seconds = 60;
    private const int Earlier = 75;
    private static readonly Vector3 Middle = new(3000, 0, 3000);

    public override string Summary =>
        "Fights for a minute without a window, and then shows the recording; replay/30 stands at half a minute. "
        + "duel/@30 is the fight itself then, seen from the same place.";

    /// <summary>The cell at which the view begins.</summary>
    public static int StartCell =>
        FightMap.Instance.GetCellByPosition(Middle + new Vector3(600, 0, 500));

    /// <summary>Records two fleets of four ships.</summary>
    /// <param name="watch">Gets the fight before its first step.</param>
    public static ReplayResult Record(int seconds, Action<FightRange>? watch = null)
    {
        using var range = new FightRange(7);
        var recorder = new FightReplayDetail();
        // Attached before AddFleets, which writes the players' names and strength into the
        // recorder.
        range.Context.fightReplayDetail = recorder;
        recorder.SetFightType(FightType.Arena, 1);
        AddFleets(range);
        // Width and start cell are read only after AddFleets has set the map's width.
        recorder.SetMapSize(FightMap.Instance.MapWidth);
        recorder.SetCameraIndex(StartCell);
        watch?.Invoke(range);
        range.Play(seconds);
        // Frames count from 0, so the total is one more than the last frame: 2999 gives 3000.
        recorder.Result.ReplayInfoData.TotalFrame = recorder.CurrentFrame + 1;
        return recorder.Result;
    }

    public static void AddFleets(FightRange range)
    {
        FightMap.Instance.SetMapWidth(Const.MAP_WIDTH);
        var kinds = (int[])
            [ShipType.AircraftCarrier, ShipType.BattleShip, ShipType.Cruiser, ShipType.Chaser];
        foreach (var isEnemy in (bool[])[false, true])
        {
            var (hp, totalHp) = (0, 0);
            foreach (var (place, kind) in kinds.Index())
            {
                // Each fleet forms a line along Z with 320 between ships, from 3000 to 3960. The
                // enemy lies 1300 away along X, and the headings of 90 and -90 turn the fleets
                // towards each other.
                var at = Middle + new Vector3(isEnemy ? 1300 : 0, 0, 320 * place);
                var ship = range.Add(
                    FightRange.Type(kind),
                    isEnemy,
                    at,
                    isEnemy ? -90 : 90,
                    change: Weaken
                );
                // Summed from the finished ships, after Weaken has cut remain_hp to a third in
                // whole numbers (1000 becomes 333), so the record names the strength with which
                // the fight begins.
                hp += ship.ShipData.Hp;
                totalHp += ship.ShipData.TotalHp;
            }
            // A range without a recorder is allowed; its fleets are then added and no player info
            // is kept.
            range.Context.fightReplayDetail?.SetPlayerInfo(
                isEnemy ? "Cormorant" : "Albatross",
                12,
                hp,
                totalHp,
                isEnemy
            );
        }
    }

    /// <summary>Some shall sink before the recording ends.</summary>
    private static void Weaken(JsonData ship) =>
        ship["remain_hp"] = JsonUtil.GetInt32(ship, "hp", 0) / 3;

    protected override void Begin(World world)
    {
        FightRoad.Judge = new Again();
        FightSceneParams.Instance.ReplayResult = Record(Seconds);
        FightSceneParams.Instance.InitReplay();
        // A recording has 50 frames a second, so 30 means frame 1500. The invariant culture reads
        // 1.5 alike on every machine. Without a number the replay simply plays from its start.
        if (float.TryParse(Choice, CultureInfo.InvariantCulture, out var seconds))
            App.Instance!.StartRoutine(StandAt((int)(seconds * 50)));
    }

    /// <summary>What is still to be seen then has begun a little earlier.</summary>
    private static IEnumerator StandAt(int frame)
    {
        // The manager may not exist yet or may still have no recording; winding has to wait for
        // both.
        while (World.Current.FindFirst<ReplayManager>() is not { TotalFrame: > 0 })
            yield return null;
        var player = World.Current.FindFirst<ReplayManager>()!;
        // Jumps to 75 frames, or 1.5 seconds, before the wanted one and plays the rest: for frame
        // 1500 it lands on 1425, and shots and effects begun since then are in the picture.
        player.PlayTo(frame - Earlier);
        // From where the fight itself is seen, for comparison.
        var camera = World.Current.FindFirst<CameraManager>()!;
        camera.CameraDistance = CameraManager.StartDistance;
        new FightView(camera, null, Covered.Watched).LookAt(
            FightMap.Instance.GetPositionByCell(StartCell),
            atOnce: true
        );
        player.Accelerate();
        player.StartFight();
        while (player.lastFrame < frame)
            yield return null;
        // Freezes the world at this frame, so that the picture can be compared at leisure.
        Clock.Scale = 0;
    }

    /// <summary>Here no port lies behind the replay: it begins anew.</summary>
    private sealed class Again : IFightJudge
    {
        public void Hear(enumLuaOpCodeGame opcode, JsonData body) { }

        public void Hear(string route, JsonData body) { }

        public void LeadHome()
        {
            // Lets go of the judge before the reload, whose Begin sets a new one. The name carries
            // no number, so the new replay isn't halted.
            FightRoad.Judge = null;
            World.Current.Scenes.LoadLater("replay");
        }
    }
}
