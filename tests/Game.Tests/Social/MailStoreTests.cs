/*
 * Checks MailDataManager without any window: how lists of mail are merged by mail_id, sorted and
 * counted, and which mail can take the details of a battle.
 */
using Saltmere.Core.Json;
using Saltmere.Game.Net.Messages;
using Saltmere.Game.Social;

namespace Saltmere.Game.Tests.Social;

public sealed class MailStoreTests
{
    private readonly MailDataManager mail = new();

    [Fact]
    public void Unread_mail_comes_first_and_deleted_mail_is_gone()
    {
        Take("""[{"mail_id":7,"read":true},{"mail_id":3},{"mail_id":9,"read":true}]""");
        Assert.Equal([3, 7, 9], Ids(mail.ListMailSystemData));
        // The list may also come as an object, whose keys don't matter. Mail 7 goes, and deleting
        // the unknown 5 adds nothing to the counts.
        Take("""{"a":{"mail_id":9},"b":{"mail_id":7,"del":true},"c":{"mail_id":5,"del":true}}""");
        Assert.Equal([3, 9], Ids(mail.ListMailSystemData));
        Assert.Equal((2, 2), (mail.MailSystemNum, mail.AllMailData.Count));

        mail.RemoveMailData(3);
        Assert.Equal("[9]", mail.JsonArrayAllMailSystem.ToJson());

        void Take(string list) => mail.InitSystemMail(JsonData.Parse(list));
    }

    [Fact]
    public void Reports_are_sorted_by_time_and_only_they_take_a_battle()
    {
        mail.InitRecordMail(
            JsonData.Parse(
                """
                [{"mail_id":1,"create_time":100},{"mail_id":2,"create_time":300},{"mail_id":3,"create_time":200}]
                """
            )
        );
        mail.InitPrivateMail(JsonData.Parse("""[{"mail_id":4}]"""));
        // The newest report comes first: times 300, 200 and 100 belong to 2, 3 and 1.
        Assert.Equal([2, 3, 1], Ids(mail.ListMailRecordData));
        var battle = new protoB2C_FIGHT_REPORT_QUERY();
        Assert.True(mail.ModifyRecordData(1, battle));
        // Mail 4 exists but is a private one, so it takes no battle and isn't found among the
        // three reports.
        Assert.False(mail.ModifyRecordData(4, battle));
        Assert.Null(mail.GetMailRecordByIndex(4));
    }

    private static IEnumerable<int> Ids(IEnumerable<MailItemData> mails) =>
        mails.Select(mail => mail.MailId);
}
