using Engine.Platform;

namespace Kestrune;

/// <summary>Keeps a rewarded and an interstitial advertisement loaded. The reward is granted when the advertisement was watched to its end.</summary>
public sealed class AdMobManager : SingletonObject<AdMobManager>
{
    Advert? _rewardedAd;
    Advert? _interstitialAd;
    bool _initOk;

    /// <summary>Grants the reward. The caller sets it before each <see cref="ShowRewardedAd"/>.</summary>
    public Action? OnFinishedRewarded { get; set; }

    public override void PreInit() { }
    public override void Init() { }
    public override void Release() => _rewardedAd?.Destroy();

    public void ShowRewardedAd()
    {
        if (_rewardedAd is { CanShow: true } ad)
        {
            ad.Show();
            return;
        }

        TellFailure();
        LoadRewardedAd();
    }

    public void ShowInterstital()
    {
        if (Player.Instance.AdsRemoved())
            return;

        if (_interstitialAd is { CanShow: true } ad)
        {
            Game.Log("Showing interstitial ad.");
            ad.Show();
            return;
        }

        Game.Log("error: Interstitial ad is not ready yet.");
        LoadInterstitialAd();
    }

    public void DestroyInterstital() => _interstitialAd?.Destroy();

    public void LoadRewardedAd()
    {
        _rewardedAd?.Destroy();
        _rewardedAd = null;
        Game.Log("Loading the rewarded ad.");
        Game.Platform.Ads.Load("rewarded", (ad, response) =>
        {
            if (ad == null)
            {
                Game.Log($"Rewarded ad failed to load an ad with error : {response}");
                TellFailure();
                return;
            }

            Game.Log($"Rewarded ad loaded with response : {response}");
            _rewardedAd = ad;
            ad.Seen += () => Game.Post(() => OnFinishedRewarded?.Invoke());
            ad.Closed += LoadRewardedAd;
            ad.Failed += _ =>
            {
                TellFailure();
                LoadRewardedAd();
            };
        });
    }

    public void LoadInterstitialAd()
    {
        _interstitialAd?.Destroy();
        _interstitialAd = null;
        Game.Log("Loading the interstitial ad.");
        Game.Platform.Ads.Load("interstitial", (ad, response) =>
        {
            if (ad == null)
            {
                Game.Log($"error: interstitial ad failed to load an ad with error : {response}");
                return;
            }

            Game.Log($"Interstitial ad loaded with response : {response}");
            _interstitialAd = ad;
            ad.Paid += static (amount, currency) => Game.Log($"Interstitial ad paid {amount} {currency}.");
            ad.Seen += static () => Game.Log("Interstitial ad recorded an impression.");
            ad.Clicked += static () => Game.Log("Interstitial ad was clicked.");
            ad.Opened += static () => Game.Log("Interstitial ad full screen content opened.");
            ad.Closed += () =>
            {
                Game.Log("Interstitial ad full screen content closed.");
                LoadInterstitialAd();
            };
            ad.Failed += reason =>
            {
                Game.Log($"error: Interstitial ad failed to open full screen content with error : {reason}");
                LoadInterstitialAd();
            };
        });
    }

    protected override void Frame()
    {
        if (_initOk || FirebaseCrashInit.Instance?.IsInitialized != true)
            return;

        _initOk = true;
        Game.Platform.Ads.Initialize(() => IsInitialized = true);
        LoadRewardedAd();
        LoadInterstitialAd();
    }

    static void TellFailure() => Player.Say("TEXT_AD_LOADING_FAILURE");
}
