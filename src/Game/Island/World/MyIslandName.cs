using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>An island's name on the world map, always turned to the camera.</summary>
public sealed class MyIslandName : Component
{
    /// <summary>World units above its island.</summary>
    public const float Height = 205;

    private Label? textName;

    public SceneObject? NameBlueprint { get; private set; }

    /// <summary>The island; the label stays where it was then.</summary>
    [Derived]
    public SceneObject IslandParentTransform
    {
        set
        {
            NameBlueprint ??= IslandLabel.Make("PanelResIslandName");
            if (NameBlueprint is not { } label)
                return;
            label.LocalPosition = value.LocalPosition with { Y = Height };
            textName = label.Find("Image/Text")?.Get<Label>();
        }
    }

    public void SetNameVisiable(bool visiable) => NameBlueprint?.SetActive(visiable);

    public void SetPosition(Vector3 LocalPosition) => NameBlueprint?.LocalPosition = LocalPosition;

    public void SetName(string name) => textName?.Text = name;

    public string GetName() => textName?.Text ?? "";

    public void SetColor(Color color) => textName?.Color = color;
}
