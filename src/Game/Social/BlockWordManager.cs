using System.Text.RegularExpressions;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;

namespace Saltmere.Game.Social;

/// <summary>Masks what players may not write, and refuses it in names.</summary>
[KeptAtLogout]
public sealed partial class BlockWordManager : Singleton<BlockWordManager>
{
    private const string Folder = "data_other/filterwords/filterword_";

    private Lists lists = new([], [], []);
    private bool isBuilding;

    /// <summary>What scripts have added; the lists get it each time that they are read.</summary>
    private readonly List<Action<Lists>> added = [];

    private BlockWordManager() { }

    /// <summary>Reads the lists; until a worker has sorted them, nothing is bad.</summary>
    public void InitBlockWordMgr()
    {
        if (isBuilding)
            return;
        isBuilding = true;
        var (chat, both, name) = (Read("chat"), Read("chat_name"), Read("name"));
        Lists? built = null;
        Threading.RunAsync(
            _ => built = new Lists(chat, both, name),
            null,
            _ =>
            {
                lists = built ?? lists;
                added.ForEach(add => add(lists));
                isBuilding = false;
                DebugHelp.WriteLogLoginStep("InitBlockWordMgr finished.");
            },
            null
        );
    }

    /// <summary>Masks a chat text: whole words of its own list, and those of the common one wherever they stand.</summary>
    public string GetChatBlock(string text, char mask) =>
        ReplaceBlockWordChat(ReplaceChatAndNameTf(text, mask), mask);

    public string GetNameBlock(string text, char mask) =>
        ReplaceNameTf(ReplaceChatAndNameTf(text, mask), mask);

    /// <summary>Whether a name may not be taken.</summary>
    public bool CheckNameBlock(string text) => CheckNameTf(text) || CheckChatAndNameTf(text);

    public string ReplaceBlockWordChat(string text, char mask) => lists.MaskWords(text, mask);

    public string ReplaceChatAndNameTf(string text, char mask) =>
        lists.ChatAndName.Replace(text, mask);

    public string ReplaceNameTf(string text, char mask) => lists.Name.Replace(text, mask);

    public bool CheckChatAndNameTf(string text) => lists.ChatAndName.HasBadWord(text);

    public bool CheckNameTf(string text) => lists.Name.HasBadWord(text);

    /// <summary>For scripts: further words that players may not write anywhere.</summary>
    public void SetBlockWordChatAndName(string[] words) => AddChatAndNameTfKey(words);

    /// <summary>For scripts: further words that no name may have.</summary>
    public void SetBlockWordName(string[] words) => AddNameTfKey(words);

    public void AddChatAndNameTfKey(string[] words) =>
        Add(to => Array.ForEach(words, to.ChatAndName.AddKey));

    public void AddNameTfKey(string[] words) => Add(to => Array.ForEach(words, to.Name.AddKey));

    /// <summary>For scripts: the words that are masked in chats, where they stand alone.</summary>
    public void SetBlockWordChat(string[] words) => Add(to => to.SetChat(words));

    private void Add(Action<Lists> add)
    {
        added.Add(add);
        add(lists);
    }

    private static string[] Read(string list) =>
        CoreIO.encrypdata_readTextFile($"{Folder}{list}.txt") ?? [];

    [GeneratedRegex(@"\b\w+\b")]
    private static partial Regex Words { get; }

    private sealed class Lists
    {
        private HashSet<string> chat = [];

        public Lists(string[] chat, string[] chatAndName, string[] name)
        {
            SetChat(chat);
            Array.ForEach(chatAndName, ChatAndName.AddKey);
            Array.ForEach(name, Name.AddKey);
        }

        public TrieFilter ChatAndName { get; } = new();

        public TrieFilter Name { get; } = new();

        public void SetChat(string[] words) =>
            chat = [.. words.Select(word => word.ToLowerInvariant())];

        public string MaskWords(string text, char mask) =>
            Words.Replace(
                text,
                word =>
                    chat.Contains(word.Value.ToLowerInvariant())
                        ? new string(mask, word.Length)
                        : word.Value
            );
    }
}
