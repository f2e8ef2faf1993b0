using System.Globalization;
using System.Numerics;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Core.Text;
using Saltmere.Engine;

namespace Saltmere.Game.Resources;

/// <summary>Shows the player how far the update has come, and how fast.</summary>
internal sealed class UpdatePanel
{
    private const string Bar = "Slider_download_percent";

    private readonly Dictionary<string, string> texts = [];
    private readonly SceneObject? panel;
    private readonly Label? update_tip;
    private readonly Slider? update_slider;
    private long m_lCheckAllResTicksBegin;

    private UpdatePanel(SceneObject? panel)
    {
        this.panel = panel;
        update_tip = panel?.Find(Bar + "/Text_update_tip")?.Get<Label>();
        update_slider = panel?.Find(Bar)?.Get<Slider>();
        if (update_slider != null)
            update_slider.Value = 0;
    }

    /// <summary>Makes the panel on the game's canvas; without a template or canvas there is nothing to see.</summary>
    public static UpdatePanel Open(World world)
    {
        DebugHelp.WriteLogLoginStep("ShowUpdatePanelAndRegisterListener");
        var parent = world.Find("Canvas_new/CanvasParent");
        var panel = parent == null ? null : Template.Load("dlg_update")?.Create(parent);
        panel?.Rect?.Fill();
        if (panel != null)
            panel.LocalScale = Vector3.One;
        return new UpdatePanel(panel);
    }

    /// <summary>The speed counts from here.</summary>
    public void Begin() => m_lCheckAllResTicksBegin = DateTime.Now.Ticks;

    public void Show(long progress, long total, bool isDownloading)
    {
        if (total <= 0 || update_tip.IsGone())
            return;
        update_tip.Text = Describe(
            progress,
            total,
            isDownloading,
            m_lCheckAllResTicksBegin == 0 ? 0 : DateTime.Now.Ticks - m_lCheckAllResTicksBegin
        );
        if (!update_slider.IsGone())
            update_slider.Value = (float)progress / total;
    }

    public void End()
    {
        if (!update_tip.IsGone())
            update_tip.Text = "update finish!!!";
        if (!update_slider.IsGone())
            update_slider.Value = 1;
        if (!panel.IsGone())
            panel.Destroy();
    }

    internal string Describe(long progress, long total, bool isDownloading, long ticks)
    {
        if (GameSettingMgr.Instance.GetGameSettingIni().GetProfileBool("bDisableUpdate", false))
            return Text("IDS_GAME_INIT");
        if (!isDownloading)
            return string.Format(
                CultureInfo.InvariantCulture,
                Text("IDS_UPDATE_TIP_TEXT_FORMAT_UNZIP"),
                progress * 100 / total
            );
        var seconds = ticks / TimeSpan.TicksPerSecond;
        return string.Format(
            CultureInfo.InvariantCulture,
            Text("IDS_UPDATE_TIP_TEXT_FORMAT_DOWNLOAD"),
            (int)((float)(progress * 100) / total),
            seconds == 0 ? 0 : progress / 1024 / seconds
        );
    }

    private string Text(string name)
    {
        if (!texts.TryGetValue(name, out var text))
        {
            texts[name] = text = LanguageUtil.GetStringByName(name);
            DebugHelp.LogApp(name + ":{0}", text);
        }
        return text;
    }
}
