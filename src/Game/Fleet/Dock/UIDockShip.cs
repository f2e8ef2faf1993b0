using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Fleet;

/// <summary>
/// The ship in the dock, in her paint and with her guns and planes. She is put together over several frames, and then
/// follows the player's record of her.
/// </summary>
public sealed partial class UIDockShip : Component
{
    /// <summary>Seconds.</summary>
    private const float EffectTime = 2.5f;

    /// <summary>From how far the camera looks at a ship that has just come.</summary>
    private const float DesignDistance = 202;

    /// <summary>Ships that are longer are shown smaller, or they would lie under the panels.</summary>
    private const float Longest = 200;

    /// <summary>The camera's view behind a panel that blurs it.</summary>
    private const int BlurredView = 40;

    /// <summary>How long a ship stays before another one may take her place.</summary>
    private const float SettleSeconds = 0.5f;

    public GE_OrbitCamera? m_OrbitCamera;
    public RapidBlurEffect? BlurScript;

    private SceneObject? m_TargetShip;
    private MeshRenderer? m_TargetRenderer;
    private UIShipMaterialsControl? ShipMaterialsControl;
    private string modelName = "";
    private Routine? work;

    /// <summary>The window over the ship; it may show another one only when this one stands.</summary>
    [Derived]
    public UIShipDisposition? ShipDisposition { get; set; }

    /// <summary>0 for none.</summary>
    public int m_ShipID { get; private set; }

    /// <summary>The paint that she shows; 0 for her own look.</summary>
    public int SkinId { get; private set; }

    /// <summary>Whether the paint is a model of its own.</summary>
    public bool IsSpecialSkin { get; private set; }

    /// <summary>Whether she is still being put together.</summary>
    public bool IsInWork => work is { IsDone: false };

    private static ShipDataManager Ships => DataPool.Instance.shipDataMgr;

    public void ShowShip(int shipID)
    {
        var ship = Ships.GetDockShipItemData(shipID);
        var paint = ship?.GetSkinData().SkinTypeId ?? 0;
        if (shipID == m_ShipID && paint == SkinId && m_TargetShip != null)
            return;
        UnloadShip();
        m_ShipID = shipID;
        if (ship != null)
            RefreshShip(ship, paint);
    }

    public void RefreshShip(ShipItemData shipData, int skinId)
    {
        SkinId = skinId;
        var paint = ConfigShipSkinService.Instance.GetShipSkin(skinId);
        IsSpecialSkin = paint is { Type: not 0 };
        m_OrbitCamera?.SetResumeDistance(DesignDistance, true);
        if (IsSpecialSkin)
            LoadSpecialShip(shipData, paint!);
        else
            LoadDefaultShip(shipData, paint);
    }

    /// <summary>Shows the model of her class, painted if need be.</summary>
    public void LoadDefaultShip(ShipItemData shipData, ConfigItemShipSkin? configSkin) =>
        Begin(LoadShip(shipData, configSkin));

    /// <summary>Shows the model that a paint has for itself.</summary>
    public void LoadSpecialShip(ShipItemData shipData, ConfigItemShipSkin skin) =>
        Begin(LoadSkinShip(shipData, skin));

    /// <summary>Shows her with another paint, which isn't hers yet.</summary>
    public void PreviewShip(int skinID)
    {
        if (Ships.GetShipItemData(m_ShipID) is not { } ship)
            return;
        UnloadShip();
        RefreshShip(ship, skinID);
    }

    /// <summary>Shows her with her own paint again.</summary>
    public void ResetShipModel() =>
        PreviewShip(Ships.GetShipItemData(m_ShipID)?.GetSkinData().SkinTypeId ?? 0);

    public void ShowGiftShip(ShopSkinPreviewData data) =>
        Begin(LoadGiftShip(data.ShipType, data.SkinId, data.MainGunList, data.PlaneList));

    public void SetEnemyTarget()
    {
        if (DockSceneParams.Instance.EnemyShipData is { } ship)
            Begin(LoadShip(ship, null));
    }

    /// <summary>Follows a change of the player's record.</summary>
    public void UpdateShip()
    {
        // One who is still being put together takes what has changed along at the end.
        if (work is { IsDone: false } loading)
            StartRoutine(After(loading));
        else
            Begin(UpdateShipStatus());
    }

    /// <summary>Takes away what is shown, whether or not the player still has such a ship.</summary>
    public void UnloadShip()
    {
        work?.Stop();
        m_Guns.Clear();
        m_Planes.Clear();
        if (m_TargetShip == null)
            return;
        m_TargetShip.Destroy();
        (m_TargetShip, m_TargetRenderer, ShipMaterialsControl) = (null, null, null);
        AssetLoader.Instance.UnloadAssetBundle(
            $"{AssetFamilyName.SHIPS}/{modelName.ToLowerInvariant()}"
        );
    }

    public void SetShipSkin(ConfigItemShipSkin? configItemData)
    {
        if (configItemData is { Type: not 1 })
            ShipMaterialsControl?.SetSkin(configItemData.Material);
    }

    /// <summary>Gives her hull its own look back.</summary>
    public void ResetShipSkin() => ShipMaterialsControl?.ResetSkin();

    public Texture? GetTexture(string skinName) =>
        AssetLoader.Instance.LoadTexture2D(AssetFamilyName.TEX_SHIPSKIN, skinName);

    /// <summary>Shows that she has got something.</summary>
    public void ShowEffect()
    {
        var effect = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UISHIPDISPOSITION,
            "Fx_shipup"
        );
        effect?.SetParent(Object, keepWorld: false);
        effect?.Destroy(EffectTime);
    }

    /// <summary>Blurs what lies behind a panel; she can't be turned then.</summary>
    public void SetBlurEnable(bool enable)
    {
        if (enable)
            BlurScript?.SetValue(BlurredView);
        else
            BlurScript?.SetFieldView();
        BlurScript?.Enabled = enable;
        m_OrbitCamera?.Enabled = !enable;
    }

    protected override void OnCreated() => BlurScript?.Enabled = false;

    protected override void OnStarted() =>
        m_OrbitCamera?.ShowUIAction = isShow => ShipDisposition?.IsShowInfo(isShow);

    protected override void OnDestroyed() => UnloadShip();

    private void Begin(IEnumerator steps)
    {
        work?.Stop();
        work = StartRoutine(steps);
    }

    private IEnumerator After(Routine loading)
    {
        yield return loading;
        if (loading == work)
            Begin(UpdateShipStatus());
    }

    private void Place(string model)
    {
        modelName = model;
        m_TargetShip = AssetLoader.Instance.LoadSceneObjectWithAlternative(
            AssetFamilyName.SHIPS,
            model
        );
        if (m_TargetShip == null)
            return;
        m_TargetShip.SetParent(Object, keepWorld: false);
        (m_TargetShip.LocalPosition, m_TargetShip.LocalRotation) = (default, Quaternion.Identity);
        ShipMaterialsControl = UIShipMaterialsControl.Of(m_TargetShip);
        m_TargetRenderer = ShipMaterialsControl.targetObj;
        Object.LocalScale = Vector3.One;
        if (m_TargetRenderer != null)
            Object.LocalScale *= Math.Min(1, Longest / m_TargetRenderer.Bounds.Size.X);
    }

    /// <summary>Gives the camera its way around her.</summary>
    private void Measure()
    {
        if (m_OrbitCamera == null || m_TargetRenderer == null)
            return;
        m_OrbitCamera.TargetShipSize = m_TargetRenderer.Bounds.Size;
        m_OrbitCamera.SetOrigleDistance(DesignDistance);
    }
}
