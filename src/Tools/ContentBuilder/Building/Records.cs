/*
 * Decides which jobs can be skipped, by comparing each with the record of its last run. Load fills
 * the records from the file, IsFresh marks a job as planned and compares it, Note stores what a
 * finished job went by, and Save writes everything back. Asks, Planned and TakeStale go by the
 * planned marks, so they give the whole picture only once the jobs in question have passed through
 * IsFresh.
 */
using System.Collections.Concurrent;

namespace Saltmere.ContentBuilder.Building;

/// <summary>What stood in the inputs of each output when it was made, kept between builds.</summary>
public sealed class Records(string file, string version)
{
    /// <summary>
    /// Holds the first look at each path for as long as this object lives. A file written after
    /// that keeps its old stamp here, so a job's output must not be looked at as an input before
    /// that job has run.
    /// </summary>
    private readonly ConcurrentDictionary<string, Stamp> stamps = new();
    private readonly ConcurrentDictionary<string, Record> records = new();
    /// <summary>
    /// Serves as a set: only the keys count.
    /// </summary>
    private readonly ConcurrentDictionary<string, bool> planned = new();

    /// <summary>
    /// Inputs begins with the planned ones in the job's order, followed by those found while
    /// making; PlannedInputs says where the first part ends.
    /// </summary>
    public sealed record Record(
        string Key,
        int PlannedInputs,
        KeyValuePair<string, Stamp>[] Inputs,
        Ask[] Asks
    );

    /// <summary>
    /// The default value, with both numbers zero, stands for a file that doesn't exist, so a file
    /// that appears or vanishes also counts as a change.
    /// </summary>
    public readonly record struct Stamp(long Changed, long Length);

    /// <summary>What each job of this build needs from bundles.</summary>
    public IEnumerable<KeyValuePair<string, Ask[]>> Asks =>
        records
            .Where(record => planned.ContainsKey(record.Key))
            .Select(record => KeyValuePair.Create(record.Key, record.Value.Asks))
            .OrderBy(record => record.Key, StringComparer.Ordinal);

    /// <summary>The outputs that this build has planned so far.</summary>
    public ICollection<string> Planned => planned.Keys;

    public void Load()
    {
        if (!File.Exists(file))
            return;
        using var reader = new BinaryReader(new MemoryStream(File.ReadAllBytes(file)));
        try
        {
            // Records of another version stay unread, so no job finds its record and all are made
            // anew.
            if (reader.ReadString() != version)
                return;
            for (var left = reader.ReadInt32(); left > 0; left--)
                records[reader.ReadString()] = ReadRecord(reader);
        }
        catch (EndOfStreamException)
        {
            // A build was cut off while it wrote; everything is made anew.
            records.Clear();
        }
    }

    public void Save()
    {
        // The fields carry no names, so their order must match Load and ReadRecord. Whoever
        // changes it needs another version too, or old files would be misread.
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write(version);
        writer.Write(records.Count);
        foreach (var (output, record) in records)
        {
            writer.Write(output);
            writer.Write(record.Key);
            writer.Write(record.PlannedInputs);
            writer.Write(record.Inputs.Length);
            foreach (var (path, stamp) in record.Inputs)
            {
                writer.Write(path);
                writer.Write(stamp.Changed);
                writer.Write(stamp.Length);
            }
            writer.Write(record.Asks.Length);
            foreach (var ask in record.Asks)
            {
                writer.Write(ask.Kind);
                writer.Write(ask.Path);
                writer.Write(ask.Where);
            }
        }
    }

    public bool IsFresh(Job job, string output)
    {
        // Marked even when the job turns out to be fresh, because otherwise TakeStale would take
        // its output for one that is no longer planned.
        planned[job.Output] = true;
        // With two planned inputs and one found, the first two paths must equal the job's, in the
        // same order, and all three stamps must match the disk. So a changed sub-template makes
        // the job run again, though the plan doesn't know of it.
        return records.TryGetValue(job.Output, out var record)
            && record.Key == job.Key
            && record.PlannedInputs == job.Inputs.Count
            && job.Inputs.SequenceEqual(
                record.Inputs.Take(record.PlannedInputs).Select(input => input.Key)
            )
            && Array.TrueForAll(record.Inputs, input => Look(input.Key) == input.Value)
            && (!job.MakesFile || File.Exists(output));
    }

    /// <summary>Remembers what a job went by; one with complaints is never fresh.</summary>
    public void Note(Job job, Making making) =>
        records[job.Output] = new Record(
            making.Complaints.Count == 0 ? job.Key : "faulty",
            job.Inputs.Count,
            [
                .. job
                    .Inputs.Concat(making.FoundInputs.Except(job.Inputs))
                    .Select(path => KeyValuePair.Create(path, Look(path))),
            ],
            [.. making.Asks]
        );

    /// <summary>Takes out the outputs that nobody plans any more, and names them.</summary>
    public List<string> TakeStale()
    {
        // Call this only after all steps have planned, as an output not yet seen by IsFresh would
        // count as stale.
        var stale = records.Keys.Where(output => !planned.ContainsKey(output)).ToList();
        foreach (var output in stale)
            records.TryRemove(output, out _);
        return stale;
    }

    private Stamp Look(string path) =>
        stamps.GetOrAdd(
            path,
            static path =>
            {
                var info = new FileInfo(path);
                return info.Exists ? new Stamp(info.LastWriteTimeUtc.Ticks, info.Length) : default;
            }
        );

    private static Record ReadRecord(BinaryReader reader)
    {
        var key = reader.ReadString();
        var planned = reader.ReadInt32();
        var inputs = new KeyValuePair<string, Stamp>[reader.ReadInt32()];
        // Arguments are evaluated from left to right, so path, time and length are read in the
        // order in which Save wrote them.
        for (var i = 0; i < inputs.Length; i++)
            inputs[i] = KeyValuePair.Create(
                reader.ReadString(),
                new Stamp(reader.ReadInt64(), reader.ReadInt64())
            );
        var asks = new Ask[reader.ReadInt32()];
        for (var i = 0; i < asks.Length; i++)
            asks[i] = new Ask(reader.ReadString(), reader.ReadString(), reader.ReadString());
        return new Record(key, planned, inputs, asks);
    }
}
