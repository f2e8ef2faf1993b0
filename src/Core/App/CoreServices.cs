using Saltmere.Engine;

namespace Saltmere.Core.App;

/// <summary>What the core asks of the operating system.</summary>
public interface IOSUtil
{
    int CopyFileFromAsset(string src, string dest);

    long GetAssetFileLen(string file);

    string GetAndroidCPUABI();

    bool IsGooglePlayEnabled();

    void QueryAppStoreStarRating(string store, bool bConfirm);
}

/// <summary>What the core asks of the sound.</summary>
public interface IAudioManager
{
    bool IsUseChordaAudio();

    void PlayAudioClipByEventChorda(SceneObject trans, string eventName);

    void PlayAudioClipStateBgChordaFadeIn(string stateName);

    void PlayAudioClipStateBgChordaFadeIn(
        string bankName,
        string groupName,
        string stateName,
        uint groupId,
        uint stateId
    );

    void SetDefaultGO(SceneObject go);
}

/// <summary>The texts in the player's language.</summary>
public interface ILocalization
{
    string GetString(int key);
}

/// <summary>Marks the object that reads assets.</summary>
public interface IAssetReader;

/// <summary>Marks the object that talks to the phone's system.</summary>
public interface IAndroidHelper;
