/*
 * Puts the newest guild chat line into a label and opens the chat window on a click; each
 * GUILD_CHAT event calls RefreshChat by its name.
 */
using Saltmere.Core.Events;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Social;

/// <summary>Shows each line of the chat as it comes, and leads there.</summary>
public sealed class UIChatShow : Component
{
    public Button? ChatBtn;
    public Label? Content;

    public void OnChatClick() =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, nameof(UIChatWindow));

    public void RefreshChat(object? data)
    {
        // Without a line yet the label stays as it is; no-break spaces from UIChatWindow.ChangeStr
        // become plain ones.
        if (DataPool.Instance.ChatData.GetLastChatData() is { } line)
            Content!.SetTextWithEllipsis($"{line.Nick}: {line.Content.Replace('\u00a0', ' ')}");
    }

    protected override void OnStarted()
    {
        ChatBtn.onClickAddListener(OnChatClick);
        EventEmitter.Instance.AddEventListener(UIEventType.GUILD_CHAT, this, nameof(RefreshChat));
    }
}
