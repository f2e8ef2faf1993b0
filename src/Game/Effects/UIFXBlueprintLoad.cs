using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Effects;

/// <summary>Shows an effect on its object, by name or by quality; one that is there already is used again.</summary>
public sealed class UIFXBlueprintLoad : Component
{
    private static readonly string[] qualityStrList = ["green", "blue", "purple", "orange", "red"];

    /// <summary>Whether the effect comes back whenever the object appears.</summary>
    public bool IsEnableLoadUIFX;

    private Action<SceneObject>? LoadBlueprintCompleteAction;
    private string LoadBlueprintName = "";

    /// <summary>The effect that was made last.</summary>
    public SceneObject? LoadUIFXObject { get; private set; }

    /// <summary>Shows an effect; the action gets it when it had to be made.</summary>
    public void SetBlueprintName(string blueprintName, Action<SceneObject>? action = null)
    {
        LoadBlueprintName = blueprintName;
        LoadBlueprintCompleteAction = action;
        LoadUIFX();
    }

    /// <summary>Shows the effect of a quality from 1 to 5.</summary>
    public void SetBlueprintNameByQuality(
        string blueprintName,
        int quality,
        Action<SceneObject>? action = null
    )
    {
        if (qualityStrList.ElementAtOrDefault(quality - 1) is { } color)
            SetBlueprintName($"{blueprintName}_{color}", action);
        else
            DebugHelp.LogError("当前输入的品质不对quality: {0}", quality);
    }

    protected override void OnEnabled()
    {
        if (IsEnableLoadUIFX && LoadBlueprintName != "")
            LoadUIFX();
    }

    private void LoadUIFX()
    {
        if (RepeatedLoad())
            return;
        LoadUIFXObject = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIFX,
            LoadBlueprintName
        );
        if (LoadUIFXObject != null)
            ResetLoadUIFXObject(LoadUIFXObject);
    }

    /// <summary>Whether the effect was there already; it shows again.</summary>
    private bool RepeatedLoad()
    {
        var present = Object.Find($"{LoadBlueprintName}(Clone)");
        present?.SetActive(true);
        return present != null;
    }

    private void ResetLoadUIFXObject(SceneObject made)
    {
        made.Name = $"{LoadBlueprintName}(Clone)";
        made.SetParent(Object, false);
        made.LocalPosition = Vector3.Zero;
        made.LocalRotation = Quaternion.Identity;
        made.LocalScale = Vector3.One;
        LoadBlueprintCompleteAction?.Invoke(made);
    }
}
