/*
 * Fills a fixed row of berths and three sum labels from the port that BuildId names. InitUpdate
 * does all of it, once at the start and again through OnBuild, so BuildId has to be set before
 * either. Taps on the berths are passed on through OnFleetGroupEvent.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The ships of a military port with all their values, for scripts.</summary>
public sealed class UIMilitaryPortFleetGroupControl : Component
{
    public Label? fleetNum;
    public Label? costValue;
    public Label? powerValue;
    public UIMilitaryPortFleetGroup[] listData = [];

    [Derived]
    public int BuildId { get; set; }

    /// <summary>A ship was tapped, and is to leave.</summary>
    [Derived]
    public Action<int, bool>? OnFleetGroupEvent { get; set; }

    public void OnBuild() => InitUpdate();

    public void InitUpdate()
    {
        var port = DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId);
        foreach (var (place, group) in listData.Index())
        {
            // Places past the end of the ship list, or of a missing port, get 0. The id has to be
            // set before Init, which reads it.
            group.ShipId = port?.ListShip.ElementAtOrDefault(place) ?? 0;
            group.Init();
        }
        // A missing port counts as zero load and power, but InitCost then leaves its label as it
        // was.
        var sums = port == null ? default : BerthSums.Of(port);
        InitCost(sums.Load);
        InitPower(sums.Power);
        InitFleetNum(port?.ListShip.Count ?? 0);
    }

    /// <summary>Shows a load beside what the port can carry.</summary>
    public void InitCost(int sumCost)
    {
        if (DataPool.Instance.buildDataMgr.GetBuildItemById(BuildId) is { } port)
            costValue!.Text = $"{sumCost} / {BerthSums.Of(port).Limit}";
    }

    public void InitPower(int powerValue) =>
        this.powerValue!.Text = Localization.Instance.GetStringFormat(
            Language.UIMilitaryPortFleetGroupControlInitPower,
            powerValue
        );

    /// <summary>
    /// The second number is how many berths the template has: 3 ships over 6 berths read "3 / 6".
    /// </summary>
    public void InitFleetNum(int fleetNum) =>
        this.fleetNum!.Text = $"{fleetNum} / {listData.Length}";

    protected override void OnStarted()
    {
        // The lambda looks up OnFleetGroupEvent at the tap, so a handler set after the start is
        // still called.
        foreach (var group in listData)
            group.OnFleetGroupUnloadEvent = (ship, isIn) => OnFleetGroupEvent?.Invoke(ship, isIn);
        InitUpdate();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnBuild, this);
    }
}
