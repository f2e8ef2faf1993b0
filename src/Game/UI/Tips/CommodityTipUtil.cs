/*
 * Shows short messages as a column of lines fed by a timer. Texts wait in TipContentQueue; each
 * tick of ShowNext turns one into a line in TipItemQueue, and a tick that finds no text sends the
 * lines shown off to fade. AddTip and AddTips just queue, while ShowSingleTip and ShowTips also
 * call Play.
 */
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.UI;

/// <summary>Lists what the player has got: lines fill in quickly, at most five at once, and then fade one by one.</summary>
public sealed class CommodityTipUtil : SingletonMono<CommodityTipUtil>
{
    private const float Pace = 0.1f;
    private const float FadeTime = 0.2f;
    private const int Most = 5;

    private readonly Queue<string> TipContentQueue = [];
    private readonly Queue<SceneObject> TipItemQueue = [];
    private SceneObject? CommodityTipParent;

    public override void OnAwake()
    {
        CommodityTipParent = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UICOMMON,
            "CommodityTipParent"
        );
        CommodityTipParent?.SetParent(Object.World.Find("Canvas"), keepWorld: false);
    }

    public void ShowSingleTip(string content)
    {
        AddTip(content);
        Play();
    }

    public void ShowTips(IEnumerable<string> contents)
    {
        AddTips(contents);
        Play();
    }

    public void AddTip(string content) => TipContentQueue.Enqueue(content);

    public void AddTips(IEnumerable<string> contents)
    {
        foreach (var content in contents)
            AddTip(content);
    }

    /// <summary>Takes the next line now and then one every tenth of a second.</summary>
    public void Play()
    {
        // The old timer is cancelled first so that repeated calls don't stack several and speed up
        // the pace.
        CancelCalls(nameof(ShowNext));
        CallEvery(nameof(ShowNext), Pace, Pace);
        ShowNext();
    }

    public void ShowNext()
    {
        // Returning before the dequeue keeps the texts waiting while there is no column to hold
        // them.
        if (CommodityTipParent.IsGone())
            return;
        CommodityTipParent.MoveToFront();
        if (TipContentQueue.TryDequeue(out var text))
            Add(text);
        else
            FadeAll();
    }

    private void Add(string text)
    {
        var line = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UICOMMON,
            "CommodityTipItem"
        );
        if (line?.Get<CommodityTipItem>() is not { } item)
            return;
        line.SetParent(CommodityTipParent, keepWorld: false);
        // One line is added per call, so testing for equality is enough: a sixth line removes the
        // first.
        if (TipItemQueue.Count == Most)
            TipItemQueue.Dequeue().DestroyNow();
        item.ContentText!.Text = text;
        TipItemQueue.Enqueue(line);
    }

    private void FadeAll()
    {
        // Each line starts 0.2 s after the one before: three lines begin to fade at 0.2, 0.4 and
        // 0.6 s. Dequeuing hands them over to their tweens, so Add no longer counts or destroys
        // them.
        for (var delay = FadeTime; TipItemQueue.TryDequeue(out var line); delay += FadeTime)
            Tween.Fade(line, 0, FadeTime).After(delay).Ends(() => line.Destroy());
    }
}

/// <summary>A line of the column.</summary>
public sealed class CommodityTipItem : Component
{
    public Label? ContentText;
}
