using Saltmere.Core.Data;
using Saltmere.Core.Util;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Counts a resource that mines yield; red once the stores are full.</summary>
public abstract class UIMainMinedResInfo(int kind) : UIMainResInfoBase
{
    private readonly MinedResource resource = MinedResource.All[kind - 1];

    public int MaxValue => CapacityCalculation.Instance.GetMaxValueByType(resource.Reward);

    protected abstract long Owned { get; }

    public override void Init()
    {
        var (owned, room) = (unchecked((int)Owned), MaxValue);
        if (owned < room)
            Value = owned;
        else
            SetValue(StringColor.GetStringColor(ShortNumber.Short(Owned), StringColorType.Red));
        StoreGroove.Show(filled, Owned, room);
    }

    public override void OnDownClick(Engine.SceneObject obj) => ShowMaxInfo($"{Owned}/{MaxValue}");

    protected override void OnStarted()
    {
        NowType = kind;
        base.OnStarted();
    }
}

public sealed class UIMainGoldResInfoControl() : UIMainMinedResInfo(1)
{
    protected override long Owned => DataPool.Instance.roleDataMgr.Gold;
}

public sealed class UIMainOilResInfoControl() : UIMainMinedResInfo(2)
{
    protected override long Owned => DataPool.Instance.roleDataMgr.Oil;
}

public sealed class UIMainSteelResInfoControl() : UIMainMinedResInfo(3)
{
    protected override long Owned => DataPool.Instance.roleDataMgr.Steel;
}

public sealed class UIMainBauxiteResInfoControl() : UIMainMinedResInfo(4)
{
    protected override long Owned => DataPool.Instance.roleDataMgr.Aluminum;
}
