/*
 * Shows a sign while at least one work in the player's ship or arms list has ended. Refresh
 * decides this afresh from the data each time; it runs at the start, on ship or bag news, and by a
 * timer set for the earliest end. The sign is made when first needed and afterwards only shown or
 * hidden.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The sign over a dock or an arms factory in which something finished waits; a tap leads to it.</summary>
public sealed class BuildReady : Component
{
    /// <summary>
    /// Must be set before the component starts, as the first Refresh reads it. Values other than
    /// DOCK are treated as the arms factory.
    /// </summary>
    public int BuildType;

    private SceneObject? sign;

    public static bool IsFor(int buildType) => buildType is BUILD_TYPE.DOCK or BUILD_TYPE.ARSENAL;

    /// <summary>When the works end, in server seconds.</summary>
    private IEnumerable<int> Ends =>
        BuildType == BUILD_TYPE.DOCK
            ? DataPool.Instance.shipDataMgr.ListShipProductItem.Select(ship => ship.EndTime)
            : DataPool.Instance.bagDataMgr.ListProductItem.Select(item => item.ProductEndTime);

    public void OnShip() => RefreshSoon(Refresh);

    public void OnBag() => RefreshSoon(Refresh);

    public void Refresh()
    {
        // Drops the timer of an earlier run, so that at most one is pending.
        CancelCalls(nameof(Refresh));
        var now = TimeSync.Instance.GetServerTime();
        var ends = Ends.ToList();
        var isReady = ends.Exists(end => end <= now);
        if (isReady)
            sign ??= Make();
        sign?.SetActive(isReady);
        // No end has passed here, so the delay is above zero: at 100, ends of 130 and 160 give a
        // call in 30 seconds. With an empty list only news wakes it.
        if (!isReady && ends.Count > 0)
            CallLater(nameof(Refresh), ends.Min() - now);
    }

    protected override void OnStarted()
    {
        // Only the player's own port has a place for signs.
        if (Object.World.Find("Canvas")?.Find("PanelBuildGain") == null)
            return;
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnShip, this);
        news.AddNotification(ProtocolFeature.OnBag, this);
        Refresh();
    }

    /// <summary>
    /// The sign hangs under the canvas, not under the building, so it wouldn't go with it.
    /// </summary>
    protected override void OnDestroyed() => sign?.Destroy();

    private SceneObject? Make()
    {
        if (
            Object.World.Find("Canvas")?.Find("PanelBuildGain") is not { } holder
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIMAIN, "UIWorkReady")
                is not { } made
        )
            return null;
        made.Get<Button>()
            .onClickAddListener(
                BuildType == BUILD_TYPE.DOCK
                    ? UIMainBuildListCountDownControl.OnToShipProdClick
                    : UIMainBuildListCountDownControl.OnToArmsProdClick
            );
        BuildSigns.Hang(Object, BuildSign.Ready, made, holder);
        return made;
    }
}
