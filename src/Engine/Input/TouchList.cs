using System.Numerics;

namespace Saltmere.Engine;

/// <summary>The touches of a frame, numbered from 0 in the order in which they began.</summary>
internal sealed class TouchList
{
    private readonly List<Touch> touches = [];
    private readonly Dictionary<long, int> numbers = [];

    public IReadOnlyList<Touch> All => touches;

    /// <summary>The system's own numbers of the fingers that are down, with their places.</summary>
    public IEnumerable<(long Finger, Vector2 Position)> Down =>
        numbers.Select(entry => (entry.Key, At(entry.Value).Position));

    public void BeginFrame()
    {
        touches.RemoveAll(touch => !touch.IsDown);
        for (var i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Delta = Vector2.Zero, Phase = TouchPhase.Resting };
    }

    public void Clear()
    {
        touches.Clear();
        numbers.Clear();
    }

    public bool IsDown(long finger) => numbers.ContainsKey(finger);

    /// <summary>Whether an event would hide another one of the same touch if this frame took it.</summary>
    public bool MustWait(long finger, TouchPhase phase) =>
        phase switch
        {
            TouchPhase.Began => touches.Exists(touch => touch.Id == FreeNumber),
            TouchPhase.Ended or TouchPhase.Cancelled => numbers.TryGetValue(finger, out var number)
                && At(number).Phase == TouchPhase.Began,
            _ => false,
        };

    /// <summary>Answers with the touch as it is now; null for a finger that isn't down.</summary>
    public Touch? Take(long finger, TouchPhase phase, Vector2 position)
    {
        if (phase == TouchPhase.Began && numbers.TryAdd(finger, FreeNumber))
        {
            touches.Add(new Touch(numbers[finger], position, Vector2.Zero, phase));
            return touches[^1];
        }
        if (!numbers.TryGetValue(finger, out var number))
            return null;
        var index = touches.FindIndex(touch => touch.Id == number);
        var before = touches[index];
        if (phase is TouchPhase.Ended or TouchPhase.Cancelled)
            numbers.Remove(finger);
        touches[index] = new Touch(
            number,
            position,
            before.Delta + position - before.Position,
            before.Phase == TouchPhase.Began ? TouchPhase.Began : phase
        );
        return touches[index];
    }

    private int FreeNumber
    {
        get
        {
            var number = 0;
            while (numbers.ContainsValue(number))
                number++;
            return number;
        }
    }

    private Touch At(int number) => touches.Find(touch => touch.Id == number);
}
