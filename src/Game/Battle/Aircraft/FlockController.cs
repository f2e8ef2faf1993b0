using System.Numerics;
using Saltmere.Game.Battle.Flow;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>The planes of a squadron that are seen: they leave the deck one by one and fly beside it. Looks only.</summary>
public sealed class FlockController : CommandBase
{
    private const int Gap = 200;

    private readonly List<Flock> flockList = [];
    private int planeNum;
    private int maxPlaneNum;
    private int lastTime;
    private Vector3 starPos;
    private float speed;
    private bool isCaptainBuff;

    public CommandTransform Target { get; private set; } = null!;

    public IReadOnlyList<Flock> FlockList => flockList;

    public void Init(
        int num,
        int maxNum,
        CommandTransform target,
        Vector3 pos,
        float speed,
        bool isCaptainBuff
    )
    {
        (planeNum, maxPlaneNum, lastTime) = (num, maxNum, 0);
        (Target, starPos, this.speed) = (target, pos, speed);
        this.isCaptainBuff = isCaptainBuff;
    }

    public override void Run(CommandContext context)
    {
        if (IsStop)
            return;
        if (lastTime == 0)
            lastTime = context.currentTime;
        if (planeNum > 0 && context.currentTime - lastTime >= Gap)
        {
            Release(context);
            planeNum--;
            lastTime = context.currentTime;
        }
        foreach (var flock in flockList)
            flock.Run(context);
    }

    public override void SetIsStop(bool isStop)
    {
        base.SetIsStop(isStop);
        foreach (var flock in flockList)
            flock.SetIsStop(isStop);
    }

    /// <summary>All take their places in the formation.</summary>
    public void RefreshOffset()
    {
        for (var i = 0; i < flockList.Count; i++)
            flockList[i].RefreshOffset(i);
    }

    /// <summary>All fall in behind the leader.</summary>
    public void ResumeOffset()
    {
        for (var i = 0; i < flockList.Count; i++)
            flockList[i].ResumeOffset(i);
    }

    /// <summary>The last one explodes.</summary>
    public void Explosion(CommandContext context)
    {
        if (flockList.Count == 0)
            return;
        flockList[^1].Explosion(context);
        flockList.RemoveAt(flockList.Count - 1);
    }

    /// <summary>Planes are lost: one of them is seen to go, the others are just gone.</summary>
    public void Lose(int count, CommandContext context)
    {
        var seen = Math.Min(count, flockList.Count);
        // Those that haven't left yet never will.
        planeNum = Math.Max(0, planeNum - (count - seen));
        Explosion(context);
        for (; seen > 1; seen--)
        {
            flockList[^1].Destory(context);
            flockList.RemoveAt(flockList.Count - 1);
        }
    }

    public void Clear(CommandContext context)
    {
        foreach (var flock in flockList)
            flock.Destory(context);
        flockList.Clear();
        planeNum = 0;
    }

    /// <summary>The later a plane leaves, the faster it catches up.</summary>
    private void Release(CommandContext context)
    {
        var index = maxPlaneNum - planeNum;
        var flock = new Flock(this, starPos, speed, speed * (index * 0.02f + 0.06f));
        var model = (Target as SquadronBase)?.PlaneData.configData?.Model;
        flock.Init(context, model, isCaptainBuff);
        flockList.Add(flock);
    }
}
