using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Effects;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Ships and buildings are hit with a noise, and without any for who has switched the sounds off.</summary>
internal sealed class FightsAreHeard : PlayRule
{
    /// <summary>A quarter of a second, in pairs.</summary>
    private readonly float[] heard = new float[Sounds.Rate / 2];

    private Fight? fight;
    private long health;
    private bool isUnpacked;

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        var (last, before) = (fight, health);
        fight = game.Scene == GameScenes.Fight ? Fight.Current : null;
        health = fight == null ? 0 : Health(fight.DataSources);
        if (fight == null || fight != last || health >= before)
            yield break;
        var isOn = SoundManager.Instance is { EnableSoundEffect: true, EffectsVolume: > 0 };
        var sounds = game.Core.World.Sounds;
        sounds.SetVolume("music", 0);
        Unpack(sounds);
        if (IsHeard(sounds) != isOn)
            yield return isOn
                ? "Somebody is hit without a sound"
                : "He has switched the sounds off, and hears guns";
        SoundManager.Instance.ReadSwitches();
    }

    private static long Health(DataSources all) =>
        new[] { false, true }.Sum(side =>
            all.GetShips(side).Sum(ship => (long)ship.Hp) + all.GetBuildings(side).Count
        );

    /// <summary>Else it would hang on the machine when they are heard.</summary>
    private void Unpack(Sounds sounds)
    {
        if (isUnpacked)
            return;
        isUnpacked = true;
        foreach (
            var sound in ConfigManager
                .GetInstance()
                .Audio()
                .GetItems()
                .Select(row => row.Bankname)
                .Distinct()
                .SelectMany(bank => sounds.FindBank(bank)!.Events)
                .SelectMany(each => each.Sounds)
        )
            _ = sound.Samples;
    }

    private bool IsHeard(Sounds sounds)
    {
        // What was just silenced gets softer within a moment, and not at once.
        sounds.Mix(heard.AsSpan(0, heard.Length / 5));
        sounds.Mix(heard);
        return heard.Any(value => value != 0);
    }
}
