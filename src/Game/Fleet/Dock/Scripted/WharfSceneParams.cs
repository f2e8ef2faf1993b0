using Saltmere.Core.App;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The wharf of the dock's scene, for windows that bring a ship of their own: one as she is fitted out, or one of a class
/// to look at.
/// </summary>
public sealed class WharfSceneParams : SingletonMono<WharfSceneParams>
{
    /// <summary>Goes around the ship.</summary>
    public SceneObject? shipModeCameraObj;

    public SceneObject? shipModePanel;
    public SceneObject? previewShipModePanel;
    public SceneObject? wharfObject;

    /// <summary>What gives way to the wharf.</summary>
    public SceneObject[] hidObject = [];

    private bool hadFog;

    /// <summary>The ship on the wharf; to be set before it is shown.</summary>
    [Derived]
    public int ShipId { get; set; }

    /// <summary>One of <see cref="ShipAssembleOpenType"/>, for the window over the wharf.</summary>
    [Derived]
    public int NowOpenType { get; set; }

    /// <summary>The ship that is shown; null while the wharf is hidden.</summary>
    public UIAssemblyShipModelController? nowShipModelControl { get; private set; }

    public GE_OrbitCamera? CameraManager => shipModeCameraObj?.Get<GE_OrbitCamera>();

    [Derived]
    public bool IsWharfShow
    {
        set
        {
            ShowWharf(value);
            SetFog(value);
            shipModePanel?.SetActive(value);
            nowShipModelControl?.DestroyNow();
            nowShipModelControl = null;
            shipModePanel?.DestroyChildrenByTrans();
            if (!value || shipModePanel == null)
                return;
            nowShipModelControl = shipModePanel.Add<UIAssemblyShipModelController>();
            nowShipModelControl.ShipId = ShipId;
        }
    }

    /// <summary>Shows a ship of a class in place of the one on the wharf, and answers what paints her.</summary>
    /// <param name="isWharf">Whether the wharf is there already.</param>
    public UIShipMaterialsControl? SetPreviewSkin(int shipTypeId, bool isWharf)
    {
        previewShipModePanel?.SetActive(true);
        shipModePanel?.SetActive(false);
        if (!isWharf)
            ShowWharf(true);
        var row = ConfigShipService.Instance.GetShipInfo(shipTypeId);
        DebugHelp.DebugAssert(row != null, $"There is no ship {shipTypeId}");
        if (
            row == null
            || AssetLoader.Instance.LoadSceneObject(AssetFamilyName.SHIPS, row.ModelHigh)
                is not { } model
        )
            return null;
        model.SetParent(previewShipModePanel, keepWorld: false);
        SetFog(true);
        return UIShipMaterialsControl.Of(model);
    }

    /// <param name="isWharf">Whether the wharf stays, with its own ship.</param>
    public void RemovePreviewSkin(bool isWharf)
    {
        if (isWharf)
        {
            previewShipModePanel?.SetActive(false);
            shipModePanel?.SetActive(true);
        }
        else
            ShowWharf(false);
        SetFog(false);
        previewShipModePanel?.DestroyChildrenByTrans();
    }

    public void UpdateShipModelInfo() => nowShipModelControl?.InitUpdate();

    public override void OnAwake() => IsWharfShow = false;

    protected override void OnStarted() => hadFog = Object.World.Drawing.Lighting.HasFog;

    private void ShowWharf(bool isShown)
    {
        wharfObject?.SetActive(isShown);
        foreach (var other in hidObject)
            other.SetActive(!isShown);
    }

    /// <summary>A scene that lies in fog by itself keeps it.</summary>
    private void SetFog(bool isFoggy) => Object.World.Drawing.Lighting.HasFog = isFoggy || hadFog;
}
