using Saltmere.Engine;

namespace Saltmere.Core.Files;

/// <summary>Loads what bundles hold, by asset family and name; what can't be loaded is null.</summary>
public interface IAssetLoader
{
    void LoadAssetBundle(string assetBundleName);

    void UnloadAssetBundle(string assetBundleName);

    /// <summary>A new instance of a template.</summary>
    SceneObject? LoadSceneObject(string familyName, string assetname);

    SceneObject? LoadSceneObjectByName(string familyName, string assetname);

    TextAsset? LoadTextAsset(string familyName, string assetName);

    void LoadSceneObjectAsyncByName(
        string assetFamilyName,
        string resName,
        Action<SceneObject> callback
    );

    Sprite? LoadBackGroundSprite(string bakcgroundName);

    Sprite? LoadSprite(string family, string assetName);

    Shader? LoadShader(string shaderbundleName);

    Font? LoadFont(string assetName);
}
