using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Tests.Effects;

public sealed class SoundManagerTests : IDisposable
{
    private readonly TestCore core = new();

    public SoundManagerTests()
    {
        var tone = new Sound("tone", Sounds.Rate, 1, [.. Enumerable.Repeat((short)9000, 9000)]);
        core.World.Sounds.FindBank = name =>
            SoundBank.Read(name, "<bank><event name='shot' sounds='tone'/></bank>", _ => tone);
        core.World.Sounds.LoadBank("guns");
    }

    public void Dispose()
    {
        GameClient.Instance.heroInfo.role_orbek_id = 0;
        core.Dispose();
    }

    [Fact]
    public void Every_player_hears_what_he_chose_also_after_a_restart()
    {
        LogIn(1);
        SoundManager.Instance.EnableSoundEffect = false;
        Assert.False(IsHeard());
        LogIn(2);
        Assert.True(SoundManager.Instance.EnableSoundEffect);
        Assert.True(IsHeard());

        SoundManager.Instance.Object.Destroy();
        core.World.Sounds.SetVolume("effects", 1);
        core.Step();
        LogIn(1);
        Assert.False(IsHeard());
    }

    private static void LogIn(long account)
    {
        GameClient.Instance.heroInfo.role_orbek_id = account;
        SoundManager.Instance.ReadSwitches();
    }

    private bool IsHeard()
    {
        var pairs = new float[2000];
        // What sounds already gets softer within a moment, and not at once.
        core.World.Sounds.Mix(pairs);
        core.World.Sounds.Post("shot");
        core.World.Sounds.Mix(pairs);
        return pairs.Any(value => value != 0);
    }
}
