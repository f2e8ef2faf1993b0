using Saltmere.Core.Files;
using Saltmere.Core.Json;

namespace Saltmere.Practice;

/// <summary>One JSON object on disk, in two copies.</summary>
internal sealed class JsonFile
{
    private const string Both = ".both";

    private readonly string path;
    private string saved;

    public JsonFile(string path)
    {
        this.path = path;
        (Content, SavedAt, State) = TwinFile.Read(path);
        saved = Content.ToJson();
    }

    private string Remembered => path + ".before";

    public JsonData Content { get; private set; }

    /// <summary>By the server's clock, which may have been set back since; 0 for never.</summary>
    public long SavedAt { get; private set; }

    /// <summary>How it was found.</summary>
    public TwinState State { get; }

    public bool IsDeleted { get; private set; }

    /// <summary>To be called ahead of a change: the clock may have been set back since the last one.</summary>
    public void FollowClock() => ClockSetBack.Mend(Content, SavedAt);

    /// <summary>Returns when all of it is on the disk. When that fails, the content is again what was saved last.</summary>
    public void Save()
    {
        var text = Content.ToJson();
        if (IsDeleted || text == saved)
            return;
        try
        {
            TwinFile.Write(path, Content, ServerTime.Now);
            (saved, SavedAt) = (text, ServerTime.Now);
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
        var before = first.saved;
        var both = first.path + Both;
        if (
            !second.IsDeleted
            && first.Content.ToJson() != before
            && second.Content.ToJson() != second.saved
        )
            TwinFile.Write(
                both,
                new JsonData
                {
                    [Path.GetFileName(first.path)] = first.Content,
                    [Path.GetFileName(second.path)] = second.Content,
                },
                ServerTime.Now
            );
        try
        {
            first.Save();
            second.Save();
        }
        catch
        {
            first.Content = JsonData.Parse(before);
            first.Save();
            throw;
        }
        finally
        {
            Forget(both);
        }
    }

    /// <summary>Ends what a sudden end left half done: to be called before any file of the folder is read.</summary>
    public static void FinishPairs(string folder)
    {
        foreach (var both in Directory.GetFiles(folder, "*" + Both))
        {
            var (pair, time, state) = TwinFile.Read(both);
            // A damaged one was never finished, and neither were its files begun.
            if (state == TwinState.Whole)
                foreach (var (name, content) in pair.Members)
                    TwinFile.Write(Path.Combine(folder, name), content, time);
            Forget(both);
        }
    }

    /// <summary>Keeps what was saved last, to come back to.</summary>
    public void Remember()
    {
        if (!IsDeleted)
            TwinFile.Write(Remembered, JsonData.Parse(saved), SavedAt);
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
        var (content, _, state) = TwinFile.Read(Remembered);
        if (state is TwinState.Missing or TwinState.Lost)
            return false;
        TwinFile.PutAside(path);
        Content = content;
        return true;
    }

    private static void Forget(string both)
    {
        File.Delete(both);
        File.Delete(both + ".copy");
    }

    /// <summary>Takes back what was changed since it was saved.</summary>
    public void Undo() => Content = JsonData.Parse(saved);
}
