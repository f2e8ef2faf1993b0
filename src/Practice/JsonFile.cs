using System.Globalization;
using Saltmere.Core.Files;
using Saltmere.Core.Json;
using Saltmere.Engine;

namespace Saltmere.Practice;

/// <summary>One JSON object on disk, in two copies. Beside them lies an earlier state, once there was one to remember.</summary>
internal sealed class JsonFile
{
    private const string Both = ".both";
    private const string Before = ".before";

    private readonly string path;
    private string saved;
    private SaveMark mark;

    /// <param name="sample">
    /// Its members show of which kinds those of the file must be. Others may be of any kind, and any may be missing.
    /// </param>
    public JsonFile(string path, JsonData? sample = null)
    {
        this.path = path;
        (Content, mark, State) = TwinFile.Read(path);
        var isSound = IsLike(Content, sample);
        // A full disk may have left the copy behind what was remembered.
        if (
            (State != TwinState.Whole || !isSound)
            && FindEarlier() is { } earlier
            && (
                isSound
                    ? State != TwinState.Mended || earlier.Mark.IsAfter(mark)
                    : IsLike(earlier.Content, sample)
            )
        )
        {
            if (!isSound)
                TwinFile.PutAside(path);
            Log.Warning($"{path} is lost; what was remembered last takes its place");
            (Content, mark) = earlier;
            State = TwinState.Returned;
            TwinFile.Restore(path, Content, mark);
        }
        saved = Content.ToJson();
    }

    public JsonData Content { get; private set; }

    /// <summary>By the server's clock, which may have been set back since; 0 for never.</summary>
    public long SavedAt => mark.Time;

    /// <summary>How it was found.</summary>
    public TwinState State { get; }

    public bool IsDeleted { get; private set; }

    private SaveMark Next => new(ServerTime.Now, mark.Number + 1);

    /// <summary>Whether anything is there to be read.</summary>
    public static bool Exists(string path) =>
        TwinFile.Exists(path) || TwinFile.Exists(path + Before);

    /// <summary>To be called ahead of a change: the clock may have been set back since the last one.</summary>
    public void FollowClock() => ClockSetBack.Mend(Content, SavedAt);

    /// <summary>Returns when all of it is on the disk. When that fails, the content is again what was saved last.</summary>
    public void Save() => Save(Content.ToJson());

    private void Save(string text)
    {
        if (IsDeleted || text == saved)
            return;
        try
        {
            var next = Next;
            TwinFile.Write(path, Content, next);
            (saved, mark) = (text, next);
        }
        catch
        {
            Undo();
            throw;
        }
    }

    /// <summary>
    /// The same for two files of a folder, of which one must not change without the other. What both will be is on the disk
    /// first, for <see cref="FinishPairs"/>.
    /// </summary>
    public static void Save(JsonFile first, JsonFile second)
    {
        JsonFile[] files = [first, second];
        var texts = Array.ConvertAll(files, file => file.Content.ToJson());
        if (files.Zip(texts).Any(each => each.First.IsDeleted || each.Second == each.First.saved))
        {
            first.Save(texts[0]);
            second.Save(texts[1]);
            return;
        }
        var both = first.path + Both;
        var next = first.mark.IsAfter(second.mark) ? first.Next : second.Next;
        var drafts = new List<(JsonFile File, TwinDraft Draft)>();
        try
        {
            TwinFile.Write(
                both,
                new JsonData
                {
                    [Path.GetFileName(first.path)] = first.Content,
                    [Path.GetFileName(second.path)] = second.Content,
                },
                next
            );
            foreach (var file in files)
                drafts.Add((file, TwinFile.Draft(file.path, file.Content, next)));
            foreach (var (_, draft) in drafts)
                draft.Use();
        }
        catch
        {
            // On a full disk, what is still to be done needs the room of these.
            foreach (var (_, draft) in drafts)
                draft.Drop();
            Forget(both);
            foreach (var file in files)
            {
                file.Undo();
                // The next save has to be newer than this one.
                file.mark = file.mark with
                {
                    Number = next.Number,
                };
            }
            foreach (var (file, draft) in drafts)
                if (draft.IsUsed)
                    TwinFile.Write(file.path, file.Content, file.mark);
            throw;
        }
        foreach (var (file, text) in files.Zip(texts))
            (file.saved, file.mark) = (text, next);
        Forget(both);
    }

    /// <summary>Ends what a sudden end left half done: to be called before any file of the folder is read.</summary>
    public static void FinishPairs(string folder)
    {
        foreach (var both in Directory.GetFiles(folder, "*" + Both))
        {
            var (pair, promised, state) = TwinFile.Read(both);
            var files = pair.Members.Select(each => (Path.Combine(folder, each.Key), each.Value));
            // One that can't be read was never finished, and neither were its files begun. And some disks bring a deleted
            // file back after a power cut: then the others are newer.
            if (
                state is TwinState.Whole or TwinState.Mended
                && !files.Any(file => TwinFile.MarkOf(file.Item1).IsAfter(promised))
            )
                foreach (var (path, content) in files)
                    TwinFile.Write(path, content, promised);
            Forget(both);
        }
    }

    /// <summary>Keeps what was saved last, to come back to. Nothing has to wait until there is room for it.</summary>
    public void Remember()
    {
        if (!IsDeleted)
            TwinFile.Restore(path + Before, JsonData.Parse(saved), mark);
    }

    /// <summary>Takes it off the disk with all that was kept beside it, for good: later changes aren't saved.</summary>
    public void Delete()
    {
        TwinFile.Delete(path);
        IsDeleted = true;
    }

    /// <summary>Goes back to what was remembered last; false when there is nothing. What was saved since is put aside.</summary>
    public bool Return()
    {
        if (FindEarlier() is not { } earlier)
            return false;
        TwinFile.PutAside(path);
        Content = earlier.Content;
        return true;
    }

    /// <summary>Takes back what was changed since it was saved. Most refusals come before any change, and cost no reading then.</summary>
    public void Undo()
    {
        if (Content.ToJson() != saved)
            Content = JsonData.Parse(saved);
    }

    /// <summary>Lists and numbers may be null, and numbers written as texts: whoever reads them takes that.</summary>
    private static bool IsLike(JsonData value, JsonData? sample) =>
        sample?.Kind switch
        {
            JsonKind.Object => value.IsObject
                && value.Members.All(member => IsLike(member.Value, sample[member.Key])),
            JsonKind.Array => value.IsArray || value.IsNull,
            JsonKind.Integer => value.Kind == JsonKind.Text
                ? decimal.TryParse(
                    $"{value}",
                    NumberStyles.Any,
                    CultureInfo.InvariantCulture,
                    out _
                )
                : !value.IsArray && !value.IsObject,
            _ => true,
        };

    private (JsonData Content, SaveMark Mark)? FindEarlier() =>
        TwinFile.Read(path + Before) is { State: TwinState.Whole or TwinState.Mended } earlier
            ? (earlier.Content, earlier.Mark)
            : null;

    private static void Forget(string both)
    {
        File.Delete(both);
        File.Delete(both + ".copy");
    }
}
