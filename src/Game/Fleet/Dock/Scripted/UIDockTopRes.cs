using Saltmere.Core.Data;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of the counters that also show how full a store is.</summary>
public abstract class UIDockTopResBase : Component
{
    public Label? resValue;
    public Image? imgFilled;

    [Derived]
    public float FilledValue
    {
        set => imgFilled!.Amount = value;
    }

    /// <summary>What the port can hold; 0 where nothing limits it.</summary>
    public virtual int MaxValue => 0;

    public void SetValue(long value)
    {
        StoreGroove.Show(imgFilled, value, MaxValue);
        resValue!.Text = ShortNumber.Short(value);
    }
}

public class UIDockTopResGemCell : UIDockTopResBase;

public class UIDockTopResGoldCell : UIDockTopResBase
{
    public override int MaxValue => CapacityCalculation.Instance.GetMaxValueByType(RewardType.GOLD);
}

public class UIDockTopResSteelCell : UIDockTopResBase
{
    public override int MaxValue =>
        CapacityCalculation.Instance.GetMaxValueByType(RewardType.STEEL);
}
