/*
 * Keeps one ship's card in step with her. SetTargetShip paints name, quality, type and bar once
 * and hangs RefreshBlood on the ship's ShowShipAction, so that later changes of her health reach
 * the card through that delegate. RefreshBlood also turns the card to its lost look, while the
 * chosen frame is read anew in every late frame. A tap goes to the fight's managers and then to
 * OnClickAction.
 */
using System.Numerics;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Battle.Orders;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Screen;

/// <summary>The card of one of the player's ships: how hurt she is, and the quick way to her.</summary>
public sealed class ShowShip : Component
{
    private const float LowHp = 0.3f;

    private static readonly Color Red = new(178 / 255f, 57 / 255f, 57 / 255f);
    private static readonly Color Dead = new(83 / 255f, 101 / 255f, 109 / 255f);

    public Button? ShipBtn;
    public Image? BloodImage;
    public Image? BloodBg;
    public Image? QualityBg;
    public ShipTypeControl? ShipTypeControl;
    public Label? ShipName;

    /// <summary>The ship herself, as lists show her.</summary>
    public Image? Portrait;

    /// <summary>The frame of a chosen ship.</summary>
    public SceneObject? Chosen;

    /// <summary>The mark of a lost ship.</summary>
    public SceneObject? ShipDeadFlag;

    /// <summary>
    /// Remembers the bar's colour, so that it is painted only when the health crosses LowHp: 0.3 is
    /// still red, 0.31 is white.
    /// </summary>
    private bool isRed;

    public ShipBase? TargetShip { get; private set; }

    /// <summary>A skill that waits for a ship hears of the tap too.</summary>
    public Action<ShipBase>? OnClickAction { get; set; }

    public void SetTargetShip(ShipBase shipBase)
    {
        TargetShip = shipBase;
        var data = shipBase.ShipData;
        ShipName?.SetTextWithEllipsis(data.ShipName);
        QualityBg.SetSprite(AssetFamilyName.UIFIGHT, $"ShowShipQuality0{data.Quality}");
        ShipTypeControl?.Init(data.shipType, data.Quality, data.Lv);
        Portrait.SetSprite(AssetFamilyName.ATLAS_SHIP, data.config_ship?.Icon ?? "");
        var bar = GetShipBloodName(data.shipType);
        BloodBg.SetSprite(AssetFamilyName.UIFIGHT, bar + "Bg");
        BloodImage.SetSprite(AssetFamilyName.UIFIGHT, bar + "Blood");
        // This assignment replaces whatever ShowShipAction held before, so the ship reports to the
        // card that was set last.
        shipBase.ShowShipAction = RefreshBlood;
        // The cast makes this a division of floats: 150 of 600 gives 0.25, and the bar starts red.
        RefreshBlood((float)data.Hp / data.TotalHp);
    }

    public void RefreshBlood(float percent)
    {
        BloodImage?.Amount = percent;
        if (percent <= LowHp && !isRed)
            Paint(Red, nowRed: true);
        else if (percent > LowHp && isRed)
            Paint(Color.White, nowRed: false);
        // A ship that is lost at one blow shows it too.
        if (percent > 0)
            return;
        // Reached only at 0 or below. Nothing here takes this look back; a later percent above 0
        // changes only the bar.
        QualityBg?.Color = Color.Black;
        ShipTypeControl?.SetColor(Dead.R, Dead.G, Dead.B, 1);
        Portrait?.Color = Dead;
        ShipName?.Color = Dead;
        ShipBtn?.IsInteractable = false;
        ShipDeadFlag?.SetActive(true);
    }

    protected override void OnStarted()
    {
        ShipBtn.onClickAddListener(OnShipClick);
        ShipDeadFlag?.SetActive(false);
    }

    /// <summary>
    /// Without a ship, or without a SelectControl, the pattern fails and the frame is hidden.
    /// </summary>
    protected override void OnLateFrame() =>
        Chosen?.SetActive(TargetShip is { IsSink: false, SelectControl.IsChosen: true });

    /// <summary>
    /// The first part of a sprite name, to which the caller adds "Bg" or "Blood".
    /// </summary>
    private static string GetShipBloodName(int iShipType) =>
        iShipType switch
        {
            1 => "AircraftCarrier",
            2 => "BattleShip",
            3 => "Cruiser",
            4 => "Chaser",
            _ => "",
        };

    private void Paint(Color colour, bool nowRed)
    {
        BloodImage?.Color = colour;
        isRed = nowRed;
    }

    private void OnShipClick()
    {
        // A tap does nothing before a ship is set or once she has sunk.
        if (TargetShip is not { IsSink: false } ship)
            return;
        Object.World.FindFirst<FightReplayManager>()?.CallUp(ship);
        Object.World.FindFirst<ShipSelectManager>()?.SelectSingleShip(ship);
        if (SoundManager.GetCaptionVoiceWithweight(ship.BuffManager.CaptainID, 2) is { } voice)
            SoundManager.PlaySoundEffect(Object, Vector3.Zero, voice, 1, 1, false);
        // Called last, when the ship has already been selected.
        OnClickAction?.Invoke(ship);
    }
}
