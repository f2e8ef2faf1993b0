/*
 * Keeps the player's mail: AllMailData holds the mails by id, and four id lists tell their kind
 * and order of arrival. Init queues Co_Init, which merges one kind after the other and then tells
 * listeners and scripts. Sorted lists, unread counts and id arrays are built from these two stores
 * at each read, so they follow changes at once but are worth keeping in a local when used
 * repeatedly. Add and Remove keep both stores in step, so changes should go through them.
 */
using System.Collections;
using System.Diagnostics;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Game.Lua;
using Saltmere.Game.Net.Messages;

namespace Saltmere.Game.Social;

/// <summary>The player's mail. It changes only when the server says so.</summary>
public sealed class MailDataManager
{
    /// <summary>Mail of all kinds, by its id.</summary>
    public Dictionary<int, MailItemData> AllMailData { get; } = [];

    /// <summary>The mails of each kind, in the order in which they came.</summary>
    public List<int> ListMailSystemId { get; } = [];

    public List<int> ListMailPrivateId { get; } = [];

    public List<int> ListRewardId { get; } = [];

    public List<int> ListRecordId { get; } = [];

    /// <summary>Notices of the server; as letters and presents, unread ones come first.</summary>
    public List<MailSystemItemData> ListMailSystemData =>
        UnreadFirst<MailSystemItemData>(ListMailSystemId);

    public List<MailPrivateItemData> ListMailPrivateData =>
        UnreadFirst<MailPrivateItemData>(ListMailPrivateId);

    public List<MailRewardItemData> ListMailRewardData =>
        UnreadFirst<MailRewardItemData>(ListRewardId);

    /// <summary>Reports, the newest first.</summary>
    public List<MailRecordItemData> ListMailRecordData =>
        [
            .. Held<MailRecordItemData>(ListRecordId)
                .Order(Comparer<MailRecordItemData>.Create(SortReportByTime)),
        ];

    /// <summary>
    /// Counts afresh at each read, so it follows SetMailRead without further work.
    /// </summary>
    public int MailSystemNum => UnreadCount(ListMailSystemId);

    public int MailPrivateNum => UnreadCount(ListMailPrivateId);

    public int MailReportNum => UnreadCount(ListRecordId);

    public int MailRewardNum => UnreadCount(ListRewardId);

    /// <summary>
    /// The ids are in order of arrival, not with the unread first as in ListMailSystemData.
    /// </summary>
    public JsonData JsonArrayAllMailSystem => HeldIds(ListMailSystemId);

    public JsonData JsonArrayAllMailPrivate => HeldIds(ListMailPrivateId);

    public JsonData JsonArrayAllMailReward => HeldIds(ListRewardId);

    public JsonData JsonArrayAllMailRecord => HeldIds(ListRecordId);

    /// <summary>
    /// Compares b with a to put the newer first: for times 200 and 100 the result is negative, so
    /// 200 leads.
    /// </summary>
    public static int SortReportByTime(MailItemData a, MailItemData b) =>
        b.CreateTime.CompareTo(a.CreateTime);

    /// <summary>Takes over what is new, has changed or, marked "del", is gone: a kind of mail a frame.</summary>
    public void Init(JsonData? jsonObject) =>
        DataPool.Instance.ReadLater("MailDataManager", Co_Init(jsonObject));

    /// <summary>
    /// Merges without telling anyone; a caller outside Init has to call CallCB_MailDataAnalysis
    /// afterwards.
    /// </summary>
    public void InitSystemMail(JsonData? container) =>
        Merge<MailSystemItemData>(ListMailSystemId, container);

    public void InitPrivateMail(JsonData? container) =>
        Merge<MailPrivateItemData>(ListMailPrivateId, container);

    public void InitRewardMail(JsonData? container) =>
        Merge<MailRewardItemData>(ListRewardId, container);

    public void InitRecordMail(JsonData? container) =>
        Merge<MailRecordItemData>(ListRecordId, container);

    public void CallCB_MailDataAnalysis()
    {
        PushEventNotifyCenter.Instance.FireChangeEvent(ProtocolFeature.OnMail);
        HotLua_FunctionList.Instance.CB_OnMailChange.Tell();
    }

    /// <summary>How much mail of a <see cref="MailType"/> is unread.</summary>
    public int UnreadOf(int mailType) =>
        mailType switch
        {
            MailType.SYSTEM => MailSystemNum,
            MailType.PRIVATE => MailPrivateNum,
            MailType.SYSTEM_REWARD => MailRewardNum,
            MailType.PVP_REPORT => MailReportNum,
            _ => 0,
        };

    public MailSystemItemData? GetMailSystemItemData(int mailId) =>
        Find<MailSystemItemData>(ListMailSystemId, mailId);

    /// <summary>
    /// Takes a mail id in spite of its name, not a position in the list; an id of another kind
    /// gives null.
    /// </summary>
    public MailPrivateItemData? GetMailPrivateByIndex(int mailId) =>
        Find<MailPrivateItemData>(ListMailPrivateId, mailId);

    public MailRewardItemData? GetMailRewardByIndex(int mailId) =>
        Find<MailRewardItemData>(ListRewardId, mailId);

    public MailRecordItemData? GetMailRecordByIndex(int mailId) =>
        Find<MailRecordItemData>(ListRecordId, mailId);

    public void AddSystemMail(MailSystemItemData mail) => Add(ListMailSystemId, mail);

    public void AddPrivateMail(MailPrivateItemData mail) => Add(ListMailPrivateId, mail);

    public void AddRewardMail(MailRewardItemData mail) => Add(ListRewardId, mail);

    public void AddRecordMail(MailRecordItemData mail) => Add(ListRecordId, mail);

    public void RemoveMailSystem(int mailId) => Remove(ListMailSystemId, mailId);

    public void RemoveMailPrivate(int mailId) => Remove(ListMailPrivateId, mailId);

    public void RemoveMailReward(int mailId) => Remove(ListRewardId, mailId);

    public void RemoveMailRecord(int mailId) => Remove(ListRecordId, mailId);

    /// <summary>
    /// Leaves the id in its list, where Held passes over it until a mail with that id is added
    /// again.
    /// </summary>
    public void RemoveMailData(int mailId) => AllMailData.Remove(mailId);

    public void SetMailRead(int mailId)
    {
        // Changes the copy held here and ignores an unknown id. A later entry for a system or
        // reward mail makes it unread again unless it carries "read", as InitWhole starts from
        // false.
        if (AllMailData.TryGetValue(mailId, out var mail))
            mail.IsRead = true;
    }

    /// <summary>Keeps who fought in a battle with its report; false when there is no such report.</summary>
    public bool ModifyRecordData(int mailid, protoB2C_FIGHT_REPORT_QUERY battle)
    {
        // Looks among reports only, so the id of a letter also gives false.
        if (GetMailRecordByIndex(mailid) is not { } report)
            return false;
        report.InitBattle(battle);
        return true;
    }

    private IEnumerator Co_Init(JsonData? mail)
    {
        // Taken before the first merge, so the measured time also holds the waits at the four
        // yields.
        var begin = Stopwatch.GetTimestamp();
        InitSystemMail(mail?["system_mail_list"]);
        yield return null;
        InitPrivateMail(mail?["private_mail_list"]);
        yield return null;
        InitRewardMail(mail?["reward_mail_list"]);
        yield return null;
        InitRecordMail(mail?["report_mail_list"]);
        yield return null;
        DebugHelp.LogSlowRead(begin, "mailDataManager");
        // Comes last, so that listeners find all four kinds merged; between the yields others can
        // see some kinds new and some still old.
        CallCB_MailDataAnalysis();
    }

    /// <summary>
    /// Applies the entries in their order. With 5 in the list, the entries 5, 6 and 5 marked "del"
    /// update mail 5 in place, put a new mail 6 at the end and then take 5 out of both stores.
    /// </summary>
    private void Merge<T>(List<int> ids, JsonData? container)
        where T : MailItemData, new()
    {
        foreach (var entry in JsonUtil.GetValues(container))
        {
            var id = JsonUtil.GetInt32(entry, "mail_id", 0);
            if (JsonUtil.GetBool(entry, "del", false))
                Remove(ids, id);
            else if (Find<T>(ids, id) is { } known)
                known.Init(entry);
            else
            {
                var mail = new T();
                // Init has to run before Add, which reads the MailId that Init fills.
                mail.Init(entry);
                Add(ids, mail);
            }
        }
    }

    private void Add(List<int> ids, MailItemData mail)
    {
        // List and dictionary are checked apart, since RemoveMailData can leave an id without its
        // mail; such an id keeps its old place. TryAdd doesn't replace a mail that already has the
        // id.
        if (!ids.Contains(mail.MailId))
            ids.Add(mail.MailId);
        AllMailData.TryAdd(mail.MailId, mail);
    }

    private void Remove(List<int> ids, int mailId)
    {
        // The mail goes only if its id was in this list, so a removal meant for letters can't
        // delete a reward that has the same id.
        if (AllMailData.ContainsKey(mailId) && ids.Remove(mailId))
            AllMailData.Remove(mailId);
    }

    /// <summary>
    /// Needs the id in the given list and a mail of type T behind it; otherwise the result is null.
    /// </summary>
    private T? Find<T>(List<int> ids, int mailId)
        where T : MailItemData =>
        ids.Contains(mailId) ? AllMailData.GetValueOrDefault(mailId) as T : null;

    /// <summary>
    /// OfType drops the nulls of ids without a mail, as well as mails of another type. It runs
    /// lazily, so callers copy or count the result before changing the lists.
    /// </summary>
    private IEnumerable<T> Held<T>(List<int> ids)
        where T : MailItemData => ids.Select(id => AllMailData.GetValueOrDefault(id)).OfType<T>();

    /// <summary>
    /// False sorts before true and OrderBy is stable, so arrival order holds within both groups: 1
    /// read, 2 unread and 3 unread give 2, 3, 1.
    /// </summary>
    private List<T> UnreadFirst<T>(List<int> ids)
        where T : MailItemData => [.. Held<T>(ids).OrderBy(mail => mail.IsRead)];

    private int UnreadCount(List<int> ids) => Held<MailItemData>(ids).Count(mail => !mail.IsRead);

    /// <summary>
    /// Goes through Held, so ids whose mail is gone don't reach the array.
    /// </summary>
    private JsonData HeldIds(List<int> ids) =>
        JsonData.NewArray(Held<MailItemData>(ids).Select(mail => (JsonData)mail.MailId));
}
