using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;
using Saltmere.Game.Effects;
using Saltmere.Game.Tests.Road;

namespace Saltmere.Game.Tests.Chance.Rules;

/// <summary>Ships are hit with a noise, and without any for who has switched the sounds off.</summary>
internal sealed class FightsAreHeard : PlayRule
{
    /// <summary>Seconds in which the noise of a hit hasn't died away.</summary>
    private const double Lasting = 0.5;

    /// <summary>How far from the player a noise may be.</summary>
    private const float Earshot = 5000;

    /// <summary>A quarter of a second, in pairs.</summary>
    private readonly float[] heard = new float[Sounds.Rate / 2];

    /// <summary>Of each ship that lies within earshot.</summary>
    private Dictionary<ShipBase, long> health = [];
    private double hitAt = double.NegativeInfinity;
    private bool isUnpacked;

    public override void AfterStep(WholeGame game)
    {
        var before = health;
        health =
            game.Scene == GameScenes.Fight && Fight.Current is { } fight
                ? FindNear(fight.DataSources).ToDictionary(ship => ship, ship => (long)ship.Hp)
                : [];
        if (health.Any(ship => ship.Value < before.GetValueOrDefault(ship.Key)))
            hitAt = Clock.Now;
    }

    public override IEnumerable<string> AfterAct(WholeGame game)
    {
        if (health.Count == 0 || Clock.Now - hitAt > Lasting)
            yield break;
        var isOn = SoundManager.Instance.EnableSoundEffect;
        var sounds = game.Core.World.Sounds;
        sounds.SetVolume("music", 0);
        Unpack(sounds);
        if (IsHeard(sounds) != isOn)
            yield return isOn
                ? "Somebody is hit without a sound"
                : "He has switched the sounds off, and hears guns";
        SoundManager.Instance.ReadSwitches();
    }

    private static IEnumerable<ShipBase> FindNear(DataSources all) =>
        from side in new[] { false, true }
        from ship in all.GetShips(side)
        where Camera.Main is { } ears && ship.GetDistance(ears.Object.Position) < Earshot
        select ship;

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
