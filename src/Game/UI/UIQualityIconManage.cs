using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.UI;

/// <summary>Turns kinds into the sprites that mark them.</summary>
public sealed class UIQualityIconManage : Singleton<UIQualityIconManage>
{
    private UIQualityIconManage() { }

    /// <summary>The look of a kind's mark.</summary>
    public static class GoodTypeSpriteColorKind
    {
        public const int White = 0;
        public const int Silvery = 1;
    }

    public Sprite? GetShipType(int type, int iGoodTypeSpriteColorKind)
    {
        var look = iGoodTypeSpriteColorKind == GoodTypeSpriteColorKind.Silvery ? "Icon" : "Type";
        var name =
            type == ShipType.All ? "TypeAll"
            : ShipType.SpriteOf(type) is { } kind ? $"Formation{look}{kind}"
            : look;
        return AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_TYPE, name);
    }
}
