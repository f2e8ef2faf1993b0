namespace Saltmere.ContentBuilder.Sounds;

/// <summary>
/// A sound from layers: length in seconds, volume, room (share and seconds of its echo), loop (seconds in which the
/// end runs into the beginning).
/// </summary>
public static class Effect
{
    private const int Rate = 44100;

    public static Wave Play(RecipeReader read)
    {
        var loop = read.Number("loop", 0);
        var wave = new Wave(Rate, read.Number("length", 1) + loop);
        var random = new Random((int)read.Number("seed", 1));
        foreach (var layer in read.Children)
            new Layer(layer, Rate, random).Play(wave);
        wave.AddRoom(read.Number("room", 0), read.Number("echo", 1));
        if (loop > 0)
            wave.CloseLoop(loop);
        wave.Level(read.Number("volume", 0.8f));
        return wave;
    }
}
