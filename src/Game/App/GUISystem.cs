/*
 * Loads a template by family and resource name through the script logic's asset loader, then hands
 * the caller a clone of it. ShowPanel goes through LoadSceneobject and adds the canvas step before
 * its own callback. With no asset loader nothing is loaded and the callback isn't called.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>Makes scene objects from templates for the scripts, without holding up the frame.</summary>
public sealed class GUISystem
{
    public static GUISystem Instance { get; } = new();

    public void LoadSceneobject(
        string assetFamilyName,
        string resName,
        Action<SceneObject>? callback
    )
    {
        DebugHelp.LogDebug("LoadSceneobject {0} {1}", assetFamilyName, resName);
        ScriptLogicBase
            .Instance.GetAssetLoader()
            ?.LoadSceneObjectAsyncByName(
                assetFamilyName,
                resName,
                template =>
                {
                    // The template itself stays untouched; the clone is made active before the
                    // callback sees it.
                    var made = template.Clone();
                    made.SetActive(true);
                    callback?.Invoke(made);
                }
            );
    }

    /// <summary>The same on the game's canvas.</summary>
    public void ShowPanel(string assetFamilyName, string resName, Action<SceneObject>? callback)
    {
        DebugHelp.LogApp("ShowPanel assetFamilyName:{0} resName:{1}.", assetFamilyName, resName);
        LoadSceneobject(
            assetFamilyName,
            resName,
            made =>
            {
                // Parented first, so the callback finds the panel in its place on the canvas.
                made.SetParent(AppFacade.instance?.canvas, keepWorld: false);
                callback?.Invoke(made);
            }
        );
    }
}
