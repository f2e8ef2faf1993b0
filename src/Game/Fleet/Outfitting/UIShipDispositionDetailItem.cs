using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>One of a ship's values. When it changes it counts to the new one, green upward and red downward.</summary>
public sealed class UIShipDispositionDetailItem : Component
{
    private const float Seconds = 0.3f;
    private const float ArrowTime = 1;

    public Image? Icon;
    public Label? Num;

    /// <summary>The row of the table AbilityInFor whose picture it shows.</summary>
    public int AbilityInForID;

    /// <summary>Stands behind the value.</summary>
    public string Unit = "";

    public Color up;
    public Color down;

    private Color rest;
    private int? LastValue;

    public void SetNum(int value)
    {
        var last = LastValue ?? value;
        if (value == LastValue)
            return;
        LastValue = value;
        Write(last.ToCurrencyFormat());
        if (last == value)
            return;
        Num!.Color = value > last ? up : down;
        var arrow = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UISHIPDISPOSITION,
            value > last ? "UIFx_PowerUPArrows" : "UIFx_PowerDownArrows"
        );
        arrow?.SetParent(Object, keepWorld: false);
        arrow?.Destroy(ArrowTime);
        Tween
            .Value(
                Object,
                0,
                1,
                Seconds,
                share => Write(((int)(last + (value - last) * share)).ToCurrencyFormat())
            )
            .Ends(() => Num.Color = rest);
    }

    private void Write(string value) => Num!.Text = $"{value} {Unit}".TrimEnd();

    protected override void OnCreated()
    {
        rest = Num!.Color;
        if (ConfigAbilityInForService.Instance.GetInfo(AbilityInForID) is { } row)
            Icon.SetSprite(AssetFamilyName.ATLAS_ABILITY, row.Icon);
    }
}
