using System.Collections;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>
/// One reward, large. It stays out of sight after it was filled, until <see cref="FadeOut"/>, <see cref="FlyToTargetPos"/>
/// or <see cref="StopAnimation"/> shows it, or its window gives it back its size.
/// </summary>
public sealed class GoodsDisplayCell : Component
{
    public Label? goodsName;
    public Label? goodNumber;

    /// <summary>The count of chests.</summary>
    public Label? chestNumber;

    public Image? goodsIcon;
    public Image? qualityIcon;
    public Image? goodTypeIcon;
    public Image? levelIcon;

    /// <summary>The chest that the reward came out of; 0 for none.</summary>
    [Derived]
    public int ChecstNum { get; private set; }

    [Derived]
    public int chestQuality { get; private set; }

    /// <summary>See <see cref="RewardType"/>.</summary>
    [Derived]
    public int cellRewardType { get; private set; }

    private (Vector3 Place, Vector3 Scale)? nameAtRest;

    private Component[] Parts =>
        [goodsName!, goodNumber!, goodsIcon!, qualityIcon!, goodTypeIcon!, levelIcon!];

    public void InitGoodsData(GoodsItemBase CellData)
    {
        StopRoutines();
        Tween.StopAll(Object, below: true);
        SetAlpha(1);
        Object.LocalScale = Vector3.Zero;
        cellRewardType = CellData.GoodsType;
        ChecstNum = CellData.ChestNum;
        chestQuality = CellData.GoodsQuality;
        goodsName!.Text = CellData.GoodsName;
        goodsIcon!.Sprite = CellData.GoodsaBigIconSprite ?? CellData.GoodsIconSprite;
        qualityIcon!.Sprite = CellData.GoodsQualitySprite;
        var isChest = CellData.GoodsType == RewardType.CHEST;
        ShowAsChest(isChest);
        qualityIcon.Object.SetActive(!isChest && CellData.GoodsQualitySprite != null);
        chestNumber!.Text = "X" + CellData.GoodsRewardNum;
        goodNumber!.SetValue(HasCount(CellData) ? CellData.GoodsRewardNum : "");
        if (isChest)
            ShowChest("");
        var (mark, level) = GetMarks(CellData);
        SetGoodTypeAndLevel(mark, level);
    }

    public void OpenChest() => ShowChest("_open");

    /// <summary>Fades the parts in, whatever its name says.</summary>
    public void FadeOut(float fadeOutTime, float delayTime)
    {
        Object.LocalScale = Vector3.One;
        foreach (var part in Parts)
            Tween.Fade(part.Object, 1, fadeOutTime).From(0).After(delayTime);
    }

    /// <summary>Ends all movement and shows the cell as it is in the end.</summary>
    public void StopAnimation()
    {
        StopRoutines();
        Tween.StopAll(Object, below: true);
        SetAlpha(1);
        Object.LocalScale = Vector3.One;
    }

    /// <summary>Flies in from a point of the world.</summary>
    public void FlyToTargetPos(Vector3 TargetPos, float scaleChangeDelaytime, float flyTime) =>
        StartRoutine(MoveAnimation(TargetPos, scaleChangeDelaytime, flyTime));

    /// <summary>Lets light burst out of it, a little later.</summary>
    public void PlayUiFx(float delayTime) => StartRoutine(Burst(delayTime));

    private IEnumerator Burst(float delayTime)
    {
        yield return Wait.Seconds(delayTime);
        Object.GetOrAdd<UIFXBlueprintLoad>().SetBlueprintName("Fx_jiangli_icon");
    }

    private IEnumerator MoveAnimation(Vector3 from, float scaleChangeDelaytime, float flyTime)
    {
        Object.LocalScale = new Vector3(0.3f);
        yield return Wait.Seconds(0.05f);
        Tween.Move(Object, Object.Position, flyTime).From(from);
        yield return Wait.Seconds(0.6f);
        Tween.Scale(Object, Vector3.One, scaleChangeDelaytime);
    }

    /// <summary>Cells are used again, so each look takes back the other.</summary>
    private void ShowAsChest(bool isChest)
    {
        var name = goodsName!.Object;
        nameAtRest ??= (name.LocalPosition, name.LocalScale);
        goodNumber!.Object.SetActive(!isChest);
        chestNumber!.Object.SetActive(isChest);
        (name.LocalPosition, name.LocalScale) = isChest
            ? (new Vector3(0, -65, 0), new Vector3(0.5f))
            : nameAtRest.Value;
        goodsIcon!.Object.LocalScale = new Vector3(isChest ? 0.5f : 1);
    }

    private void ShowChest(string state)
    {
        if (chestQuality is >= 1 and <= 3)
            goodsIcon!.Sprite = AssetLoader.Instance.LoadSprite(
                AssetFamilyName.ATLAS_CHEST,
                $"reward_icon{chestQuality}{state}"
            );
    }

    private void SetGoodTypeAndLevel(Sprite? sprite, Sprite? levelSprite)
    {
        goodTypeIcon!.Enabled = sprite != null;
        goodTypeIcon.Sprite = sprite;
        levelIcon!.Enabled = levelSprite != null;
        levelIcon.Sprite = levelSprite;
    }

    private void SetAlpha(float alpha)
    {
        foreach (var part in Parts)
            Opacity.Set(part, alpha);
    }

    /// <summary>Ships and arms come one by one.</summary>
    private static bool HasCount(GoodsItemBase goods) =>
        goods.GoodsType is < RewardType.SHIP or > RewardType.EQUIP && goods.GoodsRewardNum != "0";

    /// <summary>The marks of the kind and of the level at which it can be had.</summary>
    private static (Sprite? Kind, Sprite? Level) GetMarks(GoodsItemBase goods)
    {
        var id = goods.GoodsItemsTypeId;
        return goods.GoodsType switch
        {
            RewardType.SHIP when ConfigShipService.Instance.GetShipInfo(id) is { } row => Marks(
                BagType.Type.Ship,
                row.Kind,
                row.Level
            ),
            RewardType.PLANE when ConfigPlaneService.Instance.GetPlaneInfo(id) is { } row => Marks(
                BagType.Type.Plane,
                goods.GoodsTypeKind,
                row.Level
            ),
            RewardType.GUNS when ConfigGunService.Instance.GetGunInfo(id) is { } row => Marks(
                BagType.Type.Gun,
                row.GunPosition,
                row.Level
            ),
            RewardType.EQUIP when ConfigEquipService.Instance.GetEquipInfo(id) is { } row => Marks(
                BagType.Type.Equip,
                row.EquipType,
                row.Level
            ),
            _ => default,
        };

        static (Sprite?, Sprite?) Marks(int bagType, int kind, int level)
        {
            var marks = UIQualityIconManage.Instance;
            return (marks.GetAllType(bagType, kind), marks.GetGoodLevel(level));
        }
    }
}
