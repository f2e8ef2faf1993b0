using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Factory;

/// <summary>A slot of the dock.</summary>
public sealed class UIFactoryShipCell : FactoryCell
{
    public SceneObject? BtnCruiser;
    public SceneObject? BtnBattleship;
    public SceneObject? BtnAircraftCarrier;

    /// <summary>Gets what was drawn for the slot.</summary>
    [Derived]
    public Action<int>? NotCreateBuildEvent { get; set; }

    [Derived]
    public Action<JsonData>? OnConfirmBuildingEvent { get; set; }

    /// <summary>One box at a time.</summary>
    public override void NotCreateBuildProduct()
    {
        if (
            UIManager.Instance.CheckUIIsActive("uifactorylottery") == null
            && DataPool.Instance.shipDataMgr.GetUnfinishShipProductItemData(TagUser) is { } drawn
        )
            NotCreateBuildEvent?.Invoke(drawn.ProductId);
    }

    public void OnConfirmBuildingClick(JsonData body)
    {
        body["product_index"] = TagUser;
        OnConfirmBuildingEvent?.Invoke(body);
    }

    /// <summary>Finishes the ship now.</summary>
    public void OnBuildEndClick() =>
        new ShipDirectProductRequest
        {
            OnSuccess = reply => BusyBuilder.TellUsedTime(reply, Language.USE_MILITARY_TIME),
        }.DirectProduct(ProductId);

    protected override void OnStarted()
    {
        base.OnStarted();
        inBuild!.OnBuildEndEvent = OnBuildEndClick;
        idleBuild!.OnConfirmBuildingEvent = OnConfirmBuildingClick;
        UnlockHandler.AddUnlockHandler(BtnCruiser!, 1);
        UnlockHandler.AddUnlockHandler(BtnBattleship!, 2);
        UnlockHandler.AddUnlockHandler(BtnAircraftCarrier!, 3);
    }
}
