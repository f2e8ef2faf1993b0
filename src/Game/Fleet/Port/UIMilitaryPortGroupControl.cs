using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Fleet;

/// <summary>The berths of a military port, with what its ships weigh and are worth together.</summary>
public sealed class UIMilitaryPortGroupControl : Component
{
    private const float PowerSeconds = 5;

    public UIMilitaryPortGroupCell[] listGroup = [];
    public Label? costValue;
    public Image? costValueSlider;
    public Label? maxPowerValue;

    /// <summary>Where the port's new power is shown, and how.</summary>
    public SceneObject? EffectParent;
    public SceneObject? UpEffect;

    /// <summary>A ship was tapped and may leave; comes with her and false.</summary>
    [Derived]
    public Action<int, bool>? OnShipDownEvent { get; set; }

    /// <summary>The port that <see cref="InitUpdate()"/> shows.</summary>
    [Derived]
    public int BuildId { get; set; }

    public void InitUpdate(int buildId)
    {
        if (ShowShips(buildId) is not var (load, limit))
            return;
        costValue!.Text = string.Create(Spelling.Player, $"{load:n0}/{limit:n0}");
        costValueSlider!.Amount = limit == 0 ? 0 : (float)load / limit;
    }

    /// <summary>For scripts: the load in few letters, without the bar.</summary>
    public void InitUpdate()
    {
        if (ShowShips(BuildId) is var (load, limit))
            costValue!.Text = $"{ShortNumber.Short(load)} / {ShortNumber.Short(limit)}";
    }

    /// <summary>Answers what they weigh, and may weigh; null for a port that isn't there.</summary>
    private (int Load, int Limit)? ShowShips(int buildId)
    {
        if (DataPool.Instance.buildDataMgr.GetBuildItemById(buildId) is not { } port)
            return null;
        foreach (var (place, berth) in listGroup.Index())
        {
            berth.InitNull();
            berth.Init(port.ListShip.ElementAtOrDefault(place));
        }
        var (load, limit, power) = BerthSums.Of(port);
        maxPowerValue!.SetValue(power);
        return (load, limit);
    }

    public void ShowPowerEffect() =>
        UIMilitaryPortGroupCell.PlayOnce(UpEffect, EffectParent, PowerSeconds);

    /// <summary>Marks a ship that has just come; a place that isn't there marks nothing.</summary>
    public void ShowEquipEffect(int place) => listGroup.ElementAtOrDefault(place)?.ShowEffect();

    protected override void OnStarted()
    {
        foreach (var berth in listGroup)
            berth.OnClickEvent = ship => OnShipDownEvent?.Invoke(ship, false);
    }
}
