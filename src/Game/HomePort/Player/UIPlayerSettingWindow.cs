using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Music, sounds and the picture: what is on, and how large.</summary>
public sealed class UIPlayerSettingWindow : Component
{
    private const string Click = "UI_general";

    public Toggle? soundBackground;
    public Toggle? soundEffect;
    public Toggle? wholeScreen;

    /// <summary>One of these two is on.</summary>
    public Toggle? low;
    public Toggle? high;

    public void OnSoundToggleClick(bool isOn)
    {
        SoundManager.Instance.EnableBackgroundMuisc = isOn;
        Post(Click);
        if (isOn)
            SoundManager.Instance.PlayBackgroundMusic("Main", true);
        Post(isOn ? "BGM_On" : "BGM_Off");
    }

    public void OnSoundEffectToggleClick(bool isOn)
    {
        // The events are heard only while sounds are on.
        if (!isOn)
            Post("SFX_Off");
        SoundManager.Instance.EnableSoundEffect = isOn;
        if (!isOn)
            return;
        Post("SFX_On");
        Post(Click);
    }

    protected override void OnStarted()
    {
        soundBackground!.SetQuietly(AudioManager.Instance.GetBGMSoundEnable());
        soundEffect!.SetQuietly(AudioManager.Instance.GetSFXSoundEnable());
        soundBackground.Changed.Add(OnSoundToggleClick);
        soundEffect.Changed.Add(OnSoundEffectToggleClick);
        var isHigh = App.Instance!.IsHighQuality();
        low!.SetQuietly(!isHigh);
        high!.SetQuietly(isHigh);
        high.Changed.Add(App.Instance.SetQuality);
        wholeScreen!.SetQuietly(WholeScreen.IsOn);
        wholeScreen.Changed.Add(isOn => WholeScreen.IsOn = isOn);
    }

    private void Post(string name) =>
        OrbekCore.Instance.GetAudioManager()?.PlayAudioClipByEventChorda(Object, name);
}

/// <summary>The ways to the settings. For scripts: players get there by their portrait.</summary>
public sealed class UIOptionWindow : ClosableWindow
{
    public Button? accountBtn;
    public Button? settingBtn;
    public Button? rankBtn;
    public Button? localizedBtn;
    public Button? chatBtn;
    public Button? fbBtn;
    public Button? helpBtn;

    public void OnRankingButtonClicked() => UIMainWindow.Open(AssetFamilyName.UIRANK, "UIRankList");

    protected override void OnStarted()
    {
        base.OnStarted();
        Leads(accountBtn, "UIAccountOption", hidesThis: false);
        Leads(settingBtn, "UISetting");
        rankBtn.onClickAddListener(OnRankingButtonClicked);
        Leads(localizedBtn, "UILocalizedOption");
        Leads(chatBtn, "UIForum");
        Leads(helpBtn, "UIHelp");
    }

    private static void Leads(Button? button, string window, bool hidesThis = true) =>
        button.onClickAddListener(() =>
            UIManager.Instance.PushWindow(AssetFamilyName.UIOPTION, window, hidesThis)
        );
}
