/*
 * Loads the shared templates of windows and returns the component on the new instance. The class
 * name doubles as the template's name, so renaming one of these classes means renaming its
 * template too.
 */
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Makes the parts that windows have in common.</summary>
public static class UITemplateMgr
{
    /// <summary>
    /// May return null, which callers have to handle; the typed methods below throw instead, also
    /// when the instance lacks the component.
    /// </summary>
    public static SceneObject? CreateCloneObj(string objName) =>
        AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UITEMPLATE, objName);

    public static UITopPanelTemp CreateTopPanelTemp() => Create<UITopPanelTemp>();

    public static UITopPanelTemplate CreateTopPanelTemplate() => Create<UITopPanelTemplate>();

    public static UISpaceTemplate CreateUISpaceTemplate() => Create<UISpaceTemplate>();

    public static UITopPanelTempResCell CreateUITopPanelTempResCell() =>
        Create<UITopPanelTempResCell>();

    public static UIResInfoTemplate CreateUIResInfoTemplate() => Create<UIResInfoTemplate>();

    /// <summary>The component on a new instance of the template of its name.</summary>
    private static T Create<T>()
        where T : Component =>
        CreateCloneObj(typeof(T).Name)?.Get<T>()
        ?? throw new InvalidOperationException($"There is no template {typeof(T).Name}");
}
