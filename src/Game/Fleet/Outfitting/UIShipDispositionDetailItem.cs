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

    public Image? Icon;
    public Label? Num;

    /// <summary>The row of the table AbilityInFor whose picture it shows.</summary>
    public int AbilityInForID;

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
        Num!.Text = last.ToCurrencyFormat();
        if (last == value)
            return;
        Num.Color = value > last ? up : down;
        Tween
            .Value(
                Object,
                0,
                1,
                Seconds,
                share =>
                    Num.Text = ((int)MathF.Round(last + (value - last) * share)).ToCurrencyFormat()
            )
            .Ends(() => Num.Color = rest);
    }

    protected override void OnCreated()
    {
        rest = Num!.Color;
        if (ConfigAbilityInForService.Instance.GetInfo(AbilityInForID) is { } row)
            Icon.SetSprite(AssetFamilyName.ATLAS_ABILITY, row.Icon);
    }
}
