/*
 * Checks the stored form of replays: the sizes and roundings of single records, whole fights
 * written and read back through ReplayFile, and files that must be refused. FightReplayDetail
 * collects a fight step by step into a ReplayResult, which ReplayFile writes and reads. Each test
 * has a temporary file of its own, deleted afterwards. The last tests cover the numbering of
 * objects and the text log of attacks, neither of which needs the file.
 */
using System.Numerics;
using System.Text;
using Saltmere.Core.Json;
using Saltmere.Game.Replay;

namespace Saltmere.Game.Tests.Replay;

public sealed class ReplayFileTests : IDisposable
{
    private readonly string path = Path.GetTempFileName();

    public void Dispose() => File.Delete(path);

    /// <summary>
    /// The sizes in bytes are part of the file format, so a field added to a record or changed in
    /// width would make existing replays unreadable.
    /// </summary>
    [Fact]
    public void Records_have_the_lengths_of_stored_files() =>
        Assert.Equal(
            [16, 44, 20, 4, 37, 38, 52, 8, 44, 28],
            new ReplayDataBase[]
            {
                new ReplayData(),
                new ReplayObjectData(),
                new ReplayHurtData(),
                new ReplayDestroyData(),
                new ReplayBulletData(),
                new ReplayEffectData(),
                new ReplayCommandData(),
                new ReplayShakeActionData(),
                new ReplayInfoData(),
                new ReplayPvpdData(),
            }.Select(record => record.ToBinary().Length)
        );

    /// <summary>
    /// Fractions are cut towards zero, so 12.5 becomes 12 and -3.2 becomes -3. Only 16 bits are
    /// kept: 70000 comes back as 70000 - 65536 = 4464.
    /// </summary>
    [Theory]
    [InlineData(0.9f, 12.5f, 70000.7f, 0, 12, 4464)]
    [InlineData(-3.2f, 0, -50, -3, 0, -50)]
    public void Places_are_kept_in_whole_units(
        float x,
        float y,
        float z,
        float keptX,
        float keptY,
        float keptZ
    )
    {
        var sample = new ReplayData();
        sample.Init(7, new Vector3(x, y, z), new Quaternion(0, 0.7071068f, 0, -1));
        var read = new ReplayData();
        read.ToData(sample.ToBinary());
        Assert.Equal(new Vector3(keptX, keptY, keptZ), read.Position);
        // Parts of a rotation are kept in hundredths, cut as well: 0.7071 gives 70 and -1 gives
        // -100.
        Assert.Equal((70, -100), (read.Ry, read.Rw));
        // The stored parts 0.7 and -1 have a length of about 1.22, so the rotation must be brought
        // back to length 1 on reading.
        Assert.Equal(1, read.Rotation.Length(), 5);
    }

    [Fact]
    public void Replay_comes_back_as_it_was_up_to_its_last_step()
    {
        var replay = new FightReplayDetail();
        replay.SetPlayerInfo("Ann", 30, 800, 1000, isEnemy: false);
        replay.SetPlayerInfo("Bö", 31, 800, 1000, isEnemy: true);
        // Adds to both of the enemy's values, so 800 of 1000 becomes 1300 of 1500.
        replay.AddHp(500, 500, isEnemy: true);
        // Type 7 has no place in the reward list and is dropped. The types 1 to 4 always come
        // back, with 0 for those not given.
        replay.AddPvpRewardData(
            JsonData.Parse(
                """[{"reward_type":2,"reward_num":50},{"reward_type":7,"reward_num":9}]"""
            )
        );
        replay.GetPvpData().SetHalfFrame(120);
        replay.GetPvpData().SetWinFrame(900);
        // What is added from here on belongs to step 0, until the step is set again.
        replay.SetCurrentFrame(0);
        replay.HurtObject(3, -250, -250, 0.5f, 1, false, false);
        replay.HurtObject(3, 0, 0, 0, 1, true, false);
        replay.SetCurrentFrame(4);
        replay.AddObjectDetail(1, Vector3.One, Quaternion.Identity);
        // The bullet is filed under step 2, the number passed in, and not under the current step
        // 4.
        replay.AddBulletObject(5, 0, default, Vector3.UnitX, 90, 2, true);
        replay.DestroyObject(3, true, true);
        // Four steps are 0 to 3, so the sample and the destruction recorded in step 4 are left out
        // of the file.
        replay.Result.ReplayInfoData.TotalFrame = 4;

        ReplayFile.Write(path, replay.Result);
        var read = ReplayFile.Read(path);

        Assert.Equal(("Ann", "Bö"), (read.MyName, read.EnemyName));
        var info = read.ReplayInfoData;
        Assert.Equal((1000, 800, 30), (info.MyTotalHp, info.MyHp, info.MyLv));
        Assert.Equal((1300, 1500, 31), (info.EnemyTotalHp, info.EnemyHp, info.EnemyLv));
        // The frame of the win comes first and that of the half second, whichever was set first.
        Assert.Equal([900, 120], read.PvpData.GetStarFrameList());
        Assert.Equal(
            """[{"reward_num":0,"reward_type":1},{"reward_num":0,"reward_type":4},{"reward_num":50,"reward_type":2},{"reward_num":0,"reward_type":3}]""",
            read.PvpData.ToRewardList().ToString()
        );
        Assert.Equal(
            [(-250, false), (0, true)],
            read.HurtTable[0].Select(hurt => (hurt.Hurt, hurt.IsMiss))
        );
        Assert.Equal(Vector3.UnitX, Assert.Single(read.BulletTable[2]).EndPosition);
        // Step 0 was begun but got no samples: it is there and empty, unlike step 4, which is not
        // there at all.
        Assert.True(read.ReplayDataTable.Has(0));
        Assert.Empty(read.ReplayDataTable[0]);
        Assert.False(read.ReplayDataTable.Has(4));
        Assert.Empty(read.DestroyTable[4]);
    }

    [Fact]
    public void Tables_may_be_missing_but_nothing_else()
    {
        var content = new ReplayResult().DataToBinary();
        // A missing table reads as an empty one, but without PlayInfo the file cannot be used.
        content.Remove("ShakeData");
        Store(content);
        Assert.Empty(ReplayFile.Read(path).ShakeTable[0]);
        content.Remove("PlayInfo");
        Store(content);
        Assert.Throws<InvalidDataException>(() => ReplayFile.Read(path));
    }

    [Fact]
    public void Files_with_other_objects_are_refused()
    {
        var result = new ReplayResult();
        // Puts a list into the file, so that the changed list name below has something to replace.
        // Were there none, the text would stay as it is and be read without an error.
        result.ShakeTable.Begin(0);
        result.ReplayInfoData.TotalFrame = 1;
        ReplayFile.Write(path, result);
        // Latin-1 turns each byte into one character and back, so the rest of the file survives
        // the change. The new names are as long as the old ones, which keeps the stored string
        // lengths right and leaves the type as the only difference.
        var text = Encoding.Latin1.GetString(File.ReadAllBytes(path));
        // The unchanged file must be readable, or the failures below would prove nothing.
        ReplayFile.Read(path);
        foreach (
            var changed in (string[])
                [
                    text.Replace("Collections.Hashtable", "Diagnostics.Process12"),
                    text.Replace("Generic.List`1", "Generic.Lost`1"),
                    text[..^40],
                ]
        )
        {
            File.WriteAllBytes(path, Encoding.Latin1.GetBytes(changed));
            Assert.ThrowsAny<Exception>(() => ReplayFile.Read(path));
        }
    }

    [Fact]
    public void Numbers_of_objects_begin_at_1_and_wrap()
    {
        var replay = new FightReplayDetail();
        Assert.Equal(1, replay.GetReplayID());
        // These calls hand out 2 to 65535, the largest number in 16 bits; the next one starts over
        // at 0, not at 1.
        for (var i = 2; i < 65536; i++)
            replay.GetReplayID();
        Assert.Equal(0, replay.GetReplayID());
    }

    [Fact]
    public void Attacks_are_told_in_lines()
    {
        var log = new FightRecording { iFightType = 2 };
        log.AddMissRecording(12, true, false, 7, RecordingLauncherType.Ship, 3, 1);
        log.AddRecording(5, true, true, 7, RecordingLauncherType.Ship, 3, 3, 80);
        log.AddDropSeaRecording(12, true, false, 7, RecordingLauncherType.Building, 3, 1);
        // The miss and the drop into the sea come together, ahead of the hit recorded between
        // them. The last number before the damage is the weapon's kind: 1 is written as gun, 3 as
        // NULL.
        Assert.Equal(
            [
                "12,Player,Attack,ship,7,gun,3,miss",
                "12,Player,Attack,build,7,gun,3,drop sea",
                "5,Player,Defense,ship,7,NULL,3,80",
            ],
            log.DataToString().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries)
        );
        log.iFightType = 1;
        Assert.True(log.GetCamp(true));
        Assert.False(log.GetCamp(false));
    }

    /// <summary>
    /// Writes a table as it stands, past ReplayFile.Write, so that a test can leave entries out.
    /// </summary>
    private void Store(Dictionary<string, object?> content)
    {
        using var stream = File.Create(path);
        NrbfWriter.Write(stream, content);
    }
}
