/*
 * Keeps observers by notification name and calls them through reflection when that name is posted.
 * The name is also the method's name, so a receiver needs a method so called that takes a
 * Notification. The PostNotification overloads all end in the one that walks the observers and
 * hands each to Deliver.
 */
using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Game;

/// <summary>What the observers of a name get.</summary>
public sealed class Notification(string name, Component? sender, object? data = null)
{
    public Component? sender { get; set; } = sender;

    public string name { get; set; } = name;

    public object? data { get; set; } = data;
}

/// <summary>A component that observes, with its names for the log.</summary>
public sealed record NotificationObserver(string name, Component comp);

/// <summary>The scripts' notice board: a notification calls the method of its name on every observer's object.</summary>
public sealed class NotificationCenter
{
    /// <summary>
    /// Notification name, then the observer's ObjectId, then the observer.
    /// </summary>
    private readonly Dictionary<string, Dictionary<long, NotificationObserver>> notificationTable =
    [];

    public static NotificationCenter Instance { get; } = new();

    /// <summary>
    /// Hands out the live table, not a copy: changes by a caller change who is notified.
    /// </summary>
    public Dictionary<string, Dictionary<long, NotificationObserver>> NotificationTable() =>
        notificationTable;

    public void RegistrationNotification(string? name, Component observer)
    {
        if (string.IsNullOrEmpty(name))
            return;
        if (!notificationTable.TryGetValue(name, out var observers))
            notificationTable[name] = observers = [];
        var display = $"{observer.GetType().Name}.{observer.Object.Name}";
        // A second registration under the same id is ignored, and the first observer and its log
        // name stay.
        observers.TryAdd(observer.ObjectId, new NotificationObserver(display, observer));
    }

    public void RemoveObserver(string name, Component observer)
    {
        if (!notificationTable.TryGetValue(name, out var observers))
            return;
        observers.Remove(observer.ObjectId);
        // Drops the name with its last observer, so the table does not gather empty entries.
        if (observers.Count == 0)
            notificationTable.Remove(name);
    }

    public void PostNotification(string name, Component? sender) =>
        PostNotification(new Notification(name, sender));

    public void PostNotification(string name, Component? sender, object? data) =>
        PostNotification(new Notification(name, sender, data));

    /// <summary>Delivers to all who observe now; those that are destroyed leave the board.</summary>
    public void PostNotification(Notification notification)
    {
        if (
            string.IsNullOrEmpty(notification.name)
            || !notificationTable.TryGetValue(notification.name, out var observers)
        )
            return;
        // Walks a copy, because a called method may register or remove observers, which would
        // break a walk over the dictionary itself. One added meanwhile waits for the next post;
        // one removed meanwhile is still called unless it is gone by its turn.
        foreach (var (id, observer) in observers.ToArray())
            if (observer.comp.IsGone())
                observers.Remove(id);
            else
                Deliver(notification, observer);
    }

    private static void Deliver(Notification notification, NotificationObserver observer)
    {
        // The catch keeps one observer's failure from stopping delivery to the others. The
        // remaining components of the failing object are passed over for this notification.
        try
        {
            // Asks all components of the object, not just the one registered; those without a
            // fitting method are skipped. The copy lets a method add or remove components.
            foreach (var component in observer.comp.Object.Components.ToArray())
                if (
                    Methods.Find(component.GetType(), notification.name, [notification]) is
                    { } method
                )
                    Methods.Invoke(method, component, [notification]);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "PostNotification  notification={0} comp:{1}",
                notification.name,
                observer.name
            );
        }
    }
}
