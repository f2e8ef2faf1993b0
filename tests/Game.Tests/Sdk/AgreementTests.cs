using Saltmere.Core.Settings;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.Tests.Sdk;

public sealed class AgreementTests : IDisposable
{
    private readonly KitGame game = new("MainScene");

    private static AgreementController Agreements => AgreementController.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ThePlayerSignsOnceAndIsNotAskedAgain()
    {
        var service = Directory.CreateDirectory(Path.Combine(game.Folder, "service")).FullName;
        File.WriteAllText(Path.Combine(service, "server_config.json"), "{\"agreementVersion\":2}");
        const string Below = "uisetting";
        UIManager.Instance.PushWindow(AssetFamilyName.UIOPTION, Below);
        LogIn();
        Agreements.IsCompleteCondition_Agreement();
        game.Run(0.2);
        Assert.Equal(Below, KitGame.Top);

        Agreements.RefreshAgrementData();
        Agreements.IsCompleteCondition_Agreement();
        game.StepUntil(() => KitGame.Top == "orbekagreewindown");
        var window = WindowTop;
        var links = window.Find("Window/Bg/detail")!.Get<LinkImageText>()!;
        Assert.Contains("<a href=1><color=#E9B42EFF>Privacy Policy</color></a>", links.Text);
        var confirm = window.GetInChildren<Button>()!;
        Assert.False(confirm.IsInteractable);
        window.GetInChildren<Toggle>()!.IsOn = true;
        Assert.True(confirm.IsInteractable);
        game.Click(confirm);
        game.StepUntil(() => game.Core.Lines.Exists(line => line.Contains("user Agree True")));

        DataPool.Instance.OnPlayerLogout();
        Agreements.IsCompleteCondition_Agreement();
        game.StepUntil(() =>
            game.Core.Lines.FindAll(line => line.Contains("SigingLoad]:")).Count == 2
        );
        game.Run(0.2);
        Assert.Equal(Below, KitGame.Top);
    }

    [Fact]
    public void AFailedAnswerKeepsTheAgreementsThatAreKnown()
    {
        LogIn();
        Agreements.QueryOrbekAssiginedAgreement();
        game.StepUntil(() => Agreements.GetOrbekAgreement().Count == 2);
        game.Servers.Dispose();
        Agreements.QueryOrbekAssiginedAgreement();
        game.StepUntil(() =>
            game.Core.Lines.FindAll(line => line.Contains("AssignedAgreementsLoad/")).Count == 2
        );
        Assert.Equal(
            ["Terms of Service", "Privacy Policy"],
            Agreements.GetOrbekAgreement().Select(each => each.localizedName())
        );
    }

    [Fact]
    public void OnlyTheFirstEntryOutsideTheTutorialLetsThePlayerBeAsked()
    {
        PlayerLocalData.SetInt("CompleteNewbee_EnterGameTime", 1);
        Agreements.RefreshAgrementData();
        Assert.False(PlayerLocalData.GetBool("AgreeShowed", true));
        PlayerLocalData.SetInt("CompleteNewbee_EnterGameTime", 0);
        Agreements.RefreshAgrementData();
        Assert.True(PlayerLocalData.GetBool("AgreeShowed", false));
        Agreements.RefreshAgrementData();
        Assert.True(PlayerLocalData.GetBool("AgreeShowed", false));
        Assert.Equal(1, PlayerLocalData.GetInt("CompleteNewbee_EnterGameTime", 0));
    }

    private static SceneObject WindowTop => UIManager.Instance.GetTopWindowSceneObject()!;

    private void LogIn()
    {
        var isIn = false;
        OrbekLogin.shareInstance().AutoLogin((_, _) => isIn = true);
        game.StepUntil(() => isIn);
    }
}
