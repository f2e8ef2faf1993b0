/*
 * Records a made-up fight and measures recording it, writing it and reading it back. Record builds
 * the full replay and writes the file once, so Read has something to read even when Write has not
 * run. Both the setup and Steps300 go through Step.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Saltmere.Game.Replay;

namespace Saltmere.Benchmarks;

/// <summary>A recording of three minutes with nine ships on each side: how long its file takes.</summary>
[MemoryDiagnoser]
public class ReplayBenchmarks
{
    private const int Steps = 9000;
    private const int Samples = 88;
    private readonly string path = Path.GetTempFileName();
    private ReplayResult replay = null!;

    [GlobalSetup]
    public void Record()
    {
        var recorder = new FightReplayDetail();
        for (var step = 0; step < Steps; step++)
            Step(recorder, step);
        replay = recorder.Result;
        replay.ReplayInfoData.TotalFrame = Steps;
        ReplayFile.Write(path, replay);
    }

    [GlobalCleanup]
    public void Clean() => File.Delete(path);

    /// <summary>What a step adds to the fight.</summary>
    [Benchmark(OperationsPerInvoke = 300)]
    public FightReplayDetail Steps300()
    {
        var recorder = new FightReplayDetail();
        for (var step = 0; step < 300; step++)
            Step(recorder, step);
        return recorder;
    }

    [Benchmark]
    public void Write() => ReplayFile.Write(path, replay);

    [Benchmark]
    public ReplayResult Read() => ReplayFile.Read(path);

    private static void Step(FightReplayDetail recorder, int step)
    {
        // The frame is set before IsSave is asked, so that the question is about this step. A
        // saved step adds 88 objects, with ids 1 to 88.
        recorder.SetCurrentFrame(step);
        if (!recorder.IsSave())
            return;
        for (ushort id = 1; id <= Samples; id++)
            recorder.AddObjectDetail(id, new Vector3(step, 0, id), Quaternion.Identity);
    }
}
