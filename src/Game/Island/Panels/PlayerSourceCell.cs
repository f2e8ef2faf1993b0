using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>An amount of a resource: its picture and a number.</summary>
public sealed class PlayerSourceCell : Component
{
    public Image? Icon;
    public Label? Num;

    /// <summary>All there is, of which the number may show a share.</summary>
    [Derived]
    public int MaxValue { get; set; }

    /// <summary>The player has no room for it, and the cell says so instead of a number.</summary>
    [Derived]
    public bool IsCapacityMax { get; private set; }

    [Derived]
    public int ResidualValue { get; set; }

    /// <summary>Copies this cell for each reward of a raid, with as much of it as the player has room for.</summary>
    public List<PlayerSourceCell> List(SceneObject parent, JsonData? rewards) =>
        List(parent, rewards, Fits);

    /// <param name="fits">How much of a kind's amount counts.</param>
    internal List<PlayerSourceCell> List(
        SceneObject parent,
        JsonData? rewards,
        Func<int, int, int> fits
    )
    {
        Object.SetActive(false);
        var lines = new List<PlayerSourceCell>();
        foreach (var reward in rewards.Elements())
        {
            var line = Object.Clone(parent).Get<PlayerSourceCell>()!;
            line.Object.SetActive(true);
            var (type, count) = (
                JsonUtil.GetInt32(reward, "reward_type", 0),
                JsonUtil.GetInt32(reward, "reward_num", 0)
            );
            line.Show(type, count, fits(type, count));
            lines.Add(line);
        }
        return lines;
    }

    public void SetInfo(Sprite? sprite, string text)
    {
        Icon.SetSprite(sprite);
        SetValue(text);
    }

    public void SetValue(string text) => Num!.Text = text;

    public void SetCapacityMax(Sprite? sprite, string text)
    {
        IsCapacityMax = true;
        SetInfo(sprite, text);
    }

    public void SetMaxInfo(Sprite? sprite, string text, int maxValue)
    {
        MaxValue = maxValue;
        SetInfo(sprite, text);
    }

    /// <summary>How much of a reward the player has room for. Trophies need no store.</summary>
    public static int Fits(int type, int count) =>
        type == RewardType.PRIZE
            ? count
            : CapacityCalculation.Instance.GetResidualValueByType(type, count);

    private void Show(int type, int count, int fits)
    {
        var icon = type switch
        {
            RewardType.GOLD => "MainResourceIconGold",
            RewardType.STEEL => "MainResourceIconSteel",
            RewardType.OIL => "MainResourceIconOil",
            RewardType.ALUMINUM => "MainResourceIconAluminum",
            RewardType.PRIZE => "Trophy",
            _ => null,
        };
        if (icon == null)
            DebugHelp.LogDebug("---> not set reward Type : {0}", type);
        var sprite =
            icon == null
                ? null
                : AssetLoader.Instance.LoadSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        if (count != 0 && fits < 1)
            SetCapacityMax(sprite, CapacityCalculation.Instance.GetMaxDesByType());
        else
            SetMaxInfo(sprite, "0", count == 0 ? 0 : fits);
    }
}
