/*
 * Checks how pushed data gets to the game: a push message runs through the client to the bag's
 * manager, and queued objects are worked off over the frames by AnalysisPushDataController. Both
 * tests need the app, whose log shows how often a push was handled and whose steps drive the
 * queue.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Net;
using TesselNet;

namespace Saltmere.Game.Tests.Net;

public sealed class PushTests : IDisposable
{
    private readonly TestApp app = new();

    [Fact]
    public void Pushes_reach_their_manager_once_however_often_they_are_bound()
    {
        PushManager.Instance.Init();
        PushManager.Instance.Init();
        // Only what the push itself logs may count, since a handler bound twice would show as a
        // second "bag push" line.
        app.Core.Lines.Clear();
        var push = JsonData.Parse("""{"msgtype":3,"route":"onBagChange","capacity":9}""");
        TesselClient.Instance.ProcessMessage(
            new Message
            {
                type = MessageType.MSG_PUSH,
                route = ProtocolEvent.ON_BAG_CHANGE,
                data = push,
            }
        );
        Assert.Equal(9, DataPool.Instance.bagDataMgr.BagSumCapacity);
        Assert.Single(app.Core.Lines, line => line.Contains("bag push: "));
    }

    [Fact]
    public void Queued_objects_are_worked_off_one_a_frame_and_a_failure_stops_none()
    {
        var queue = new AnalysisPushDataController();
        var done = new List<string>();
        foreach (var number in (int[])[1, 2, 3])
            queue.InitAnalysisData("test", number, Take, () => done.Add("end"));
        Assert.Empty(done);
        var byFrame = new List<int>();
        for (var i = 0; i < 4; i++)
        {
            app.Step();
            byFrame.Add(done.Count);
        }
        Assert.Equal(["1", "2", "3", "end"], done);
        Assert.Equal(4, byFrame[^1]);
        // A frame adds at most two entries: one object and, with the last object, the "end".
        Assert.True(byFrame.Zip(byFrame.Skip(1)).All(pair => pair.Second - pair.First <= 2));
        // An object added after the queue ran empty goes to the same function, and the end is told
        // a second time.
        queue.AddAnalysisData(4);
        app.Step();
        app.Step();
        Assert.Equal(["1", "2", "3", "end", "4", "end"], done);

        void Take(JsonData data)
        {
            // The entry is made before the throw, so "2" is in the list although its handling
            // fails, and "3" must still follow.
            done.Add(data.ToString());
            if (data.ToString() == "2")
                throw new InvalidOperationException("2");
        }
    }

    public void Dispose() => app.Dispose();
}
