using System.Numerics;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>The top bar of the fleet screen.</summary>
public sealed class UIShipFleetTopControl : UITopPanelTempBase
{
    protected override int[] Counters => [RES_TYPE.OIL, RES_TYPE.DIAMOND];

    /// <summary>Has the player agree to what the planned attack costs, and shows the oil go.</summary>
    /// <param name="click">Comes after that.</param>
    public void OnResCostClick(Action click, Action canceAction)
    {
        var costs = UIShipFleetManager.Instance;
        ResourceConversionManager.Instance.ShowResourceConversion(
            costs.GoldCost,
            costs.SteelCost,
            costs.OilCost,
            costs.AluminiumCost,
            _ =>
            {
                UIVolatilityTipUtil.OnEndCallBackEvent = click;
                UIVolatilityTipUtil.ListVolatility.Add(
                    VolatilityData.CreateVolatilityData(costs.OilCost, resOil!.Object)
                );
                UIVolatilityTipUtil.Show(default, VolatilityTipType.DEDUCT, 1);
            },
            _ => canceAction()
        );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        TitleName = Localization.Instance.GetString(
            UIShipFleetManager.Instance.NowShipFleetType == ShipFleetType.ResIslandDefend
                ? Language.RESOURCE_FLEET_DES
                : Language.WAREHOUSE_SHIP_BTN_FORMATIOM
        );
    }
}

/// <summary>The tabs of the fleets. The mark of the chosen one shrinks away while the next one's grows.</summary>
public class UIShipFleetTeamTypeControl : UICheckBoxControl
{
    private const float Seconds = 0.2f;
    private const float Narrow = 0.4f;

    /// <summary>Opacity that the old mark loses in a second.</summary>
    private const float Fading = 6;

    private Image? LastImage;

    public override void OnCheckBoxClick(SceneObject go, CheckBoxEventType type)
    {
        if (go != nowCheckBox?.Object)
            SelectAction(go);
        base.OnCheckBoxClick(go, type);
    }

    public void SelectAction(SceneObject obj)
    {
        OnComplete();
        LastImage = nowCheckBox?.Object.Find("Tag")?.Get<Image>();
        if (LastImage != null)
            Tween.Scale(LastImage.Object, new Vector3(Narrow, 1, 1), Seconds).Ends(OnComplete);
        var tag = obj.Find("Tag")!;
        Tween.StopAll(tag);
        tag.Get<Image>()!.Color = Color.White;
        tag.SetActive(true);
        Tween.Scale(tag, Vector3.One, Seconds).From(new(Narrow, 1, 1));
    }

    public override void SetTag(UICheckBox? box, bool isbool)
    {
        // The mark that shrinks hides by itself.
        if (isbool || LastImage == null || box?.Object != LastImage.Object.Parent)
            base.SetTag(box, isbool);
        box?.Object.Find("UnSelect")?.SetActive(!isbool);
    }

    protected override void OnFrame() =>
        LastImage?.Color = LastImage.Color.WithAlpha(
            Math.Max(0, LastImage.Color.A - Fading * Clock.Delta)
        );

    private void OnComplete()
    {
        LastImage?.Object.SetActive(false);
        LastImage = null;
    }
}
