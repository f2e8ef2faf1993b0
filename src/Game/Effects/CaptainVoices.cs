/*
 * Picks the name of a captain's voice line by weighted chance. The captain's configuration row
 * holds a list of lines per occasion; the occasion's number selects the list, and a single draw
 * walks down it. Null means there is nothing to play: no such captain, no lines, or a failure that
 * was logged.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>The occasions on which a captain speaks.</summary>
public static class CaptionVoiceType
{
    public const int normalSpeech = 0;
    public const int choiceSpeech = 1;
    public const int attackSpeech = 2;
    public const int moveSpeech = 3;
    public const int skillSpeech = 4;
}

public sealed partial class SoundManager
{
    /// <summary>One of a captain's lines for an occasion, by their chances; the first when none is drawn.</summary>
    public static string? GetCaptionVoiceWithweight(int CaptionId, int iCaptionVoiceType)
    {
        if (ConfigManager.GetInstance().Captain().GetItem(CaptionId) is not { } row)
            return null;
        try
        {
            // An unknown number throws here, but the catch below logs it and returns null, so the
            // caller sees no exception.
            var lines = iCaptionVoiceType switch
            {
                CaptionVoiceType.normalSpeech => row.Speech,
                CaptionVoiceType.choiceSpeech => row.Choicespeech,
                CaptionVoiceType.attackSpeech => row.Attackspeech,
                CaptionVoiceType.moveSpeech => row.Movespeech,
                CaptionVoiceType.skillSpeech => row.Skillspeech,
                _ => throw new ArgumentOutOfRangeException(nameof(iCaptionVoiceType)),
            };
            if (lines is not { Count: > 0 })
                return null;
            var drawn = Dice.Shared.Next(100);
            foreach (var line in lines.Items)
            {
                var chance = JsonUtil.GetInt32(line, "probability", 0);
                // With chances 30 and 50, a draw of 40 fails against 30, goes on as 10 and takes
                // the second line. A line without a probability counts as 0.
                if (drawn < chance)
                    return JsonUtil.GetString(line, "name", "");
                drawn -= chance;
            }
            // Reached when the chances add up to no more than the draw, such as 30 and 50 with a
            // draw of 90.
            return JsonUtil.GetString(lines[0], "name", "");
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "Can not Find CAptionVoice Captionid:{0} , voideType:{1}",
                CaptionId,
                iCaptionVoiceType
            );
            return null;
        }
    }
}
