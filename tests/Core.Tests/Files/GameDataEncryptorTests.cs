using System.Text;
using Saltmere.Core.Files;

namespace Saltmere.Core.Tests.Files;

public sealed class GameDataEncryptorTests
{
    [Fact]
    public void The_cipher_is_RC4_and_starts_afresh_for_every_file()
    {
        var cipher = new GameDataEncryptor("Key");
        for (var i = 0; i < 2; i++)
            Assert.Equal(
                "BBF316E8D940AF0AD3",
                Convert.ToHexString(cipher.EnDeCrypt("Plaintext"u8.ToArray()))
            );
    }

    [Theory]
    [InlineData("")]
    [InlineData("name,value\r\nspeed,30")]
    public void A_container_holds_the_marker_and_the_file(string text)
    {
        var cipher = new GameDataEncryptor("thirteen-char");
        var plain = Encoding.UTF8.GetBytes(text);
        var container = cipher.Encrypt([.. plain]);
        Assert.Equal(plain.Length + 8, container.Length);
        Assert.Equal("@o@tavik", Encoding.ASCII.GetString(container, 0, 8));
        Assert.Equal(plain, cipher.Decrypt(container, out var isMarked));
        Assert.True(isMarked);
    }

    [Theory]
    [InlineData(null, 90)]
    [InlineData("@o@tavi", -10)]
    [InlineData("plain text", -20)]
    [InlineData("@o@tavik", 0)]
    public void Files_without_the_marker_come_back_as_they_are(string? text, int code)
    {
        var bytes = text == null ? null : Encoding.ASCII.GetBytes(text);
        Assert.Equal(code, GameDataEncryptor.MatchPrefix(bytes));
        var plain = new GameDataEncryptor("key").Decrypt(bytes, out var isMarked);
        Assert.Equal(code == 0, isMarked);
        if (code != 0)
            Assert.Same(bytes, plain);
    }

    [Fact]
    public void A_source_tree_becomes_an_enciphered_one_with_its_list()
    {
        var root = Directory.CreateTempSubdirectory("Tree").FullName;
        try
        {
            Write("gamedata/Setting/Server.INI", "a=1");
            Write("gamedata/Setting/sub/deep.txt", "deep");
            Write("gamedata/Setting/left_out.META", "x");
            Write("gamedata/Setting/.meta", "kept: its only dot comes first");
            Write("gamedata/Setting/.svn/entries", "x");
            Write("work/data_other/other.txt", "other");

            var cipher = new GameDataEncryptor("key") { WorkFolder = Path.Combine(root, "work") };
            cipher.EncryptAllGameData(Path.Combine(root, "out"), ["Setting"]);

            var output = Path.Combine(root, "out", "gamedata_encrypt");
            Assert.Equal(
                "gamedata_encrypt/data_other/other.txt\n"
                    + "gamedata_encrypt/setting/sub/deep.txt\n"
                    + "gamedata_encrypt/setting/server.ini\n",
                File.ReadAllText(Path.Combine(output, "gamedata_file_list.txt"))
            );
            Assert.True(File.Exists(Path.Combine(output, "setting/.meta")));
            Assert.False(Directory.Exists(Path.Combine(output, "setting/.svn")));
            var server = File.ReadAllBytes(Path.Combine(output, "setting/server.ini"));
            Assert.Equal("a=1"u8, cipher.Decrypt(server, out _)!);

            // Without a name the target is the working folder, and would be emptied.
            cipher.EncryptAssetSubFolders(Path.Combine(root, "more"), "", "");
            Assert.True(File.Exists(Path.Combine(root, "work/data_other/other.txt")));
        }
        finally
        {
            Directory.Delete(root, true);
        }

        void Write(string name, string text)
        {
            var path = Path.Combine(root, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
    }
}
