using System.Globalization;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A small label above an island's name, always turned to the camera.</summary>
public abstract class IslandLabel : Component
{
    private Label? levelText;
    private int level;

    public SceneObject? ResInfoSceneObject { get; private set; }

    [Derived]
    public int Level
    {
        set
        {
            if (level == value)
                return;
            level = value;
            levelText?.Text = value.ToString(CultureInfo.InvariantCulture);
        }
    }

    protected abstract string TemplateName { get; }

    /// <summary>Makes a small canvas of its own among the islands, as the camera looks at it.</summary>
    public static SceneObject? Make(string template)
    {
        var label = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIRESISLAND, template);
        // An island's window hides all labels, also those that come meanwhile.
        label?.SetParent(World.Current.Find("Ocean")?.Find("UI"), keepWorld: false);
        label?.Get<Canvas>()?.Camera = Camera.Main;
        label?.GetOrAdd<FaceToCamera>();
        label?.GetOrAdd<LabelLook>();
        return label;
    }

    protected override void OnCreated()
    {
        ResInfoSceneObject = Make(TemplateName);
        // Both labels of an island grow and shrink about one place.
        ResInfoSceneObject?.Position = Object.Position with { Y = MyIslandName.Height };
        levelText = ResInfoSceneObject?.Find("Background/Image/Text")?.Get<Label>();
        ResInfoSceneObject?.SetActive(Object.Get<ResIslandAndEffectLoad>()?.IsAwaited != true);
    }
}

/// <summary>Tells how strong a rival is.</summary>
public sealed class PvpIslandInfo : IslandLabel
{
    protected override string TemplateName => "PanelPvpIslandInfo";
}

/// <summary>Tells what an island yields, and by its colour who holds it.</summary>
public sealed class ResourceIslandInfo : IslandLabel
{
    private static readonly string[] backgrounds =
    [
        "PVEIslandResPvPBg",
        "PVEIslandResPlayerBg",
        "PVEIslandResPvPBg",
        "PVEIslandResNpcBg",
    ];

    private int iResourceIslandType = ResourceIslandType.Self;

    [Derived]
    public int IslandType
    {
        set
        {
            if (iResourceIslandType == value)
                return;
            iResourceIslandType = value;
            Image("Background")?.SetSprite(AssetFamilyName.UIRESISLAND, backgrounds[value]);
        }
    }

    [Derived]
    public int ResourceType
    {
        set
        {
            if (GetIcon(value) is { } icon)
                Image("Background/Icon")?.SetSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        }
    }

    protected override string TemplateName => "PanelResIslandInfo";

    /// <summary>The picture of a resource in the atlas of resources; null for what is none.</summary>
    public static string? GetIcon(int resource) =>
        resource switch
        {
            ResouceType.Gold => "GoldIcon",
            ResouceType.Steel => "MetalIcon",
            ResouceType.Oil => "OilIcon",
            ResouceType.Aluminum => "Bauxite",
            _ => null,
        };

    private Image? Image(string path) => ResInfoSceneObject?.Find(path)?.Get<Image>();

    public static class ResouceType
    {
        public const int Gold = 1;
        public const int Steel = 2;
        public const int Oil = 3;
        public const int Aluminum = 4;
    }

    /// <summary>Who holds an island.</summary>
    public static class ResourceIslandType
    {
        public const int Enemy = 0;
        public const int Self = 1;
        public const int System = 2;
        public const int Ally = 3;
    }
}
