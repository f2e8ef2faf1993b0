using Saltmere.Core.Data;

namespace Saltmere.Game.Factory;

/// <summary>What a card shows.</summary>
public sealed class UIFactoryLotteryData
{
    /// <summary>See <see cref="Core.Data.BagType"/>.</summary>
    public int BagType { get; private set; }

    /// <summary>The row of its kind's table.</summary>
    public int GoodTypeID { get; private set; }

    public void InitBagType(int bag_type) => BagType = bag_type;

    public void Init(int goodID) => GoodTypeID = goodID;
}

/// <summary>Says what kind of thing the server has drawn.</summary>
public abstract class UIFactoryLotteryGetResult(int kind)
{
    public UIFactoryLotteryData GetResult(int itemID)
    {
        var data = new UIFactoryLotteryData();
        data.InitBagType(kind);
        data.Init(itemID);
        return data;
    }
}

public sealed class UIFactoryLotteryGetEquip() : UIFactoryLotteryGetResult(BagType.Type.Equip);

public sealed class UIFactoryLotteryGetGun() : UIFactoryLotteryGetResult(BagType.Type.Gun);

public sealed class UIFactoryLotteryGetPlane() : UIFactoryLotteryGetResult(BagType.Type.Plane);

public sealed class UIFactoryLotteryGetShip() : UIFactoryLotteryGetResult(BagType.Type.Ship);
