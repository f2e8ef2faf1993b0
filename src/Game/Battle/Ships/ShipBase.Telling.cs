/*
 * Puts numbers, words and the captain's speech over a ship, and passes changes of her hit points
 * to the recording. ShowHurt, ShowWord, ShowRepaired and TellOfEnd choose text, colour and size
 * and go through ShowInfo, which needs a live scene object and a frame context. ShowCaptainBuff
 * starts the buffs first and then lets the captain speak in a bubble that is loaded at first need
 * and kept in Dialogue. Record is apart from the display and works whenever a recorder is there.
 */
using System.Globalization;
using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buffs;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Battle.Stages;
using Saltmere.Game.Effects;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Battle.Ships;

/// <summary>What rises over her for those who watch, and what the recording hears.</summary>
public abstract partial class ShipBase
{
    public void ShowInfo(string text, int font, int colour, int size)
    {
        // A lost object is logged and the text dropped; a missing context drops it silently.
        if (SceneObject.IsGone())
            DebugHelp.LogApp("[Fight tag error] ship is sink, [show hurt error!]");
        else if (FrameContext is { } context)
            HurtValue.Show(context, SceneObject, text, font, colour, size);
    }

    public void ShowDeBuffName(string name)
    {
        if (!SceneObject.IsGone() && FrameContext is { } context)
            HurtValue.ShowName(context, SceneObject, name);
    }

    /// <summary>Lets her captain say what the skill of a buff means, if there is one.</summary>
    public void ShowCaptainDialogue(int captainBuffId)
    {
        // 0 stands for no captain.
        var captain = BuffManager.CaptainID;
        if (captain == 0)
        {
            DebugHelp.LogError("captain is null");
            return;
        }
        // The pattern also fails when FrameContext itself is null, so no bubble is loaded without
        // a context that has an effect pool.
        if (FrameContext is not { effectPool: not null } || SceneObject.IsGone())
            return;
        // Head, name and side are set once, with the load. If loading fails, Dialogue stays null
        // and the next call tries again.
        if (Dialogue == null)
        {
            var bubble = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIFIGHT,
                "CaptainDialogue"
            );
            bubble?.SetParent(SceneObject, keepWorld: false);
            Dialogue = bubble?.Get<CaptainDialogue>();
            var row = ConfigManager.GetInstance().Captain().GetItem(captain);
            Dialogue?.SetHead(row?.HeadIcon2, row?.CaptainName, IsEnemy);
        }
        // Catches both a bubble that couldn't be made and one still showing. A speech that comes
        // during another is therefore dropped with its voice, not queued.
        if (Dialogue is not { IsShow: false })
            return;
        Dialogue.SetDialogue(
            ConfigManager.GetInstance().CaptainBuff().GetItem(captainBuffId)?.ContrastingText ?? ""
        );
        SoundManager.PlaySoundEffect(
            Dialogue.Object,
            Vector3.Zero,
            SoundManager.GetCaptionVoiceWithweight(captain, CaptionVoiceType.skillSpeech),
            1,
            1,
            false
        );
        Dialogue.SetVisiable(true);
    }

    /// <summary>The server says that a buff of her captain begins.</summary>
    public void ShowCaptainBuff(CAPTAIN_BUFF buff)
    {
        // An unknown buff gives type 0, which is looked up like any other.
        var type = ConfigManager.GetInstance().CaptainBuff().GetItem(buff.buff_id)?.Type ?? 0;
        // The start and end events are kept by type, so the buffs of one type share them. Without
        // an entry nothing starts here, yet the captain is still asked to speak.
        if (BuffManager.DymBuffList.TryGetValue(type, out var events))
            foreach (var begun in BuffManager.GetCaptainBuffList(type))
                begun.StartBuffEffect(events.BuffStartEvent, events.BuffOverEvent);
        ShowCaptainDialogue(buff.buff_id);
    }

    /// <summary>Where she goes down, and for an own ship wherever the player looks.</summary>
    private void TellOfEnd()
    {
        // Colours go by the player's view: an enemy's loss is green, an own or allied one red.
        ShowInfo(
            Localization.Instance.GetString(Language.SHIP_SUNK),
            HurtValueFrontType.Other,
            IsEnemy ? HurtValueColorType.Green : HurtValueColorType.Red,
            HurtValueSizeType.Size22
        );
        TellAdmiral(Language.SHIP_LOST);
    }

    /// <summary>Says something about her in large letters, if the player commands her and no lesson speaks.</summary>
    private void TellAdmiral(int text)
    {
        // Needs a screen and a ship of the player's own that takes orders; arena fights and guided
        // fight steps stay silent. The ship's name is put into the text.
        if (
            FrameContext is { screen: not null }
            && this is { IsEnemy: false, IsFriend: false, SelectControl: not null }
            && FightSceneParams.Instance.iFightType != FightType.Arena
            && !GuideDataManager.Instance.IsFightStep
        )
            FightTipManager.Instance.ShowNews(
                Localization.Instance.GetStringFormat(text, ShipData.ShipName),
                FightTipType.Negative
            );
    }

    /// <summary>
    /// Damage comes in as a positive number and is shown negated: 120 appears as "-120". The
    /// invariant culture keeps the sign the same in every locale.
    /// </summary>
    private void ShowHurt(int damage, int weaponType) =>
        ShowInfo(
            (-damage).ToString(CultureInfo.InvariantCulture),
            HurtValueFrontType.Num,
            HurtValueFontManager.GetColorByWeaponType(weaponType),
            HurtValueFontManager.GetSizeByWeaponType(weaponType)
        );

    private void ShowWord(int text) =>
        ShowInfo(
            Localization.Instance.GetString(text),
            HurtValueFrontType.Other,
            HurtValueColorType.Write,
            HurtValueSizeType.Size16
        );

    /// <summary>
    /// The plus sign is added by hand, since ToString gives none: 50 appears as "+50".
    /// </summary>
    private void ShowRepaired(int repair) =>
        ShowInfo(
            "+" + repair.ToString(CultureInfo.InvariantCulture),
            HurtValueFrontType.Other,
            HurtValueColorType.Green,
            HurtValueSizeType.Size22
        );

    /// <summary>
    /// Does nothing without a context or a recorder, so callers needn't check for either.
    /// </summary>
    private void Record(
        int change,
        int told,
        float share,
        int weaponType,
        bool isMiss = false,
        bool isNotBroken = false
    ) =>
        FrameContext?.fightReplayDetail?.HurtObject(
            ReplayID,
            change,
            told,
            share,
            weaponType,
            isMiss,
            isNotBroken
        );
}
