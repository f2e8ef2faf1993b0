using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Fleet;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>One paint in full, with a button whose meaning the opener decides.</summary>
public sealed class UISkinInfoWindow : UIWindow
{
    public Label? skinName;
    public Label? skinFig;
    public Label? effect;

    /// <summary>The classes that can wear it.</summary>
    public Label? ships;

    public Image? skinIcon;
    public Image? skinQuality;
    public Button? btnConfirm;

    /// <summary>The Id of the paint's row; set before the first frame.</summary>
    [Derived]
    public int SkinId { get; set; }

    [Derived]
    public Action<int>? OnConfirmEvent { get; set; }

    public void Init()
    {
        if (ConfigShipSkinService.Instance.GetShipSkin(SkinId) is not { } row)
            return;
        skinName!.Text = row.Name;
        skinFig!.Text = Localization.Instance.GetStringFormat(
            Language.EQUIP_POP_FIGHTCAPACITY,
            row.FightCapacity
        );
        effect!.Text = UIShipDispositionSkinWindow.Describe(row);
        ships!.Text = string.Join(
            ", ",
            ConfigManager
                .GetInstance()
                .Ship()
                .GetItems()
                .Where(ship => ship.ShipSkin.Elements().Any(id => id.ToInt32() == SkinId))
                .Select(ship => ship.ShipName)
                .Distinct()
        );
        skinIcon.SetSprite(AssetFamilyName.ATLAS_SHIPSKIN, row.Icon);
        skinQuality.SetSprite(UIQualityIconManage.Instance.GetGoodQualitySprite(row.Quality));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnConfirm.onClickAddListener(() => OnConfirmEvent?.Invoke(SkinId));
        Init();
        btnConfirm!.Object.SetActive(
            !DockSceneParams.Instance.isEnemy && !DataPool.Instance.bagDataMgr.IsHaveSkin(SkinId)
        );
    }
}
