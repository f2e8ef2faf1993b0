/*
 * Checks that a posted notification calls the method of its own name on each living observer, past
 * one that throws and one that is destroyed. The board is a shared instance whose table is keyed
 * by notification name, so it is emptied after each test.
 */
using Saltmere.Engine;

namespace Saltmere.Game.Tests;

public sealed class NotificationCenterTests : IDisposable
{
    private readonly TestCore core = new();
    private readonly NotificationCenter board = NotificationCenter.Instance;

    public void Dispose()
    {
        board.NotificationTable().Clear();
        core.Dispose();
    }

    [Fact]
    public void A_notification_reaches_every_observer_that_lives()
    {
        var observers = new[] { "A", "B", "C" }
            .Select(name => new SceneObject(name).Add<Observer>())
            .ToArray();
        foreach (var observer in observers)
        {
            // Registering twice must count once: observer C sees the 5 a single time, and the
            // table holds no doubles.
            board.RegistrationNotification("Tide", observer);
            board.RegistrationNotification("Tide", observer);
        }
        observers[0].Fails = true;
        observers[1].DestroyNow();
        board.PostNotification("Tide", null, 5);
        board.PostNotification("Storm", null);
        Assert.Equal([5], observers[2].Seen);
        // Only the destroyed observer was dropped while posting; the one that threw keeps its
        // place.
        Assert.Equal(2, board.NotificationTable()["Tide"].Count);
        Assert.Contains(
            core.Lines,
            line => line.Contains("PostNotification  notification=Tide comp:Observer.A")
        );

        board.RemoveObserver("Tide", observers[0]);
        board.RemoveObserver("Tide", observers[2]);
        // The name goes from the table together with its last observer.
        Assert.Empty(board.NotificationTable());
    }

    public sealed class Observer : Component
    {
        public bool Fails { get; set; }

        public List<object?> Seen { get; } = [];

        /// <summary>
        /// Found by name: it must be called just like the notification that is posted.
        /// </summary>
        public void Tide(Notification notification)
        {
            if (Fails)
                throw new InvalidOperationException();
            Seen.Add(notification.data);
        }
    }
}
