/*
 * Holds the application and the service objects that the game registers, so that the core can
 * reach them through interfaces. Each setter replaces what was there, and the getters return null
 * until then, except GetAppInstance, which throws. The application is registered twice: SetApp
 * gives the component that runs routines, SetAppInstance the object that takes the core's
 * requests.
 */
using Saltmere.Core.Files;
using Saltmere.Engine;

namespace Saltmere.Core.App;

/// <summary>The objects through which the core calls back into the game.</summary>
public sealed partial class OrbekCore
{
    /// <summary>
    /// AppStartRoutineEx uses it without a null check, so SetApp must come before the first routine
    /// is started.
    /// </summary>
    private Component? m_app;

    /// <summary>Null until the application registers itself.</summary>
    internal IApp? AppInstance { get; private set; }

    private IOSUtil? OSUtilInstance;
    private IAudioManager? s_IAudioManager;
    private ILocalization? m_pLocalization;
    private IAssetLoader? m_pIAssetLoader;
    private IAssetReader? m_pAssetReader;
    private IAndroidHelper? m_pAndroidHelper;

    /// <summary>The application's component; it runs the core's routines.</summary>
    public void SetApp(Component app) => m_app = app;

    public void SetAppInstance(IApp app) => AppInstance = app;

    /// <summary>
    /// Fails here with a clear message instead of a null reference later; code in this assembly
    /// that can do without an application reads AppInstance.
    /// </summary>
    public IApp GetAppInstance() =>
        AppInstance ?? throw new InvalidOperationException("No application is registered");

    public void SetOSUtilInstance(IOSUtil util) => OSUtilInstance = util;

    public IOSUtil? GetOSUtilInstance() => OSUtilInstance;

    public void SetIAudioManager(IAudioManager audio) => s_IAudioManager = audio;

    public IAudioManager? GetAudioManager() => s_IAudioManager;

    public void SetILocalization(ILocalization localization) => m_pLocalization = localization;

    public ILocalization? GetLocalization() => m_pLocalization;

    public void SetIAssetLoader(IAssetLoader loader) => m_pIAssetLoader = loader;

    public IAssetLoader? GetAssetLoader() => m_pIAssetLoader;

    public void SetIAssetReader(IAssetReader reader) => m_pAssetReader = reader;

    public IAssetReader? GetIAssetReader() => m_pAssetReader;

    public void SetAndroidHelper(IAndroidHelper helper) => m_pAndroidHelper = helper;

    public IAndroidHelper? GetAndroidHelper() => m_pAndroidHelper;
}
