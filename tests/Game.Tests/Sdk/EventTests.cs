using Saltmere.Core.Settings;
using Saltmere.Game.Sdk;

namespace Saltmere.Game.Tests.Sdk;

/// <summary>What the three outside services hear.</summary>
public sealed class EventTests : IDisposable
{
    private readonly SdkGame game = new();
    private readonly Ear ear = new();
    private readonly (ISocialNetwork, IAttribution, IAnalytics) former = (
        OutsideServices.Social,
        OutsideServices.Attribution,
        OutsideServices.Analytics
    );

    public EventTests()
    {
        (OutsideServices.Social, OutsideServices.Attribution, OutsideServices.Analytics) = (
            ear,
            ear,
            ear
        );
        ProfileSetting.Instance.bEnableFB = true;
    }

    private static OrbekAdvertisementSDK Events => OrbekAdvertisementSDK.shareInstance();

    public void Dispose()
    {
        (OutsideServices.Social, OutsideServices.Attribution, OutsideServices.Analytics) = former;
        OrbekAdvertisementSDK.Today = () => DateOnly.FromDateTime(DateTime.Now);
        ProfileSetting.Instance.bEnableFB = false;
        game.Dispose();
    }

    [Theory]
    [InlineData(
        "Level Achieved",
        "12",
        0,
        "social fb_mobile_level_achieved fb_level=12 orbek_id=7 char_id=9",
        "attribution level_up af_level=12 userid=7 char_id=9",
        "analytics level_up level=12 orbek_id=7 character=9"
    )]
    [InlineData(
        "SpendVirtualCurrency",
        "250",
        0,
        "social fb_mobile_spent_credits 250 orbek_id=7 char_id=9",
        "attribution spend_virtual_currency value=250 userid=7 char_id=9",
        "analytics spend_virtual_currency value=250L orbek_id=7 character=9"
    )]
    [InlineData(
        "EarnVirtualCurrency",
        "much",
        0,
        "social earn_virtual_currency value=much orbek_id=7 char_id=9",
        "attribution earn_virtual_currency value=much userid=7 char_id=9"
    )]
    [InlineData("battle 1", "1", 2, "attribution tutorial_begin value=1 userid=7 char_id=9")]
    [InlineData(
        "my event",
        "",
        16777215,
        "social my event orbek_id=7 char_id=9",
        "attribution my event userid=7 char_id=9",
        "analytics my event orbek_id=7 character=9"
    )]
    [InlineData("my event", "1", 3)]
    public void AnEventGoesToEachServiceInItsOwnWords(
        string key,
        string value,
        int channel,
        params string[] heard
    )
    {
        Start();
        Events.SendEvent(key, value, channel);
        Assert.Empty(ear.Heard);

        Events.OnFetchOrbekID("7");
        Events.setCharacterID("9");
        ear.Heard.Clear();
        Events.SendEvent(key, value, channel);
        Assert.Equal(heard, ear.Heard);
    }

    [Theory]
    [InlineData("2026-12-31", "2027-01-01", "ORBEK_LAUNCH", "DAY2_RETENTION")]
    [InlineData("2026-05-03", "2026-05-05", "ORBEK_LAUNCH")]
    [InlineData("2026-05-03", "2026-05-03")]
    [InlineData("2026-05-03", "2026-05-02")]
    public void ReturningPlayersAreCountedByTheDay(
        string first,
        string second,
        params string[] expected
    )
    {
        Start();
        OrbekAdvertisementSDK.Today = () => DateOnly.Parse(first);
        Events.OnFetchOrbekID("7");
        Assert.Equal(
            ["SIGN_UP", "ORBEK_LAUNCH", "ANDROID_0_AND_ABOVE"],
            ear.Heard.Where(line => line.StartsWith("attr")).Select(line => line.Split(' ')[1])
        );

        ear.Heard.Clear();
        OrbekAdvertisementSDK.Today = () => DateOnly.Parse(second);
        Events.OnFetchOrbekID("7");
        Events.OnFetchOrbekID("7");
        Assert.Equal(
            expected,
            ear.Heard.Where(line => line.StartsWith("attr")).Select(line => line.Split(' ')[1])
        );
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheStartGoesOnOnceWhenTheAwaitedServicesAreReady(bool isSocialOn)
    {
        ProfileSetting.Instance.bEnableFB = isSocialOn;
        ear.KeepsWaiting = true;
        var starts = 0;
        Events.initialized(() => starts++);
        Run(3);
        Assert.Equal(isSocialOn ? 0 : 1, starts);
        ear.Finish();
        Run(3);
        Assert.Equal(1, starts);
    }

    private void Start()
    {
        var isReady = false;
        Events.initialized(() => isReady = true);
        game.App.StepUntil(() => isReady);
    }

    private void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
            game.App.Step();
    }

    /// <summary>Stands for all three services and writes down what they hear.</summary>
    private sealed class Ear : ISocialNetwork, IAttribution, IAnalytics
    {
        private Action? onSocial;
        private Action<string>? onAnalytics;

        public List<string> Heard { get; } = [];

        public bool KeepsWaiting { get; set; }

        public bool IsInitialized => true;

        public void Initialize(Action onComplete, Action<bool> onVisible)
        {
            onSocial = onComplete;
            if (!KeepsWaiting)
                onComplete();
        }

        public void Check(Action<string> onComplete)
        {
            onAnalytics = onComplete;
            if (!KeepsWaiting)
                onComplete("");
        }

        /// <summary>The answers come from other threads.</summary>
        public void Finish()
        {
            var workers = new[]
            {
                new Thread(() => onSocial?.Invoke()),
                new(() => onAnalytics!("")),
            };
            foreach (var worker in workers)
                worker.Start();
            foreach (var worker in workers)
                worker.Join();
        }

        public void Initialize(string developerKey, string applicationId, string callbackObject) { }

        public void SetCustomerUserId(string id) => Assert.StartsWith("{\"g_id\":", id);

        public void LogOut() { }

        public void LogIn(string[] permissions, Action<SocialLogin?> onResult) => onResult(null);

        void ISocialNetwork.Send(string name, float? sum, IReadOnlyList<EventValue> values) =>
            Note("social", sum == null ? name : $"{name} {sum}", values);

        void IAttribution.Send(string name, IReadOnlyList<EventValue> values) =>
            Note("attribution", name, values);

        void IAnalytics.Send(string name, IReadOnlyList<EventValue> values) =>
            Note("analytics", name, values);

        private void Note(string service, string name, IReadOnlyList<EventValue> values) =>
            Heard.Add(
                string.Join(
                    ' ',
                    [
                        service,
                        name,
                        .. values.Select(value =>
                            $"{value.Name}={value.Value}{(value.Value is long ? "L" : "")}"
                        ),
                    ]
                )
            );
    }
}
